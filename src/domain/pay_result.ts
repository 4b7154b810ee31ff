/** How a payment in the payment app ended. */
export const payResults = ['success', 'failure', 'cancel', 'error'] as const
export type PayResult = (typeof payResults)[number]

/** Whether the payment app could be opened to authorise a payout account. */
export const authResults = ['success', 'error'] as const
export type AuthResult = (typeof authResults)[number]
