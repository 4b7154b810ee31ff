import { useEffect, useState } from 'react'

import { TextLink } from '@/core/widgets/buttons/text_link'
import { countDown } from '@/core/widgets/count_down'

import { WAIT_SECONDS } from './sent_code'

interface Props {
  /** Answers whether another code was sent. */
  onResend: () => Promise<boolean>
  /** Seconds until the person can use the link for the first time: fewer if the last code was sent a while ago. */
  wait?: number
}

/** Lets people ask for another code, a minute after the last one at the earliest. */
export function ResendLink({ onResend, wait: first = WAIT_SECONDS }: Props) {
  const [wait, setWait] = useState(first)
  const [left, setLeft] = useState(first)
  const isWaiting = left > 0
  useEffect(() => (isWaiting ? countDown(wait, setLeft) : undefined), [isWaiting, wait])

  const resend = async () => {
    if (!await onResend()) return
    setWait(WAIT_SECONDS)
    setLeft(WAIT_SECONDS)
  }
  return isWaiting
    ? <TextLink>{left}S后重新发送验证码</TextLink>
    : <TextLink onPressed={resend}>重新发送验证码</TextLink>
}
