import { Component, type ReactNode } from 'react'

import { BaseButton } from '@/core/widgets/buttons/base_button'
import ErrorIcon from '~icons/material-symbols/error-outline'

import styles from './app.module.css'

/** When a page, dialog or sheet breaks, all others go on working, and the person can try to open it again. */
export class PageBoundary extends Component<{ children: ReactNode }, { failed: boolean }> {
  override state = { failed: false }

  static getDerivedStateFromError() {
    return { failed: true }
  }

  override render() {
    if (!this.state.failed) return this.props.children
    return (
      <div className={styles.broken}>
        <ErrorIcon />
        <h1>页面加载失败</h1>
        <p>请检查网络后重试</p>
        <BaseButton onPressed={() => this.setState({ failed: false })}>重新加载</BaseButton>
      </div>
    )
  }
}
