import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import type { CgSignupRepository } from '@/data/cg/signup/cg_signup_repository'
import { FormCard } from '@/presentation/frame/form/form_card'

import styles from './fields.module.css'

interface Props {
  labelText: string
  code: string
  onChanged: (code: string) => void
}

/** For caregivers who come from a partner company. */
export const CompanyCodeFields = ({ labelText, code, onChanged }: Props) => (
  <FormCard title="合作企业代码">
    <p className={styles.note}>如果您来自晴禾康居认证合作企业或机构，请在下方填写代码。</p>
    <BaseTextField
      labelText={labelText}
      hintText="请输入企业代码"
      value={code}
      onChanged={(text) => onChanged(text.trim())}
    />
    <p className={styles.note}>不知道代码？请联系您隶属的企业或机构获取代码。</p>
  </FormCard>
)

/** Joins the caregiver to the company of this code. Fails if there is no such code. */
export async function bindCompany(signup: Pick<CgSignupRepository, 'groupCodeVerify' | 'groupBind'>, code: string): Promise<void> {
  await signup.groupCodeVerify(code)
  await signup.groupBind(code)
}
