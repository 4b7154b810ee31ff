import { caregiver, newCaregiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, signIn, test } from './app'
import { tap } from './hand'

test('a caregiver sees what is theirs, and the next one nothing of it', async ({ phone, platform }) => {
  const front = await phone('cg')
  await expect(front.getByText('李晓梅')).toBeVisible()
  await expect(front.getByRole('heading', { name: '已接订单' })).toBeVisible()
  await expect(front.getByText('中山北路200号3单元501室')).toBeVisible()
  const balance = front.getByText('当前余额：')
  await expect(balance).toHaveText('当前余额：****')
  await tap(front.getByRole('button', { name: '显示余额' }))
  await expect(balance).toHaveText('当前余额：860.40')
  await tap(front.getByRole('button', { name: '消息通知' }))
  await expect(front.getByRole('heading', { name: '消息盒子' })).toBeVisible()
  await expect(front.getByText('您已通过一级照护师认证')).toBeVisible()
  await tap(front.getByRole('button', { name: '返回' }))

  await tap(front.getByRole('button', { name: '我的', exact: true }))
  await expect(front.getByText('当前为一级照护师')).toBeVisible()
  await expect(front.getByLabel('4星')).toBeVisible()
  await tap(front.getByRole('button', { name: '退出登录' }))
  await tap(front.getByRole('button', { name: '确定' }))
  await expectPage(front, 'guest_home')

  await platform.next({ path: '/api/v1/main/cg/home', refuse: '系统维护中' })
  await signIn(front, 'cg', newCaregiver)
  await expect(front.getByText('加载失败：系统维护中')).toBeVisible()
  await expect(front.page().getByText(/李晓梅|860.40|中山北路|完成课程认证|未绑定/)).toHaveCount(0)
  await tap(front.getByRole('button', { name: '重新加载' }))
  await expect(front.getByText('完成课程认证后才能接单')).toBeVisible()
})

test('open tasks lead on until they are done', async ({ phone, platform }) => {
  const front = await phone('cg', routes.cg_home.at(), newCaregiver)
  await tap(front.getByRole('button', { name: '完善个人资料' }))
  await expectPage(front, 'cg_profile')
  await tap(front.getByRole('button', { name: '返回' }))
  await tap(front.getByRole('button', { name: '完成照护基础课程' }))
  await expectPage(front, 'cg_training')

  await platform.change({ caregivers: { [newCaregiver.uuid]: { tasks: { 1: 100, 2: 100, 3: 100 } } } })
  await tap(front.getByRole('button', { name: '首页', exact: true }))
  await expect(front.getByText('待完成任务')).toHaveCount(0)
  await expect(front.getByText('暂无订单')).toBeVisible()
  await expect(front.getByText('完成课程认证后才能接单')).toHaveCount(0)
})

test('the way back to the running order stands until that order ends', async ({ phone, platform }) => {
  const check = '/api/v1/orders/cg/check-order'
  await platform.change({ orders: { 1001: { status: 3 } } })
  await platform.next({ path: check, lose: true })
  const front = await phone('cg')
  const running = front.getByRole('button', { name: '回到进行中订单' })
  await expect(running, 'asked once more').toBeVisible()

  const end = (order_id: number) => platform.push(caregiver.uuid, { msg_type: 'cr_order_complete', order_id })
  await expect.poll(async () => Object.keys((await platform.state()).devices)).toHaveLength(1)
  await platform.next({ path: check, refuse: '系统维护中', times: 2 })
  await end(1000)
  await expect.poll(async () => (await platform.asked(check)).length).toBe(3)
  await expect(running).toBeVisible()
  await end(1001)
  await expect(running).toHaveCount(0)
})
