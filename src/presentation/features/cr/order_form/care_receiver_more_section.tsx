import { useNotifier, useWatch } from '@/core/state/react'
import { keyed } from '@/core/widgets/keyed'
import type { CheckOption } from '@/data/cr/order/cr_order_info_records'
import { Card } from '@/presentation/frame/card/card'
import { SwitchRow } from '@/presentation/frame/card/choice_rows'

import { AddedTexts } from './added_texts'
import { crPlaceOrderProvider } from './order_form_providers'
import { OrderSection } from './order_section'
import styles from './order_section.module.css'

/** What a caregiver should know about the person: diseases, and answers to the questions of the service. */
export function CrCareReceiverMoreWidget() {
  const form = useNotifier(crPlaceOrderProvider)
  const options = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.checkOptions) ?? []
  const typed = useWatch(crPlaceOrderProvider, ({ knownDisease }) => knownDisease)
  const diseases = useWatch(crPlaceOrderProvider, ({ submitRequest }) => submitRequest.knownDiseases)
  return (
    <OrderSection of="careReceiverMore" title="服务对象更多信息" summary="完成" isReviewable>
      {(isEditable) => (
        <>
          <Card title="已知疾病">
            <AddedTexts
              label="已知疾病"
              labelText="请输入疾病名称"
              text={typed}
              onChanged={(text) => form.onUpdateKnownDisease(text)}
              onAdd={() => form.onAddKnownDisease()}
              texts={diseases}
              onRemove={(name) => form.onDeleteKnownDisease(name)}
              isEditable={isEditable}
            />
          </Card>
          {options.length > 0 && (
            <Card>
              {keyed(options, ({ checkId }) => checkId).map(([key, option]) => (
                <CheckOptionItem key={key} option={option} isEditable={isEditable} />
              ))}
            </Card>
          )}
        </>
      )}
    </OrderSection>
  )
}

/** One question. After a yes, some ask for details. */
function CheckOptionItem({ option, isEditable }: { option: CheckOption; isEditable: boolean }) {
  const { checkId, checkName, checkNote, checkMore, checkChildren } = option
  const form = useNotifier(crPlaceOrderProvider)
  const taken = useWatch(crPlaceOrderProvider, ({ submitRequest }) => submitRequest.checkOptions) ?? []
  const typed = useWatch(crPlaceOrderProvider, ({ checkMore }) => checkMore[checkId]) ?? ''
  const own = taken.find((entry) => entry.checkId === checkId)
  return (
    <>
      <SwitchRow checked={own !== undefined} onChanged={isEditable ? () => form.onUpdateCheckOptions(option) : undefined}>
        {checkName}
      </SwitchRow>
      {own && checkMore && (
        <div className={styles.details}>
          <AddedTexts
            label={checkName}
            labelText={checkNote ?? ''}
            text={typed}
            onChanged={(text) => form.onUpdateCheckMore(checkId, text)}
            onAdd={() => form.onAddCheckMore(checkId, typed)}
            texts={own.checkMoreInfo}
            onRemove={(text) => form.onDeleteCheckMore(checkId, text)}
            isEditable={isEditable}
          />
          {keyed(checkChildren ?? [], ({ childId }) => childId).map(([key, { childId, childName, childNote }]) => (
            <SwitchRow
              key={key}
              checked={taken.some((entry) => entry.checkId === childId)}
              onChanged={isEditable ? () => form.onUpdateCheckOptions(option, childId) : undefined}
            >
              <span>{childName}<small className={styles.aside}>{childNote}</small></span>
            </SwitchRow>
          ))}
        </div>
      )}
    </>
  )
}
