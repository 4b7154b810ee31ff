import type { ReactNode } from 'react'

import type { OverlayOptions, Page } from '@/core/navigation/navigator'

import { QVAlertDialog } from './qv_alert_dialog'
import { QVVerticalAlertDialog } from './qv_vertical_alert_dialog'

interface Question {
  title: string
  text?: string
  yes: string
  /** The other answer. A notice has none. */
  no?: string
  /** Buttons one above the other, for a choice that people should think about. */
  upright?: boolean
  /** Only for `upright` questions and for notices. */
  icon?: ReactNode
}

/** Asks the person in a dialog: `true` for `yes`, `false` for `no`, `undefined` if it was closed without an answer. */
export function ask(
  page: Page, { title, text, yes, no, upright, icon }: Question, options?: OverlayOptions,
): Promise<boolean | undefined> {
  return page.showDialog<boolean>((dialog) => {
    const [agree, refuse] = [() => dialog.close(true), () => dialog.close(false)]
    return upright || !no
      ? (
        <QVVerticalAlertDialog
          icon={icon}
          title={title}
          content={text}
          primaryText={yes}
          onPrimary={agree}
          secondaryText={no}
          onSecondary={refuse}
        />
      )
      : <QVAlertDialog title={title} content={text} cancelText={no} confirmText={yes} onCancel={refuse} onConfirm={agree} />
  }, options)
}
