import { sendOnce } from '@/core/network/settled'
import { tellFailure } from '@/core/network/tell_failure'
import { fitForUpload } from '@/core/services/image_compression'
import { UIHelpers } from '@/core/services/ui_helpers'
import { Notifier } from '@/core/state/notifier'
import { compare } from '@/core/utils/date_utils'
import type { CrOrderSubmitRequest } from '@/data/cr/order/cr_order_form_records'
import type { CareReceiver, CheckOption, CrOrderInfoResponse, Hospital } from '@/data/cr/order/cr_order_info_records'
import type { CrOrderRepository } from '@/data/cr/order/cr_order_repository'
import { REPORT, type ShareUploadRepository, SURGERY } from '@/data/share/upload/share_upload_repository'

import { type CrPlaceOrderState, emptyForm, type Missing, type OrderChoices } from './cr_place_order_state'
import { isConfirmed, isFree, orderOf, periodOf } from './order_body'
import { healthSections, type Section, sectionsOf } from './order_sections'
import { type Address, addressOf, cityOf, isAddressUnchanged } from './service_address'

type Options = 'ancillaryOptionIds' | 'dailyCareOptionIds' | 'dailyActivityOptionIds'

const toggled = (ids: readonly number[] | null | undefined, id: number) =>
  ids?.includes(id) ? ids.filter((other) => other !== id) : [...ids ?? [], id]

/** Why this text can't be added to the others; `null` if it can. */
function refusalOf(text: string, texts: readonly string[] | null | undefined): string | null {
  if (!text.trim()) return '输入不能为空'
  return texts?.includes(text) ? '已存在，请勿重复添加' : null
}

/** The form of one order: what is chosen in it, and how far the person has come. */
export class CrPlaceOrderNotifier extends Notifier<CrPlaceOrderState> {
  readonly #orders: Pick<CrOrderRepository, 'orderSubmit'>
  readonly #uploads: Pick<ShareUploadRepository, 'fileUpload'>

  constructor(orders: Pick<CrOrderRepository, 'orderSubmit'>, uploads: Pick<ShareUploadRepository, 'fileUpload'>) {
    super(emptyForm)
    this.#orders = orders
    this.#uploads = uploads
  }

  /** Each change removes the last hint about something missing. */
  protected override update(changes: Partial<CrPlaceOrderState>): void {
    super.update({ missing: null, ...changes })
  }

