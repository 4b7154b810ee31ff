import type { Page } from '@/core/navigation/navigator'
import { compressImage, type PickedPhoto } from '@/core/services/image_compression'
import { QLogger } from '@/core/services/q_logger'
import { ask } from '@/core/widgets/dialogs/ask'
import { isTapFresh, openCamera, openGallery } from '@/platform/photo_source'

import { ImagePermissionNotice } from './image_permission_notice'

/** One after the other: several large pictures at once are too much for a phone. What can't be read is left out. */
async function pick(failure: string, open: () => Promise<File[]>): Promise<PickedPhoto[]> {
  const report = (error: unknown) => QLogger.e(`${failure}: ${error}`)
  const photos: PickedPhoto[] = []
  for (const file of await open().catch(report) ?? []) {
    const photo = await compressImage(file).catch(report)
    if (photo) photos.push(photo)
  }
  return photos
}

/** No photo means that the person went back, refused the camera, or that it failed; nothing is shown here. */
export const ImagePickerService = {
  async pickImageFromCamera(page: Page, purpose: string): Promise<PickedPhoto | undefined> {
    if (!await ImagePermissionNotice.showCameraNotice(page, purpose)) return undefined
    // The browser wants a new tap if the system's question took a while.
    if (!isTapFresh() && !await ask(page, { title: '现在可以拍照了', yes: '打开相机' })) return undefined
    const [photo] = await pick('拍照失败', openCamera)
    return photo
  },

  async pickImageFromGallery(): Promise<PickedPhoto | undefined> {
    const [photo] = await pick('选择相册失败', openGallery)
    return photo
  },

  pickImagesFromGallery: (): Promise<PickedPhoto[]> => pick('选择相册失败', () => openGallery({ several: true })),
}
