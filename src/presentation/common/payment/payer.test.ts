import { expect, it, vi } from 'vitest'

import { AppException, TransportFailure } from '@/core/network/app_exception'
import { currentAppOverlay } from '@/core/services/ui_helpers'
import type { PayResult } from '@/domain/pay_result'

import { balanceIn, Payer, type Payment } from './payer'

const wallet = { type: 1, needPassword: true }
const alipay = { type: 2, needPassword: false }
const lost = () => Promise.reject(new TransportFailure('timeout'))
const order = async () => ({ amount: 30, payString: 'order' })

it.each<[string, Partial<Payment>, PayResult | null, PayResult, string]>([
  ['from the wallet', { method: wallet, charge: async () => null }, null, 'success', ''],
  ['nothing, by Alipay', { method: alipay, charge: async () => ({ amount: 0, payString: 'order' }) }, null, 'success', ''],
  ['in Alipay', { method: alipay, charge: order }, 'success', 'success', ''],
  ['and is cancelled there', { method: alipay, charge: order }, 'cancel', 'cancel', ''],
  ['without an order for Alipay', { method: alipay, charge: async () => null }, null, 'failure', '付款没有完成，请重试'],
  ['without an order for Alipay, which the server paid', { method: alipay, charge: async () => null, isPaid: async () => true }, null, 'success', ''],
  ['without an order for Alipay, and hears nothing more', { method: alipay, charge: async () => null, isPaid: lost }, null, 'error', '没有收到付款结果，请稍后查看，以免重复付款'],
  ['and is refused', { method: wallet, charge: () => Promise.reject(new AppException('余额不足')) }, null, 'failure', '余额不足'],
  ['and hears nothing', { method: wallet, charge: lost, isPaid: async () => true }, null, 'success', ''],
  ['and hears nothing from Alipay', { method: alipay, charge: order }, 'error', 'error', '没有收到付款结果，请稍后查看，以免重复付款'],
  ['and hears nothing, for nothing', { method: wallet, charge: lost }, null, 'failure', '付款没有完成，请重试'],
])('pays %s', async (_, payment, answer, result, words) => {
  const openAlipay = vi.fn(async () => answer!)
  const { id } = currentAppOverlay().toast
  const payer = new Payer(openAlipay)
  expect(await payer.pay({ method: null, charge: order, isPaid: async () => false, ...payment })).toBe(result)
  expect(openAlipay).toHaveBeenCalledTimes(answer ? 1 : 0)
  const { toast } = currentAppOverlay()
  expect(toast.id === id ? '' : toast.text).toBe(words)
})

it('takes no other refusal for a wallet that was too small', () => {
  const refusals = [{ current_balance: 12.5 }, {}, null].map((data) => new AppException('订单已取消', { code: 400, data }))
  expect(refusals.map(balanceIn)).toEqual([12.5, null, null])
})

it('asks whether it has paid already before it does so again', async () => {
  const payer = new Payer(async () => 'success')
  const charge = vi.fn(lost)
  expect(await payer.pay({ method: wallet, charge, isPaid: lost })).toBe('error')
  await expect(payer.pay({ method: wallet, charge, isPaid: lost })).rejects.toThrow()
  expect(await payer.pay({ method: wallet, charge, isPaid: async () => true })).toBe('success')
  expect(charge).toHaveBeenCalledOnce()
})
