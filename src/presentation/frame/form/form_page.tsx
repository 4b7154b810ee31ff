import { type ReactNode, useRef } from 'react'

import { useBackQuestion } from '@/core/navigation/page'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { usePress } from '@/core/widgets/buttons/use_press'
import { OnlyHeard } from '@/core/widgets/only_heard'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'

import styles from './form_page.module.css'
import { goOn } from './go_on'

interface Props {
  /** Stands in the bar. One of several steps has a `heading` instead. */
  title?: string
  heading?: string
  /** Only screen readers say it: it tells apart steps with the same heading. */
  step?: string
  children: ReactNode
  submitText?: string
  canSubmit?: boolean
  /** For a button that is always on: makes the fields say what is missing. The first one of them then gets the focus. */
  check?: () => boolean
  /** A second button, beside that of the form. */
  beside?: ReactNode
  /**
   * Until this ends, the button is busy, and the person can neither change anything nor leave. A message tells of a failure,
   * and the page stays as it was.
   */
  onSubmit: () => Promise<void>
  /** When false, the content fills the page and scrolls by itself. */
  scrollable?: boolean
}

/** A page that asks for something, with one button that stays in sight. */
export function FormPage({
  title, heading, step, children, submitText = '继续', canSubmit, check, beside, onSubmit, scrollable,
}: Props) {
  const content = useRef<HTMLDivElement>(null)
  const [isBusy, submit] = usePress(() => {
    if (!check || check()) return onSubmit()
    setTimeout(() => content.current?.querySelector<HTMLElement>('[aria-invalid=true]')?.focus())
  })
  useBackQuestion(isBusy ? () => {} : null)
  return (
    <QVScaffold
      title={title}
      scrollable={scrollable}
      foot={(
        <div className={styles.buttons}>
          {beside && <div inert={isBusy}>{beside}</div>}
          <BaseButton wide enabled={canSubmit} isLoading={isBusy} onPressed={submit}>
            {submitText}
          </BaseButton>
        </div>
      )}
    >
      <div ref={content} className={styles.content} inert={isBusy} onKeyDown={goOn}>
        {heading && <h1 className={styles.heading}>{heading}{step && <OnlyHeard>{step}</OnlyHeard>}</h1>}
        {children}
      </div>
    </QVScaffold>
  )
}
