export interface AgreementLink {
  /** The phrase in the paragraph that becomes the link. */
  readonly text: string
  readonly url?: string
  readonly title?: string
  /** Runs instead of opening `url`. */
  readonly onTap?: () => void
}

interface Piece {
  readonly start: number
  readonly text: string
  readonly link?: AgreementLink
}

/** Links each phrase once, where it first occurs after the link before it. */
export function splitLinks(text: string, links: readonly AgreementLink[]): Piece[] {
  const pieces: Piece[] = []
  let cursor = 0
  for (const link of links) {
    const start = text.indexOf(link.text, cursor)
    if (start < 0) continue
    pieces.push({ start: cursor, text: text.slice(cursor, start) }, { start, text: link.text, link })
    cursor = start + link.text.length
  }
  return [...pieces, { start: cursor, text: text.slice(cursor) }].filter((piece) => piece.text)
}
