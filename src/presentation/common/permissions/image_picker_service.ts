import type { Page } from '@/core/navigation/navigator'
import { compressImage, type PickedPhoto } from '@/core/services/image_compression'
import { QLogger } from '@/core/services/q_logger'
import { UIHelpers } from '@/core/services/ui_helpers'
import { ask } from '@/core/widgets/dialogs/ask'
import { isTapFresh, openCamera, openGallery } from '@/platform/photo_source'

import { ImagePermissionNotice } from './image_permission_notice'

/** Compresses the photos one by one: several large ones at once are too much for a phone. Leaves out unreadable ones. */
async function pick(failure: string, open: () => Promise<File[]>): Promise<PickedPhoto[]> {
  const report = (error: unknown) => QLogger.e(`${failure}: ${error}`)
  const photos: PickedPhoto[] = []
  const files = await open().catch(report)
  // The browser opens them only soon after a tap, and knows of none after a scroll beside a thumb that holds the phone.
  if (!files) UIHelpers.showError('请松开屏幕，再点一次')
  for (const file of files ?? []) {
    const photo = await compressImage(file).catch(report)
    if (photo) photos.push(photo)
    else UIHelpers.showError('照片打不开，请换一张或直接拍照')
  }
  return photos
}

/** Without a photo, the person went back or refused the camera, or it failed. */
export const ImagePickerService = {
  async pickImageFromCamera(page: Page, purpose: string): Promise<PickedPhoto | undefined> {
    if (!await ImagePermissionNotice.showCameraNotice(page, purpose)) return undefined
    // The browser opens the camera only soon after a tap. The system's question may have taken longer than that.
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
