import type { Page } from '@/core/navigation/navigator'
import type { PickedPhoto } from '@/core/services/image_compression'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { ImagePickerService } from '@/presentation/common/permissions/image_picker_service'

import styles from './pick_material.module.css'

interface Wanted {
  title: string
  /** What the camera is for. The notice that asks for permission names it. */
  purpose: string
}

/** Asks for one photo, from the camera or the gallery. `undefined` if the person goes back without one. */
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
