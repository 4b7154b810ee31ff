import type { Locator, Page } from '@playwright/test'

import { expect, expectPage, pressBack, test } from './app'
import { tap } from './hand'

/** Opens a row of the guest's "mine" tab. */
async function openRow(front: Locator, name: string) {
  await tap(front.getByRole('button', { name: '我的', exact: true }))
  await tap(front.getByRole('button', { name }))
}

const setApps = (page: Page, apps: Record<string, 'installed' | 'missing'>) => page.evaluate((apps) => {
  for (const [scheme, state] of Object.entries(apps)) localStorage.setItem(`device.app.${scheme}`, state)
}, apps)

test('a guest reads an agreement and comes back', async ({ page, front, platform }) => {
  await platform.next({ path: '/api/v1/terms/get_recent_terms', refuse: '系统维护中' })
  await openRow(front, '条款协议')
  await expect(page.getByText('加载失败：系统维护中')).toBeVisible()
  await tap(front.getByRole('button', { name: '重新加载' }))
  await tap(front.getByRole('button', { name: '个人信息处理规则' }))
  const agreement = page.frameLocator('iframe')
  await expect(agreement.getByText('照护离不开信任')).toBeVisible()
  for (const link of [0, 1, 2]) await tap(agreement.getByRole('link').nth(link))
  await page.waitForTimeout(500) // even a fast reader takes that long
  await pressBack(page)
  await expect(front.getByRole('button', { name: '会员服务使用条款' })).toBeVisible()
  await page.waitForTimeout(500)
  await pressBack(page)
  await expectPage(front, 'guest_mine')
})

test('a guest writes to the platform', async ({ page, front, platform }) => {
  await openRow(front, '联系我们')
  const [message, phone] = [front.getByLabel('留言内容'), front.getByLabel('电话号码')]
  const send = front.getByRole('button', { name: '确定' })
  await message.fill('  ')
  await phone.fill('13912345678')
  await expect(send).toBeDisabled()
  await message.fill('好'.repeat(501))
  await phone.fill('10912345678')
  await expect(page.getByText('请输入有效的手机号')).toBeVisible()
  await expect(send).toBeDisabled()
  await phone.fill('139-1234-5678-9')
  await tap(send)
  await expect(page.getByText('留言内容不能超过500字')).toBeVisible()
  await expect(page.getByText('提交失败，请稍后重试')).toBeVisible()
  expect((await platform.state()).contactMessages).toEqual([])

  await message.fill(' 请问周末可以预约吗？\n谢谢 ')
  await tap(send)
  await expect(page.getByText('反馈已提交')).toBeVisible()
  await expectPage(front, 'guest_mine')
  expect((await platform.state()).contactMessages).toEqual([
    { message_content: '请问周末可以预约吗？\n谢谢', phone_number: '13912345678', role: 'guest' },
  ])
})

test('without a mail app the address can be pasted elsewhere', async ({ page, front, context }) => {
  await context.grantPermissions(['clipboard-read']) // as in older web views, pages may not write
  await openRow(front, '联系我们')
  await tap(front.getByRole('button', { name: '发送邮件' }))
  await tap(page.getByRole('dialog', { name: '邮箱' }).getByRole('button'))
  await setApps(page, { mailto: 'missing' })
  await tap(front.getByRole('button', { name: '发送邮件' }))
  await expect(page.getByText('邮件地址已复制，请打开邮箱发送')).toBeVisible()
  const address = await page.evaluate(() => navigator.clipboard.readText())
  await expect(page.getByText(address, { exact: true })).toBeVisible()
})

test('an update can wait until the next visit', async ({ page, front, platform, context }) => {
  await platform.change({ update: {
    has_update: true, title: ' ', content: '新增夜间陪护', cancel_text: '以后', download_url: '/pages/terms/privacy-policy',
  } })
  await setApps(page, { market: 'missing' })
  await page.reload()
  const dialog = front.getByRole('dialog')
  await expect(dialog).toContainText('发现新版本')
  await expect(dialog).toContainText('新增夜间陪护')
  await tap(dialog.getByRole('button', { name: '以后' }))
  await expect(dialog).toBeHidden()

  await tap(front.getByRole('button', { name: '服务', exact: true }))
  await tap(front.getByRole('button', { name: '首页' }))
  const opened = context.waitForEvent('page')
  await tap(dialog.getByRole('button', { name: '立即升级' }))
  expect((await opened).url()).toContain('/pages/terms/privacy-policy')
  await expect(dialog).toBeHidden()
})

test('a forced update stays until the market has opened', async ({ page, front, platform }) => {
  await platform.change({ update: { has_update: true, force_update: true } })
  await setApps(page, { market: 'missing' })
  await page.reload()
  const upgrade = front.getByRole('button', { name: '立即升级' })
  await expect(upgrade).toBeVisible()
  await expect(front.getByRole('button', { name: '稍后再说' })).toBeHidden()
  await pressBack(page)
  await page.touchscreen.tap(20, 100)
  await tap(upgrade)
  await expect(page.getByRole('status')).toHaveText('无法打开应用市场')
  await expect(upgrade).toBeVisible()
  await setApps(page, { market: 'installed' })
  await tap(upgrade)
  await tap(page.getByRole('dialog', { name: '应用市场' }).getByRole('button'))
  await expect(upgrade).toBeHidden()
})

test('the settings tell how the search for an update went', async ({ page, front, platform }) => {
  await openRow(front, '通用设置')
  const search = front.getByRole('button', { name: '检查更新' })
  await tap(search)
  await expect(page.getByRole('status')).toHaveText('当前已是最新版本')
  await platform.next({ path: '/api/v1/version/check', refuse: '服务维护中' })
  await tap(search)
  await expect(page.getByText('服务维护中')).toBeVisible()
  await platform.change({ update: { has_update: 'yes' } })
  await tap(search)
  await expect(page.getByText('出错了，请稍后重试')).toBeVisible()

  const title = front.getByRole('button', { name: '通用设置' })
  for (let press = 1; press <= 4; press++) await title.click()
  await expect(page.getByText('包名')).toBeHidden()
  await tap(title)
  await expect(page.getByText('com.quvo.app')).toBeVisible()
})
