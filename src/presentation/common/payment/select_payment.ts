import type { Page } from '@/core/navigation/navigator'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { chooseOne } from '@/presentation/frame/card/choose_one'

/** Asks how to pay. Nothing is paid yet. */
export const selectPayment = (
  page: Page, methods: readonly PaymentMethod[], initialId?: number | null, title = '选择支付方式',
): Promise<PaymentMethod | undefined> => chooseOne(page, {
  title,
  items: methods.map((method) => ({ value: method, label: method.name })),
  value: methods.find(({ id }) => id === initialId),
})
