import { useEffect, useRef, useState } from 'react'

import { useScope } from '@/core/state/react'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { Chips } from '@/core/widgets/chips/chips'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { useSuggestions } from '@/core/widgets/fields/use_suggestions'
import { OnlyHeard } from '@/core/widgets/only_heard'
import { OptionRow } from '@/core/widgets/option_row/option_row'
import type { Hospital } from '@/data/cr/order/cr_order_info_records'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import SearchIcon from '~icons/material-symbols/search-rounded'

import styles from './hospital_field.module.css'

interface Place {
  provinceName?: string | null
  cityName?: string | null
}

interface Props {
  hospital: Hospital | null
  /** Gets `null` as soon as the person edits the name of the chosen hospital. */
  onChosen: (hospital: Hospital | null) => void
  /** The search begins with the hospitals of this place. If there is none, or no place is given, it looks everywhere. */
  place?: Place
  /** The hospital of the last order, to choose it again. */
  recent?: Hospital | null
}

/** People type a part of the name and choose a hospital from the list. A typed name alone doesn't count. */
export function HospitalField({ hospital, onChosen, place, recent }: Props) {
  const scope = useScope()
  const [text, setText] = useState(hospital?.hospitalName ?? '')
  const search = async (text: string, place?: Place) => {
    const hospitals = await scope.read(crOrderRepositoryProvider).getHospitalSuggest(text, place)
    return hospitals.map((each) => ({ each, isNear: place !== undefined }))
  }
  const { found, state, onChanged, end } = useSuggestions(async (text) => {
    const near = place ? await search(text, place) : []
    return near.length ? near : search(text)
  })
  const box = useRef<HTMLDivElement>(null)
  const hasFound = found.length > 0
  // The keyboard covers what is below the field, so the field moves up.
  useEffect(() => {
    if (hasFound) box.current?.scrollIntoView({ behavior: 'smooth' })
  }, [hasFound])
  const edit = (next: string, composing: boolean) => {
    setText(next)
    if (next === hospital?.hospitalName) return end()
    if (hospital) onChosen(null)
    onChanged(next, composing)
  }
  const choose = (chosen: Hospital) => {
    end()
    setText(chosen.hospitalName ?? '')
    onChosen(chosen)
  }
  return (
    <div ref={box}>
      <BaseTextField
        kind="search"
        labelText="搜索医院"
        hintText="请输入医院名称"
        prefixIcon={<SearchIcon aria-hidden />}
        value={text}
        onChanged={edit}
      />
      <OnlyHeard role="status">{hasFound && `找到${found.length}家医院`}</OnlyHeard>
      {place && found[0]?.isNear === false && <p className={styles.none}>当地没有找到，以下是其他地区的医院</p>}
      {hasFound && (
        <div className={styles.found}>
          {found.map(({ each }) => (
            <OptionRow key={each.hospitalId} onTap={() => choose(each)}>{each.hospitalName}</OptionRow>
          ))}
        </div>
      )}
      {state === 'success' && !hasFound && <p className={styles.none}>没有找到相关医院，请换一个名称</p>}
      {state === 'error' && (
        <p className={styles.none}>医院搜索失败<TextButton onPressed={() => onChanged(text)}>重新搜索</TextButton></p>
      )}
      {!hasFound && recent && (
        <div className={styles.recent}>
          <p>最近使用</p>
          <Chips
            label="最近使用"
            items={[{ value: recent, label: recent.hospitalName }]}
            isChosen={({ hospitalId }) => hospitalId === hospital?.hospitalId}
            onTap={choose}
          />
        </div>
      )}
    </div>
  )
}
