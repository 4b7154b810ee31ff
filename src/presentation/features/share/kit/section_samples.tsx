import { useState } from 'react'

import { SectionCard } from '@/presentation/common/order/section_card'
import { Card } from '@/presentation/frame/card/card'
import { RadioRows } from '@/presentation/frame/card/choice_rows'

import { Sample } from './sample'

const sections = [
  { title: '洗澡类别', choices: ['洗澡间洗澡', '卧床洗澡'] },
  { title: '选择服务时间', choices: ['立即服务', '预约服务'] },
  { title: '支付方式', choices: ['钱包', '支付宝'] },
]

export function SectionSamples() {
  const [chosen, setChosen] = useState(sections.map(({ choices }) => choices[0] ?? ''))
  const [current, setCurrent] = useState(1)
  const [completed, setCompleted] = useState(0)
  const [modifying, setModifying] = useState(0)
  const isReviewed = completed === sections.length
  const confirm = (number: number) => {
    const last = Math.max(completed, number)
    setCompleted(last)
    setCurrent(last + 1)
    setModifying(0)
  }
  return (
    <Sample name="SectionCard" use="One question of a long form after the other; all of them stay in sight for a last look.">
      <div>
        {sections.map(({ title, choices }, index) => {
          const number = index + 1
          const items = choices.map((label) => ({ value: label, label }))
          const change = (choice: string) => setChosen(chosen.with(index, choice))
          return (
            <SectionCard
              key={title}
              title={title}
              summary={chosen[index]}
              isCurrent={current === number}
              isCompleted={completed >= number}
              isReviewed={isReviewed}
              isModifying={modifying === number}
              onOpen={() => setCurrent(number)}
              onModify={() => setModifying(number)}
              onNext={() => confirm(number)}
            >
              <Card>
                {isReviewed && modifying !== number
                  ? <p>{chosen[index]}</p>
                  : <RadioRows label={title} items={items} value={chosen[index]} onChanged={change} />}
              </Card>
            </SectionCard>
          )
        })}
      </div>
    </Sample>
  )
}
