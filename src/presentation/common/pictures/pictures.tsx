import { usePage } from '@/core/navigation/page'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { openImagePreview } from '@/core/widgets/image_preview/image_preview_page'
import { type ImageSource, PhotoImage } from '@/core/widgets/image_preview/photo_image'
import { keyed } from '@/core/widgets/keyed'
import { NetworkImage } from '@/core/widgets/network_image'
import Broken from '~icons/material-symbols/broken-image-outline'
import Close from '~icons/material-symbols/close-rounded'

import styles from './pictures.module.css'

export interface Picture {
  readonly name: string
  readonly image: ImageSource
  /** The address of a small version, if the server has one. */
  readonly thumbnail?: string | null
}

export const pictureOf = (photo: File): Picture => ({ name: photo.name, image: photo })

const LONGEST_NAME = 10

function shortName(name: string): string {
  const characters = [...name]
  return characters.length > LONGEST_NAME ? `${characters.slice(0, LONGEST_NAME).join('')}...` : name
}

interface Props {
  pictures: readonly Picture[]
  /** With this, each picture has a cross that removes it. */
  onRemove?: (index: number) => void
}

/** Small pictures with their names; a tap shows them in full size. */
export function Pictures({ pictures, onRemove }: Props) {
  const page = usePage()
  const images = pictures.map(({ image }) => image)
  return (
    <ul className={styles.pictures}>
      {keyed(pictures, ({ name }) => name).map(([key, { name, image, thumbnail }], index) => (
        <li key={key} className={styles.picture}>
          <button type="button" aria-label={`查看${name}`} onClick={() => openImagePreview(page, images, index)}>
            <NetworkImage
              className={styles.image}
              src={thumbnail}
              fallback={<PhotoImage className={styles.image} image={image} fallback={<Broken className={styles.image} aria-hidden />} />}
            />
          </button>
          <span className={styles.name}>{shortName(name)}</span>
          {onRemove && (
            <IconButton className={styles.remove} aria-label={`删除${name}`} onPressed={() => onRemove(index)}><Close /></IconButton>
          )}
        </li>
      ))}
    </ul>
  )
}
