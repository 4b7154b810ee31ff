import type { Page } from '@/core/navigation/navigator'
import type { PickedPhoto } from '@/core/services/image_compression'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { ImagePickerService } from '@/presentation/common/permissions/image_picker_service'

import styles from './pick_material.module.css'

interface Wanted {
  title: string
  /** What the camera is for, in the words that explain its permission. */
  purpose: string
}

/** One photo, from wherever the person has it. None when they go back. */
export async function pickPhoto(page: Page, { title, purpose }: Wanted): Promise<PickedPhoto | undefined> {
  const source = await page.showSheet<'camera' | 'gallery'>((sheet) => (
    <SheetSurface title={title} onClose={() => sheet.close()}>
      <div className={styles.ways}>
        <BaseOutlinedButton wide onPressed={() => sheet.close('camera')}>拍照</BaseOutlinedButton>
        <BaseOutlinedButton wide onPressed={() => sheet.close('gallery')}>相册</BaseOutlinedButton>
      </div>
    </SheetSurface>
  ))
  if (source === 'camera') return ImagePickerService.pickImageFromCamera(page, purpose)
  return source && ImagePickerService.pickImageFromGallery()
}
