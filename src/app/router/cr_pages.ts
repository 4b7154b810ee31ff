import { lazyPage, type Pages } from './lazy_page'

export const crPages: Pages = {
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
  cr_order_place: lazyPage(async () =>
    (await import('@/presentation/features/cr/order_form/cr_place_order_page')).CrPlaceOrderPage),
  cr_order_submit: lazyPage(async () =>
    (await import('@/presentation/features/cr/order_form/cr_order_submit_page')).CrOrderSubmitPage),
  cr_order_progress: lazyPage(async () =>
    (await import('@/presentation/features/cr/order_progress/cr_order_progress_page')).CrOrderProgressPage),
  cr_order_complete: lazyPage(async () =>
    (await import('@/presentation/features/cr/order_progress/cr_order_complete_page')).CrOrderCompletePage),
  cr_mine: lazyPage(async () => (await import('@/presentation/features/cr/mine/cr_mine_page')).CrMinePage),
  cr_profile: lazyPage(async () =>
    (await import('@/presentation/features/cr/profile/cr_mine_profile_page')).CRMineProfilePage),
  cr_profile_avatar: lazyPage(async () =>
    (await import('@/presentation/features/cr/profile/cr_profile_edit_pages')).CRAvatarEditPage),
  cr_profile_basic_info: lazyPage(async () =>
    (await import('@/presentation/features/cr/profile/cr_profile_edit_pages')).CRBasicInfoEditPage),
  cr_profile_address: lazyPage(async () =>
    (await import('@/presentation/features/cr/profile/cr_profile_edit_pages')).CrAddressEditPage),
  cr_profile_emergency_contact: lazyPage(async () =>
    (await import('@/presentation/features/cr/profile/cr_profile_edit_pages')).CREmergencyContactEditPage),
  cr_order_setting: lazyPage(async () =>
    (await import('@/presentation/features/cr/order_setting/cr_order_setting_page')).CrOrderSettingPage),
  cr_service_object: lazyPage(async () =>
    (await import('@/presentation/features/cr/order_setting/cr_service_object_page')).CrServiceObjectPage),
  cr_service_object_form: lazyPage(async () =>
    (await import('@/presentation/features/cr/order_setting/cr_service_object_form_page')).CrServiceObjectFormPage),
  cr_order_detail: lazyPage(async () =>
    (await import('@/presentation/features/cr/order/cr_order_detail_page')).CrOrderDetailPage),
  cr_order_my: lazyPage(async () => (await import('@/presentation/features/cr/history/cr_my_order_page')).CrMyOrderPage),
  cr_share_ai_assist: lazyPage(async () =>
    (await import('@/presentation/features/share/assistant/assistant_pages')).ShareAIAssistPage),
  cr_share_ai_chatbot: lazyPage(async () =>
    (await import('@/presentation/features/share/assistant/assistant_pages')).ShareAIChatbotPage),
  cr_share_ai_customer_service: lazyPage(async () =>
    (await import('@/presentation/features/share/assistant/assistant_pages')).ShareAICustomerServicePage),
  cr_order_bills: lazyPage(async () =>
    (await import('@/presentation/features/cr/history/cr_my_bill_record_page')).CrMyBillRecordPage),
  cr_bill_detail: lazyPage(async () => (await import('@/presentation/features/cr/bill/cr_bill_detail_page')).CrBillDetailPage),
  cr_my_wallet: lazyPage(async () => (await import('@/presentation/features/cr/wallet/cr_my_wallet_page')).CRMyWalletPage),
  cr_recharge: lazyPage(async () =>
    (await import('@/presentation/features/cr/wallet/cr_recharge_balance_page')).CrRechargeBalancePage),
  cr_payment_method: lazyPage(async () =>
    (await import('@/presentation/features/cr/wallet/cr_payment_method_page')).CrPaymentMethodPage),
  cr_payment_method_detail: lazyPage(async () =>
    (await import('@/presentation/features/cr/wallet/cr_payment_method_detail_page')).CrPaymentMethodDetailPage),
  cr_payment_password: lazyPage(async () =>
    (await import('@/presentation/features/cr/wallet/cr_payment_password_page')).CrPaymentPasswordPage),
  cr_my_membership: lazyPage(async () =>
    (await import('@/presentation/features/cr/membership/cr_my_membership_page')).CrMyMembershipPage),
  cr_join_membership: lazyPage(async () =>
    (await import('@/presentation/features/cr/membership/cr_join_membership_page')).CrJoinMembershipPage),
  cr_purchase_membership: lazyPage(async () =>
    (await import('@/presentation/features/cr/membership/cr_purchase_membership_page')).CrPurchaseMembershipPage),
  cr_membership_purchase_success: lazyPage(async () =>
    (await import('@/presentation/features/cr/membership/cr_membership_purchase_success_page')).CrMembershipPurchaseSuccessPage),
  cr_my_health: lazyPage(async () => (await import('@/presentation/features/cr/health/cr_my_health_page')).CrMyHealthPage),
  cr_medical_history: lazyPage(async () =>
    (await import('@/presentation/features/cr/health/cr_medical_history_page')).CrMedicalHistoryPage),
  cr_medical_record: lazyPage(async () =>
    (await import('@/presentation/features/cr/health/cr_medical_record_page')).CrMedicalRecordPage),
  cr_medical_record_edit: lazyPage(async () =>
    (await import('@/presentation/features/cr/health/cr_medical_record_edit_page')).CrMedicalRecordEditPage),
  cr_change_phone: lazyPage(async () =>
    (await import('@/presentation/features/cr/profile/cr_change_phone_page')).CrChangePhonePage),
  cr_family_member_management: lazyPage(async () =>
    (await import('@/presentation/features/cr/family/cr_family_member_management_page')).CrFamilyMemberManagementPage),
  cr_family_member_detail: lazyPage(async () =>
    (await import('@/presentation/features/cr/family/cr_family_member_detail_page')).CrFamilyMemberDetailPage),
  cr_add_family_member: lazyPage(async () =>
    (await import('@/presentation/features/cr/family/cr_add_family_member_page')).CrAddFamilyMemberPage),
}
