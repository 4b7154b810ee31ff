import { expect, test } from './app'

test('the region sheet opens at the chosen region, wherever the last lists came from', async ({ page, front }) => {
  const pick = async (...names: string[]) => {
    for (const name of names) await front.getByRole('button', { name, exact: true }).tap()
  }
  await page.goto('/cr/signup/info')
  const field = front.getByRole('button', { name: '所在地区' })
  await field.tap()
  await pick('浙江省', '杭州市', '西湖区', '确定')
  await expect(field).toHaveText('浙江省杭州市西湖区')

  await field.tap()
  await expect(front.getByText('已选择区县')).toBeVisible()
  await front.getByRole('button', { name: /西湖区/ }).first().tap()
  await front.getByRole('button', { name: /杭州市/ }).tap()
  await front.getByRole('button', { name: /浙江省/ }).tap()
  await pick('北京市')
  await expect(front.getByText('请选择区', { exact: true })).toBeVisible()
  await expect(front.getByRole('button', { name: '海淀区' })).toBeVisible()
  await pick('取消')

  await field.tap()
  await expect(front.getByRole('button', { name: '滨江区' }), 'of the chosen city').toBeVisible()
  await expect(front.getByRole('button', { name: '海淀区' })).toHaveCount(0)
  await pick('滨江区', '确定')
  await expect(field).toHaveText('浙江省杭州市滨江区')
})
