import { classNames } from '@/core/widgets/class_names'
import { type ImageSource, PhotoImage } from '@/core/widgets/image_preview/photo_image'
import banner from '@/presentation/common/home/ic_quvo_main_banner.svg'

import styles from './profile_avatar_image.module.css'

/** Only this part of the picture. */
const faces = `${banner}#svgView(viewBox(756,270,420,420);preserveAspectRatio(xMidYMid))`

interface Props {
  image?: ImageSource | null
  /** Decides on the size. */
  className?: string
}

/** How somebody looks, in a circle. */
export function ProfileAvatarImage({ image, className }: Props) {
  const look = classNames(styles.avatar, className)
  return <PhotoImage className={look} image={image} fallback={<img className={classNames(look, styles.unknown)} src={faces} alt="" />} />
}
