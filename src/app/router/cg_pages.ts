import { lazyPage, type Pages } from './lazy_page'

export const cgPages: Pages = {
  cg_signup_join_policy: lazyPage(async () =>
    (await import('@/presentation/features/cg/signup/cg_signup_join_policy_page')).CgSignupJoinPolicyPage),
  cg_signup_info_base: lazyPage(async () =>
    (await import('@/presentation/features/cg/signup/cg_signup_info_base_page')).CgSignupInfoBasePage),
  cg_signup_info_contact: lazyPage(async () =>
    (await import('@/presentation/features/cg/signup/cg_signup_info_contact_page')).CgSignupInfoContactPage),
  cg_signup_info_experience: lazyPage(async () =>
    (await import('@/presentation/features/cg/signup/cg_signup_info_experience_page')).CgSignupInfoExperiencePage),
  cg_signup_info_question: lazyPage(async () =>
    (await import('@/presentation/features/cg/signup/cg_signup_info_question_page')).CgSignupInfoQuestionPage),
  cg_signup_preference: lazyPage(async () =>
    (await import('@/presentation/features/cg/signup/cg_signup_preference_page')).CgSignupPreferencePage),
  cg_signup_policy: lazyPage(async () =>
    (await import('@/presentation/features/cg/signup/cg_signup_policy_page')).CgSignupPolicyPage),
  cg_signup_success: lazyPage(async () =>
    (await import('@/presentation/features/cg/signup/cg_signup_success_page')).CgSignupSuccessPage),
  cg_home: lazyPage(async () => (await import('@/presentation/features/cg/home/cg_home_page')).CgHomePage),
  cg_mine: lazyPage(async () => (await import('@/presentation/features/cg/mine/cg_mine_page')).CgMinePage),
  cg_order: lazyPage(async () => (await import('@/presentation/features/cg/market/cg_order_page')).CgOrderPage),
  cg_order_setting: lazyPage(async () =>
    (await import('@/presentation/features/cg/order_setting/cg_order_setting_page')).CgOrderSettingPage),
  cg_order_detail: lazyPage(async () =>
    (await import('@/presentation/features/cg/order/cg_order_detail_page')).CgOrderDetailPage),
  cg_order_progress: lazyPage(async () =>
    (await import('@/presentation/features/cg/order_progress/cg_order_progress_page')).CgOrderProgressPage),
  cg_order_complete: lazyPage(async () =>
    (await import('@/presentation/features/cg/order_progress/cg_order_complete_page')).CgOrderCompletePage),
  cg_profile: lazyPage(async () =>
    (await import('@/presentation/features/cg/profile/cg_mine_profile_page')).CgMineProfilePage),
  cg_profile_avatar: lazyPage(async () =>
    (await import('@/presentation/features/cg/profile/cg_avatar_edit_page')).CgAvatarEditPage),
  cg_profile_basic_info: lazyPage(async () =>
    (await import('@/presentation/features/cg/profile/cg_basic_info_edit_page')).CgBasicInfoEditPage),
  cg_profile_address: lazyPage(async () =>
    (await import('@/presentation/features/cg/profile/cg_address_edit_page')).CgAddressEditPage),
  cg_profile_emergency_contact: lazyPage(async () =>
    (await import('@/presentation/features/cg/profile/cg_emergency_contact_edit_page')).CgEmergencyContactEditPage),
  cg_profile_past_experience: lazyPage(async () =>
    (await import('@/presentation/features/cg/profile/cg_answer_edit_pages')).CgPastExperienceEditPage),
  cg_profile_assessment_item: lazyPage(async () =>
    (await import('@/presentation/features/cg/profile/cg_answer_edit_pages')).CgAssessmentItemEditPage),
  cg_profile_service_intention: lazyPage(async () =>
    (await import('@/presentation/features/cg/profile/cg_service_intention_edit_page')).CgServiceIntentionEditPage),
  cg_profile_company_code: lazyPage(async () =>
    (await import('@/presentation/features/cg/profile/cg_company_code_edit_page')).CgCompanyCodeEditPage),
  cg_change_phone: lazyPage(async () =>
    (await import('@/presentation/features/cg/profile/cg_change_phone_page')).CgChangePhonePage),
  cg_qualification: lazyPage(async () =>
    (await import('@/presentation/features/cg/qualification/cg_qualification_page')).CgQualificationPage),
  cg_qualification_status: lazyPage(async () =>
    (await import('@/presentation/features/cg/qualification/cg_qualification_status_page')).CgQualificationStatusPage),
  cg_my_level: lazyPage(async () => (await import('@/presentation/features/cg/level/cg_my_level_page')).CgMyLevelPage),
  cg_my_order: lazyPage(async () => (await import('@/presentation/features/cg/history/cg_my_order_page')).CgMyOrderPage),
  cg_my_bill_record: lazyPage(async () =>
    (await import('@/presentation/features/cg/history/cg_my_bill_record_page')).CgMyBillRecordPage),
  cg_bill_detail: lazyPage(async () => (await import('@/presentation/features/cg/bill/cg_bill_detail_page')).CgBillDetailPage),
  cg_my_wallet: lazyPage(async () => (await import('@/presentation/features/cg/wallet/cg_my_wallet_page')).CgMyWalletPage),
  cg_withdrawal: lazyPage(async () =>
    (await import('@/presentation/features/cg/wallet/cg_withdrawal_page')).CgWithdrawalPage),
  cg_payment: lazyPage(async () => (await import('@/presentation/features/cg/wallet/cg_payment_page')).CgPaymentPage),
  cg_payment_detail: lazyPage(async () =>
    (await import('@/presentation/features/cg/wallet/cg_payment_detail_page')).CgPaymentDetailPage),
  cg_add_payment: lazyPage(async () =>
    (await import('@/presentation/features/cg/wallet/cg_add_payment_page')).CgAddPaymentPage),
  cg_training_course_detail: lazyPage(async () =>
    (await import('@/presentation/features/cg/training/cg_training_course_detail_page')).CgTrainingCourseDetailPage),
  cg_training_course_learn: lazyPage(async () =>
    (await import('@/presentation/features/cg/training/cg_training_learn_page')).CgTrainingLearnPage),
  cg_my_course: lazyPage(async () => (await import('@/presentation/features/cg/training/cg_my_course_page')).CgMyCoursePage),
  cg_training_all_courses: lazyPage(async () =>
    (await import('@/presentation/features/cg/training/cg_training_all_courses_page')).CgTrainingAllCoursesPage),
  cg_training_search: lazyPage(async () =>
    (await import('@/presentation/features/cg/training/cg_training_search_page')).CgTrainingSearchPage),
  cg_training: lazyPage(async () => (await import('@/presentation/features/cg/training/cg_training_page')).CgTrainingPage),
}
