import { caregiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, givePhoto, test } from './app'
import { tap } from './hand'

test('a caregiver sees how far they have come, and what leads on', async ({ phone, platform }) => {
  const front = await phone('cg', routes.cg_mine.at())
  await tap(front.getByRole('button', { name: '我的等级' }))
  await expect(front.getByLabel('已完成')).toHaveCount(1)
  await expect(front.getByRole('button', { name: '暂未开放' })).toHaveCount(2)
  await tap(front.getByRole('button', { name: '继续课程' }))
  await expectPage(front, 'cg_my_course')
  await platform.change({ caregivers: { [caregiver.uuid]: { cg_level: 2 } } }) // as if they had passed an exam there
  await tap(front.getByRole('button', { name: '返回' }))
  await expect(front.getByLabel('已完成')).toHaveCount(2)
})

test('three documents are sent once, and wait for an answer from then on', async ({ phone, platform }) => {
  const front = await phone('cg', routes.cg_qualification_status.at())
  const page = front.page()
  const press = (name: string) => tap(front.getByRole('button', { name, exact: true }))
  await press('立即认证')
  for (const kind of ['健康证', '无犯罪记录证明', '资格证书']) {
    await expect(front.getByRole('button', { name: '提交认证' })).toBeDisabled()
    await press(`点击上传${kind}`)
    await givePhoto(front, '相册')
    if (kind === '健康证') {
      await givePhoto(front, '选择文件')
      await expect(page.getByText('请勿重复上传')).toBeVisible()
    }
    await press('完成上传')
  }
  await platform.next({ path: '/api/v1/onboarding/cg/qualification', status: 404 })
  await press('提交认证')
  await expect(page.getByText('提交失败，请重试')).toBeVisible()
  await press('提交认证')
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(front.getByText('资格认证审核中')).toBeVisible()
  await page.goto(routes.cg_qualification_status.at())
  await expect(front.getByText('资格认证审核中')).toBeVisible()

  const { documents } = (await platform.state()).cgProfiles[caregiver.uuid]!
  expect(Object.values(documents!).map((photos) => photos.length)).toEqual([1, 1, 1])
})
