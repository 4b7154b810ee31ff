import { markTold } from './tell_failure'

/** `Promise.all` for calls that are only of use together: if several of them fail, the person is told only once. */
export function allOf<T extends readonly unknown[] | []>(calls: T): ReturnType<typeof Promise.all<T>> {
  const all = Promise.all(calls)
  all.catch((first: unknown) => {
    for (const call of calls) Promise.resolve(call).catch((other: unknown) => { if (other !== first) markTold(other) })
  })
  return all
}
