import { useState } from 'react'

import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import type { CrOrderResearchRequest } from '@/data/cr/order_progress/cr_order_progress_records'
import { Card } from '@/presentation/frame/card/card'

import styles from './cr_service_research_sheet.module.css'
import { ServiceDetailRating } from './service_detail_rating'

export type Research = Omit<CrOrderResearchRequest, 'uuid' | 'orderId'>

interface Props {
  /** What was answered before, whether it was sent or not. */
  known: Research
  /** Gets every change at once, so that nothing is lost if the person closes the sheet by mistake. */
  onChanged: (research: Research) => void
  onClose: () => void
  onSubmit: (research: Research) => Promise<void>
}

/** What the care receiver thinks of the service and of the caregiver, in stars and words. */
export function CrServiceResearchBS({ known, onChanged, onClose, onSubmit }: Props) {
  const [research, setResearch] = useState(known)
  const { serviceScore, cgScore, comment } = research
  const change = (answer: Partial<Research>) => {
    setResearch({ ...research, ...answer })
    onChanged({ ...research, ...answer })
  }
  return (
    <SheetSurface
      title="服务调研"
      onClose={onClose}
      foot={(
        <>
          <BaseButton wide onPressed={() => onSubmit(research)}>提交</BaseButton>
          <BaseOutlinedButton wide onPressed={onClose}>返回</BaseOutlinedButton>
        </>
      )}
    >
      <Card className={styles.questions}>
        <ServiceDetailRating label="评价我们的服务" rating={serviceScore} onChanged={(serviceScore) => change({ serviceScore })} />
        <ServiceDetailRating label="评价照护师" rating={cgScore} onChanged={(cgScore) => change({ cgScore })} />
        <BaseTextField
          multiline
          labelText="请告诉我们您的想法"
          maxLength={200}
          value={comment ?? ''}
          onChanged={(comment) => change({ comment })}
        />
      </Card>
    </SheetSurface>
  )
}
