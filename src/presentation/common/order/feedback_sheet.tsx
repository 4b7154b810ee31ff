import { useState } from 'react'

import { BaseButton } from '@/core/widgets/buttons/base_button'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { countCharacters } from '@/core/widgets/fields/text_edit'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'

import styles from './feedback_sheet.module.css'

const MAX = 200

interface Props {
  /** What the person wrote before closing the sheet the last time. */
  text: string
  onChanged: (text: string) => void
  onClose: () => void
  onSubmit: (text: string) => Promise<void>
}

/** Lets the care receiver or the caregiver report in their own words what went wrong during the service. */
export function FeedbackSheet({ text: before, onChanged, onClose, onSubmit }: Props) {
  const [text, setText] = useState(before)
  const change = (text: string) => {
    setText(text)
    onChanged(text)
  }
  return (
    <SheetSurface
      title="异常反馈"
      onClose={onClose}
      foot={<BaseButton wide enabled={text.trim() !== ''} onPressed={() => onSubmit(text)}>立即反馈</BaseButton>}
    >
      <BaseTextField multiline labelText="请描述异常" hintText="请描述异常情况" value={text} maxLength={MAX} onChanged={change} />
      <p className={styles.left}>剩余可输入 {MAX - countCharacters(text)} 字</p>
    </SheetSurface>
  )
}
