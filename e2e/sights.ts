import type { Locator, Page } from '@playwright/test'

import { caregiver } from '../sandbox/scene/accounts'
import type { ConsentRequest } from '../sandbox/scene/orders'
import type { WantedVisit } from '../sandbox/world/arrange'
import { OrderStatus } from '../src/domain/order_status'
import { routes } from '../src/presentation/routes'
import { expect, passStart, type Platform, setDevice } from './app'
import { check, tap } from './hand'

export interface Sight {
  /** The location of the page, or a function that prepares the platform and returns the location. */
  at: string | ((platform: Platform) => Promise<string>)
  shows: string
  /** Prepares the platform before the page opens. */
  given?: (platform: Platform) => Promise<unknown>
  /** What the person does on the page to reach this state. */
  after?: (front: Locator) => Promise<unknown>
  /** Appears only after the state in the line above. */
  goesOn?: true
}

const press = (name: string) => (front: Locator) => tap(front.getByRole('button', { name }).first())
const fill = (label: string, text: string) => (front: Locator) => front.getByLabel(label).first().fill(text)
const walk = (...names: string[]) => async (front: Locator) => {
  for (const name of names) await tap(front.getByText(name, { exact: true }).last())
}
const signUp = async (front: Locator) => {
  await press('我是用户')(front)
  await fill('请输入手机号', '13900000021')(front)
  await check(front.getByRole('checkbox'))
  await press('获取短信验证码')(front)
}
const allowLocation = async (front: Locator) => {
  await press('确定')(front)
  await tap(front.page().getByRole('button', { name: '可以' }))
}
const changing = (part: object) => (platform: Platform) => platform.change(part)
const refusing = (path: string) => (platform: Platform) => platform.next({ path, refuse: '系统维护中' })

/** A running order, or one that has just ended, and what its caregiver asks for. */
const running = (
  role: 'cr' | 'cg', wanted: WantedVisit, request?: Partial<ConsentRequest>, { id: status } = OrderStatus.inProgress,
) => async (platform: Platform) => {
  const id = await platform.visit(wanted)
  const asked = { expense_request_status: 1, created_at: '2026-01-01T08:00:00', ...request }
  if (request) await platform.change({ orders: { [id]: { status, requests: { [id]: asked } } } })
  return routes[`${role}_order_progress`].at({ orderId: String(id) })
}
/** An order that waits for its payment. */
const unpaid = async (platform: Platform) => {
  const id = await platform.visit({ service_type: 3 })
  await platform.change({ orders: { [id]: { status: OrderStatus.pendingPayment.id, payment: null } } })
  return routes.cr_order_detail.at({ orderId: String(id) })
}
const receipt_list = [{ name: '行程单.png', url: '/pictures/hospital.svg' }, { name: '没有的图片.png', url: '/pictures/none.svg' }]

/**
 * Each new page belongs here, with a line for each state that looks different; many older ones are missing. Neighbours share
 * a phone: what is allowed in one state, such as the location, stays allowed in the next.
 */
