import { NetworkImage } from '@/core/widgets/network_image'
import { Card } from '@/presentation/frame/card/card'

import styles from './method_card.module.css'

interface Props {
  name: string | null
  iconUrl: string | null
  description: string | null
  account?: string | null
}

/** One method for paying or being paid. */
export const MethodCard = ({ name, iconUrl, description, account }: Props) => (
  <Card>
    <div className={styles.head}><NetworkImage src={iconUrl} className={styles.icon} />{name}</div>
    {description && <p className={styles.about}>{description}</p>}
    {account && <p className={styles.about}>账号：{account}</p>}
  </Card>
)
