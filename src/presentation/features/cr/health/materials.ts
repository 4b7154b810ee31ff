import type { Page } from '@/core/navigation/navigator'
import { settledOnce } from '@/core/network/settled'
import { ask } from '@/core/widgets/dialogs/ask'
import type { Material } from '@/data/cr/health/cr_health_records'
import type { CrHealthRepository } from '@/data/cr/health/cr_health_repository'
import type { Picture } from '@/presentation/common/pictures/pictures'

export const askToDelete = (page: Page): Promise<boolean | undefined> =>
  ask(page, { title: '确认删除？', text: '删除后无法恢复，请谨慎操作', yes: '删除', no: '取消' })

export function deleteMaterial(health: CrHealthRepository, recordId: number, materialId: number): Promise<void> {
  const isGone = async () => (await health.getCRMedicalHistoryDetail(recordId)).materials.every(({ id }) => id !== materialId)
  return settledOnce(() => health.deleteCRMedicalHistoryMaterial(recordId, materialId), isGone)
}

/** Those without a name go by their place. */
export const picturesOf = (materials: readonly (Material | { photo: File })[]): Picture[] =>
  materials.map((material, index) => {
    const name = `资料${index + 1}`
    if ('photo' in material) return { name, image: material.photo }
    return { name: material.name?.trim() || name, image: material.url || material.thumbnail || '' }
  })
