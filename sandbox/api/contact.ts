import type { Wire } from '@/core/wire/record'
import type { ContactUsRequest } from '@/data/share/contact/contact_records'

import { type Call, type Endpoint, Refusal } from '../endpoint'

export const contact: Endpoint[] = [
  {
    method: 'POST', path: '/api/v1/main/share/contact_us', servers: ['cg'], message: '反馈已提交',
    answer({ store, body }: Call<Wire<typeof ContactUsRequest>>) {
      if (!body.message_content) throw new Refusal('请填写留言内容')
      if (body.message_content.length > 500) throw new Refusal('留言内容不能超过500字')
      store.contactMessages.push(body)
    },
  },
]
