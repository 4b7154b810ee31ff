import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import type { Hospital } from '@/data/cr/order/cr_order_info_records'
import { HospitalField } from '@/presentation/common/order/hospital_field'

import { cgConsentProvider, conversionIn, mayConvert } from './cg_consent_notifier'
import { maySubmit } from './may_submit'
import { useAsked } from './use_asked'
import { WaitingButton } from './waiting_button'

/** Where the person should see a doctor, and why. */
export interface Clinic {
  readonly hospital: Hospital | null
  readonly subjectName: string
  readonly conditionDescription: string
}

export const nowhere: Clinic = { hospital: null, subjectName: '', conditionDescription: '' }

interface Props {
  /** What was written before the sheet was closed. */
  clinic: Clinic
  onChanged: (clinic: Clinic) => void
  onClose: () => void
}

function useClinic({ clinic: before, onChanged }: Props) {
  const [clinic, setClinic] = useState(before)
  const change = (changes: Partial<Clinic>) => {
    const changed = { ...clinic, ...changes }
    setClinic(changed)
    onChanged(changed)
  }
  return [clinic, change] as const
}

/** The check-up has shown that the person should see a doctor: that needs the care receiver's consent. */
export function ConvertSheet(props: Props) {
  const { onClose } = props
  const page = usePage()
  const consent = useNotifier(cgConsentProvider)
  const asked = useAsked(conversionIn, onClose, mayConvert)
  const [{ hospital, subjectName, conditionDescription }, change] = useClinic(props)
  const isComplete = hospital !== null && subjectName.trim() !== '' && conditionDescription.trim() !== ''
  const submit = async () => {
    if (!hospital || !await maySubmit(page, consent, 'conversion')) return
    await consent.submitConvertRequest({ hospitalId: hospital.hospitalId, subjectName, conditionDescription })
    change(nowhere)
    UIHelpers.showToast('已提交转换申请')
  }
  if (asked) {
    return (
      <SheetSurface title="陪诊就医" onClose={onClose} foot={<WaitingButton kind="conversion" />}><p>已提交转换申请</p></SheetSurface>
    )
  }
  return (
    <SheetSurface
      title="陪诊就医"
      onClose={onClose}
      foot={<BaseButton wide enabled={isComplete} onPressed={submit}>申请授权</BaseButton>}
    >
      <p>请填写以下信息进行陪诊就医订单授权和创建</p>
      <HospitalField hospital={hospital} onChosen={(hospital) => change({ hospital })} />
      <BaseTextField labelText="科室" helperText="例如：骨科" value={subjectName} onChanged={(subjectName) => change({ subjectName })} />
      <BaseTextField
        multiline
        labelText="病情描述"
        helperText="请提供简要的病情描述"
        value={conditionDescription}
        onChanged={(conditionDescription) => change({ conditionDescription })}
      />
    </SheetSurface>
  )
}

/** The person is to be seen at another hospital than the one that was booked. */
export function HospitalUpdateSheet(props: Props & { onSubmit: (hospital: Hospital, subjectName: string) => Promise<void> }) {
  const { onClose, onSubmit } = props
  const [{ hospital, subjectName }, change] = useClinic(props)
  const submit = async () => {
    if (hospital) await onSubmit(hospital, subjectName)
  }
  return (
    <SheetSurface
      title="医院信息更新"
      onClose={onClose}
      foot={<BaseButton wide enabled={hospital !== null} onPressed={submit}>确定</BaseButton>}
    >
      <HospitalField hospital={hospital} onChosen={(hospital) => change({ hospital })} />
      <BaseTextField labelText="科室" hintText="例如：骨科" value={subjectName} onChanged={(subjectName) => change({ subjectName })} />
    </SheetSurface>
  )
}
