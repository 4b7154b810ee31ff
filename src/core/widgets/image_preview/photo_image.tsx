import { type ComponentProps, useLayoutEffect, useState } from 'react'

import { NetworkImage } from '@/core/widgets/network_image'

/** A picture on the net is given by its address, one on the phone, such as a picked photo, as a `Blob`. */
export type ImageSource = string | Blob

/** The address under which a picture can be shown. One on the phone has an address only while it is on the screen. */
export function useImageAddress(image: ImageSource | null | undefined): string | undefined {
  const [lent, setLent] = useState<{ image: Blob; address: string }>()
  useLayoutEffect(() => {
    if (!(image instanceof Blob)) return
    const address = URL.createObjectURL(image)
    // eslint-disable-next-line react/set-state-in-effect -- made any earlier, it might never be given back
    setLent({ image, address })
    return () => URL.revokeObjectURL(address)
  }, [image])
  if (image instanceof Blob) return lent?.image === image ? lent.address : undefined
  return image ?? undefined
}

interface Props extends Omit<ComponentProps<typeof NetworkImage>, 'src'> {
  image: ImageSource | null | undefined
}

/** A `NetworkImage` that also shows picked photos. */
export function PhotoImage({ image, ...rest }: Props) {
  return <NetworkImage {...rest} src={useImageAddress(image)} />
}
