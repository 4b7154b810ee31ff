import type { ReactNode } from 'react'

import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useWatch } from '@/core/state/react'
import { SectionCard } from '@/presentation/common/order/section_card'

import type { CrPlaceOrderState } from './cr_place_order_state'
import { missingIn } from './missing_choice'
import { crPlaceOrderProvider, servingCitiesProvider } from './order_form_providers'
import { type Section, sectionsOf } from './order_sections'

function standingOf(section: Section, state: CrPlaceOrderState) {
  const sections = sectionsOf(state.serviceInfo)
  const number = sections.indexOf(section) + 1
  return {
    isCurrent: state.stepProgressIndex === number,
    isCompleted: state.stepCompleteIndex >= number,
    isModifying: state.currentModifyIndex === number,
    isLast: state.stepCompleteIndex >= sections.length,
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
  /** What is not editable tells what was chosen, and looks like that. */
  children: (isEditable: boolean) => ReactNode
}

/** One section of the order form: what its card has in common with the others. */
export function OrderSection({ of, title, summary, isOneTap, isReviewable = false, isNextEnabled, children }: Props) {
  const form = useNotifier(crPlaceOrderProvider)
  const { isLast, ...standing } = useWatch(crPlaceOrderProvider, (state) => standingOf(of, state))
  const { data: cities } = useWatch(servingCitiesProvider)
  const isReviewed = isReviewable && isLast

  const confirm = () => {
    const missing = missingIn(of, form.state, cities)
    if (missing) UIHelpers.showToast(missing)
    else form.onUpdateStepCompleteIndex(of)
  }
  return (
    <SectionCard
      {...standing}
      title={title}
      summary={summary}
      isReviewed={isReviewed}
      isNextEnabled={isNextEnabled}
      onOpen={() => form.onUpdateStepProgressIndex(of)}
      onModify={() => form.onUpdateModifyIndex(of)}
      onNext={isOneTap ? undefined : confirm}
    >
      {children(!isReviewed || standing.isModifying)}
    </SectionCard>
  )
}
