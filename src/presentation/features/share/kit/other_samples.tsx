import { useState } from 'react'

import { formattedHHMMSS } from '@/core/utils/date_texts'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { Clock } from '@/core/widgets/clock/clock'
import { NetworkImage } from '@/core/widgets/network_image'
import { QVHorizontalDivider } from '@/core/widgets/qv_horizontal_divider'
import { Spinner } from '@/core/widgets/spinner'
import { Spread } from '@/core/widgets/spread/spread'

import { Row, Sample } from './sample'
import styles from './samples.module.css'

const texts = [
  'headline-large', 'headline-medium', 'headline-small', 'title-large', 'title-medium', 'title-small',
  'body-large', 'body-medium', 'body-small', 'label-large', 'label-medium', 'label-small',
]

export function OtherSamples() {
  const [end, setEnd] = useState(() => Date.now() + 3_600_000)
  return (
    <>
      <Sample name="Clock" use="Countdowns and times that run, for as long as somebody sees them.">
        <Row>
          <p>距服务结束剩余 <Clock>{(now) => formattedHHMMSS(Math.max(0, end - now))}</Clock></p>
          <TextButton onPressed={() => setEnd(Date.now() + 10_000)}>10 s</TextButton>
        </Row>
      </Sample>
      <Sample name="QVHorizontalDivider" use="Separates rows; its class gives another colour.">
        <QVHorizontalDivider />
        <QVHorizontalDivider isDashed className={styles.solid} />
      </Sample>
      <Sample name="Spread" use="Two things at the ends of a line, below each other where large text leaves no room for both.">
        <Spread end="¥38.00">理发</Spread>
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
