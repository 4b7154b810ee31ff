import { type ReactNode, useId } from 'react'

import { AboutContext } from '@/core/widgets/buttons/pressable'
import { RoundedInkWell } from '@/core/widgets/buttons/rounded_ink_well'
import { classNames } from '@/core/widgets/class_names'
import ChevronRight from '~icons/material-symbols/chevron-right-rounded'
import Warning from '~icons/material-symbols/error-outline-rounded'

import styles from './card.module.css'

interface Props {
  title?: string
  children?: ReactNode
  /** Buttons at the end of the card. The likeliest one comes last, as a `BaseButton`. */
  actions?: ReactNode
  className?: string
}

/** What belongs together, on white. Pages set cards below each other with `--space-m` between them. */
export function Card({ title, children, actions, className }: Props) {
  const titleId = useId()
  return (
    <section className={classNames(styles.card, className)}>
      {title && <h2 id={titleId} className={styles.title}>{title}</h2>}
      {children}
      {actions && (
        <div className={styles.actions}>
          <AboutContext value={title ? titleId : undefined}>{actions}</AboutContext>
        </div>
      )}
    </section>
  )
}

interface HeadProps {
  title: string
  /** Stands at the end of the line, such as a `TextButton` that leads to the whole list. */
  children?: ReactNode
}

/** The title of a group of cards or fields, and of a card that has something beside its title. */
export const Head = ({ title, children }: HeadProps) =>
  <div className={styles.head}><h2>{title}</h2>{children}</div>

/** Says what is missing, or why the person can't go on. */
export const CardWarning = ({ children }: { children: ReactNode }) =>
  <p className={styles.warning}><Warning aria-hidden />{children}</p>

interface TapProps {
  onTap: () => void
  children: ReactNode
  className?: string
  'aria-expanded'?: boolean
}

/** A card that is one tap target as a whole. */
export const TapCard = ({ className, ...well }: TapProps) =>
  <RoundedInkWell {...well} className={classNames(styles.card, className)} />

interface RowProps {
  /** Without this, the row can't be tapped. */
  onTap?: () => void
  children: ReactNode
}

/** A row from edge to edge of its card. A tap leads to another page or sheet. */
export function CardRow({ onTap, children }: RowProps) {
  if (!onTap) return <div className={styles.row}>{children}</div>
  return (
    <RoundedInkWell className={styles.row} onTap={onTap}>
      {children}
      <ChevronRight className={styles.arrow} aria-hidden />
    </RoundedInkWell>
  )
}
