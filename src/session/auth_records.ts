import { flag, optional, text, whole, withDefault } from '@/core/wire/readers'
import { record, type Sent } from '@/core/wire/record'

// Phone numbers are sent as "+86" and 11 digits, roles by their names: "guest", "cr" or "cg".

export type LoginCodeSendRequest = Sent<typeof LoginCodeSendRequest>
export const LoginCodeSendRequest = record({ phone: text, role: text })

export type LoginCodeVerifyRequest = Sent<typeof LoginCodeVerifyRequest>
export const LoginCodeVerifyRequest = record({ phone: text, role: text, verification_code: text })

export type LoginPasswordRequest = Sent<typeof LoginPasswordRequest>
export const LoginPasswordRequest = record({ phone: text, password: text, role: text })

/** `uuid` names the account to which the phone number will be bound. It is absent in a sign-up by phone. */
export type SignupCodeSendRequest = Sent<typeof SignupCodeSendRequest>
export const SignupCodeSendRequest = record({ uuid: optional(text), phone: text, role: text })

export type SignupCodeVerifyRequest = LoginCodeVerifyRequest
export const SignupCodeVerifyRequest = LoginCodeVerifyRequest

export type SignupPhoneBindRequest = Sent<typeof SignupPhoneBindRequest>
export const SignupPhoneBindRequest = record({ uuid: text, phone: text, code: text })

export type SignupSetupPasswordRequest = Sent<typeof SignupSetupPasswordRequest>
export const SignupSetupPasswordRequest = record({ uuid: text, password: text, confirm_password: text, role: text })

export type WeChatLoginRequest = Sent<typeof WeChatLoginRequest>
export const WeChatLoginRequest = record({ code: text, state: text, role_name: text })

/** `register_status`: whether the person is registered for the role with which they sign in. */
export const LoginResponse = record({
  message: optional(text),
  uuid: optional(text),
  access_token: optional(text),
  register_type: optional(text),
  onboarding_status: optional(flag),
  register_status: optional(flag),
})

/** A sign-up by phone gives the person a uuid, but no token. */
export const SignupCodeVerifyResponse = record({
  message: optional(text),
  user_id: optional(whole),
  uuid: optional(text),
})

export const WeChatLoginResponse = record({
  user_id: optional(whole),
  openid: withDefault(text, ''),
  unionid: optional(text),
  token: withDefault(text, ''),
  token_expires_in: optional(whole),
  is_new_user: optional(flag),
  uuid: withDefault(text, ''),
  onboarding_status: withDefault(flag, false),
  register_status: withDefault(flag, false),
  register_type: withDefault(text, ''),
})
