/** The steps of signing up for both roles; the next one to do is stored by its name. */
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
