import { careReceiver, relative } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { comeBack, expect, expectPage, fillIn, test } from './app'
import { press, tap } from './hand'

test('health records can be read by a family member only while they are shared', async ({ phone, platform }) => {
  const at = routes.cr_family_member_management.at()
  const [mother, son] = [await phone('cr', at), await phone('cr', at, relative)]
  const share = async (isOn: boolean) => {
    await press(mother, '编辑')
    await mother.getByRole('switch', { name: '共享我的健康记录' }).setChecked(isOn)
    await press(mother, '确定')
    await expect(mother.getByText('已共享给 王建国')).toHaveCount(isOn ? 1 : 0)
    await expect(mother.getByRole('heading', { name: '家庭成员信息' })).toBeVisible()
  }
  const scan = { id: 2, name: '门诊病历', url: '/pictures/hospital.svg', thumbnail: '/pictures/checkup.svg' }
  const materials = [{ id: 1, name: '处方', url: '' }, scan]
  await platform.change({ medicalRecords: { 301: { materials } } })
  await tap(mother.getByText('王建国'))
  await tap(son.getByText('王淑芬'))
  await expect(son.getByText('暂无健康记录')).toBeVisible()
  await press(son, '返回')
  await share(true)

  await tap(son.getByText('王淑芬'))
  await tap(son.getByText('心内科复诊'))
  await expect(son.getByText('就诊项目：心内科复诊')).toBeVisible()
  await expect(son.getByRole('button', { name: '查看门诊病历' }).locator('img')).toHaveAttribute('src', /checkup/)
  await press(son, '查看门诊病历')
  await expect(son.getByAltText('图片')).toHaveAttribute('src', /hospital/)
  await expect(son.getByRole('heading', { name: '1/1' }), 'the other has no picture').toBeVisible()
  await press(son, '返回')
  await expect(son.getByRole('button', { name: /修改|上传|删除/ })).toHaveCount(0)
  const detail = '/api/v1/cr/user/medical_history/detail'
  await expect.poll(async () => (await platform.asked(detail)).length, 'it was read again below the picture').toBe(2)
  await platform.next({ path: detail, drop: true })
  await comeBack(son)
  await expect(son.getByText('内容未能更新')).toBeVisible()
  await expect(son.getByText('就诊项目：心内科复诊')).toBeVisible()

  await share(false)
  await comeBack(son)
  await expect(son.getByText('就诊记录不存在')).toBeVisible()
  await expect(son.getByText('就诊项目：心内科复诊')).toHaveCount(0)
  await press(son, '返回')
  await expect(son.getByText('暂无健康记录')).toBeVisible()
})

test('the family grows as far as the membership allows, and shrinks', async ({ phone, platform }) => {
  const front = await phone('cr', routes.cr_family_member_management.at())
  const newest = async () => Object.values((await platform.state()).people[careReceiver.uuid]!).at(-1)
  await press(front, '添加')
  await press(front, '确定')
  await expect(front.getByText('请输入姓名')).toBeVisible()
  // The server adds the family member, but the app gets neither the answer nor the new list.
  const path = '/api/v1/register/profile/cr/user/family_member'
  await platform.next({ path, method: 'POST', lose: true })
  for (const rule of [{}, { status: 500 }, { delay: 1500 }]) await platform.next({ path, method: 'GET', ...rule })
  await fillIn(front, { 姓名: '王小红', 关系: '女儿', 生日: '1976年属龙', 手机号: '1370000002x22' })
  await press(front, '确定')
  await expect(front.page().getByText('先查看是否已添加')).toBeVisible()
  await press(front, '返回')
  await expectPage(front, 'cr_family_member_management')
  expect(await front.getByText('1/3').count(), 'who reads that adds her twice').toBe(0)
  await expect(front.getByText('2/3')).toBeVisible()
  expect(await newest()).toEqual({
    kind: 'family', full_name: '王小红', birthday: '1976年属龙', phone: '13700000022', relationships: '女儿',
    share_my_record: false, share_family_member_record: false,
  })
  await press(front, '添加')
  await fillIn(front, { 姓名: '王小明' })
  await press(front, '确定')
  await expect(front.getByText('3/3')).toBeVisible()
  await expect(front.getByRole('button', { name: '添加' })).toHaveCount(0)

  await tap(front.getByText('王小红'))
  await expect(front.getByText('1976年属龙')).toBeVisible()
  await platform.next({ path, method: 'DELETE', refuse: '暂时无法删除' })
  for (const [answer, words] of [['返回', ''], ['确定', '暂时无法删除'], ['确定', '删除成功']] as const) {
    await press(front, '删除家庭成员')
    await press(front, answer)
    if (words) await expect(front.page().getByText(words)).toBeVisible()
  }
  await expect(front.getByText('2/3')).toBeVisible()
  await expect(front.getByText('王小红')).toHaveCount(0)

  const [id] = Object.entries((await platform.state()).people[careReceiver.uuid]!).find(([, person]) => person.full_name === '王小明')!
  await platform.change({ people: { [careReceiver.uuid]: { [id]: { full_name: '王晓明' } } } })
  await press(front, '刷新') // or pull the list down
  await expect(front.getByText('王晓明')).toBeVisible()
})
