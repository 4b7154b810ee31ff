import type { Target } from './image_compression'

interface Wanted {
  picked: Blob
  target: Target
}

async function compress({ picked, target: { width, height, quality } }: Wanted): Promise<Blob> {
  const picture = await createImageBitmap(picked) // upright, however the camera was held
  const scale = Math.min(1, Math.max(width / picture.width, height / picture.height))
  const canvas = new OffscreenCanvas(Math.round(picture.width * scale), Math.round(picture.height * scale))
  const context = canvas.getContext('2d')!
  context.fillStyle = 'white' // JPEG has no transparency, and dark writing would vanish on black
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.imageSmoothingQuality = 'high'
  context.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return canvas.convertToBlob({ type: 'image/jpeg', quality })
}

/** Answers the smaller picture, or why there is none. */
addEventListener('message', async ({ data }: MessageEvent<Wanted>) => postMessage(await compress(data).catch(String)))
