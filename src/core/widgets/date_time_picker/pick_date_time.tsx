import type { Page } from '@/core/navigation/navigator'

import { DateTimePicker, type DateTimePickerProps } from './date_time_picker'

interface Picked {
  /** "yyyy-MM-dd" */
  readonly date: string
  /** "HH:mm" */
  readonly time: string
}

/** Asks for the day of a service, a time of day, or both. */
export const pickDateTime = (page: Page, limits: Omit<DateTimePickerProps, 'onCancel' | 'onConfirm'>) =>
  page.showSheet<Picked>((sheet) => (
    <DateTimePicker
      {...limits}
      onCancel={sheet.close}
      onConfirm={(date, hour, minute) => sheet.close({ date, time: `${hour}:${minute}` })}
    />
  ))
