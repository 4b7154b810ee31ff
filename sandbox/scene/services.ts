import type { Wire } from '@/core/wire/record'
import type { ServiceItem } from '@/data/share/service/service_records'

import type { pictures } from './pictures'

type Service = Wire<typeof ServiceItem>

const service = (id: number, picture: keyof typeof pictures, rest: Service): Service => ({
  id,
  ...rest,
  image_url: `/pictures/${picture}.svg`,
  thumbnail_url: `/pictures/${picture}.svg`,
  is_active: true,
  created_at: '2024-03-01T09:00:00',
  updated_at: '2025-02-18T10:30:00',
})

export const services: Service[] = [
  service(1, 'hospital', {
    name: '陪诊就医',
    short_description: '照护师全程陪同就医，代办挂号、缴费、取药，陪着候诊和检查，把医生的话一句句记清楚，再讲给家人听。',
    description: '看病最怕的是没人陪。照护师按约定时间上门接您，或在医院门口等您，从挂号、候诊、检查到取药全程陪在身边。'
      + '就诊结束后，照护师会整理好医嘱、用药方法和复诊时间，让不在身边的家人也放心。',
    target_audience: '独自就医不便的老人、行动不便或听力视力下降的患者、需要多科室检查的慢性病患者，以及子女在外地工作的家庭。',
    service_process: '1. 提交预约，填写医院、科室和就诊时间\n2. 照护师接单后电话确认病情和所需证件\n3. 上门接您或在医院碰面，陪同就诊\n'
      + '4. 代取药品和报告，讲解医嘱\n5. 送您回家，并向家人汇报就诊情况',
    appointment_instructions: '请至少提前一天预约，并备好身份证、医保卡和既往病历。挂号费、检查费、药费和往返路费由您自理。'
      + '如需取消，请在服务开始前 4 小时操作。',
    prices: { price: 298, membership_price: 268, unit: '次', content: '含 4 小时陪同，超时按小时计费' },
  }),
  service(2, 'respite', {
    name: '喘息服务',
    short_description: '家里的照顾者也需要休息。照护师按天或按时段接手照看，做饭、陪聊、提醒服药，让您安心歇一歇。',
    description: '长期照顾家人，累了、病了或有事要出门时，把老人交给受过训练的照护师。照护师会先了解老人的作息、饮食和用药，'
      + '再按您的习惯照看起居、准备三餐、陪伴散步和聊天，每天向您汇报老人的情况。',
    target_audience: '长期由家人照顾的失能、半失能或认知障碍老人，以及需要短暂休息、出差或就医的家庭照顾者。',
    service_process: '1. 选择照看的日期和时段\n2. 照护师电话了解老人的作息和禁忌\n3. 上门交接，确认用药和紧急联系人\n4. 按约定照看，随时汇报\n'
      + '5. 您回家后当面交接',
    appointment_instructions: '首次服务请有家人在场交接 30 分钟。请提前备好当天的药品并写明服用时间。照护师不提供输液、注射等医疗操作。',
    prices: { price: 199.5, membership_price: 179.5, unit: '时段', content: '每个时段 4 小时，可连续预约' },
  }),
  service(3, 'bathing', {
    name: '洗澡助浴',
    short_description: '上门帮助老人安全、舒服地洗个澡，洗澡间淋浴或卧床擦浴都可以，洗前测血压，洗后换好干净衣物。',
    description: '浴室湿滑，老人独自洗澡最容易摔倒。照护师自带防滑垫、洗澡椅和助浴用品，先测量血压和体温，确认身体状况适合后再开始，'
      + '全程注意保暖和隐私，洗完帮老人吹干头发、涂抹润肤乳、整理床铺。',
    target_audience: '行动不便、害怕滑倒的老人，卧床或术后不能自己洗澡的人。',
    service_process: '1. 选择洗澡方式和上门时间\n2. 照护师上门，测量血压和体温\n3. 调好水温和室温，协助洗浴\n4. 擦干、更衣、整理浴室',
    appointment_instructions: '请在饭后 1 小时以后预约，并准备好换洗衣物和毛巾。血压过高、发热或皮肤有开放性伤口时不宜洗澡，照护师会与您改期。',
    prices: { price: 168, membership_price: 148, unit: '次', content: '约 90 分钟，含助浴用品' },
  }),
  service(5, 'recovery', {
    name: '术后照护',
    short_description: '出院不等于康复。照护师按医嘱协助翻身、起坐和用药，准备清淡饮食，留意伤口变化，陪您平稳度过恢复期。',
    description: '手术后的头几周最需要细心。照护师根据出院小结制订每日照护安排：协助洗漱、如厕和翻身，提醒按时服药，陪同做康复练习，'
      + '观察伤口、体温和精神状态，有异常及时联系家属和医院。',
    target_audience: '骨科、腹部、心脏等手术后出院在家休养，生活暂时不能自理的人。',
    service_process: '1. 提交手术类型和出院时间\n2. 照护师查看出院小结，确认照护安排\n3. 每日上门照护并记录身体状况\n4. 恢复期结束时总结并给出生活建议',
    appointment_instructions: '请提前上传出院小结和用药清单。换药、拆线等医疗操作请由医院或社区护士完成。',
    prices: { price: 328, unit: '天', content: '每天 8 小时，可按周预约' },
  }),
  service(6, 'checkup', {
    name: '上门检查',
    short_description: '在家就能量血压、测血糖、看看身体状况。照护师会记录结果并提醒异常，需要时陪您去医院。会员每年可免费享受。',
    description: '照护师带着血压计、血糖仪和血氧仪上门，为老人做一次基础检查，顺便看看家里的扶手、地面和用药是否安全。'
      + '检查结果会记入健康档案；发现异常时，可以直接转为陪诊就医，不必重新预约。',
    target_audience: '患有高血压、糖尿病等慢性病，或近来身体不适又不想先跑医院的老人。',
    service_process: '1. 预约上门时间\n2. 照护师上门测量血压、血糖、血氧和体温\n3. 当面讲解结果，记入健康档案\n4. 需要就医时，经您同意转为陪诊',
    appointment_instructions: '测空腹血糖请预约上午 9 点前，并在检查前 8 小时内不要进食。检查结果供日常参考，不能代替医生诊断。',
    prices: { price: 99, membership_price: 0, unit: '次', content: '会员免费' },
  }),
]
