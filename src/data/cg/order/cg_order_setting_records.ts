import { flag, integer, list, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record, type Sent } from '@/core/wire/record'

const CgOrderSettingItem = record({
  name: withDefault(text, ''),
  item_id: withDefault(integer, 0),
  select_state: withDefault(flag, false),
  enable: withDefault(flag, false),
})

/** One question of the form with a caregiver's settings. The server decides which questions there are. */
export type CgOrderSetting = Read<typeof CgOrderSetting>
export const CgOrderSetting = record({
  title: withDefault(text, ''),
  description: withDefault(text, ''),
  note: withDefault(text, ''),
  setting_id: withDefault(integer, 0),
  /** 1: the caregiver may choose any number of the items; 2: only one. The page doesn't show questions of another type. */
  ui_type: withDefault(integer, 0),
  items: withDefault(list(CgOrderSettingItem), []),
})

export type CgOrderSettingsResponse = Read<typeof CgOrderSettingsResponse>
export const CgOrderSettingsResponse = record({ settings: withDefault(list(CgOrderSetting), []) })

export type CgOrderSettingItemRequest = Sent<typeof CgOrderSettingItemRequest>
const CgOrderSettingItemRequest = record({ setting_id: whole, selected_item_ids: list(whole) })

export const CgOrderSettingRequest = record({ uuid: text, settings: list(CgOrderSettingItemRequest) })
