import type { Wire } from '@/core/wire/record'
import type { CrOrderInfoResponse } from '@/data/cr/order/cr_order_info_records'
import { BathType } from '@/domain/order_options'
import { ServiceType } from '@/domain/service_type'

/** What can be chosen for a service, besides person and payment. */
export type OrderOptions = Pick<Wire<typeof CrOrderInfoResponse>,
  | 'night_unit_price' | 'transportation_home' | 'ancillary_options' | 'check_options' | 'daily_care_options'
  | 'daily_activity_options' | 'daily_service_periods' | 'daily_service_type'>

const care: OrderOptions['daily_care_options'] = [
  { care_id: 201, care_name: '协助进食', care_price: 0, care_note: '按老人的饮食习惯准备并协助用餐，提醒饭后服药。' },
  { care_id: 202, care_name: '协助洗漱更衣', care_price: 20, care_note: '早晚各一次，包括口腔清洁、擦脸、梳头和更换衣物。' },
  { care_id: 203, care_name: '翻身和防压疮护理', care_price: 35.5, care_note: '每两小时协助翻身一次，检查受压部位的皮肤，保持床铺平整干燥。' },
  { care_id: 204, care_name: '协助如厕', care_price: 30, care_note: '' },
]

const checks: OrderOptions['check_options'] = [
  {
    check_id: 301, check_name: '行动需要协助', check_more: true, check_note: '请说明需要哪些协助',
    check_children: [
      { child_id: 311, child_name: '使用轮椅', child_note: '请确认门口和电梯可以通过轮椅', child_more: false },
      { child_id: 312, child_name: '使用助行器', child_more: false },
    ],
  },
  { check_id: 302, check_name: '对药物或食物过敏', check_more: true, check_note: '请填写过敏的药物或食物' },
  { check_id: 303, check_name: '听力或视力下降', check_more: false },
  { check_id: 304, check_name: '有跌倒或走失的经历', check_more: false },
]

/**
 * The ids of the choices are unique among all services. The price of a period is added to the service's own price. Where
 * days are booked, it replaces that price.
 */
const options: Record<ServiceType['name'], OrderOptions> = {
  accompanyMedical: {
    night_unit_price: 35,
    transportation_home: {
      title: '上门接送', introduction: '照护师到家中接您，陪您前往医院，就诊结束后再送您回家。',
      note: '接送过程的路费不包含在内，将经由您授权后支付。', price: 80,
    },
    daily_service_periods: [
      { period_id: 11, period_name: '半天', period_hours: 4, period_price: 60, period_note: '适合单科复诊或取药，含往返路上的时间。' },
      { period_id: 12, period_name: '全天', period_hours: 8, period_price: 180, period_note: '适合多科室就诊或需要等待检查结果。' },
    ],
    ancillary_options: [
      { ancillary_id: 101, ancillary_name: '代取药品和报告', price: 0, need_request: false, introduction: '就诊后代您排队取药、打印报告，并核对用药方法。' },
      { ancillary_id: 102, ancillary_name: '租用轮椅', price: 50, need_request: false, introduction: '照护师自带折叠轮椅，全程推行，服务结束后带回。' },
      { ancillary_id: 103, ancillary_name: '代叫车辆', price: 40, need_request: true, introduction: '照护师代您叫车，车费以实际发票为准，经您授权后支付。' },
    ],
  },
  respiteService: {
    night_unit_price: 30,
    daily_service_type: [{ type_id: 46, type_name: '居家' }, { type_id: 47, type_name: '医院' }],
    check_options: checks,
    daily_care_options: care,
    daily_activity_options: [
      { activity_id: 401, activity_name: '户外散步', activity_price: 20, activity_note: '天气合适时，每天陪同散步约 30 分钟。' },
      { activity_id: 402, activity_name: '读报聊天', activity_price: 0, activity_note: '' },
      { activity_id: 403, activity_name: '手工和认知游戏', activity_price: 25, activity_note: '照护师自带材料，按老人的兴趣安排，每次约 40 分钟。' },
    ],
    daily_service_periods: [
      { period_id: 21, period_name: '半天照看', period_hours: 4, period_price: 199.5 },
      { period_id: 22, period_name: '白天照看', period_hours: 8, period_price: 360, period_note: '中间有 30 分钟用餐时间。' },
      { period_id: 23, period_name: '长白天照看', period_hours: 12, period_price: 520 },
      {
        period_id: 24, period_name: '全天照看', period_hours: 24, period_price: 880, period_note: '由同一位照护师住家照看，夜间需要有休息的地方。',
        period_require_note: '请确认可以为照护师提供：',
        require_options: [{ period_id: 241, period_name: '单独的床位' }, { period_id: 242, period_name: '一日三餐' }],
      },
    ],
  },
  bathingAssistance: {
    daily_service_periods: BathType.values.map(({ id, label }) =>
      ({ period_id: id, period_name: label, period_price: id === BathType.bedBath.id ? 68 : 30 })),
    ancillary_options: [
      { ancillary_id: 111, ancillary_name: '修剪指甲', price: 20, need_request: false, introduction: '洗浴后修剪手脚指甲，糖尿病足不适用。' },
      { ancillary_id: 112, ancillary_name: '理发', price: 38, need_request: false, introduction: '' },
      { ancillary_id: 113, ancillary_name: '护理耗材', price: 30, need_request: true, introduction: '护理垫、纸尿裤等按实际用量计费，经您授权后支付。' },
    ],
  },
  postoperativeCare: {
    night_unit_price: 35.5,
    daily_service_type: [{ type_id: 48, type_name: '居家' }, { type_id: 49, type_name: '医院' }],
    check_options: checks,
    daily_care_options: care,
    daily_service_periods: [
      { period_id: 51, period_name: '白天照护', period_hours: 8, period_price: 328 },
      { period_id: 52, period_name: '夜间照护', period_hours: 12, period_price: 468, period_note: '照护师夜间不休息，每两小时查看一次。' },
      { period_id: 53, period_name: '全天照护', period_hours: 24, period_price: 798, period_note: '由同一位照护师住家照护。' },
    ],
  },
  homeVisitCheckup: {},
}

/** By service id. */
export const orderOptions: Record<string, OrderOptions> =
  Object.fromEntries(ServiceType.values.map(({ id, name }) => [id, options[name]]))
