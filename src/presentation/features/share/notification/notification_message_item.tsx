import { useState } from 'react'

import { formattedMDYTime } from '@/core/utils/date_texts'
import { NetworkImage } from '@/core/widgets/network_image'
import type { NotificationMessageBean } from '@/data/share/notification/notification_records'
import { TapCard } from '@/presentation/frame/card/card'
import ChevronRight from '~icons/material-symbols/chevron-right-rounded'

import styles from './notification_message_item.module.css'

/** A message, as a card that unfolds. */
export function NotificationMessageItem({ message }: { message: NotificationMessageBean }) {
  const { title, brief, date, image, content, isRead } = message
  const [isOpen, setIsOpen] = useState(false)
  /** The picture loads when the person opens the card for the first time. The text stays while the card folds. */
  const [wasOpened, setWasOpened] = useState(false)
  const toggle = () => {
    setIsOpen(!isOpen)
    setWasOpened(true)
  }
  return (
    <div className={styles.message}>
      <TapCard className={styles.card} aria-expanded={isOpen} onTap={toggle}>
        <div className={styles.head}>
          <div className={styles.words}>
            <div className={styles.top}>
              <h2 className={styles.title}>{title}</h2>
              <time className={styles.date}>{formattedMDYTime(date)}</time>
            </div>
            <p className={styles.brief}>{brief}</p>
          </div>
          <ChevronRight className={styles.arrow} aria-hidden />
        </div>
        <div className={styles.body}>
          {wasOpened && (
            <div className={styles.more}>
              <NetworkImage className={styles.picture} src={image} />
              {content && <p className={styles.content}>{content}</p>}
            </div>
          )}
        </div>
      </TapCard>
      {isRead && <span className={styles.dot} role="img" aria-label="已读" />}
    </div>
  )
}
