/** Two speech bubbles on green. */
export function WeChatIcon() {
  return (
    <svg viewBox="0 0 40 40" width="40" height="40" aria-hidden>
      <rect width="40" height="40" rx="8" fill="#07c160" />
      <g fill="#fff">
        <path d="m9 27 2-6 5 4z" />
        <ellipse cx="16.5" cy="16.5" rx="10.5" ry="8.5" />
        <path d="m33 33-2-5-4 3z" />
        <ellipse cx="26" cy="24.5" rx="8.5" ry="7" stroke="#07c160" strokeWidth="1.5" />
      </g>
      <g stroke="#07c160" strokeWidth="2.8" strokeLinecap="round">
        <path d="M12.5 14.5h.01M20 14.5h.01M23 23h.01M29 23h.01" />
      </g>
    </svg>
  )
}
