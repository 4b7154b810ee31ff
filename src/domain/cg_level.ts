import { enumeration, type MemberOf } from './enumeration'

export const CgLevel = enumeration({
  noLevel: { level: 0, label: '等级 无', statusText: '完成课程成为一级照护师' },
  level1: { level: 1, label: '一级照护师', statusText: '当前为一级照护师' },
  level2: { level: 2, label: '二级照护师', statusText: '当前为二级照护师' },
  level3: { level: 3, label: '三级照护师', statusText: '当前为三级照护师' },
}, (find) => ({ fromLevel: find('level', 'noLevel') }))
export type CgLevel = MemberOf<typeof CgLevel>

/** How far a caregiver has come with one level. */
export const CgLevelStatus = enumeration({
  notStarted: { id: 0 },
  inProgress: { id: 1 },
  completed: { id: 2 },
  notQualified: { id: 3 },
})
export type CgLevelStatus = MemberOf<typeof CgLevelStatus>

export const CgQualificationStatus = enumeration({
  notCertified: {
    id: 0,
    title: '资格认证待完成',
    description: '完成资格认证后即可正式接单。请上传所需材料。我们将尽快完成审核。',
  },
  pending: {
    id: 1,
    title: '资格认证审核中',
    description: '您的认证材料已提交，正在审核中，请耐心等待。审核结果将以通知形式告知。',
  },
}, (find) => ({ fromId: find('id') }))
export type CgQualificationStatus = MemberOf<typeof CgQualificationStatus>
