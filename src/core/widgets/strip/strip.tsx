import type { ReactNode } from 'react'

import styles from './strip.module.css'

/** List items side by side, from edge to edge of the page or card: a finger pushes them. */
export const Strip = ({ children }: { children: ReactNode }) => <ul className={styles.strip}>{children}</ul>
