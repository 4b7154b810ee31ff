import { usePage } from '@/core/navigation/page'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { routes } from '@/presentation/routes'
import ErrorIcon from '~icons/material-symbols/error-outline'

import styles from './app.module.css'

/** Shown for a location that no route matches. */
export function ErrorPage() {
  const page = usePage()
  return (
    <div className={styles.broken}>
      <ErrorIcon />
      <h1>Page Load Failed</h1>
      <BaseButton onPressed={() => page.go(routes.splash.at())}>Return to Home</BaseButton>
    </div>
  )
}
