import { useState } from 'react'

import type { Page } from '@/core/navigation/navigator'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { Chips } from '@/core/widgets/chips/chips'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { everything, type HistoryFilter } from '@/data/share/order/history_records'
import { TimeFilter } from '@/domain/time_filter'

import styles from './filter_sheet.module.css'
import type { servicesProvider } from './history_provider'

interface Choice {
  filter: HistoryFilter
  services: ReturnType<typeof servicesProvider>
  /** The heading above the choice of times, such as "账单时间". */
  timeTitle: string
}

/** Answers the filter that was confirmed. */
export const chooseFilter = (page: Page, choice: Choice): Promise<HistoryFilter | undefined> =>
  page.showSheet<HistoryFilter>((sheet) => <FilterSheet {...choice} onConfirm={sheet.close} />, { label: '筛选' })

function FilterSheet({ filter, services, timeTitle, onConfirm }: Choice & { onConfirm: (filter: HistoryFilter) => void }) {
  const [{ serviceType, time }, setWanted] = useState(filter)
  const all = { serviceName: '全部', serviceType: 0 }
  return (
    <SheetSurface
      foot={(
        <div className={styles.foot}>
          <BaseOutlinedButton wide onPressed={() => setWanted(everything)}>重置</BaseOutlinedButton>
          <BaseButton wide onPressed={() => onConfirm({ serviceType, time })}>确定</BaseButton>
        </div>
      )}
    >
      <h2 className={styles.title}>服务类型</h2>
      <LoadedView of={services} coming={<Coming as="chips" />}>
        {(services) => (
          <Chips
            label="服务类型"
            items={[...services, all].map(({ serviceName, serviceType }) => ({ value: serviceType, label: serviceName }))}
            isChosen={(value) => value === serviceType}
            onTap={(value) => setWanted({ serviceType: value === serviceType ? 0 : value, time })}
          />
        )}
      </LoadedView>
      <h2 className={styles.title}>{timeTitle}</h2>
      <Chips
        label={timeTitle}
        items={TimeFilter.values.map((value) => ({ value, label: value.label }))}
        isChosen={(value) => value === time}
        onTap={(value) => setWanted({ serviceType, time: value })}
      />
    </SheetSurface>
  )
}
