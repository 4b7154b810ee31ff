import { lazyPage, type Pages } from './lazy_page'

/** What a caregiver opens. */
export const cgPages: Pages = {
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
  cg_profile_emergency_contact: lazyPage(async () =>
    (await import('@/presentation/features/cg/profile/cg_emergency_contact_edit_page')).CgEmergencyContactEditPage),
  cg_my_order: lazyPage(async () => (await import('@/presentation/features/cg/history/cg_my_order_page')).CgMyOrderPage),
  cg_my_bill_record: lazyPage(async () =>
    (await import('@/presentation/features/cg/history/cg_my_bill_record_page')).CgMyBillRecordPage),
  cg_bill_detail: lazyPage(async () => (await import('@/presentation/features/cg/bill/cg_bill_detail_page')).CgBillDetailPage),
}
