import { useLayoutEffect, useRef, useState } from 'react'

import type { Page } from '@/core/navigation/navigator'
import { usePage } from '@/core/navigation/page'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { Spinner } from '@/core/widgets/spinner'
import ArrowBack from '~icons/material-symbols/arrow-back'
import BrokenImage from '~icons/material-symbols/broken-image-outline'

import { followGestures } from './gestures'
import styles from './image_preview_page.module.css'
import { type ImageSource, useImageAddress } from './photo_image'

/** Shows pictures large, above everything. Without pictures nothing opens. */
export function openImagePreview(page: Page, images: readonly ImageSource[], initialIndex = 0): void {
  if (images.length) void page.pushView(() => <ImagePreviewPage images={images} initialIndex={initialIndex} />)
}

interface Props {
  images: readonly ImageSource[]
  initialIndex: number
}

export function ImagePreviewPage({ images, initialIndex }: Props) {
  const page = usePage()
  const [current, setCurrent] = useState(initialIndex)
  const pager = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => followGestures(pager.current!, initialIndex, setCurrent), [initialIndex])
  return (
    <div className={styles.page}>
      <header className={styles.bar}>
        <IconButton aria-label="返回" onPressed={() => page.back()}><ArrowBack /></IconButton>
        <h1>{current + 1}/{images.length}</h1>
      </header>
      <div ref={pager} className={styles.pager}>
        {images.map((image, index) => (
          // eslint-disable-next-line react/no-array-index-key -- the list stays, and may hold one picture twice
          <div key={index} className={styles.place} inert={index !== current}>
            {Math.abs(index - current) < 2 && <Picture image={image} />}
          </div>
        ))}
      </div>
    </div>
  )
}

function Picture({ image }: { image: ImageSource }) {
  const address = useImageAddress(image)
  const [state, setState] = useState<'loading' | 'shown' | 'broken'>('loading')
  if (state === 'broken') return <BrokenImage className={styles.broken} role="img" aria-label="图片无法显示" />
  return (
    <>
      {state === 'loading' && <Spinner label="加载中" />}
      <img
        className={styles.picture}
        src={address}
        alt="图片"
        decoding="async"
        onLoad={() => setState('shown')}
        onError={() => setState('broken')}
      />
    </>
  )
}
