import type { Space } from '../space'

/** Keeps a picture that a phone has sent, and gives the address that serves it. */
export async function keepPicture(space: Space, file: File): Promise<string> {
  const bytes = Buffer.from(await file.arrayBuffer())
  return `/pictures/uploads/${space.uploads.push({ type: file.type, bytes }) - 1}`
}

/** The files of a form under one name. A browser sends an empty file when the person has chosen none. */
export const filesOf = (form: FormData, name: string): File[] =>
  form.getAll(name).filter((value): value is File => value instanceof File && value.size > 0)
