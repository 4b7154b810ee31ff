import { classNames } from '@/core/widgets/class_names'
import { type ImageSource, PhotoImage } from '@/core/widgets/image_preview/photo_image'
import banner from '@/presentation/common/home/ic_quvo_main_banner.svg'

import styles from './profile_avatar_image.module.css'

/** The part of the home page's picture that shows the faces. */
const faces = `${banner}#svgView(viewBox(756,270,420,420);preserveAspectRatio(xMidYMid))`

interface Props {
  image?: ImageSource | null
  /** Sets the size, if it isn't 96 px. */
  className?: string
}

/** A person's photo in a circle, or a drawing if there is none. */
export function ProfileAvatarImage({ image, className }: Props) {
  const look = classNames(styles.avatar, className)
  return <PhotoImage className={look} image={image} fallback={<img className={classNames(look, styles.unknown)} src={faces} alt="" />} />
}
