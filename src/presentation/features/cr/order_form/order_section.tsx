import type { ReactNode } from 'react'

import { useNotifier, useWatch } from '@/core/state/react'
import { SectionCard } from '@/presentation/common/order/section_card'

import type { CrPlaceOrderState } from './cr_place_order_state'
import { CONFIRM_AGAIN, missingIn } from './missing_choice'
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
    isToConfirmAgain: state.toConfirmAgain.includes(section),
    missing: state.missing?.section === section ? state.missing : null,
    /** Once the order exists, the person can only change how they pay. */
    isFixed: state.orderId !== null && section !== 'payment',
  }
}

interface Props {
  of: Section
  title: string
  summary?: string | null
  /** The section has no button: a choice in its content confirms it, by `onUpdateStepCompleteIndex`. */
  isOneTap?: boolean
  /** Once all sections are confirmed, the content stays visible, and the person can change it after a tap on "修改". */
  isReviewable?: boolean
  isNextEnabled?: boolean
  /** Why the person can't go on, shown before they try. */
  warning?: string | null | false
  /** The same if the person has made no mistake: it doesn't have the colour of an error. */
  hint?: string | null | false
  /** Draws the content. If it isn't editable, it only shows what was chosen. */
  children: (isEditable: boolean) => ReactNode
}

/** The card of one section of the order form, with everything that is the same in all sections. */
export function OrderSection({
  of, title, summary, isOneTap, isReviewable = false, isNextEnabled, warning, hint, children,
}: Props) {
  const form = useNotifier(crPlaceOrderProvider)
  const { isCurrent, isCompleted, isModifying, isReviewing, isToConfirmAgain, missing, isFixed } =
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
      warning={missing?.sentence ?? (warning || (isToConfirmAgain ? CONFIRM_AGAIN : null))}
      hint={hint || null}
      scrollRequests={missing?.times}
      onOpen={isFixed ? undefined : () => form.onUpdateStepProgressIndex(of)}
      onModify={() => form.onUpdateModifyIndex(of)}
      onNext={(isOneTap && !isToConfirmAgain) || isFixed ? undefined : confirm}
    >
      {children(!isReviewed || isModifying)}
    </SectionCard>
  )
}
