import type { Wire } from '@/core/wire/record'
import type { CrRebindRequest, CrRebindSendOtpRequest } from '@/data/share/change_phone/cr_change_phone_records'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import type { Account } from '../scene/accounts'
import { bindPhone, checkCode, checkFree } from './accounts'

const PATH = '/api/v1/register/phone'

/** The app sends the number as the profile has it, which may be without the country's prefix. */
const whole = (phone: string) => `+86${phone.replace(/^\+86/, '')}`

function checkOld(me: Account, phone: string) {
  if (!me.phone || me.phone !== whole(phone)) throw new Refusal('与当前手机号不一致')
}

export const changePhone: Endpoint[] = [
  {
    method: 'POST', path: `${PATH}/rebind_send_otp_old`, servers: ['cg'], message: '验证码已发送',
    answer: ({ me, body }: Call<Wire<typeof CrRebindSendOtpRequest>>) => checkOld(me, body.phone),
  },
  {
    method: 'POST', path: `${PATH}/rebind_verify_otp_old`, servers: ['cg'], message: '验证成功',
    answer({ me, body }: Call<Wire<typeof CrRebindRequest>>) {
      checkOld(me, body.phone)
      checkCode(body.verification_code)
      me.hasProvenPhone = true
    },
  },
  {
    method: 'POST', path: `${PATH}/rebind_send_otp_new`, servers: ['cg'], message: '验证码已发送',
    answer: ({ store, me, body }: Call<Wire<typeof CrRebindSendOtpRequest>>) => checkFree(store, me, whole(body.phone)),
  },
  {
    method: 'POST', path: `${PATH}/rebind`, servers: ['cg'], message: '更换成功',
    answer({ store, me, body }: Call<Wire<typeof CrRebindRequest>>) {
      if (!me.hasProvenPhone) throw new Refusal('请先验证当前手机号')
      checkCode(body.verification_code)
      bindPhone(store, me, whole(body.phone))
      me.hasProvenPhone = false // each change needs a new proof
    },
  },
]
