import * as z from 'zod/mini'

/** Exactly this JSON kind; anything else makes the record unreadable. */
export const text = z.string()
export const flag = z.boolean()
export const decimal = z.number()
export const list = z.array

/** A whole number from any JSON number, its fraction dropped. */
export const whole = z.pipe(z.number(), z.transform(Math.trunc))

/** One with a fraction makes the record unreadable. */
export const integer = z.int()

const numberOrText = z.union([z.number(), z.string()])

/** A whole number that may travel as a number or as text; 0 when the text is not a number. */
export const looseWhole = z.pipe(numberOrText, z.transform((value) => Math.trunc(Number(value)) || 0))

/** A text that may travel as a number; a whole number carries no ".0". */
export const looseText = z.pipe(numberOrText, z.transform(String))

/** `null` when the key is absent or null. */
export const optional = <T extends z.ZodMiniType>(reader: T) =>
  z.pipe(z.nullish(reader), z.transform((value): z.output<T> | null => value ?? null))

/** `fallback` when the key is absent or null. */
export const withDefault = <T extends z.ZodMiniType>(reader: T, fallback: z.output<T>) =>
  z.pipe(z.nullish(reader), z.transform((value): z.output<T> => value ?? fallback))

/** A list whose unreadable items are left out. */
export const readableItems = <T extends z.ZodMiniType>(reader: T) =>
  z.pipe(z.array(z.unknown()), z.transform((items) => items.flatMap((item): z.output<T>[] => {
    const read = reader.safeParse(item)
    return read.success ? [read.data] : []
  })))
