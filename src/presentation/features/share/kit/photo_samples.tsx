import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import type { PickedPhoto } from '@/core/services/image_compression'
import { UIHelpers } from '@/core/services/ui_helpers'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { RoundedInkWell } from '@/core/widgets/buttons/rounded_ink_well'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { openImagePreview } from '@/core/widgets/image_preview/image_preview_page'
import { PhotoImage } from '@/core/widgets/image_preview/photo_image'
import { StatusLine } from '@/core/widgets/status_line'
import { ImagePickerService } from '@/presentation/common/permissions/image_picker_service'
import { leadToSettings } from '@/presentation/common/permissions/lead_to_settings'
import { requestPermissionWithRationale } from '@/presentation/common/permissions/request_permission_with_rationale'
import Close from '~icons/material-symbols/close'

import styles from './photo_samples.module.css'
import { Row, Sample } from './sample'

const pictures = ['hospital', 'missing', 'recovery'].map((name) => `/pictures/${name}.svg`)

export function PhotoSamples() {
  const page = usePage()
  const [photos, setPhotos] = useState<readonly PickedPhoto[]>([])
  const add = (picked: readonly PickedPhoto[]) => setPhotos((photos) => [
    ...photos, ...picked.filter(({ original }) => photos.every((photo) => photo.original !== original)),
  ])
  const takePhoto = async () => {
    const photo = await ImagePickerService.pickImageFromCamera(page, '拍摄证件或资料图片')
    if (photo) add([photo])
  }
  const choosePhotos = async () => add(await ImagePickerService.pickImagesFromGallery())
  const askForLocation = async () => UIHelpers.showToast(String(await requestPermissionWithRationale(page)))
  return (
    <>
      <Sample
        name="ImagePickerService, PhotoImage"
        use="A picked photo is a file for a form, told apart by `original` and shown by PhotoImage."
      >
        <Row>
          <BaseOutlinedButton onPressed={() => void takePhoto()}>拍照</BaseOutlinedButton>
          <BaseOutlinedButton onPressed={() => void choosePhotos()}>相册</BaseOutlinedButton>
        </Row>
        <Row>
          {photos.map((photo, index) => (
            <div key={photo.name} className={styles.photo}>
              <RoundedInkWell aria-label={photo.name} onTap={() => openImagePreview(page, photos, index)}>
                <PhotoImage className={styles.picture} image={photo} />
              </RoundedInkWell>
              <IconButton
                className={styles.remove}
                aria-label="移除"
                onPressed={() => setPhotos(photos.filter((other) => other !== photo))}
              >
                <Close />
              </IconButton>
            </div>
          ))}
        </Row>
      </Sample>
      <Sample name="openImagePreview" use="Pictures in full size, by their address or as picked photos.">
        <Row>
          <TextButton onPressed={() => openImagePreview(page, pictures, 2)}>3/3</TextButton>
        </Row>
      </Sample>
      <Sample name="requestPermissionWithRationale" use="Asks for the location; the settings change the answer.">
        <Row>
          <TextButton onPressed={() => void askForLocation()}>地理位置</TextButton>
          <TextButton onPressed={() => void leadToSettings()}>leadToSettings</TextButton>
        </Row>
      </Sample>
      <Sample name="StatusLine" use="Joins the sections of a form, dashed until a section is done.">
        <Row>
          <StatusLine className={styles.line} />
          <StatusLine className={styles.line} isDashed />
        </Row>
      </Sample>
    </>
  )
}
