import { classNames } from '@/core/widgets/class_names'
import { NetworkImage } from '@/core/widgets/network_image'
import ImageIcon from '~icons/material-symbols/image-outline-rounded'

import styles from './service_picture.module.css'

interface Props {
  src: string | null
  /** Sets the size, if it isn't 100 px square. */
  className?: string
}

/** Keeps its size while the picture loads, and also without a picture. */
export function ServicePicture({ src, className }: Props) {
  return (
    <span className={classNames(styles.frame, className)}>
      <NetworkImage className={styles.picture} src={src} fallback={<ImageIcon aria-hidden />} />
    </span>
  )
}
