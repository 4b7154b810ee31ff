import { useNotifier, useWatch } from '@/core/state/react'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { Card } from '@/presentation/frame/card/card'

import { crPlaceOrderProvider } from './order_form_providers'
import { OrderSection } from './order_section'
import styles from './order_section.module.css'

/** The department, or what is wrong if the person doesn't know the department. */
export function CrSubjectWidget() {
  const form = useNotifier(crPlaceOrderProvider)
  const { subjectName, conditionDescription } = useWatch(crPlaceOrderProvider, ({ submitRequest }) => submitRequest)
  return (
    <OrderSection of="subject" title="选择科目" summary={subjectName || conditionDescription}>
      {() => (
        <Card>
          <BaseTextField
            labelText="请输入科室"
            helperText="例如: 骨科"
            value={subjectName ?? ''}
            onChanged={(subjectName) => form.choose({ subjectName })}
          />
          <p className={styles.question}>不确定科室？</p>
          <BaseTextField
            labelText="请输入病情描述"
            value={conditionDescription ?? ''}
            onChanged={(conditionDescription) => form.choose({ conditionDescription })}
          />
        </Card>
      )}
    </OrderSection>
  )
}
