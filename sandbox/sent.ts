type Snake<Key extends string> = Key extends `${infer Letter}${infer Rest}`
  ? `${Letter extends Lowercase<Letter> ? Letter : `_${Lowercase<Letter>}`}${Snake<Rest>}`
  : Key

/** How a request of the app looks on the wire. */
export type Sent<T> = T extends FormData ? T
  : T extends readonly (infer Item)[] ? Sent<Item>[]
  : T extends object ? { [Key in keyof T as Snake<Key & string>]: Sent<T[Key]> }
  : T
