/**
 * The name under which a file is uploaded: the first 20 characters of its own, a number made from the whole of it, so
 * that long names with the same beginning stay apart, and its extension.
 */
export function hashFilename(name: string): string {
  if (!name) return name
  const dot = name.lastIndexOf('.')
  const base = dot < 0 ? name : name.slice(0, dot)
  const characters = [...base]
  const hash = characters.reduce((sum, character) => (sum * 31 + character.codePointAt(0)!) >>> 0, 0)
  return `${characters.slice(0, 20).join('')}${hash}${name.slice(base.length)}`
}
