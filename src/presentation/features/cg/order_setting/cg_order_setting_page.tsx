import { useEffect } from 'react'

import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useWatch } from '@/core/state/react'
import { Chips } from '@/core/widgets/chips/chips'
import { keyed } from '@/core/widgets/keyed'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import type { CgOrderSetting } from '@/data/cg/order/cg_order_setting_records'
import { orderSettingReminderProvider } from '@/presentation/features/cg/common/order_setting_reminder'
import { Card } from '@/presentation/frame/card/card'
import { RadioRows } from '@/presentation/frame/card/choice_rows'
import { FormPage } from '@/presentation/frame/form/form_page'

import { cgOrderSettingProvider, UiType } from './cg_order_setting_notifier'
import styles from './cg_order_setting_page.module.css'

/** Which orders a caregiver would like to be offered. */
export function CgOrderSettingPage() {
  const page = usePage()
  const settings = useNotifier(cgOrderSettingProvider)
  const isLoaded = useWatch(cgOrderSettingProvider, ({ data }) => data !== null)
  const reminder = useNotifier(orderSettingReminderProvider)
  useEffect(() => reminder.setOrderSettingReminderAndSave(), [reminder])

  const submit = async () => {
    await settings.submit()
    UIHelpers.showSuccess('设置成功')
    page.close()
  }
  return (
    <FormPage title="接单设置" submitText="确认" canSubmit={isLoaded} onSubmit={submit}>
      <LoadedView of={cgOrderSettingProvider}>
        {(settings) => (
          <div className={styles.cards}>
            {keyed(settings, ({ settingId }) => settingId).map(([key, setting]) => <Question key={key} setting={setting} />)}
          </div>
        )}
      </LoadedView>
    </FormPage>
  )
}

function Question({ setting: { settingId, uiType, title, description, note, items } }: { setting: CgOrderSetting }) {
  const settings = useNotifier(cgOrderSettingProvider)
  const choose = (itemId: number) => settings.onSelectOption(settingId, itemId)
  const chosen = items.filter(({ selectState }) => selectState).map(({ itemId }) => itemId)
  if (uiType === UiType.singleSelect) {
    return (
      <Card title={title}>
        <RadioRows
          label={title}
          items={items.map(({ itemId, name }) => ({ value: itemId, label: name }))}
          value={chosen[0]}
          onChanged={choose}
        />
      </Card>
    )
  }
  return uiType === UiType.multiSelect && (
    <Card title={title}>
      <p className={styles.about}>{description}</p>
      <Chips
        label={title}
        isGrid
        items={items.map(({ itemId, name, enable }) => ({ value: itemId, label: name, isEnabled: enable }))}
        isChosen={(itemId) => chosen.includes(itemId)}
        onTap={choose}
      />
      {note && <p className={styles.note}>{note}</p>}
    </Card>
  )
}
