import type { Dispatch, SetStateAction } from 'react'

import type { Validator } from '@/core/utils/validation_utils'

/** What `useState` gives, or `useDraft` for what is to outlive its page. */
export type StateAndSetter<T> = readonly [T, Dispatch<SetStateAction<T>>]

export type Texts<Name extends string> = { readonly [N in Name]?: string }

/**
 * The texts of a form, without the blanks at their ends, and the rule for each. A field says what is wrong with its text
 * from the first change on, also when it is empty again. A field that was filled before says so at once.
 */
export function useForm<Name extends string>(
  rules: Readonly<Record<Name, Validator>>, [texts, setTexts]: StateAndSetter<Texts<NoInfer<Name>>>,
) {
  const names = Object.keys(rules) as Name[]
  const isComplete = names.every((name) => rules[name](texts[name]) === null)
  return {
    texts,
    isComplete,
    /** Makes every field say what is wrong with it. Answers whether nothing is. */
    check: () => {
      setTexts((texts) => ({ ...texts, ...Object.fromEntries(names.map((name) => [name, texts[name] ?? ''])) }))
      return isComplete
    },
    /** Everything a text field or a drop-down needs besides its label. */
    field: (name: Name) => ({
      value: texts[name] ?? '',
      errorText: texts[name] === undefined ? null : rules[name](texts[name]),
      enterKeyHint: 'next' as const,
      onChanged: (text: string) => setTexts((texts) => ({ ...texts, [name]: text.trim() })),
    }),
  }
}

export type Form<Name extends string> = ReturnType<typeof useForm<Name>>

export const filled = (problem: string): Validator => (text) => (text ? null : problem)

/** An empty text is valid: the address is optional. */
export const validateEmail: Validator = (text) =>
  !text || /^[^@\s]+@[^@\s]+\.[^@\s]+/.test(text) ? null : '请输入有效邮件地址'

/** How an optional text is sent: "" deletes what the server has. If it has nothing, nothing is sent. */
export const textToSend = (text?: string | null, known?: string | null) => text || (known ? '' : undefined)
