import type { Wire } from '@/core/wire/record'
import type { RecentTermResponse } from '@/data/share/terms/terms_records'

import type { Article } from '../article_page'

/** `role` is set if the terms concern only people of that role. */
export type Term = Wire<typeof RecentTermResponse> & { id: number; url: string; role?: 'cr' | 'cg' }

const term = (id: number, slug: string, terms_type: string, role?: Term['role']): Term => ({
  id,
  title: termPages[slug]?.title,
  slug,
  terms_type,
  version: 'v1.2',
  url: `/pages/terms/${slug}`,
  published_at: '2025-01-06T00:00:00',
  is_active: true,
  created_at: '2024-12-20T10:00:00',
  updated_at: '2025-01-06T00:00:00',
  role,
})

/** The web pages behind the terms, by slug. */
export const termPages: Record<string, Article> = {
  'user-service-agreement': {
    title: '晴禾康居用户服务协议',
    opening: '欢迎使用晴禾康居。本协议说明您与平台之间的权利和义务。请您仔细阅读，特别是与费用、取消和责任有关的内容。',
    sections: [
      ['一、服务内容', '平台为需要照护的人和照护师提供信息发布、预约、支付和服务跟踪。照护服务由您选择的照护师提供，平台对其身份、资质和培训情况进行审核。'],
      ['二、账户安全', '请使用本人的手机号注册，并妥善保管密码和验证码。发现账户异常时，请立即修改密码并联系客服。'],
      ['三、下单与付款', '订单费用在您提交前完整列出。服务中产生的额外费用须经您在应用内授权后才会收取，未经授权的费用您可以拒绝支付。'],
      ['四、取消与退款', '服务开始前 4 小时可免费取消。之后取消的，平台会扣除照护师已发生的路费，其余款项原路退回。'],
      ['五、争议处理', '对服务有异议时，请在服务结束后 7 日内通过客服反馈。平台会在 3 个工作日内给出处理意见。'],
    ],
  },
  'privacy-policy': {
    title: '个人信息处理规则',
    opening: '照护离不开信任。我们只处理提供服务所必需的信息，并告诉您每一项信息用在哪里、保存多久、谁可以看到。',
    sections: [
      ['一、我们收集什么', '注册时收集手机号；预约时收集服务对象的姓名、地址和与照护有关的健康状况；服务进行时收集照护师的位置，用于让您了解到达时间。'],
      ['二、谁可以看到', '健康信息只提供给接单的照护师，并在订单结束后停止展示。我们不会出售您的个人信息。'],
      ['三、保存多久', '订单信息按法律要求保存三年。您注销账户后，我们会删除或匿名化其他个人信息。'],
      ['四、您的权利', '您可以随时在“我的”页面查看、更正和删除个人信息，也可以撤回授权或注销账户。'],
    ],
  },
  'caregiver-enrollment-requirements': {
    title: '照护师入驻须知',
    opening: '感谢您愿意成为晴禾康居的照护师。请在开始注册前确认您符合以下条件。',
    sections: [
      ['一、基本条件', '年满 18 周岁、不超过 60 周岁，身体健康，无犯罪记录，能够熟练使用智能手机，并有耐心照顾老人和病人。'],
      ['二、需要准备的材料', '本人身份证正反面照片、近一年内的健康证明。有护理、康复或急救证书的，请一并上传，有助于更快提升等级。'],
      ['三、培训与等级', '完成平台的基础课程并通过考试后即可接单。等级越高，可接的服务种类越多，服务费也越高。'],
      ['四、服务守则', '准时到达，着装整洁，尊重隐私。不得私下收取费用，不得提供注射、输液等医疗操作。遇到突发情况，先拨打急救电话，再通知家属和平台。'],
    ],
  },
  'member-terms-of-usage': {
    title: '会员服务使用条款',
    opening: '开通会员后，您和您的家庭成员可以在一年内享受下单折扣和免费上门检查等福利。',
    sections: [
      ['一、会员期限', '会员自付款成功之日起生效，有效期一年。到期前 7 天我们会提醒您，不会自动续费。'],
      ['二、会员福利', '会员价适用于标有“会员价”的服务。免费福利的次数以“我的会员”页面显示为准，当年有效，不累计到下一年。'],
      ['三、退款', '开通后 7 日内且未使用任何福利的，可以申请全额退款。'],
    ],
  },
}

export const terms: Term[] = [
  term(1, 'user-service-agreement', 'service'),
  term(2, 'privacy-policy', 'privacy'),
  term(3, 'caregiver-enrollment-requirements', 'enrollment', 'cg'),
  term(4, 'member-terms-of-usage', 'membership', 'cr'),
]
