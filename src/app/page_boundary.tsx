import { Component, type ReactNode } from 'react'

import { look } from '@/core/network/look'
import { exchange } from '@/core/network/transport'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import ErrorIcon from '~icons/material-symbols/error-outline'

import styles from './app.module.css'

/** When a page, dialog or sheet breaks, all others go on working, and the person can try to open it again. */
export class PageBoundary extends Component<{ children: ReactNode }, { failed: boolean }> {
  override state = { failed: false }
  /** Whether the server answered when the person tried again last. */
  #wasOnline = false

  static getDerivedStateFromError() {
    return { failed: true }
  }

  /**
   * If it fails again though the server answers, the next press starts the app anew: after an update, the server may lack the
   * files of this version, and older web views never ask twice for a file. Without a line, that would lose the app.
   */
  readonly #retry = async () => {
    const answer = await look(() => exchange({ method: 'GET', url: location.origin, headers: {} }))
    const isOnline = answer?.status === 200
    if (isOnline && this.#wasOnline) location.reload()
    else this.setState({ failed: false })
    this.#wasOnline = isOnline
  }

  /** The app doesn't start anew under a person who has left the page meanwhile. */
  override componentWillUnmount() {
    this.#wasOnline = false
  }

  override render() {
    if (!this.state.failed) return this.props.children
    return (
      <div className={styles.broken}>
        <ErrorIcon />
        <h1>页面加载失败</h1>
        <p>请检查网络后重试</p>
        <BaseButton onPressed={this.#retry}>重新加载</BaseButton>
      </div>
    )
  }
}
