import { lazyPage, type Pages } from './lazy_page'

const notificationMessages = lazyPage(async () =>
  (await import('@/presentation/features/share/notification/notification_message_page')).NotificationMessagePage)

/** The pages of people who aren't signed in, and those that are the same for both roles. */
export const sharePages: Pages = {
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
  cr_notification_message: notificationMessages,
  cg_notification_message: notificationMessages,
}
