import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { Spinner } from '@/core/widgets/spinner'
import type { CityLocationResponse } from '@/data/share/region/region_records'
import type { RequestState } from '@/domain/request_state'
import Check from '~icons/material-symbols/check-rounded'
import ChevronRight from '~icons/material-symbols/chevron-right-rounded'

import styles from './region_list.module.css'

const nothing = { province: '暂无省份数据', city: '暂无城市数据', district: '暂无区县数据' }

/** Below the row before it, so that a person sees where in the list they are. */
function showChosen(list: HTMLElement | null): void {
  const row = list?.querySelector<HTMLElement>('[aria-current]')
  if (row) list?.scrollTo({ top: row.offsetTop - row.offsetHeight })
}

interface Props {
  step: keyof typeof nothing
  /** `null` while they are not known. */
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
      {regions.map((region, index) => {
        const isChosen = region.id !== null && region.id === chosen
        return (
          <li key={region.id ?? `${index}`}>
            <button
              type="button"
              className={styles.region}
              aria-current={isChosen || undefined}
              onClick={() => onChosen(region)}
            >
              {region.name}
              {step === 'district' ? isChosen && <Check /> : <ChevronRight />}
            </button>
          </li>
        )
      })}
    </ul>
  )
}
