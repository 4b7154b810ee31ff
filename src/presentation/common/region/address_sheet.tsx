import { useLayoutEffect, useState } from 'react'

import type { Overlay, Page } from '@/core/navigation/navigator'
import { markTold } from '@/core/network/tell_failure'
import { useNotifier, useWatch } from '@/core/state/react'
import { isAddressComplete } from '@/core/utils/address_utils'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { type CityLocationNotifier, cityLocationProvider } from '@/data/share/region/city_location_notifier'
import ArrowUp from '~icons/material-symbols/keyboard-arrow-up-rounded'

import { type AddressSelectionResult, choose, hintFor, parentOf, regionsFor, stepBack, stepOf } from './address_selection'
import styles from './address_sheet.module.css'
import { RegionList } from './region_list'

export const AddressBottomSheet = {
  /** Asks for a region, level by level. Answers nothing when the person closes the sheet without "确定". */
  show: (page: Page, initialSelection: AddressSelectionResult = {}): Promise<AddressSelectionResult | undefined> =>
    page.showSheet<AddressSelectionResult>(
      (sheet) => <RegionPicker sheet={sheet} initialSelection={initialSelection} />,
      { label: '选择地区', heights: { start: 0.6, rests: [0.4, 0.6, 0.85] } },
    ),
}

interface Props {
  sheet: Overlay<AddressSelectionResult>
  initialSelection: AddressSelectionResult
}

const load = (locations: CityLocationNotifier, id: number) => void locations.getCityChildren(id).catch(markTold)

function RegionPicker({ sheet, initialSelection }: Props) {
  const [selection, setSelection] = useState(initialSelection)
  const locations = useNotifier(cityLocationProvider)
  const known = useWatch(cityLocationProvider)
  const regions = regionsFor(selection, known)
  const parent = parentOf(selection)
  const hasNoDistricts = stepOf(selection) === 'district' && regions?.length === 0 // as in 东莞市
  const path = [selection.province, selection.city, selection.district].flatMap((region) => region?.name ?? []).join(' > ')

  // Loads again if the list gets lost, because a form behind the sheet has just loaded the provinces.
  const isKnown = regions !== null
  useLayoutEffect(() => {
    if (!isKnown) load(locations, parent)
  }, [isKnown, locations, parent])

  return (
    <SheetSurface
      title="选择地区"
      onClose={() => sheet.close()}
      isWide
      scrollable={false}
      foot={(
        <>
          <BaseOutlinedButton onPressed={() => sheet.close()}>取消</BaseOutlinedButton>
          <BaseButton enabled={isAddressComplete(selection) || hasNoDistricts} onPressed={() => sheet.close(selection)}>确定</BaseButton>
        </>
      )}
    >
      {path && (
        <button type="button" className={styles.path} onClick={() => setSelection(stepBack(selection))}>
          <span className={styles.names}>{path}</span>
          <ArrowUp aria-label="返回上一级" />
        </button>
      )}
      <p className={styles.hint} role="status">{hasNoDistricts ? '没有区县可选，请直接确定' : hintFor(selection)}</p>
      {!hasNoDistricts && (
        <RegionList
          key={parent}
          step={stepOf(selection)}
          regions={regions}
          chosen={selection.district?.id}
          requestState={known.requestState}
          onChosen={(region) => setSelection(choose(selection, region))}
          onRetry={() => load(locations, parent)}
        />
      )}
    </SheetSurface>
  )
}
