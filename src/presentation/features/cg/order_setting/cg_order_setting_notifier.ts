import { settled } from '@/core/network/settled'
import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { same } from '@/core/utils/same'
import { type CgOrderRepository, cgOrderRepositoryProvider } from '@/data/cg/order/cg_order_repository'
import type { CgOrderSetting } from '@/data/cg/order/cg_order_setting_records'

/** How the server wants a question answered. */
export const UiType = { multiSelect: 1, singleSelect: 2 }

/** The form that the server lays out, with the caregiver's choices. */
export class CgOrderSettingNotifier extends LoadNotifier<readonly CgOrderSetting[]> {
  readonly #orders: Pick<CgOrderRepository, 'getOrderSettings' | 'updateOrderSettings'>

  constructor(orders: Pick<CgOrderRepository, 'getOrderSettings' | 'updateOrderSettings'>) {
    super(async () => (await orders.getOrderSettings()).settings)
    this.#orders = orders
  }

  onSelectOption(settingId: number, itemId: number): void {
    const data = this.state.data?.map((setting) => {
      if (setting.settingId !== settingId) return setting
      const items = setting.items.map((item) => {
        const isTapped = item.itemId === itemId
        if (setting.uiType === UiType.singleSelect) return { ...item, selectState: isTapped }
        return isTapped ? { ...item, selectState: !item.selectState } : item
      })
      return { ...setting, items }
    })
    this.update({ data })
  }

  /** Also sends the answers to questions that this app can't show. */
  async submit(): Promise<void> {
    const chosen = choicesIn(this.state.data ?? [])
    const isSaved = async () => same(choicesIn((await this.#orders.getOrderSettings()).settings), chosen)
    await settled(() => this.#orders.updateOrderSettings(chosen), isSaved)
  }
}

const choicesIn = (settings: readonly CgOrderSetting[]) => settings.map(({ settingId, items }) => ({
  settingId, selectedItemIds: items.filter(({ selectState }) => selectState).map(({ itemId }) => itemId),
}))

export const cgOrderSettingProvider = notifierProvider(
  ({ watch }) => new CgOrderSettingNotifier(watch(cgOrderRepositoryProvider)), { autoDispose: true })
