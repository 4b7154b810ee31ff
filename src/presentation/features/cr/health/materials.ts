import type { Page } from '@/core/navigation/navigator'
import { settledOnce } from '@/core/network/settled'
import type { PickedPhoto } from '@/core/services/image_compression'
import { ask } from '@/core/widgets/dialogs/ask'
import type { Material } from '@/data/cr/health/cr_health_records'
import type { CrHealthRepository } from '@/data/cr/health/cr_health_repository'
import { pickMaterial } from '@/presentation/common/pictures/pick_material'
import type { Picture } from '@/presentation/common/pictures/pictures'

export const askToDelete = (page: Page): Promise<boolean | undefined> =>
  ask(page, { title: '确认删除？', text: '删除后无法恢复，请谨慎操作', yes: '删除', no: '取消' })

export function deleteMaterial(health: CrHealthRepository, recordId: number, materialId: number): Promise<void> {
  const isGone = async () => (await health.getCRMedicalHistoryDetail(recordId)).materials.every(({ id }) => id !== materialId)
  return settledOnce(() => health.deleteCRMedicalHistoryMaterial(recordId, materialId), isGone)
}

type Photos = readonly PickedPhoto[]

/** Asks for photos to upload, and begins with `unsent`, whose last upload has failed. `undefined`: the sheet was closed. */
export const gatherMaterial = (page: Page, unsent: Photos, onLeft: (photos: Photos) => void): Promise<Photos | undefined> =>
  pickMaterial(page, { title: '上传资料', purpose: '拍摄就诊资料', photos: unsent, onLeft })

/** Asks before unsaved photos are lost. */
export async function askToLeave(page: Page): Promise<void> {
  if (await ask(page, { title: '提示', text: '上传的资料尚未保存，确认退出吗？', yes: '确认', no: '取消' })) page.close()
}

/** A picture without a name gets one from its place in the list, such as "资料2". */
export const picturesOf = (materials: readonly (Material | { photo: File })[]): Picture[] =>
  materials.map((material, index) => {
    const name = `资料${index + 1}`
    if ('photo' in material) return { name, image: material.photo }
    const { url, thumbnail } = material
    return { name: material.name?.trim() || name, image: url || thumbnail || '', thumbnail }
  })
