/**
 * Brings a typed text into its form, or answers `null` if it can't have that form. It may drop characters and add some, but
 * never changes their order. The text behind the caret had its form before.
 */
export type Format = (text: string, caret?: number) => string | null

/** Chinese keyboards also have letters, digits and signs as wide as a character. */
export const halfWidth = (text: string): string => text.normalize('NFKC')

export const digitsOnly: Format = (text) => halfWidth(text).replace(/\D/g, '')

/** A mobile number. What was copied elsewhere may have the country's prefix, which people don't type here. */
export const mobile: Format = (text) => digitsOnly(text)!.replace(/^(00)?86(?=1\d{10}$)/, '')

/** Lines that were pasted become one. */
export const oneLine: Format = (text) => text.replace(/\s*\n\s*/g, ' ')

/** Digits, and at most two after the point; a comma counts as the point. */
export const money: Format = (text) => {
  const amount = halfWidth(text).replaceAll(',', '.')
  return /^\d*\.?\d{0,2}$/.test(amount) ? amount : null
}

/**
 * Eight digits as "2026/01/31". People also write "2026年1月31日" or "2026/1/31": a single digit before such a sign is a whole
 * month or day. A single digit between a slash and the caret is left alone, since its second digit may follow.
 */
export const date: Format = (text, caret = text.length) => {
  const typed = halfWidth(text.slice(0, caret)).replace(/(?<=[^\d/])\d(?!\d)|(?<!\d)\d(?=\D)/g, '0$&')
  const digits = (typed + text.slice(caret)).replace(/\D/g, '')
  return digits.length > 8 ? null : digits.replace(/^(\d{4})(\d{1,2})(\d*)$/, (_, year, month, day) =>
    [year, month, day].filter(Boolean).join('/'))
}

let segmenter: Intl.Segmenter | undefined

/** As a person counts: a rare character, a letter with its accent and an emoji are one each. */
function characters(text: string): string[] {
  segmenter ??= new Intl.Segmenter('zh')
  return Array.from(segmenter.segment(text), ({ segment }) => segment)
}

export const countCharacters = (text: string): number => characters(text).length

export interface Edit {
  readonly text: string
  readonly caret: number
}

/**
 * The text that a field keeps after an edit, in its form and within its limit. A surplus is taken from what was just typed
 * or pasted, which ends at the caret, and never from what was there before.
 */
export function settle(before: string, { text, caret }: Edit, format: Format = (same) => same, limit = Infinity): Edit {
  const formed = format(text, caret)
  if (formed === null) return { text: before, caret: Math.max(0, caret - text.length + before.length) }
  const typed = text.slice(0, caret)
  const head = formed.startsWith(typed) ? typed : formed.slice(0, format(typed)?.length)
  if (formed.length <= limit) return { text: formed, caret: head.length }
  const tail = characters(formed.slice(head.length))
  const room = Math.max(limit, countCharacters(before))
  const kept = characters(head).slice(0, Math.max(0, room - tail.length)).join('')
  return { text: kept + tail.slice(0, room).join(''), caret: kept.length }
}
