import { BaseButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { MembershipType } from '@/domain/membership'

import styles from './compare_sheet.module.css'

/** What each level gives, in the order of `MembershipType`. */
const benefits: readonly (readonly [benefit: string, ...levels: string[]])[] = [
  ['预约照护服务', '有', '有', '有'],
  ['推广送下单折扣', '有', '有', '有'],
  ['会员价下单', '无', '有', '有'],
  ['免费体检陪同', '无', '每年1次', '每年2次'],
  ['免费上门检查', '无', '每年1次', '每年4次'],
  ['健康记录', '10份', '50份', '不限'],
  ['家庭成员', '1位', '3位', '6位'],
]

/** Shows side by side what each level of membership gives. */
export const CompareSheet = ({ onClose }: { onClose: () => void }) => (
  <SheetSurface title="会员对比" onClose={onClose} foot={<BaseButton wide onPressed={onClose}>返回</BaseButton>}>
    <table className={styles.table}>
      <thead>
        <tr><th scope="col">权益</th>{MembershipType.values.map(({ label }) => <th key={label} scope="col">{label}</th>)}</tr>
      </thead>
      <tbody>
        {benefits.map(([benefit, ...levels]) => (
          <tr key={benefit}>
            <th scope="row">{benefit}</th>
            {levels.map((given, index) => <td key={MembershipType.values[index]?.id} data-none={given === '无' || undefined}>{given}</td>)}
          </tr>
        ))}
      </tbody>
    </table>
  </SheetSurface>
)
