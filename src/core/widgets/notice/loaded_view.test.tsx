// @vitest-environment happy-dom
import { act, useEffect } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it } from 'vitest'

import { Navigator } from '@/core/navigation/navigator'
import { PageContext } from '@/core/navigation/page'
import { AppException } from '@/core/network/app_exception'
import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { ScopeContext, useNotifier } from '@/core/state/react'
import { Scope } from '@/core/state/scope'

import { LoadedView } from './loaded_view'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

it('says "none" only after the server, keeps what is there, and asks once though the page asks too', async () => {
  const calls: ((answer: string[] | Promise<never>) => void)[] = []
  const billsProvider = notifierProvider(() => new LoadNotifier(() => new Promise<string[]>((answer) => calls.push(answer))))
  const scope = new Scope()
  function Page() {
    const bills = useNotifier(billsProvider)
    useEffect(() => void bills.load(), [bills])
    return <LoadedView of={billsProvider} empty="暂无账单">{(bills) => bills.join()}</LoadedView>
  }
  const page = new Navigator((location) => ({ location, name: location, args: {} }), '/').pageOf(1)
  const box = document.createElement('div')
  const seen: (string | null)[] = []
  await act(async () => createRoot(box).render(
    <ScopeContext value={scope}><PageContext value={page}><Page /></PageContext></ScopeContext>,
  ))
  for (const answer of [null, [], null, ['账单 1'], null]) {
    seen.push(box.textContent)
    await act(async () => calls.at(-1)!(answer ?? Promise.reject(new AppException('系统维护中'))))
    seen.push(box.textContent)
    await act(async () => void scope.read(billsProvider.notifier).load())
  }
  const [failed, outdated] = ['加载失败：系统维护中重新加载', '内容未能更新重新加载']
  expect(seen).toEqual([
    '', failed, '', '暂无账单', '暂无账单', `${outdated}暂无账单`, '暂无账单', '账单 1', '账单 1', `${outdated}账单 1`,
  ])
  expect(calls).toHaveLength(6)
})
