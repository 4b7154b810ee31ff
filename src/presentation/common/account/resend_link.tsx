import { useEffect, useState } from 'react'

import { TextLink } from '@/core/widgets/buttons/text_link'
import { countDown } from '@/core/widgets/count_down'

const WAIT_SECONDS = 60

/** Offers another text message a minute after the last one that was sent. `onResend` answers whether it was. */
export function ResendLink({ onResend }: { onResend: () => Promise<boolean> }) {
  const [left, setLeft] = useState(WAIT_SECONDS)
  const isWaiting = left > 0
  useEffect(() => (isWaiting ? countDown(WAIT_SECONDS, setLeft) : undefined), [isWaiting])

  const resend = async () => {
    if (await onResend()) setLeft(WAIT_SECONDS)
  }
  return isWaiting
    ? <TextLink>{left}S后重新发送验证码</TextLink>
    : <TextLink onPressed={resend}>重新发送验证码</TextLink>
}
