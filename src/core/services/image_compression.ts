// Part of the app's code: on a dead line, a file of its own would be missing, and every photo would seem broken.
// eslint-disable-next-line import/default -- the build makes it
import CompressionWorker from './image_compression_worker?worker&inline'

/** A photo that a person took or chose: a small JPEG under a name of its own, ready for a `FormData`. */
export interface PickedPhoto extends File {
  /** The same text each time that one picture is picked, to find out whether it is there already. */
  readonly original: string
}

/** In px. A picture is made smaller as long as it still covers this area. */
export interface Target {
  readonly width: number
  readonly height: number
  readonly quality: number
}

/** A photographed document stays legible. */
const legible: Target = { width: 1920, height: 1080, quality: 0.85 }

let lastName = 0

export async function compressImage(picked: File): Promise<PickedPhoto> {
  const jpeg = await compressAside(picked, legible)
  // Two photos of one millisecond still get two names.
  lastName = Math.max(Date.now(), lastName + 1)
  return Object.assign(new File([jpeg], `${lastName}.jpg`, { type: jpeg.type }), { original: await identify(picked) })
}

/** In bytes. */
const UPLOAD_LIMIT = 512_000
const uploadTargets: readonly Target[] = [
  { width: 2000, height: 2000, quality: 0.85 },
  { width: 1500, height: 1500, quality: 0.7 },
]

/** Makes a photo smaller that is too large for a slow line. If that fails, the photo stays as it was. */
export async function fitForUpload(photo: File): Promise<File> {
  let fitting = photo
  for (const target of uploadTargets) {
    if (fitting.size <= UPLOAD_LIMIT) break
    const smaller = await compressAside(fitting, target).catch(() => null)
    if (!smaller) break
    fitting = new File([smaller], photo.name, { type: smaller.type })
  }
  return fitting
}

/** In a thread of its own, since a large photo takes a cheap phone more than a second. */
function compressAside(picked: File, target: Target): Promise<Blob> {
  const worker = new CompressionWorker()
  return new Promise<Blob>((resolve, reject) => {
    worker.addEventListener('message', ({ data }) => (data instanceof Blob ? resolve(data) : reject(new Error(data))))
    worker.addEventListener('error', ({ message }) => reject(new Error(message)))
    // eslint-disable-next-line unicorn/require-post-message-target-origin -- only windows have one
    worker.postMessage({ picked, target })
  }).finally(() => worker.terminate())
}

async function identify(picked: File): Promise<string> {
  const start = new Uint8Array(await picked.slice(0, 1024).arrayBuffer())
  return `${picked.name} ${picked.size} ${start.reduce((sum, byte) => (sum * 31 + byte) >>> 0, 0)}`
}
