import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import type { PickedPhoto } from '@/core/services/image_compression'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useWatch } from '@/core/state/react'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { cgUserRepositoryProvider, type QualificationDocuments } from '@/data/cg/profile/cg_user_repository'
import { pickMaterial } from '@/presentation/common/pictures/pick_material'
import { pictureOf, Pictures } from '@/presentation/common/pictures/pictures'
import { FormCard } from '@/presentation/frame/form/form_card'
import { FormPage } from '@/presentation/frame/form/form_page'

import { cgQualificationStatusProvider } from './cg_qualification_status_provider'
import styles from './qualification.module.css'

const kinds = [
  { name: 'health_certificate', title: '健康证', description: '上传健康证可证明文件，请保留自拍上传健康证照片。' },
  { name: 'no_criminal_record', title: '无犯罪记录证明', description: '上传当地公安机关开具的无犯罪记录证明。' },
  { name: 'care_certificate', title: '资格证书', description: '上传相关照护/护理/陪诊等资格证书。' },
] as const satisfies readonly { name: keyof QualificationDocuments; title: string; description: string }[]

/** Takes the photos that prove a caregiver's qualification. */
export function CgQualificationPage() {
  const page = usePage()
  const account = useWatch(cgUserRepositoryProvider)
  const status = useNotifier(cgQualificationStatusProvider)
  const [documents, setDocuments] = useState<Record<keyof QualificationDocuments, readonly PickedPhoto[]>>({
    health_certificate: [], no_criminal_record: [], care_certificate: [],
  })

  const submit = async () => {
    await account.submitQualification(documents)
    UIHelpers.showToast('提交成功')
    await status.load()
    page.close()
  }
  return (
    <FormPage
      title="资格认证"
      submitText="提交认证"
      canSubmit={Object.values(documents).every((photos) => photos.length > 0)}
      onSubmit={submit}
    >
      <p className={styles.note}>为保障服务质量与用户安全，请上传以下认证材料。审核通过后即可正式接单。</p>
      {kinds.map(({ name, title, description }) => (
        <DocumentPhotos
          key={name}
          title={title}
          description={description}
          photos={documents[name]}
          onChanged={(photos) => setDocuments((documents) => ({ ...documents, [name]: photos }))}
        />
      ))}
      <p className={styles.note}>提交后将进入人工审核，审核结果将以通知形式告知。</p>
    </FormPage>
  )
}

interface PhotosProps {
  title: string
  description: string
  photos: readonly PickedPhoto[]
  onChanged: (photos: readonly PickedPhoto[]) => void
}

function DocumentPhotos({ title, description, photos, onChanged }: PhotosProps) {
  const page = usePage()
  const pick = async () => {
    const picked = await pickMaterial(page, {
      title: '上传', purpose: '拍摄证件或资料图片', confirmText: '完成上传', hasFiles: true,
    })
    if (picked) onChanged([...photos, ...picked])
  }
  return (
    <FormCard title={title}>
      <div className={styles.document}>
        <p>{description}</p>
        {photos.length > 0 && (
          <Pictures pictures={photos.map(pictureOf)} onRemove={(index) => onChanged(photos.toSpliced(index, 1))} />
        )}
        <BaseOutlinedButton wide aria-label={`点击上传${title}`} onPressed={pick}>点击上传</BaseOutlinedButton>
      </div>
    </FormCard>
  )
}
