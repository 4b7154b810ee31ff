import type { ReactNode } from 'react'

import ErrorIcon from '~icons/material-symbols/error-outline-rounded'

import styles from './obstacle.module.css'

/** Why a section can't be confirmed as it stands. */
export const Obstacle = ({ children }: { children: ReactNode }) =>
  <div className={styles.obstacle} role="alert"><ErrorIcon aria-hidden />{children}</div>
