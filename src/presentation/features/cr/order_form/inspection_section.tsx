import { useNotifier, useWatch } from '@/core/state/react'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { Card } from '@/presentation/frame/card/card'

import { crPlaceOrderProvider } from './order_form_providers'
import { OrderSection } from './order_section'
import styles from './order_section.module.css'

/** What a check-up at home is about. */
export function CrInspectionInfoWidget() {
  const form = useNotifier(crPlaceOrderProvider)
  const content = useWatch(crPlaceOrderProvider, ({ submitRequest }) => submitRequest.inspectionContent) ?? ''
  return (
    <OrderSection of="inspection" title="检查内容" summary="完成" isReviewable isNextEnabled={content !== ''}>
      {(isEditable) => (
        <Card>
          <p className={styles.about}>请表明您上门检查的目的和内容</p>
          <BaseTextField
            labelText="检查内容"
            multiline
            enabled={isEditable}
            value={content}
            onChanged={(inspectionContent) => form.choose({ inspectionContent })}
          />
        </Card>
      )}
    </OrderSection>
  )
}
