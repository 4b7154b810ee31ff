import { NetworkImage } from '@/core/widgets/network_image'
import { QVHorizontalDivider } from '@/core/widgets/qv_horizontal_divider'
import { Spinner } from '@/core/widgets/spinner'

import { Row, Sample } from './sample'
import styles from './samples.module.css'

const texts = [
  'headline-large', 'headline-medium', 'headline-small', 'title-large', 'title-medium', 'title-small',
  'body-large', 'body-medium', 'body-small', 'label-large', 'label-medium', 'label-small',
]

export function OtherSamples() {
  return (
    <>
      <Sample name="QVHorizontalDivider" use="Separates rows; its class gives another colour.">
        <QVHorizontalDivider />
        <QVHorizontalDivider isDashed className={styles.solid} />
      </Sample>
      <Sample name="Spinner, NetworkImage" use="Something is on its way; a picture with a fallback for its place.">
        <Row>
          <Spinner label="加载中" />
          <NetworkImage src="" className={styles.picture} fallback={<div className={styles.picture} />} />
        </Row>
      </Sample>
      <Sample name="Type" use="font: var(--title-large) and so on.">
        <div className={styles.type}>
          {texts.map((name) => <p key={name} data-type={name}>晴禾康居 {name}</p>)}
        </div>
      </Sample>
    </>
  )
}
