import { type Endpoint, Refusal } from '../endpoint'
import { pictures as drawn } from '../scene/pictures'

export const pictures: Endpoint[] = [
  {
    method: 'GET', path: '/pictures/:name.svg', servers: ['web'],
    answer({ params }) {
      const picture = Object.entries(drawn).find(([name]) => name === params.name)?.[1]
      if (!picture) throw new Refusal('没有这张图片', 404)
      return new Response(picture, { headers: { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=86400' } })
    },
  },
  {
    method: 'GET', path: '/pictures/uploads/:number', servers: ['web'],
    answer({ space, params }) {
      const upload = space.uploads[Number(params.number)]
      if (!upload) throw new Refusal('没有这张图片', 404)
      return new Response(new Uint8Array(upload.bytes), { headers: { 'content-type': upload.type } })
    },
  },
]
