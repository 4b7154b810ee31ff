import type { Dispatch, SetStateAction } from 'react'

import type { Validator } from '@/core/utils/validation_utils'

/** What `useState` gives, or `useDraft` for what is to outlive its page. */
export type Held<T> = readonly [T, Dispatch<SetStateAction<T>>]

export type Texts<Name extends string> = { readonly [N in Name]?: string }

/**
 * The texts of a form, without the blanks at their ends, and the rule for each. A field says what is wrong with its text
 * as soon as there is one, be it empty: from its first change on, or at once where it was filled before.
 */
export function useForm<Name extends string>(
  rules: Readonly<Record<Name, Validator>>, [texts, setTexts]: Held<Texts<NoInfer<Name>>>,
) {
  const names = Object.keys(rules) as Name[]
  const isComplete = names.every((name) => rules[name](texts[name]) === null)
  return {
    texts,
    isComplete,
    /** Has every field say what is wrong with it, and tells whether nothing is. */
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

/** Nobody needs to have an address. */
export const validateEmail: Validator = (text) =>
  !text || /^[^@\s]+@[^@\s]+\.[^@\s]+/.test(text) ? null : '请输入有效邮件地址'

/** What is sent of a text that may be empty: "" only takes back what a server knew. */
export const textToSend = (text?: string | null, known?: string | null) => text || (known ? '' : undefined)
