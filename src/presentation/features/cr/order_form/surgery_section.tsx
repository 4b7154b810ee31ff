import { useNotifier, useWatch } from '@/core/state/react'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { Card } from '@/presentation/frame/card/card'

import { Material } from './material'
import { crPlaceOrderProvider } from './order_form_providers'
import { OrderSection } from './order_section'
import styles from './order_section.module.css'

/** What the person is recovering from. */
export function CrSurgeryInfoWidget() {
  const form = useNotifier(crPlaceOrderProvider)
  const { surgeryName, surgeryPosition } = useWatch(crPlaceOrderProvider, ({ submitRequest }) => submitRequest)
  return (
    <OrderSection of="surgery" title="手术信息" summary={surgeryName} isReviewable>
      {(isEditable) => (
        <Card className={styles.stack}>
          <BaseTextField
            labelText="请输入手术名称"
            enabled={isEditable}
            value={surgeryName ?? ''}
            onChanged={(surgeryName) => form.choose({ surgeryName })}
          />
          <BaseTextField
            labelText="请输入手术位置"
            hintText="如手部，膝盖等"
            enabled={isEditable}
            value={surgeryPosition ?? ''}
            onChanged={(surgeryPosition) => form.choose({ surgeryPosition })}
          />
          <h3 className={styles.question}>上传手术相关材料(可选)</h3>
          <Material isEditable={isEditable} />
          <p className={styles.about}>手术信息可以帮助照护师为您提供对应的照护服务</p>
        </Card>
      )}
    </OrderSection>
  )
}
