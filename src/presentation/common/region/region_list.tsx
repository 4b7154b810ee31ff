import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { keyed } from '@/core/widgets/keyed'
import { OptionRow } from '@/core/widgets/option_row/option_row'
import { Spinner } from '@/core/widgets/spinner'
import type { CityLocationResponse } from '@/data/share/region/region_records'
import type { RequestState } from '@/domain/request_state'

import styles from './region_list.module.css'

const nothing = { province: '暂无省份数据', city: '暂无城市数据', district: '暂无区县数据' }

/** Scrolls to the chosen region, but leaves the row before it visible, so that people see where in the list they are. */
function showChosen(list: HTMLElement | null): void {
  const row = list?.querySelector<HTMLElement>('[aria-current]')
  if (row) list?.scrollTo({ top: row.offsetTop - row.offsetHeight })
}

interface Props {
  step: keyof typeof nothing
  /** `null` while the regions aren't known. */
  regions: readonly CityLocationResponse[] | null
  chosen?: number | null
  requestState: RequestState
  onChosen: (region: CityLocationResponse) => void
  onRetry: () => void
}

export function RegionList({ step, regions, chosen, requestState, onChosen, onRetry }: Props) {
  if (!regions && requestState === 'loading') return <div className={styles.notice}><Spinner label="加载中" /></div>
  if (!regions?.length) {
    return (
      <div className={styles.notice}>
        <p>{requestState === 'error' ? '地区加载失败，请重试' : nothing[step]}</p>
        {!regions && <BaseOutlinedButton onPressed={onRetry}>重新加载</BaseOutlinedButton>}
      </div>
    )
  }
  return (
    <ul ref={showChosen} className={styles.list}>
      {keyed(regions, ({ id }) => id).map(([key, region]) => {
        const isChosen = region.id !== null && region.id === chosen
        return (
          <li key={key}>
            <OptionRow isChosen={isChosen} leadsOn={step !== 'district'} onTap={() => onChosen(region)}>
              {region.name}
            </OptionRow>
          </li>
        )
      })}
    </ul>
  )
}
