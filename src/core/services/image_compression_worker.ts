/** A picture shrinks as long as it still covers this area: a photographed document stays legible. */
const WIDTH = 1920
const HEIGHT = 1080
const QUALITY = 0.85

async function compress(picked: Blob): Promise<Blob> {
  const picture = await createImageBitmap(picked) // upright, however the camera was held
  const scale = Math.min(1, Math.max(WIDTH / picture.width, HEIGHT / picture.height))
  const canvas = new OffscreenCanvas(Math.round(picture.width * scale), Math.round(picture.height * scale))
  const context = canvas.getContext('2d')!
  context.fillStyle = 'white' // JPEG has no transparency, and dark writing would vanish on black
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.imageSmoothingQuality = 'high'
  context.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return canvas.convertToBlob({ type: 'image/jpeg', quality: QUALITY })
}

/** Answers the smaller picture, or why there is none. */
addEventListener('message', async ({ data }: MessageEvent<Blob>) => postMessage(await compress(data).catch(String)))
