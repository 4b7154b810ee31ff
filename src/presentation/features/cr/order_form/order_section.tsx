import type { ReactNode } from 'react'

import { useNotifier, useWatch } from '@/core/state/react'
import { SectionCard } from '@/presentation/common/order/section_card'

import type { CrPlaceOrderState } from './cr_place_order_state'
import { DOUBTFUL, missingIn } from './missing_choice'
import { isConfirmed } from './order_body'
import { crPlaceOrderProvider, servingCitiesProvider } from './order_form_providers'
import { type Section, sectionsOf } from './order_sections'

function standingOf(section: Section, state: CrPlaceOrderState) {
  const number = sectionsOf(state.serviceInfo).indexOf(section) + 1
  return {
    isCurrent: state.stepProgressIndex === number,
    isCompleted: state.stepCompleteIndex >= number,
    isModifying: state.currentModifyIndex === number,
    isReviewing: isConfirmed(state),
    isDoubtful: state.doubtful.includes(section),
    missing: state.missing?.section === section ? state.missing : null,
    /** An order that exists can be paid in another way, and nothing else. */
    isFixed: state.orderId !== null && section !== 'payment',
  }
}

interface Props {
  of: Section
  title: string
  summary?: string | null
  /** A choice inside confirms it, by `onUpdateStepCompleteIndex`, so that it needs no button. */
  isOneTap?: boolean
  /** Its content stays in sight once all is confirmed, and is changed on request. */
  isReviewable?: boolean
  isNextEnabled?: boolean
  /** What stands in the way, said before anybody tries to go on. */
  warning?: string | null | false
  /** The same, also before anybody chose anything. */
  hint?: string | null | false
  /** What is not editable tells what was chosen, and looks like that. */
  children: (isEditable: boolean) => ReactNode
}

/** One section of the order form: what its card has in common with the others. */
export function OrderSection({
  of, title, summary, isOneTap, isReviewable = false, isNextEnabled, warning, hint, children,
}: Props) {
  const form = useNotifier(crPlaceOrderProvider)
  const { isCurrent, isCompleted, isModifying, isReviewing, isDoubtful, missing, isFixed } =
    useWatch(crPlaceOrderProvider, (state) => standingOf(of, state))
  const { data: cities } = useWatch(servingCitiesProvider)
  const isReviewed = isReviewable && isReviewing

  const confirm = () => {
    const sentence = missingIn(of, form.state, cities)
    if (sentence) form.tellMissing({ section: of, sentence })
    else form.onUpdateStepCompleteIndex(of)
  }
  return (
    <SectionCard
      title={title}
      summary={summary}
      isCurrent={isCurrent}
      isCompleted={isCompleted}
      isReviewed={isReviewed}
      isModifying={isReviewed && isModifying}
      isNextEnabled={isNextEnabled}
      warning={missing?.sentence ?? (warning || (isDoubtful ? DOUBTFUL : null))}
      hint={hint || null}
      calls={missing?.times}
      onOpen={isFixed ? undefined : () => form.onUpdateStepProgressIndex(of)}
      onModify={() => form.onUpdateModifyIndex(of)}
      onNext={(isOneTap && !isDoubtful) || isFixed ? undefined : confirm}
    >
      {children(!isReviewed || isModifying)}
    </SectionCard>
  )
}
