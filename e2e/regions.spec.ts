import { routes } from '../src/presentation/routes'
import { chooseRegion, expect, test } from './app'
import { press, tap } from './hand'

test('the region sheet opens at the chosen region, wherever the last lists came from', async ({ phone }) => {
  const front = await phone('cr', '/cr/signup/info')
  const pick = async (...names: string[]) => {
    for (const name of names) await tap(front.getByRole('button', { name, exact: true }))
  }
  const field = front.getByRole('button', { name: '所在地区' })
  await tap(field)
  await pick('浙江省', '杭州市', '西湖区', '确定')
  await expect(field).toHaveText('浙江省杭州市西湖区')

  await tap(field)
  await expect(front.getByText('已选择区县')).toBeVisible()
  await tap(front.getByRole('button', { name: /西湖区/ }).first())
  await tap(front.getByRole('button', { name: /杭州市/ }))
  await tap(front.getByRole('button', { name: /浙江省/ }))
  await pick('北京市')
  await expect(front.getByText('请选择区', { exact: true })).toBeVisible()
  await expect(front.getByRole('button', { name: '海淀区' })).toBeVisible()
  await pick('取消')

  await tap(field)
  await expect(front.getByRole('button', { name: '滨江区' }), 'of the chosen city').toBeVisible()
  await expect(front.getByRole('button', { name: '海淀区' })).toHaveCount(0)
  await pick('滨江区', '确定')
  await expect(field).toHaveText('浙江省杭州市滨江区')
})

test('who lives in a city without districts can say so', async ({ phone }) => {
  const front = await phone('cr', routes.cr_profile.at())
  await tap(front.getByRole('button', { name: /中山北路/ }))
  await chooseRegion(front, '广东省', '东莞市')
  await press(front, '确定')
  await expect(front.getByRole('button', { name: /广东省东莞市\s*中山北路/ })).toBeVisible()
})

test('a finger pulls the region sheet taller, then its list, and at last away', async ({ phone }) => {
  const front = await phone('cr', '/cr/signup/info')
  const page = front.page()
  const session = await page.context().newCDPSession(page)
  const drag = async (...way: number[]) => {
    for (const [index, y] of way.entries()) {
      await session.send('Input.dispatchTouchEvent', { type: index ? 'touchMove' : 'touchStart', touchPoints: [{ x: 200, y }] })
    }
    await page.waitForTimeout(150) // the finger rests, so that it doesn't fling the sheet
    await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  }
  await tap(front.getByRole('button', { name: '所在地区' }))
  const sheet = front.getByRole('dialog')
  const list = sheet.getByRole('list')
  const places = async () => [Math.round((await sheet.boundingBox())!.y), await list.evaluate((list) => list.scrollTop > 0)]
  await expect(list).toBeVisible()
  await expect.poll(places).toEqual([338, false])
  await drag(700, 680, 600, 500)
  await expect.poll(places).toEqual([127, false])
  await drag(700, 680, 600, 500)
  await expect.poll(places).toEqual([127, true])
  await drag(180, 200, 400, 500)
  await expect.poll(places).toEqual([506, true])
  await drag(540, 560, 700, 800)
  await expect(sheet).toHaveCount(0)
})
