import { flag, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

// Phones travel as "+86" and 11 digits, roles by their names: "guest", "cr" or "cg".

export interface LoginCodeSendRequest {
  phone: string
  role: string
}

export interface LoginCodeVerifyRequest {
  phone: string
  role: string
  verificationCode: string
}

export interface LoginPasswordRequest {
  phone: string
  password: string
  role: string
}

/** `uuid`: of the account that the phone will be bound to; absent in a sign-up by phone. */
export interface SignupCodeSendRequest extends LoginCodeSendRequest {
  uuid?: string
}

export type SignupCodeVerifyRequest = LoginCodeVerifyRequest

export interface SignupPhoneBindRequest {
  uuid: string
  phone: string
  code: string
}

export interface SignupSetupPasswordRequest {
  uuid: string
  password: string
  confirmPassword: string
  role: string
}

export interface WeChatLoginRequest {
  code: string
  state: string
  roleName: string
}

/** `register_status`: whether the account is registered for the role that was asked for. */
export type LoginResponse = Read<typeof LoginResponse>
export const LoginResponse = record({
  message: optional(text),
  uuid: optional(text),
  access_token: optional(text),
  register_type: optional(text),
  onboarding_status: optional(flag),
  register_status: optional(flag),
})

/** A sign-up by phone brings a uuid and no token. */
export type SignupCodeVerifyResponse = Read<typeof SignupCodeVerifyResponse>
export const SignupCodeVerifyResponse = record({
  message: optional(text),
  user_id: optional(whole),
  uuid: optional(text),
})

export type WeChatLoginResponse = Read<typeof WeChatLoginResponse>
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
