import {
  type AriaAttributes, type CompositionEvent, type FormEvent, type KeyboardEvent, type Ref,
  useImperativeHandle, useLayoutEffect, useRef,
} from 'react'

import { classNames } from '@/core/widgets/class_names'

import { date, digitsOnly, type Edit, type Format, mobile, money, oneLine, settle } from './text_edit'
import styles from './text_input.module.css'

export type TextBox = HTMLInputElement | HTMLTextAreaElement

interface Rules {
  inputMode?: 'email' | 'tel' | 'numeric' | 'decimal' | 'search'
  autoComplete?: string
  enterKeyHint?: 'done' | 'next' | 'search' | 'send'
  format?: Format
  /** In characters, as a person counts them. */
  maxLength?: number
}

/** What a field is for decides on the keyboard, on what the phone offers to fill in and on the form of the text. */
const kinds = {
  text: {},
  email: { inputMode: 'email' },
  phone: { inputMode: 'tel', format: mobile, maxLength: 11 },
  /** Six digits that came by SMS. */
  code: { inputMode: 'numeric', autoComplete: 'one-time-code', format: digitsOnly, maxLength: 6 },
  digits: { inputMode: 'numeric', format: digitsOnly },
  money: { inputMode: 'decimal', format: money },
  date: { inputMode: 'numeric', format: date },
  /** May be longer than a line, but can't contain line breaks. */
  address: { format: oneLine },
  search: { inputMode: 'search', enterKeyHint: 'search' },
} satisfies Record<string, Rules>

export interface TextInputProps extends Rules, AriaAttributes {
  /** Replaces the text when it changes to something else than what was typed. */
  value?: string
  /**
   * Hears every change, also while a word is still being composed: then `composing` is true and the text is what would
   * stay if the word ended now. A search waits for a word of letters; a button that needs some text does not.
   */
  onChanged?: (text: string, composing: boolean) => void
  /** Called by the keyboard's action key. Without it, that key closes the keyboard. */
  onSubmitted?: () => void
  kind?: keyof typeof kinds
  multiline?: boolean
  obscureText?: boolean
  /** When false it shows its text in full strength but takes no focus. */
  enabled?: boolean
  hintText?: string
  id?: string
  className?: string
  ref?: Ref<TextBox>
}

/** The text as a field and the page around it know it. */
interface Typing {
  /** The text when the last word was complete. */
  settled: string
  /** The text that `onChanged` got last. */
  told: string
  composing: boolean
  /** A value from outside that came while a word was being composed. */
  waiting: string | null
}

function write(field: TextBox, { text, caret }: Edit): void {
  if (field.value === text) return
  field.value = text
  if (field === document.activeElement) field.setSelectionRange(caret, caret)
}

function replace(field: TextBox, typing: Typing, text: string): void {
  Object.assign(typing, { settled: text, told: text, composing: false, waiting: null })
  write(field, { text, caret: text.length })
}

/**
 * A text field without styles of its own. It keeps its own text while a person types, so that nothing outside disturbs the
 * caret or a word that is being composed: form, limit and new values wait for the end of the word.
 */
export function TextInput({
  value, onChanged, onSubmitted, kind = 'text', multiline, obscureText, enabled = true, hintText, className, ref, ...rest
}: TextInputProps) {
  const breaksLines = multiline && !onSubmitted
  const { format, maxLength, ...attributes }: Rules & typeof rest = {
    autoComplete: 'off', enterKeyHint: 'done', ...kinds[kind], ...rest, ...(breaksLines && { enterKeyHint: undefined }),
  }
  const box = useRef<HTMLInputElement & HTMLTextAreaElement>(null)
  const typing = useRef<Typing>({ settled: '', told: '', composing: false, waiting: null })
  useImperativeHandle(ref, () => box.current!, [])

  useLayoutEffect(() => {
    if (!box.current || value === undefined) return
    const { told, composing } = typing.current
    // A page that trims the text sends it back without the blank before the next word.
    const echo = value === told || (value !== '' && value === told.trim())
    // Many keyboards hold the last word open. When the page has sent the text, the word must not stay behind.
    if (composing && value !== '') typing.current.waiting = echo ? null : value
    else if (!echo) replace(box.current, typing.current, value)
  }, [value])

  const take = (field: TextBox, wordEnded: boolean) => {
    const { settled, told, composing } = typing.current
    const edit = settle(settled, { text: field.value, caret: field.selectionStart ?? field.value.length }, format, maxLength)
    if (!composing) {
      typing.current.settled = edit.text
      write(field, edit)
    }
    if (edit.text === told && !wordEnded) return
    typing.current.told = edit.text
    onChanged?.(edit.text, composing)
  }

  const shared = {
    ...attributes,
    ref: box,
    className: classNames(styles.input, className),
    placeholder: hintText,
    disabled: !enabled,
    autoCapitalize: 'off',
    spellCheck: false,
    onInput: ({ currentTarget }: FormEvent<TextBox>) => take(currentTarget, false),
    onCompositionStart: () => void (typing.current.composing = true),
    onCompositionEnd: ({ currentTarget }: CompositionEvent<TextBox>) => {
      const { waiting } = typing.current
      typing.current.composing = false
      if (waiting === null) take(currentTarget, true)
      else replace(currentTarget, typing.current, waiting)
    },
    onKeyDown: ({ key, keyCode, nativeEvent, currentTarget }: KeyboardEvent<TextBox>) => {
      const endsWord = keyCode === 229 // the code of all keys that the keyboard keeps for itself
      if (key !== 'Enter' || endsWord || breaksLines) return
      nativeEvent.preventDefault()
      if (onSubmitted) onSubmitted()
      else if (attributes.enterKeyHint !== 'next') currentTarget.blur()
    },
  }
  return multiline || kind === 'address'
    ? <textarea {...shared} rows={multiline ? 3 : 2} />
    : <input {...shared} type={obscureText ? 'password' : 'text'} />
}
