import { enumeration, type MemberOf } from './enumeration'

/** Whether the care receiver already has an appointment at the hospital. */
export const RegistrationType = enumeration({
  registered: { id: 1, label: '已挂号', description: '已预约医院和医生' },
  notRegistered: { id: 2, label: '未挂号', description: '帮我预约医院' },
}, (find) => ({ fromId: find('id') }))
export type RegistrationType = MemberOf<typeof RegistrationType>

/** Where the caregiver and the care receiver meet. */
export const TransportationHomeType = enumeration({
  useService: { id: 1, label: '上门陪同', subtitle: '', note: '接送过程的路费不包含在内，将经由用户授权付费' },
  hospital: {
    id: 2,
    label: '医院陪同',
    subtitle: '照护师将与您联系并在医院碰面',
    note: '与用户联系并在医院碰面进行服务，不负责接送回家',
  },
}, (find) => ({ fromId: find('id') }))
export type TransportationHomeType = MemberOf<typeof TransportationHomeType>

export const BathType = enumeration({
  bathroomShowering: { id: 26, label: '洗澡间洗澡' },
  bedBath: { id: 27, label: '卧床洗澡' },
}, (find) => ({ fromId: find('id') }))
export type BathType = MemberOf<typeof BathType>
