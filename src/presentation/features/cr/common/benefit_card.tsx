import type { ReactNode } from 'react'

import { Card } from '@/presentation/frame/card/card'

import styles from './benefit_card.module.css'

/** What a membership gives for free. */
export const BenefitCard = ({ title, children }: { title: string; children: ReactNode }) => (
  <Card title={title} className={styles.benefits}>
    {children}
    <p className={styles.note}>温馨提示：仅减免订单服务费用，不包含其它费用</p>
  </Card>
)
