import { useEffect, useRef } from 'react'

import { giveFocus } from '@/core/navigation/give_focus'
import type { NotifierProvider } from '@/core/state/provider'
import { useNotifier, useWatch } from '@/core/state/react'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { keepsKeyboard } from '@/core/widgets/fields/keeps_keyboard'
import { keyed } from '@/core/widgets/keyed'
import { Spinner } from '@/core/widgets/spinner'
import { useFocusBack } from '@/core/widgets/use_focus_back'
import Send from '~icons/material-symbols/send-rounded'

import styles from './chat.module.css'
import type { ChatNotifier } from './chat_notifier'

/** In px. A list that is scrolled this near to its end still shows the last answer. */
const END = 16

/** A conversation, with the field below. After a failure, the field is locked until the person has confirmed the message. */
export function Chat({ of }: { of: NotifierProvider<ChatNotifier> }) {
  const chat = useNotifier(of)
  const { messages, prompt, promptError, isWaiting, error } = useWatch(of)
  const list = useRef<HTMLDivElement>(null)
  useEffect(() => {
    if (messages.length > 1) list.current?.scrollTo({ top: list.current.scrollHeight, behavior: 'smooth' })
  }, [messages.length])
  // The keyboard makes the list shorter. The last answer has to stay visible above it.
  useEffect(() => {
    const box = list.current!
    let before = box.clientHeight
    const observer = new ResizeObserver(() => {
      const wasAtEnd = box.scrollHeight - box.scrollTop - before < END
      before = box.clientHeight
      if (wasAtEnd) box.scrollTop = box.scrollHeight
    })
    observer.observe(box)
    return () => observer.disconnect()
  }, [])
  const foot = useRef<HTMLDivElement>(null)
  const hasFailed = error !== null
  // A failure locks the field: the focus goes to the button of the message, and back to the field afterwards.
  useFocusBack(hasFailed)
  useEffect(() => {
    if (hasFailed) giveFocus(foot.current?.querySelector<HTMLElement>('[role=alert] button'))
  }, [hasFailed])
  const send = () => void chat.send()
  return (
    <div className={styles.chat}>
      <div ref={list} className={styles.messages} role="log" aria-label="对话">
        {keyed(messages, ({ text }) => text).map(([key, { fromAI, text }]) => (
          <p key={key} className={fromAI ? styles.answer : styles.question}>{text}</p>
        ))}
      </div>
      {isWaiting && <Spinner label="正在回答" className={styles.waiting} />}
      <div ref={foot} className={styles.foot}>
        <div className={styles.row} inert={hasFailed}>
          <BaseTextField
            multiline
            className={styles.field}
            labelText="请输入您要咨询的问题"
            enterKeyHint="send"
            errorText={promptError ?? undefined}
            value={prompt}
            onChanged={(text) => chat.onPromptValueChange(text)}
            onSubmitted={send}
          />
          <span {...keepsKeyboard}>
            <IconButton aria-label="发送" className={styles.send} enabled={prompt.trim() !== '' && !isWaiting} onPressed={send}>
              <Send />
            </IconButton>
          </span>
        </div>
        {hasFailed && (
          <div className={styles.error} role="alert">
            {error}
            <TextButton className={styles.known} onPressed={() => chat.onErrorPrimaryClick()}>我知道了</TextButton>
          </div>
        )}
      </div>
    </div>
  )
}
