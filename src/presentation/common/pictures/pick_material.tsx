import { useState } from 'react'

import type { Page } from '@/core/navigation/navigator'
import { usePage } from '@/core/navigation/page'
import type { PickedPhoto } from '@/core/services/image_compression'
import { UIHelpers } from '@/core/services/ui_helpers'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { usePress } from '@/core/widgets/buttons/use_press'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { useFocusBack } from '@/core/widgets/use_focus_back'
import { ImagePickerService } from '@/presentation/common/permissions/image_picker_service'

import styles from './pick_material.module.css'
import { pictureOf, Pictures } from './pictures'

interface Material {
  title?: string
  /** What the camera is for. The notice that asks for permission names it. */
  purpose?: string
  confirmText?: string
  /** Adds the button "选择文件" for several photos at once. The button for the gallery then takes one. */
  hasFiles?: boolean
  /** Photos that the sheet begins with, such as those whose upload has failed. */
  photos?: readonly PickedPhoto[]
  /** Gets what is left of `photos` when the person removes one: they may close the sheet afterwards without confirming. */
  onLeft?: (photos: readonly PickedPhoto[]) => void
}

/** Lets a person gather photos, none of them twice, and answers the confirmed ones. Uploads nothing. */
export const pickMaterial = (page: Page, material: Material = {}): Promise<readonly PickedPhoto[] | undefined> =>
  page.showSheet<readonly PickedPhoto[]>((sheet) =>
    <CrUploadMaterialBS {...material} onClose={() => sheet.close()} onUpload={(photos) => sheet.close(photos)} />)

interface Props extends Material {
  onClose: () => void
  onUpload: (photos: readonly PickedPhoto[]) => void
}

function CrUploadMaterialBS({
  title = '上传材料', purpose = '拍摄手术相关材料', confirmText = '确认上传', hasFiles, photos: given, onLeft, onClose, onUpload,
}: Props) {
  const page = usePage()
  const [photos, setPhotos] = useState(given ?? [])
  const remove = (index: number) => {
    const left = photos.toSpliced(index, 1)
    setPhotos(left)
    onLeft?.(left.filter((photo) => given?.includes(photo)))
  }
  const add = (picked: readonly PickedPhoto[]) => {
    const fresh = picked.filter(({ original }) => photos.every((photo) => photo.original !== original))
    if (fresh.length < picked.length) UIHelpers.showToast('请勿重复上传')
    setPhotos([...photos, ...fresh])
  }
  const [isTaking, takePhoto] = usePress(async () => {
    const photo = await ImagePickerService.pickImageFromCamera(page, purpose)
    if (photo) add([photo])
  })
  const [isChoosing, choosePhoto] = usePress(async () => {
    const photo = await ImagePickerService.pickImageFromGallery()
    if (photo) add([photo])
  })
  const [isGathering, choosePhotos] = usePress(async () => add(await ImagePickerService.pickImagesFromGallery()))
  // A large photo takes a while. Until it is there, nothing can be added or confirmed, so that no photo gets lost.
  const isAdding = isTaking || isChoosing || isGathering
  useFocusBack(isAdding)
  return (
    <SheetSurface
      title={title}
      onClose={onClose}
      foot={photos.length > 0 && <BaseButton wide isLoading={isAdding} onPressed={() => onUpload(photos)}>{confirmText}</BaseButton>}
    >
      <div className={styles.ways} inert={isAdding}>
        {photos.length > 0 && <Pictures pictures={photos.map(pictureOf)} onRemove={remove} />}
        <BaseOutlinedButton wide isLoading={isTaking} onPressed={takePhoto}>拍照</BaseOutlinedButton>
        {hasFiles && <BaseOutlinedButton wide isLoading={isChoosing} onPressed={choosePhoto}>相册</BaseOutlinedButton>}
        <BaseOutlinedButton wide isLoading={isGathering} onPressed={choosePhotos}>{hasFiles ? '选择文件' : '相册'}</BaseOutlinedButton>
      </div>
    </SheetSurface>
  )
}
