import { type ReactNode, useId, useState } from 'react'

import type { Page } from '@/core/navigation/navigator'
import { usePage } from '@/core/navigation/page'
import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { TextInput } from '@/core/widgets/fields/text_input'
import { Spread } from '@/core/widgets/spread/spread'
import { Card, CardRow, Head } from '@/presentation/frame/card/card'
import { FormPage } from '@/presentation/frame/form/form_page'

import styles from './amount_page.module.css'

interface Method {
  heading: string
  name: string | null | undefined
  /** Stands at the end of the line with the name. */
  about?: string
  /** Says where the person can change the method. */
  note: string
}

interface Confirmation {
  amountLabel: string
  dateLabel: string
  text: string
  /**
   * Moves the money. `amount` is the text as it was typed; `page` is for questions on the way. Answers true if both pages
   * can close. If this fails, a message tells why, and the person may try again.
   */
  onConfirm: (amount: string, page: Page) => Promise<boolean>
}

interface Props {
  title: string
  /** Stands above the field, such as the balance. */
  children?: ReactNode
  label: string
  note?: string
  method: Method
  submitText: string
  confirmation: Confirmation
}

/** Asks for an amount of money, and shows it once more before anything moves. */
export function AmountPage({ title, children, label, note, method, submitText, confirmation }: Props) {
  const page = usePage()
  const id = useId()
  const [amount, setAmount] = useState('')
  const goOn = async () => {
    const date = formattedYMDHMTime(new Date())
    void page.pushView<boolean>(() => (
      <ConfirmationPage {...{ title, amount, method, date, confirmation }} onDone={() => page.close()} />
    ))
  }
  return (
    <FormPage title={title} submitText={submitText} onSubmit={goOn}>
      {children}
      <Card>
        <label className={styles.label} htmlFor={id}>{label}</label>
        <div className={styles.line}>
          <span aria-hidden>¥</span>
          <TextInput id={id} kind="money" value={amount} onChanged={setAmount} />
        </div>
        {note && <p className={styles.note}>{note}</p>}
      </Card>
      <section className={styles.method}>
        <Head title={method.heading} />
        <Card><CardRow><Spread end={method.about}>{method.name || '—'}</Spread></CardRow></Card>
        <p className={styles.note}>{method.note}</p>
      </section>
    </FormPage>
  )
}

interface ConfirmationProps extends Pick<Props, 'title' | 'method' | 'confirmation'> {
  amount: string
  date: string
  onDone: () => void
}

function ConfirmationPage({ title, amount, method, date, confirmation, onDone }: ConfirmationProps) {
  const page = usePage()
  const confirm = async () => {
    if (!await confirmation.onConfirm(amount, page)) return
    onDone()
    page.close()
  }
  return (
    <FormPage
      title={title}
      submitText={confirmation.text}
      beside={<BaseOutlinedButton wide onPressed={() => page.close()}>返回修改</BaseOutlinedButton>}
      onSubmit={confirm}
    >
      <Card>
        <div className={styles.confirmed}>
          <p>{confirmation.amountLabel}</p>
          ¥<strong>{amount || '--'}</strong>
        </div>
        <CardRow><Spread end={method.name}>{method.heading}</Spread></CardRow>
        <CardRow><Spread end={date}>{confirmation.dateLabel}</Spread></CardRow>
      </Card>
    </FormPage>
  )
}
