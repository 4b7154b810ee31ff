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

const isThere = (image: ImageSource | undefined) => image instanceof Blob || Boolean(image?.trim())

/** Shows pictures large, above everything. An entry without one, such as a report without its scan, opens the first. */
export function openImagePreview(page: Page, images: readonly ImageSource[], initialIndex = 0): void {
  if (!images.length) return
  const pictures = images.filter(isThere)
  const start = isThere(images[initialIndex]) ? images.slice(0, initialIndex).filter(isThere).length : 0
  void page.pushView(() => (pictures.length ? <ImagePreviewPage images={pictures} initialIndex={start} /> : <NoPicture />))
}

function Bar({ title }: { title: string }) {
  const page = usePage()
  return (
    <header className={styles.bar}>
      <IconButton data-way-out aria-label="返回" onPressed={() => page.back()}><ArrowBack /></IconButton>
      <h1>{title}</h1>
    </header>
  )
}

const NoPicture = () => (
  <div className={styles.page}>
    <Bar title="报告预览" />
    <p className={styles.none}>暂无可预览的图片</p>
  </div>
)

interface Props {
  images: readonly ImageSource[]
  initialIndex: number
}

function ImagePreviewPage({ images, initialIndex }: Props) {
  const [current, setCurrent] = useState(initialIndex)
  const pager = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => followGestures(pager.current!, initialIndex, setCurrent), [initialIndex])
  return (
    <div className={styles.page}>
      <Bar title={`${current + 1}/${images.length}`} />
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
