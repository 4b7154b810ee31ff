/** Returns whether the text is in the clipboard now. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return copyByCommand(text) // older web views refuse the way above, always
  }
}

/** Works after a press only. */
function copyByCommand(text: string): boolean {
  const put = (event: ClipboardEvent) => {
    event.clipboardData!.setData('text/plain', text)
    event.preventDefault()
  }
  addEventListener('copy', put)
  const isCopied = document.execCommand('copy')
  removeEventListener('copy', put)
  return isCopied
}
