import { type ReactNode, useEffect, useRef } from 'react'

import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { classNames } from '@/core/widgets/class_names'
import { StatusLine } from '@/core/widgets/status_line'
import { CardWarning } from '@/presentation/frame/card/card'
import Check from '~icons/material-symbols/check-rounded'
import ChevronRight from '~icons/material-symbols/chevron-right-rounded'

import styles from './section_card.module.css'

interface Props {
  title: string
  /** What was chosen. Shown once the section is confirmed. */
  summary?: string | null
  isCurrent: boolean
  isCompleted: boolean
  /** All sections are confirmed. The content stays visible, and the person can change it after a tap on "修改". */
  isReviewed?: boolean
  isModifying?: boolean
  /** Opens the card. Without this, a tap on the title does nothing. */
  onOpen?: () => void
  onModify?: () => void
  /** Confirms the content. Without it, a choice in the content leads on by itself. */
  onNext?: () => void
  isNextEnabled?: boolean
  /** Why the person can't go on. */
  warning?: string | null
  /** The same if the person has made no mistake: it doesn't have the colour of an error. */
  hint?: string | null
  /** Each new number brings the open card into view. */
  scrollRequests?: number
  children: ReactNode
}

/** One section of a long form. It unfolds when its turn comes, and can be opened again once it was confirmed. */
export function SectionCard({
  title, summary, isCurrent, isCompleted, isReviewed = false, isModifying = false, onOpen, onModify, onNext,
  isNextEnabled, warning, hint, scrollRequests = 0, children,
}: Props) {
  const card = useRef<HTMLElement>(null)
  const header = useRef<HTMLButtonElement>(null)
  const before = useRef({ isCurrent, scrollRequests })
  useEffect(() => {
    if (isCurrent && !(before.current.isCurrent && before.current.scrollRequests === scrollRequests)) {
      card.current?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
      // The button that led here is gone, and a keyboard or screen reader would begin at the top of the page.
      if (document.activeElement === document.body) header.current?.focus({ preventScroll: true })
    }
    before.current = { isCurrent, scrollRequests }
  }, [isCurrent, scrollRequests])

  const isOpen = isCurrent || isReviewed
  const isLocked = isReviewed && !isModifying
  return (
    <section ref={card} className={classNames(styles.card, (isCurrent || isCompleted) && styles.reached)}>
      <StatusLine className={styles.line} isDashed={!isCompleted} />
      {isCurrent && <div className={styles.marker} />}
      <h2>
        <button
          ref={header}
          type="button"
          className={styles.header}
          disabled={!onOpen || (!isCurrent && !isCompleted)}
          aria-expanded={isOpen}
          onClick={onOpen}
        >
          {isCompleted && <Check className={styles.check} aria-label="已完成" />}
          <span className={styles.words}>
            {title}
            {isCompleted && <span className={styles.summary}>{summary}</span>}
          </span>
          {isCompleted && onOpen && <ChevronRight className={classNames(styles.arrow, isCurrent && styles.down)} aria-hidden />}
        </button>
      </h2>
      {isOpen && (
        <div className={styles.body}>
          {children}
          <div role="alert" className={hint ? styles.hint : undefined}>
            {(hint || warning) && <CardWarning>{hint || warning}</CardWarning>}
          </div>
          {onNext && (isLocked
            ? <BaseOutlinedButton className={styles.next} onPressed={onModify}>修改</BaseOutlinedButton>
            : (
              <BaseButton className={styles.next} enabled={isNextEnabled} onPressed={onNext}>
                {isModifying ? '完成' : '下一步'}
              </BaseButton>
            ))}
        </div>
      )}
    </section>
  )
}
