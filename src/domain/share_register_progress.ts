/** The steps of signing up for both roles. The phone stores the name of the next step. */
export const shareRegisterProgresses = [
  'passwordSetup',
  'crConsent',
  'crPersonalInfo',
  'crServingCity',
  'crCompleted',
  'cgConsent',
  'cgAgreement',
  'cgPersonalInfo',
  'cgPersonalInfoContact',
  'cgPersonalInfoExperience',
  'cgPersonalInfoQuestion',
  'cgPersonalInfoPreference',
  'cgCompleted',
] as const
export type ShareRegisterProgress = (typeof shareRegisterProgresses)[number]
