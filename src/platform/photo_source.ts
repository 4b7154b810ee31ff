/** The browser opens the camera or the gallery only shortly after a tap. Later, `openCamera` and `openGallery` fail. */
export const isTapFresh = (): boolean => navigator.userActivation.isActive

/** Opens the camera for one photo. Like `openGallery`, it returns an empty list if the person goes back without a photo. */
export const openCamera = (): Promise<File[]> => pickFiles({ capture: 'environment' })

export const openGallery = ({ several = false } = {}): Promise<File[]> => pickFiles({ multiple: several })

function pickFiles(source: { capture?: string; multiple?: boolean }): Promise<File[]> {
  const input = document.createElement('input')
  Object.assign(input, { type: 'file', accept: 'image/*', hidden: true, ...source })
  document.body.append(input)
  return new Promise<File[]>((resolve) => {
    input.addEventListener('change', () => resolve([...input.files ?? []]))
    input.addEventListener('cancel', () => resolve([]))
    input.showPicker()
  }).finally(() => input.remove())
}