  /** Takes in what the server offers, also when it is read again. Choices stay, as far as the server still offers them. */
  onServiceInfo(serviceInfo: CrOrderInfoResponse): void {
    this.update({ serviceInfo, selectingCr: this.#personOf(serviceInfo) })
    this.#askPrice()
  }

  /** For choices that change nothing else in the form. */
  choose(choices: OrderChoices): void {
    this.update({ submitRequest: { ...this.state.submitRequest, ...choices } })
  }

  onUpdateStepProgressIndex(section: Section): void {
    this.update({ stepProgressIndex: this.#numberOf(section) })
  }

  /**
   * Confirms a section, for the first time or again, and opens the next one that has to be confirmed. The person and the
   * address on the screen become part of the order only when their section is confirmed.
   */
  onUpdateStepCompleteIndex(section: Section): void {
    const stepCompleteIndex = Math.max(this.state.stepCompleteIndex, this.#numberOf(section))
    const toConfirmAgain = section === 'careReceiver'
      ? this.#toConfirmAgain()
      : this.state.toConfirmAgain.filter((other) => other !== section)
    if (section === 'careReceiver') this.update({ selectedCr: this.state.selectingCr })
    this.update({ stepCompleteIndex, toConfirmAgain, stepProgressIndex: stepCompleteIndex + 1, currentModifyIndex: 0 })
    if (section === 'careReceiverMore' || isConfirmed(this.state)) this.#takeTyped()
    if (toConfirmAgain[0]) this.onUpdateModifyIndex(toConfirmAgain[0])
    this.#askPrice()
  }

  /** Opens a section for changes, after all sections have been confirmed. */
  onUpdateModifyIndex(section: Section): void {
    const number = this.#numberOf(section)
    this.#takeTyped()
    this.update({ stepProgressIndex: number, currentModifyIndex: number })
  }

  /** Opens the section where something is missing, and says what. A toast says it if no section can help. */
  tellMissing({ section, sentence }: Missing): void {
    if (!section) return UIHelpers.showToast(sentence, { duration: 3000 })
    const times = (this.state.missing?.times ?? 0) + 1
    if (isConfirmed(this.state)) this.onUpdateModifyIndex(section)
    this.update({ missing: { section, sentence, times } })
  }

  /**
   * Sends the order whose price is on the screen. If the answer gets lost, the order may exist, so it isn't sent again, and
   * `mayBeOrdered` is set. Fails if the server refuses the order.
   */
  async orderSubmit(order: CrOrderSubmitRequest): Promise<void> {
    if (this.state.orderId !== null) return
    await sendOnce(async () => {
      const orderId = await this.#orders.orderSubmit(order)
      if (orderId !== null) this.update({ orderId, stepProgressIndex: this.state.stepCompleteIndex + 1, currentModifyIndex: 0 })
    })
    if (this.state.orderId === null) this.update({ mayBeOrdered: true })
  }

  onDiscountUsed(): void {
    if (isFree(this.state)) return UIHelpers.showError('免费福利与推广订单折扣不能同时使用')
    this.update({ usesDiscount: true })
    this.#askPrice()
  }

  onUpdateCheckupAccompany(isUsed: boolean): void {
    this.choose({ checkupAccompanyUsed: isUsed })
    if (isUsed) this.update({ usesDiscount: false })
    this.#askPrice()
  }

  /** "yyyy-MM-dd". An end before the new start is forgotten. */
  onUpdateServiceStartDate(serviceStartDate: string): void {
    const { serviceEndDate: end } = this.state.submitRequest
    this.choose({ serviceStartDate, serviceEndDate: end && compare(serviceStartDate, end) > 0 ? null : end })
  }

  onUpdateServiceEndDate(serviceEndDate: string): void {
    const { serviceStartDate: start } = this.state.submitRequest
    if (start && compare(start, serviceEndDate) > 0) return UIHelpers.showError('结束日期不能早于开始日期')
    this.choose({ serviceEndDate })
  }

  /** Chooses a period, or with `childId`, selects or deselects an option of the chosen period. */
  onUpdateDailyPeriod(periodId: number, childId?: number): void {
    const isCurrent = periodOf(this.state)?.periodId === periodId
    const children = isCurrent ? this.state.submitRequest.dailyServicePeriodIds?.childrenOptionIds : null
    const childrenOptionIds = isCurrent && childId !== undefined ? toggled(children, childId) : children ?? null
    this.choose({ dailyServicePeriodIds: { periodId, childrenOptionIds } })
  }

  /** Selects or deselects an option. */
  toggle(options: Options, id: number): void {
    this.choose({ [options]: toggled(this.state.submitRequest[options], id) })
  }

  /**
   * Selects or deselects a check option, or its child `childId` if the option is selected. With an option, its children and
   * texts are removed too.
   */
  onUpdateCheckOptions({ checkId, checkChildren }: CheckOption, childId?: number): void {
    const taken = this.state.submitRequest.checkOptions ?? []
    const has = (id: number) => taken.some((entry) => entry.checkId === id)
    const id = has(checkId) ? childId ?? checkId : checkId
    const gone = id === checkId ? [id, ...checkChildren?.map((child) => child.childId) ?? []] : [id]
    this.choose({
      checkOptions: has(id)
        ? taken.filter((entry) => !gone.includes(entry.checkId))
        : [...taken, { checkId: id, checkMoreInfo: null }],
    })
  }

  /** Keeps the text that the person is typing for a check option that asks for details. */
  onUpdateCheckMore(checkId: number, text: string): void {
    this.update({ checkMore: { ...this.state.checkMore, [checkId]: text } })
  }

  onAddCheckMore(checkId: number, text: string): void {
    const texts = this.state.submitRequest.checkOptions?.find((entry) => entry.checkId === checkId)?.checkMoreInfo
    const refusal = refusalOf(text, texts)
    if (refusal) UIHelpers.showError(refusal)
    else this.#changeCheckMore(checkId, [...texts ?? [], text])
    this.onUpdateCheckMore(checkId, '')
  }

  onDeleteCheckMore(checkId: number, text: string): void {
    const taken = this.state.submitRequest.checkOptions?.find((entry) => entry.checkId === checkId)
    this.#changeCheckMore(checkId, taken?.checkMoreInfo?.filter((other) => other !== text) ?? [])
  }

  onUpdateKnownDisease(knownDisease: string): void {
    this.update({ knownDisease })
  }

  onAddKnownDisease(): void {
    const { submitRequest: { knownDiseases }, knownDisease } = this.state
    const refusal = refusalOf(knownDisease, knownDiseases)
    if (refusal) return UIHelpers.showError(refusal)
    this.choose({ knownDiseases: [...knownDiseases ?? [], knownDisease] })
    this.onUpdateKnownDisease('')
  }

  onDeleteKnownDisease(name: string): void {
    this.choose({ knownDiseases: this.state.submitRequest.knownDiseases?.filter((other) => other !== name) })
  }

  /**
   * Uploads the photos one after the other, and answers those that failed. The person is told of each failure, and the next
   * photo follows. Meanwhile the form is locked, so that nobody orders without the photos that are still to come.
   */
  async onUploadFile<Photo extends File>(photos: readonly Photo[]): Promise<readonly Photo[]> {
    const failed: Photo[] = []
    const type = sectionsOf(this.state.serviceInfo).includes('surgery') ? SURGERY : REPORT
    const loading = UIHelpers.showLoading('加载中...')
    for (const photo of photos) {
      try {
        const { medicalHistoryId } = await this.#uploads.fileUpload(await fitForUpload(photo), type)
        const { submitRequest, currentUploadFiles } = this.state
        this.update({
          submitRequest: { ...submitRequest, reportIds: [...submitRequest.reportIds ?? [], medicalHistoryId] },
          currentUploadFiles: [...currentUploadFiles, photo],
        })
      } catch (error) {
        tellFailure(error)
        failed.push(photo)
      }
    }
    loading.dismiss()
    return failed
  }

  /** Removes a photo, such as one about another person for whom the order was at first. */
  onDeleteFile(index: number): void {
    const { submitRequest, currentUploadFiles } = this.state
    this.update({
      submitRequest: { ...submitRequest, reportIds: submitRequest.reportIds?.toSpliced(index, 1) },
      currentUploadFiles: currentUploadFiles.toSpliced(index, 1),
    })
  }

  /** Shows another person, who isn't in the order yet. An address that was typed for the last person is removed. */
  onUpdateSelectingCr(selectingCr: CareReceiver): void {
    this.update({ selectingCr, editingAddress: null })
  }

  /** Coordinates belong to the address that they were found for: another region or street has none yet. */
  editAddress(changes: Partial<Address>): void {
    const { editingAddress, selectingCr } = this.state
    const before = editingAddress ?? addressOf(selectingCr)
    this.update({ editingAddress: { ...before, crAddressLatitude: null, crAddressLongitude: null, ...changes } })
  }

  /** Sets the address, for this order only. What was typed in the address sheet is no longer needed. */
  onUpdateAddressInfo(address: Address): void {
    const { selectingCr } = this.state
    this.update({ selectingCr: selectingCr && { ...selectingCr, ...address }, editingAddress: null })
  }

  onUpdateHospital(hospitalSelected: Hospital | null): void {
    this.update({ hospitalSelected })
  }

  /** Adds the texts that were typed. Once all sections are confirmed, their fields are only there during a change. */
  #takeTyped(): void {
    const { knownDiseases, checkOptions } = orderOf(this.state)
    this.choose({ knownDiseases, checkOptions })
    this.update({ knownDisease: '', checkMore: {} })
  }

  #changeCheckMore(checkId: number, checkMoreInfo: string[]): void {
    this.choose({
      checkOptions: this.state.submitRequest.checkOptions?.map((entry) =>
        (entry.checkId === checkId ? { checkId, checkMoreInfo } : entry)),
    })
  }

  /**
   * The sections that have to be confirmed again because the order is for another person: those about health, and the
   * hospital if the city has changed. Their content stays.
   */
  #toConfirmAgain(): readonly Section[] {
    const { selectedCr: before, selectingCr: now, serviceInfo, stepCompleteIndex, toConfirmAgain } = this.state
    if (!before || before.crId === now?.crId) return toConfirmAgain
    const isFar = cityOf(before) !== cityOf(now)
    return sectionsOf(serviceInfo).slice(0, stepCompleteIndex).filter((section) =>
      toConfirmAgain.includes(section) || healthSections.includes(section) || (isFar && section === 'hospital'))
  }

  #numberOf(section: Section): number {
    return sectionsOf(this.state.serviceInfo).indexOf(section) + 1
  }

  /** Once all sections are confirmed, every confirmed change asks for a new price. An order that exists keeps its price. */
  #askPrice(): void {
    if (isConfirmed(this.state) && this.state.orderId === null) this.update({ pricedOrder: orderOf(this.state) })
  }

  /** The person on the screen with the server's latest data, but with the address that was given for this order, if any. */
  #personOf({ careReceivers }: CrOrderInfoResponse): CareReceiver | null {
    const { selectingCr: current } = this.state
    if (!current) return careReceivers.find((person) => person.default) ?? careReceivers[0] ?? null
    const offered = careReceivers.find(({ crId }) => crId === current.crId)
    if (!offered) return current
    return isAddressUnchanged(this.state) ? offered : { ...offered, ...addressOf(current) }
  }
}
