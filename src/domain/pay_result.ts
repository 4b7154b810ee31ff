/** How a payment ended. With `error`, nobody knows whether money has moved. */
export const payResults = ['success', 'failure', 'cancel', 'error'] as const
export type PayResult = (typeof payResults)[number]

/** Whether Alipay has opened, so that a caregiver can allow payouts there. */
export const authResults = ['success', 'error'] as const
export type AuthResult = (typeof authResults)[number]
