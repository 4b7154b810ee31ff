import { routes } from '../src/presentation/routes'
import { expect, openKeyboard, test } from './app'
import { tap } from './hand'

const path = '/api/v1/deepseek/deepseek/symptom'

test('an assistant answers one question after another, also after a failure', async ({ phone, platform }) => {
  const front = await phone('cr', routes.cr_share_ai_assist.at())
  await expect(front.getByRole('dialog'), 'the notice is heard, not only its title').toHaveAccessibleDescription(/仅供参考/)
  await tap(front.getByRole('button', { name: '我知道了' }))
  const field = front.getByLabel('请输入您要咨询的问题')
  const send = front.getByRole('button', { name: '发送' })
  await field.fill('  ')
  await expect(front.getByText('问题不能为空')).toBeVisible()
  await expect(send).toBeDisabled()

  await platform.next({ path, drop: true })
  await field.fill('头晕')
  await tap(send)
  await expect(front.getByText('出错了，请稍后再试')).toBeVisible()
  await expect(front.getByRole('button', { name: '我知道了' }), 'who hears the page is led on').toBeFocused()
  await tap(front.getByRole('button', { name: '我知道了' }))
  await expect(field).toBeFocused()

  await platform.next({ path, drop: true, delay: 1000 })
  await field.fill('头痛')
  await field.press('Enter')
  await field.blur()
  await tap(front.getByRole('button', { name: '我知道了' }))
  await expect(front.getByRole('heading', { level: 1 }), 'the keyboard stays closed').toBeFocused()

  await field.fill(' 头晕怎么办 ')
  await field.press('Enter')
  await expect(front.getByText('头晕怎么办', { exact: true })).toBeVisible()
  await expect(field).toHaveValue('')
  await expect(front.getByText('建议先挂神经内科')).toBeVisible()
  const belowSight = () => front.getByRole('log').evaluate((log) => Math.round(log.scrollHeight - log.scrollTop - log.clientHeight))
  await expect.poll(belowSight).toBe(0)
  await openKeyboard(front.page())
  await expect.poll(belowSight, 'the end of the answer stays above the keyboard').toBe(0)
  expect((await platform.asked(path)).map(({ body }) => body)).toEqual([
    { prompt: '头晕' }, { prompt: '头痛' }, { prompt: '头晕怎么办' },
  ])

  // The person leaves another assistant while its answer is on the way. At the next visit, the talk begins anew.
  for (const question of ['你好', null]) {
    await tap(front.getByRole('button', { name: '下单助手' }))
    await tap(front.getByRole('button', { name: '我知道了' }))
    await expect(front.getByRole('log').locator('p')).toHaveText(['您好，我是小禾，今天聊聊怎么样？'])
    if (question === null) break
    await field.fill(question)
    await tap(send)
    await expect(front.getByRole('progressbar', { name: '正在回答' })).toBeVisible()
    await tap(front.getByRole('button', { name: '返回' }))
  }
})
