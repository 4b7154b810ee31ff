import { careReceiver, relative } from './accounts'
import { daysAgo } from './dates'

/** A visit to a doctor. */
export interface MedicalRecord {
  /** The care receiver whose record it is. */
  uuid: string
  title: string
  date: string
  content: string
  materials: { id: number; name?: string; url: string }[]
  order_id?: number
}

const day = (days: number) => daysAgo(days).slice(0, 10).replaceAll('-', '')

/** By id. */
export const medicalRecords: Record<string, MedicalRecord> = {
  301: {
    uuid: careReceiver.uuid, title: '心内科复诊', date: day(3), order_id: 1001,
    content: '血压 138/82，较上次平稳。\n继续服用氨氯地平，每日一次，三个月后复查。',
    materials: [{ id: 1, name: '门诊病历', url: '/pictures/hospital.svg' }, { id: 2, url: '/pictures/checkup.svg' }],
  },
  302: { uuid: careReceiver.uuid, title: '年度体检', date: day(96), content: '骨密度偏低，建议补钙并多晒太阳。', materials: [] },
  303: { uuid: careReceiver.uuid, title: '眼科检查', date: day(180), content: '右眼轻度白内障，半年后复查。', materials: [] },
  304: { uuid: careReceiver.uuid, title: '膝关节理疗', date: day(300), content: '', materials: [] },
  305: { uuid: relative.uuid, title: '胃镜检查', date: day(21), content: '慢性浅表性胃炎，饮食清淡，一年后复查。', materials: [] },
  306: {
    uuid: relative.uuid, title: '年度体检', date: day(140), content: '血脂略高，其余正常。',
    materials: [{ id: 1, name: '体检报告', url: '/pictures/checkup.svg' }],
  },
}
