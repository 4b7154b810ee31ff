import { useWatch } from '@/core/state/react'

import { ChoiceSection } from './choice_section'
import { crPlaceOrderProvider } from './order_form_providers'
import styles from './order_section.module.css'

/** Whether the caregiver comes to the home or to a hospital. */
export function CrDailyServiceTypeWidget() {
  const types = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.dailyServiceType)
  return (
    <ChoiceSection
      of="dailyServiceType"
      title="服务类别"
      choice="dailyServiceTypeId"
      answers={types?.map(({ typeId, typeName }) => ({ id: typeId, label: typeName })) ?? []}
    >
      <p className={styles.note}>
        请选择服务地点类型：选择”居家“，照护师将前往服务对象的居住地址提供服务；选择“医院”，照护师将前往指定医院地址。
      </p>
    </ChoiceSection>
  )
}
