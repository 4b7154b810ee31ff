/** Where one call to a server stands. */
export const requestStates = ['idle', 'loading', 'success', 'error'] as const
export type RequestState = (typeof requestStates)[number]