export const sights: Record<'guest' | 'cr' | 'cg', readonly Sight[]> = {
  guest: [
    { at: '/guest/home', shows: '陪诊就医' },
    { at: '/guest/service', shows: '喘息服务' },
    { at: '/guest/service', shows: '系统维护中', given: refusing('/api/v1/services') },
    { at: '/guest/mine', shows: '点我登录' },
    { at: '/guest/service/detail?service_id=1', shows: '适用人群' },
    { at: '/guest/agreements', shows: '个人信息处理规则' },
    { at: '/guest/about_us', shows: '愿景' },
    { at: '/guest/contact_us', shows: '欢迎留言反馈' },
    { at: '/share/common_setting', shows: 'v1.0.0' },
    { at: '/login/account', shows: '我是照护师' },
    { at: '/login/main', shows: '密码登录' },
    { at: '/login/code?phone=13900000000', shows: '没有收到验证码' },
    { at: '/login/pwd', shows: '欢迎回来' },
    { at: '/cg/signup/preference', shows: '请选择注册账户类型' },
    { at: '/signup/code?phone=13900000000', shows: '手机号', after: press('我是用户') },
    { at: '/signup/account/type', shows: '验证码已发送到您的手机', after: signUp },
    { at: '/signup/account/type', shows: '密码长度至少8位', after: async (front) => {
      await signUp(front)
      await fill('请输入验证码', '123456')(front)
      await press('确认')(front)
      await fill('请输入密码', '1')(front)
    } },
  ],
  cr: [
    { at: '/cr/home', shows: '最近订单' },
    { at: '/cr/home', shows: '立即呼叫120', after: press('紧急呼叫') },
    { at: '/cr/home', shows: '电话没有拨出', after: async (front) => {
      await setDevice(front.page(), { 'app.tel': 'missing' })
      await press('紧急呼叫')(front)
      await press('立即呼叫120')(front)
    } },
    { at: '/cr/service', shows: '喘息服务' },
    { at: '/cr/mine', shows: '我的健康' },
    { at: '/cr/mine', shows: '照顾师登录', after: press('切换用户') },
    { at: '/cr/mine', shows: '确定退出登录？', after: press('退出登录') },
    { at: '/cr/mine/notification', shows: '欢迎来到晴禾康居' },
    { at: '/cr/share/ai/assist', shows: '下单助手须知' },
    { at: '/cr/share/ai/customer-service', shows: '问题不能为空', after: fill('请输入您要咨询的问题', ' ') },
    { at: '/cr/mine/order-setting', shows: '服务对象' },
    { at: '/cr/mine/order-setting/service-object', shows: '我的添加' },
    { at: '/cr/mine/order-setting/service-object', shows: '设置默认服务对象', after: press('设置') },
    { at: '/cr/mine/order-setting/service-object/form', shows: '请选择性别', after: press('确认') },
    { at: '/cr/mine/order-setting/service-object/form?service_object_id=3', shows: '编辑服务对象' },
    { at: '/cr/mine/membership/family-member', shows: '王建国' },
    { at: '/cr/mine/membership/family-member/detail?member_id=2', shows: '已共享健康记录给你' },
    { at: '/cr/mine/membership/family-member/form', shows: '请输入姓名', after: press('确定') },
    { at: '/cr/signup/info', shows: '姓名不能为空', after: fill('姓名', ' ') },
    { at: '/cr/signup/info', shows: '女', after: press('性别') },
    { at: '/cr/signup/info', shows: '请选择省份', after: press('所在地区') },
    { at: '/cr/signup/serving/city', shows: '北京市' },
    { at: '/cr/signup/agreement', shows: '阅读用户条款' },
    { at: '/cr/signup/success', shows: '恭喜' },
    { at: '/cr/order/place?service_id=3', shows: '选择服务对象', after: press('王淑芬') },
    { at: '/cr/order/place?service_id=3', shows: '使用当前位置', after: press('中山北路') },
    { at: '/cr/order/place?service_id=3', shows: '请选择', after: walk('下一步', '下一步', '预约服务') },
    { at: '/cr/order/place?service_id=3', shows: '已享受', after: walk('下一步', '下一步', '下一步', '下一步', '支付宝') },
    { at: '/cr/order/place?service_id=1', shows: '上门接送' },
    { at: '/cr/order/place?service_id=1', shows: '最近使用', after: walk('上门陪同', '下一步', '帮我预约医院') },
    { at: '/cr/order/place?service_id=2', shows: '未选择服务医院', after: walk('医院') },
    { at: '/cr/order/place?service_id=2', shows: '使用助行器', after: walk('居家', '下一步', '行动需要协助') },
    { at: '/cr/order/place?service_id=2', shows: '选择开始日期', after: walk('居家', '下一步', '下一步', '下一步', '下一步', '下一步') },
    { at: '/cr/order/place?service_id=5', shows: '上传手术相关材料', after: walk('居家', '下一步', '下一步') },
    { at: '/cr/order/submit', shows: '订单提交成功' },
    { at: unpaid, shows: '钱包', after: press('立即支付') },
    { at: unpaid, shows: '请输入晴禾康居付款密码', after: walk('立即支付', '确定') },
    { at: '/cr/order/my', shows: '上门检查', after: press('筛选') },
    { at: running('cr', { service_type: 1, task_id: 10, ends_in: 3600 }), shows: '距服务结束剩余' },
    { at: running('cr', { service_type: 1, task_id: 10, ends_in: -3600 }), shows: '善于沟通', after: press('查看照护师信息') },
    { at: running('cr', { service_type: 1, task_id: 10 }), shows: '已支付', after: press('查看订单详情') },
    { at: running('cr', { service_type: 3, task_id: 13 }), shows: '确定结束', after: walk('结束订单') },
    { at: running('cr', { service_type: 1, task_id: 10 }, { kind: 'fee', expense: '打车费', amount: 35.5, receipt_list }), shows: '打车费' },
    { at: running('cr', { service_type: 1, task_id: 10 }, { kind: 'fee', amount: 9 }), shows: '未经同意', after: walk('拒绝') },
    { at: running('cr', { service_type: 1, task_id: 10 }, { kind: 'fee', amount: 9 }, OrderStatus.completed), shows: '订单已结束',
      after: press('关闭') },
    { at: running('cr', { service_type: 6, task_id: 21 }, { kind: 'conversion', amount: 298, hospital_name: '南京康和综合医院' }), shows: '钻石会员福利!' },
    { at: running('cr', { service_type: 1, task_id: 23, ends_in: -4000 }, { kind: 'overtime', amount: 160 }), shows: '超时时间' },
    { at: '/cr/order/complete?order_id=1', shows: '感谢您的信任' },
    { at: '/cr/order/complete?order_id=1', shows: '评价照护师', after: press('服务调研') },
    { at: '/cr/profile', shows: '紧急联系人' },
    { at: '/cr/profile/change-phone', shows: '请验证当前手机号码' },
  ],
  cg: [
    { at: '/cg/order', shows: '权限说明' },
    { at: '/cg/order', shows: '未设置接单偏好', after: allowLocation, goesOn: true },
    { at: '/cg/order', shows: '查看更多', after: press('继续默认'), goesOn: true },
    { at: '/cg/order', shows: '切换到地图', after: press('切换到列表'), goesOn: true },
    { at: '/cg/order', shows: '订单发布于', after: press('查看更多'), goesOn: true },
    { at: '/cg/order', shows: '系统维护中', given: refusing('/api/v1/orders/cg/nearby'), goesOn: true },
    { at: '/cg/order', shows: '重要通知', given: changing({ accounts: { [caregiver.uuid]: { pendingTerms: [1, 2] } } }), goesOn: true },
    { at: '/cg/mine/order-setting', shows: '接单距离' },
    { at: '/cg/home', shows: '已接订单' },
    { at: '/cg/mine', shows: '我的等级' },
    { at: '/cg/mine/notification', shows: '消息盒子' },
    { at: '/cg/mine/wallet', shows: '最近账单' },
    { at: '/cg/mine/wallet/withdrawal?balance=860.4', shows: '可提现余额' },
    { at: '/cg/mine/wallet/withdrawal?balance=860.4', shows: '提现日期', after: press('确认') },
    { at: '/cg/mine/wallet/payment', shows: '默认提现方式' },
    { at: '/cg/mine/wallet/payment-detail?id=2', shows: '解除绑定' },
    { at: '/cg/mine/wallet/add-payment', shows: '授权申请', after: press('支付宝') },
    { at: '/cg/training', shows: '照护师已认证' },
    { at: '/cg/training', shows: '系统维护中', given: refusing('/api/v1/training/cg/home') },
    { at: '/cg/training/all-courses', shows: '突发状况识别与急救' },
    { at: '/cg/training/search', shows: '最近搜索' },
    { at: '/cg/training/my-course', shows: '进行中课程' },
    { at: '/cg/training/course/8', shows: '注册课程' },
    { at: '/cg/training/course/4/learn', shows: '完成所有课程后进行考试', after: (front) => tap(front.getByRole('tab', { name: '考试' })) },
    { at: '/cg/training/course/5/learn', shows: '提交前可以返回修改' },
    { at: '/cg/training/course/5/learn', shows: '洗手', after: press('开始考试') },
    { at: '/cg/signup/info/base', shows: '请输入18位身份证号码', after: fill('身份证号码', '1') },
    { at: '/cg/signup/info/base', shows: '上传身份证', after: press('上传身份证人像面') },
    { at: '/cg/signup/info/experience', shows: '学历详情', after: walk('是否有大专以及以上医疗相关学历') },
    { at: '/cg/signup/preference', shows: '合作企业代码' },
    { at: '/cg/signup/success', shows: '恭喜' },
    { at: '/cg/profile', shows: '过往经历' },
    { at: '/cg/profile', shows: '系统维护中', given: refusing('/api/v1/profile/cg/user/info') },
    { at: '/cg/profile/avatar', shows: '点击下方按钮更换头像' },
    { at: '/cg/profile/basic_info', shows: '邮件' },
    { at: '/cg/profile/address', shows: '修改地址时请重新选择' },
    { at: '/cg/profile/change-phone', shows: '请输入验证码' },
    { at: '/cg/mine/my-level', shows: '暂未开放' },
    { at: '/cg/mine/qualification', shows: '资格证书' },
    { at: '/cg/mine/qualification-status', shows: '资格认证待完成' },
    { at: running('cg', { service_type: 1 }), shows: '开始订单' },
    { at: running('cg', { service_type: 1, task_id: 8, ends_in: 3600 }), shows: '开始出发' },
    { at: running('cg', { service_type: 1, task_id: 10, ends_in: -3600 }), shows: '费用类型', after: press('费用录入') },
    { at: '/cg/order', shows: '当前无法接单!', given: changing({ caregivers: { [caregiver.uuid]: { tasks: { 2: 0 } } } }), after: allowLocation },
  ],
}

export const nameOf = ({ at, shows }: Sight) => (typeof at === 'string' ? `${at}, ${shows}` : `an order, ${shows}`)

/** Opens this state on the phone. */
export async function open(page: Page, platform: Platform, { at, shows, given, after }: Sight): Promise<void> {
  await given?.(platform)
  await page.goto(typeof at === 'string' ? at : await at(platform))
  await passStart(page)
  await after?.(page.locator('[data-place=top]'))
  await expect(page.getByText(shows).filter({ visible: true }).last()).toBeVisible()
}
