/** The logo, as on the splash in `index.html`, but in the colour of the role. */
export function AppLogo({ className }: { className?: string }) {
  return (
    <svg
      className={className}
      viewBox="4 11 112 74"
      fill="none"
      stroke="currentColor"
      strokeWidth="6"
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden
    >
      <path d="M14 40 60 14l46 26M23 73l7 8M38 57v13a9 9 0 0 0 18 0V57M64 57l9 22 9-22" />
      <circle cx="18" cy="68" r="11" />
      <circle cx="102" cy="68" r="11" />
    </svg>
  )
}
