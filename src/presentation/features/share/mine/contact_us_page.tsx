import { useRef, useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { TransportFailure } from '@/core/network/app_exception'
import { markTold } from '@/core/network/tell_failure'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useWatch } from '@/core/state/react'
import { validatePhone } from '@/core/utils/validation_utils'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { EmailAddress } from '@/core/widgets/email_address'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import type { TextBox } from '@/core/widgets/fields/text_input'
import { contactUsRepositoryProvider } from '@/data/share/contact/contact_us_repository'
import { copyText } from '@/platform/clipboard'
import { openAnywhere } from '@/platform/url_launcher'
import { Card } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'

import styles from './contact_us_page.module.css'

const EMAIL = import.meta.env.VITE_CONTACT_EMAIL || 'service@quvo.example'

/** Long enough for a slow reader to read a sentence. */
const NOTICE = { duration: 4000 }

export function ContactUsPage() {
  const page = usePage()
  const repository = useWatch(contactUsRepositoryProvider)
  const [message, setMessage] = useState('')
  const [phone, setPhone] = useState('')
  const [hasFailed, setFailed] = useState(false)
  const phoneField = useRef<TextBox>(null)
  const isComplete = message.trim() !== '' && validatePhone(phone) === null

  const send = async () => {
    setFailed(false)
    try {
      await repository.postContactUsInfo(message.trim(), phone)
    } catch (error) {
      setFailed(true)
      if (error instanceof TransportFailure) markTold(error) // the text below the button says the same
      throw error
    }
    if (!page.isOpen) return
    UIHelpers.showToast('反馈已提交', NOTICE)
    page.close()
  }

  const sendMail = async () => {
    if (await openAnywhere(`mailto:${EMAIL}`)) return
    UIHelpers.showToast(await copyText(EMAIL) ? '邮件地址已复制，请打开邮箱发送' : `无法打开邮箱，请发送邮件至 ${EMAIL}`, NOTICE)
  }

  return (
    <QVScaffold title="联系我们">
      <Card title="欢迎留言反馈">
        <BaseTextField
          multiline
          labelText="留言内容"
          enterKeyHint="next"
          onChanged={setMessage}
          onSubmitted={() => phoneField.current?.focus()}
        />
        <BaseTextField
          ref={phoneField}
          kind="phone"
          labelText="电话号码"
          errorText={phone && validatePhone(phone)}
          onChanged={setPhone}
        />
        <BaseButton wide enabled={isComplete} onPressed={send}>
          确定
        </BaseButton>
        {/* A toast tells why the platform has refused the message. This text stays. */}
        <p className={styles.failure} role="alert">{hasFailed && '提交失败，请稍后重试'}</p>
      </Card>
      <Card title="通过邮件联系我们" className={styles.mail}>
        <p>邮箱地址</p>
        <p className={styles.address}><EmailAddress>{EMAIL}</EmailAddress></p>
        <BaseOutlinedButton wide onPressed={sendMail}>发送邮件</BaseOutlinedButton>
      </Card>
    </QVScaffold>
  )
}
