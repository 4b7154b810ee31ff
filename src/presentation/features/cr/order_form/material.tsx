import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import type { PickedPhoto } from '@/core/services/image_compression'
import { useNotifier, useWatch } from '@/core/state/react'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { pickMaterial } from '@/presentation/common/pictures/pick_material'
import { pictureOf, Pictures } from '@/presentation/common/pictures/pictures'

import { crPlaceOrderProvider } from './order_form_providers'

/** Photos of documents that go along with the order. */
export function Material({ isEditable = true }: { isEditable?: boolean }) {
  const page = usePage()
  const form = useNotifier(crPlaceOrderProvider)
  const photos = useWatch(crPlaceOrderProvider, ({ currentUploadFiles }) => currentUploadFiles)
  const [failed, setFailed] = useState<readonly PickedPhoto[]>([])
  const upload = async () => {
    const picked = await pickMaterial(page, { photos: failed, onLeft: setFailed })
    if (picked) setFailed(await form.onUploadFile(picked))
  }
  return (
    <>
      {photos.length > 0 && (
        <Pictures pictures={photos.map(pictureOf)} onRemove={isEditable ? (index) => form.onDeleteFile(index) : undefined} />
      )}
      <BaseOutlinedButton wide enabled={isEditable} onPressed={() => void upload()}>上传</BaseOutlinedButton>
    </>
  )
}
