/** Where a line has no room for the whole address, it breaks before the host. */
export function EmailAddress({ children }: { children: string }) {
  const host = children.lastIndexOf('@') + 1
  return <>{children.slice(0, host)}<wbr />{children.slice(host)}</>
}
