import type { Target } from '@/core/navigation/stack'
import type { RouteArgs, RouteName } from '@/presentation/routes'

import { ERROR_ROUTE } from './app_router'
import { type LazyPage, lazyPage } from './lazy_page'

type Pages = { readonly [Name in RouteName]?: LazyPage<RouteArgs<Name>> }

/** Which page stands behind which route. A route without a line here shows a placeholder. */
export const pages: Pages = {
  guest_home: lazyPage(async () => (await import('@/presentation/features/share/guest/guest_home_page')).GuestHomePage),
  guest_service: lazyPage(async () => (await import('@/presentation/features/share/guest/guest_service_page')).GuestServicePage),
  guest_service_detail: lazyPage(async () =>
    (await import('@/presentation/features/share/guest/guest_service_detail_page')).GuestServiceDetailPage),
  guest_mine: lazyPage(async () => (await import('@/presentation/features/share/mine/guest_mine_page')).GuestMinePage),
  guest_agreements: lazyPage(async () =>
    (await import('@/presentation/features/share/mine/guest_agreements_page')).GuestAgreementsPage),
  guest_about_us: lazyPage(async () =>
    (await import('@/presentation/features/share/mine/guest_about_us_page')).GuestAboutUsPage),
  guest_contact_us: lazyPage(async () => (await import('@/presentation/features/share/mine/contact_us_page')).ContactUsPage),
  share_common_setting: lazyPage(async () =>
    (await import('@/presentation/features/share/mine/share_common_setting_page')).ShareCommonSettingPage),
  webview: lazyPage(async () => (await import('@/presentation/features/share/webview/web_view_page')).WebViewPage),
  login_account: lazyPage(async () =>
    (await import('@/presentation/features/share/login/login_account_type_page')).LoginAccountTypePage),
  login_main: lazyPage(async () => (await import('@/presentation/features/share/login/login_main_page')).LoginMainPage),
  login_by_code: lazyPage(async () =>
    (await import('@/presentation/features/share/login/login_code_page')).LoginCodePage),
  login_by_pwd: lazyPage(async () => (await import('@/presentation/features/share/login/login_pwd_page')).LoginPwdPage),
  signup_account_type: lazyPage(async () =>
    (await import('@/presentation/features/share/signup/signup_account_type_page')).SignupAccountTypePage),
  signup_phone: lazyPage(async () =>
    (await import('@/presentation/features/share/signup/signup_phone_page')).SignupPhonePage),
  signup_phone_bind: lazyPage(async () =>
    (await import('@/presentation/features/share/signup/signup_phone_bind_page')).SignupPhoneBindPage),
  signup_code: lazyPage(async () =>
    (await import('@/presentation/features/share/signup/signup_code_page')).SignupCodePage),
  signup_pwd: lazyPage(async () =>
    (await import('@/presentation/features/share/signup/signup_pwd_page')).SignupPwdPage),
  cr_signup_info: lazyPage(async () =>
    (await import('@/presentation/features/cr/signup/cr_signup_info_page')).CrSignupInfoPage),
  cr_signup_serving_city: lazyPage(async () =>
    (await import('@/presentation/features/cr/signup/cr_signup_serving_city_page')).CrSignupServingCityPage),
  cr_signup_agreement: lazyPage(async () =>
    (await import('@/presentation/features/cr/signup/cr_signup_agreement_page')).CrSignupAgreementPage),
  cr_signup_success: lazyPage(async () =>
    (await import('@/presentation/features/cr/signup/cr_signup_success_page')).CrSignupSuccessPage),
  cr_home: lazyPage(async () => (await import('@/presentation/features/cr/home/cr_home_page')).CrHomePage),
  cr_service: lazyPage(async () => (await import('@/presentation/features/cr/service/cr_service_page')).CrServicePage),
  cr_mine: lazyPage(async () => (await import('@/presentation/features/cr/mine/cr_mine_page')).CrMinePage),
  cr_notification_message: lazyPage(async () =>
    (await import('@/presentation/features/cr/notification/cr_notification_message_page')).CrNotificationMessagePage),
}

/** The frame around the tabs of every role. */
export const shell = lazyPage(async () =>
  (await import('@/presentation/common/shell/role_based_shell_scaffold')).RoleBasedShellScaffold)

const placeholder = lazyPage(async () =>
  (await import('@/presentation/features/share/placeholder/placeholder_page')).PlaceholderPage)

/** Everything that pages are built from, in all its states; while developing, at `/kit`. */
const kit = import.meta.env.DEV && lazyPage(async () => (await import('@/presentation/features/share/kit/kit_page')).KitPage)

const errorPage = lazyPage(async () => (await import('@/app/error_page')).ErrorPage)

/** The page behind a target, and what it is given. */
export function pageFor({ name, args, location }: Target): { page: LazyPage; args: object } {
  if (kit && location === '/kit') return { page: kit, args: {} }
  if (name === ERROR_ROUTE) return { page: errorPage, args: {} }
  const page = pages[name as RouteName] as LazyPage | undefined
  return page ? { page, args } : { page: placeholder as LazyPage, args: { name, args } }
}
