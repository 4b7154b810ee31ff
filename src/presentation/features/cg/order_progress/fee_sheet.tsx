import { useState } from 'react'

import type { Page } from '@/core/navigation/navigator'
import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier } from '@/core/state/react'
import { yuan } from '@/core/utils/money'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { ask } from '@/core/widgets/dialogs/ask'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { OnlyHeard } from '@/core/widgets/only_heard'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { Spread } from '@/core/widgets/spread/spread'
import { pickMaterial } from '@/presentation/common/pictures/pick_material'
import { pictureOf, Pictures } from '@/presentation/common/pictures/pictures'
import { goOn } from '@/presentation/frame/form/go_on'

import { type Asked, cgConsentProvider, feeIn } from './cg_consent_notifier'
import styles from './fee_sheet.module.css'
import { maySubmit } from './may_submit'
import { useAsked } from './use_asked'
import { WaitingButton } from './waiting_button'

/** Asks a caregiver who goes on without uploading the receipts. `true`: they want to upload them now. */
export const askForReceipts = (page: Page, no: string) => ask(page, {
  title: '付款票据未上传', text: '上传付款票据后，才可以收到垫付金额。暂时没有票据，也可以之后在订单详情中上传。', yes: '上传票据', no,
})

/** Money that the caregiver pays on the way: first asked for, then authorized, then proved by its receipts. */
export function FeeSheet({ onClose, onDone }: { onClose: () => void; onDone: () => void }) {
  const fee = useAsked(feeIn, (last) => (last?.isAuthorized ? onDone() : onClose()))
  return (
    <>
      {!fee && <FeeForm onClose={onClose} />}
      {fee && (fee.isAuthorized
        ? <Receipts key={fee.requestId} fee={fee} onClose={onClose} />
        : <Waiting fee={fee} onClose={onClose} />)}
      <OnlyHeard role="status">{fee?.isAuthorized && '费用已授权'}</OnlyHeard>
    </>
  )
}

/** Photos of a bill, with the way to add some. */
function usePhotos(title: string, about: string) {
  const page = usePage()
  const [photos, setPhotos] = useState<readonly File[]>([])
  const add = async () => {
    const picked = await pickMaterial(page, { title, purpose: '拍摄费用票据' })
    if (picked) setPhotos((photos) => [...photos, ...picked])
  }
  const view = (
    <div className={styles.photos}>
      <Spread end={<BaseOutlinedButton onPressed={() => void add()}>上传</BaseOutlinedButton>}>
        {title}<small className={styles.about}>{about}</small>
      </Spread>
      <Pictures pictures={photos.map(pictureOf)} onRemove={(index) => setPhotos(photos.toSpliced(index, 1))} />
    </div>
  )
  return { photos, view }
}

function FeeForm({ onClose }: { onClose: () => void }) {
  const page = usePage()
  const consent = useNotifier(cgConsentProvider)
  const [name, setName] = useState('')
  const [amount, setAmount] = useState('')
  const { photos, view } = usePhotos('上传费用明细', '帮助用户比对信息以及授权')
  const submit = async () => {
    if (!await maySubmit(page, consent, 'fee', () => consent.isAgreed(name.trim(), amount))) return
    await consent.submitExpenseRequest(name.trim(), amount, photos)
    UIHelpers.showToast('费用授权申请已提交')
  }
  const canSubmit = name.trim() !== '' && Number(amount) > 0 && photos.length > 0
  return (
    <SheetSurface
      title="费用授权"
      onClose={onClose}
      onKeyDown={goOn}
      foot={<BaseButton data-submits wide enabled={canSubmit} onPressed={submit}>申请授权</BaseButton>}
    >
      <BaseTextField labelText="费用类型" hintText="例如：打车费" enterKeyHint="next" value={name} onChanged={setName} />
      <BaseTextField kind="money" labelText="费用金额" prefixIcon="¥" value={amount} onChanged={setAmount} />
      {view}
    </SheetSurface>
  )
}

const Facts = ({ fee: { name, amount } }: { fee: Asked }) => (
  <dl className={styles.facts}>
    {name && <Spread end={<dd>{name}</dd>}><dt>费用名称</dt></Spread>}
    <Spread end={<dd>{yuan(amount)}</dd>}><dt>费用金额</dt></Spread>
  </dl>
)

const Waiting = ({ fee, onClose }: { fee: Asked; onClose: () => void }) => (
  <SheetSurface title="费用授权" onClose={onClose} foot={<WaitingButton kind="fee" />}><Facts fee={fee} /></SheetSurface>
)

function Receipts({ fee, onClose }: { fee: Asked; onClose: () => void }) {
  const consent = useNotifier(cgConsentProvider)
  const { photos, view } = usePhotos('上传付款票据', '完成付款票据上传后，才可以收到垫付金额')
  const submit = async () => {
    await consent.uploadExpenseReceipt(photos)
    UIHelpers.showToast('费用票据已上传')
  }
  return (
    <SheetSurface
      title="费用已授权!"
      onClose={onClose}
      foot={<BaseButton wide enabled={photos.length > 0} onPressed={submit}>完成授权</BaseButton>}
    >
      <p>请继续完成费用支付，并完成付款票据拍照或截图上传</p>
      <Facts fee={fee} />
      {view}
    </SheetSurface>
  )
}
