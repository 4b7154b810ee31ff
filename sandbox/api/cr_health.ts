import type { Wire } from '@/core/wire/record'
import type {
  CrDeleteMaterialRequest, CrMedicalDetailUploadImageResponse, CrMedicalHistoryDetailRequest,
  CrMedicalHistoryDetailResponse, CrMedicalHistoryResponse, CrMyHealthResponse,
} from '@/data/cr/health/cr_health_records'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import type { MedicalRecord } from '../scene/medical_records'
import type { Store } from '../space'
import { addRecord, readableRecordAt, recordAt, recordsOf } from '../world/medical_records'
import { filesOf, keepPicture } from '../world/uploads'

const HISTORY = '/api/v1/cr/user/medical_history'
const ENOUGH = 5

const listOf = (store: Store, uuid: string) => recordsOf(store, uuid).map(({ id, record: { title, date } }) => ({ id, title, date }))

const attach = (record: MedicalRecord, urls: readonly string[]) => {
  for (const url of urls) record.materials.push({ id: Math.max(0, ...record.materials.map(({ id }) => id)) + 1, url })
}

export const crHealth: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/cr/user/my_health', servers: ['cr'],
    answer({ store, me }): Wire<typeof CrMyHealthResponse> {
      const medical_history = listOf(store, me.uuid)
      const risk_analysis = medical_history.length < ENOUGH
        ? undefined : '近一年就诊规律，血压控制平稳。建议继续按时服药，每周进行三次轻度运动，并注意防跌倒。'
      return { risk_analysis, medical_history }
    },
  },
  {
    method: 'GET', path: HISTORY, servers: ['cr'],
    answer: ({ store, me }): Wire<typeof CrMedicalHistoryResponse> => ({ list: listOf(store, me.uuid) }),
  },
  {
    method: 'GET', path: `${HISTORY}/detail`, servers: ['cr'],
    answer({ store, me, query }): Wire<typeof CrMedicalHistoryDetailResponse> {
      const { title, date, content, materials, order_id } = readableRecordAt(store, query.id ?? '', me.uuid)
      const order = store.orders[order_id ?? '']
      return {
        id: Number(query.id), title, date, content,
        materials: materials.map((material) => ({ thumbnail: material.url, ...material })),
        related_order: order && { id: order_id, order_date: order.created_at },
      }
    },
  },
  {
    method: 'POST', path: `${HISTORY}/detail`, servers: ['cr'], message: '保存成功',
    answer({ store, me, body }: Call<Wire<typeof CrMedicalHistoryDetailRequest>>) {
      const { id, title, date, content, materials } = body
      const record = id === '0'
        ? { uuid: me.uuid, title, date, content, materials: [] }
        : recordAt(store, id, me.uuid)
      // If the app sends no order, the record no longer belongs to one.
      Object.assign(record, { title, date, content, order_id: body.order_id ? Number(body.order_id) : undefined })
      attach(record, materials ?? [])
      if (id === '0') addRecord(store, record)
    },
  },
  {
    method: 'DELETE', path: HISTORY, servers: ['cr'], message: '删除成功',
    answer({ store, me, body }: Call<Wire<typeof CrDeleteMaterialRequest>>) {
      recordAt(store, body.id, me.uuid)
      delete store.medicalRecords[body.id]
    },
  },
  {
    method: 'DELETE', path: `${HISTORY}/material`, servers: ['cr'], message: '删除成功',
    answer({ store, me, body }: Call<Wire<typeof CrDeleteMaterialRequest>>) {
      const record = recordAt(store, body.id, me.uuid)
      record.materials = record.materials.filter(({ id }) => String(id) !== body.material_id)
    },
  },
  {
    method: 'POST', path: `${HISTORY}/upload_image`, servers: ['cr'], message: '上传成功',
    async answer({ space, store, me, query, body }: Call<FormData>): Promise<Wire<typeof CrMedicalDetailUploadImageResponse>> {
      const record = query.record_id ? recordAt(store, query.record_id, me.uuid) : undefined
      const files = filesOf(body, 'images')
      if (!files.length) throw new Refusal('没有收到图片')
      const images = await Promise.all(files.map((file) => keepPicture(space, file)))
      if (record) attach(record, images)
      return { images }
    },
  },
]
