import { useState } from 'react'

import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { Chips, Labels } from '@/core/widgets/chips/chips'
import { Card, CardRow, CardWarning, Head, TapCard } from '@/presentation/frame/card/card'
import { CheckRow, RadioRows, SwitchRow } from '@/presentation/frame/card/choice_rows'

import { Sample } from './sample'

const nothing = () => {}
const hours = [2, 4, 8].map((value) => ({ value, label: `${value}小时` }))

export function CardSamples() {
  const [isOn, setOn] = useState(true)
  const [chosen, setChosen] = useState(2)
  const [diseases, setDiseases] = useState(['高血压', '糖尿病', '冠心病'])
  return (
    <>
      <Sample name="Card, TapCard, CardRow, Head, CardWarning" use="What belongs together, on white. With the ways on at its end, as one tap target, or with rows.">
        <Card
          title="最近订单"
          actions={(
            <>
              <BaseOutlinedButton onPressed={nothing}>查看更多</BaseOutlinedButton>
              <BaseButton onPressed={nothing}>订单详情</BaseButton>
            </>
          )}
        >
          陪诊就医
          <CardWarning>未绑定付款方式</CardWarning>
        </Card>
        <TapCard onTap={nothing}>陪诊就医</TapCard>
        <Card>
          <Head title="我的"><TextButton onPressed={nothing}>查看全部</TextButton></Head>
          <CardRow onTap={nothing}>我的订单</CardRow>
          <CardRow onTap={nothing}>我的钱包</CardRow>
        </Card>
      </Sample>
      <Sample name="RadioRows, CheckRow, SwitchRow" use="Choices in a card. Without onChanged a row only tells.">
        <Card title="服务时长">
          <RadioRows label="服务时长" items={hours} value={chosen} onChanged={setChosen} />
        </Card>
        <Card>
          <CheckRow checked={isOn} onChanged={setOn}>需要轮椅</CheckRow>
          <CheckRow checked>已阅读须知</CheckRow>
          <SwitchRow checked={isOn} onChanged={setOn}>上门接送</SwitchRow>
          <SwitchRow checked={!isOn} onChanged={(on) => setOn(!on)}>自行前往</SwitchRow>
        </Card>
      </Sample>
      <Sample name="Chips" use="Short answers side by side; whether one or several may be chosen is up to the page.">
        <Chips label="服务时长" items={hours} isChosen={(value) => value === chosen} onTap={setChosen} />
        <Chips
          isGrid
          label="接单范围"
          items={[...hours, { value: 24, label: '24小时', isEnabled: false }]}
          isChosen={(value) => value === chosen}
          onTap={(value) => setChosen(value === chosen ? 0 : value)}
        />
      </Sample>
      <Sample name="Labels" use="Chips that only tell, or can be taken away again.">
        <Labels label="已知疾病" texts={diseases} onRemove={(text) => setDiseases(diseases.filter((disease) => disease !== text))} />
        <Labels label="客人给我的评价" texts={['准时', '细心']} />
      </Sample>
    </>
  )
}
