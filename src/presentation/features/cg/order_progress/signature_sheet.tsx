import { type PointerEvent, useRef, useState } from 'react'

import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'

import styles from './signature_sheet.module.css'

/** Image pixels for each pixel on the screen, so that the strokes stay readable in an enlarged picture. */
const SCALE = 3
/** In px. Shorter strokes are a dot, not a signature. */
const SHORTEST = 12

interface Props {
  onClose: () => void
  onSubmit: (signature: Blob) => Promise<void>
}

/** The care receiver signs with a finger. */
export function SignatureSheet({ onClose, onSubmit }: Props) {
  const canvas = useRef<HTMLCanvasElement>(null)
  /** Where the stroke has come to, and the pointer that writes it: the hand may rest here, too. */
  const last = useRef<{ x: number; y: number; pointerId: number } | null>(null)
  const [length, setLength] = useState(0)

  const at = ({ clientX, clientY, pointerId, currentTarget }: PointerEvent<HTMLCanvasElement>) => {
    const { left, top, width, height } = currentTarget.getBoundingClientRect()
    return { x: Math.min(width, Math.max(0, clientX - left)), y: Math.min(height, Math.max(0, clientY - top)), pointerId }
  }
  const begin = (event: PointerEvent<HTMLCanvasElement>) => {
    const box = event.currentTarget
    box.setPointerCapture(event.pointerId)
    // `length` comes too late to tell: on a slow phone, the second stroke begins before it has changed.
    if (!box.width) {
      // The size is only known once the sheet is open. Setting it empties the picture.
      Object.assign(box, { width: box.clientWidth * SCALE, height: box.clientHeight * SCALE })
      // Without a white ground, the strokes would be black on black in an image format without transparency.
      const paper = box.getContext('2d')
      if (paper) Object.assign(paper, { fillStyle: '#fff' }).fillRect(0, 0, box.width, box.height)
    }
    last.current = at(event)
  }
  const draw = (event: PointerEvent<HTMLCanvasElement>) => {
    const from = last.current
    const pen = event.currentTarget.getContext('2d')
    if (from?.pointerId !== event.pointerId || !pen) return
    const to = at(event)
    Object.assign(pen, { lineWidth: 2.5 * SCALE, lineCap: 'round', lineJoin: 'round', strokeStyle: '#000' })
    pen.beginPath()
    pen.moveTo(from.x * SCALE, from.y * SCALE)
    pen.lineTo(to.x * SCALE, to.y * SCALE)
    pen.stroke()
    last.current = to
    setLength((length) => length + Math.hypot(to.x - from.x, to.y - from.y))
  }
  const end = () => { last.current = null }
  const clear = () => {
    end() // a hand that still lies there writes on otherwise, where nobody sees it
    canvas.current!.width = 0
    setLength(0)
  }
  const submit = async () => {
    const signature = await new Promise<Blob | null>((resolve) => { canvas.current?.toBlob(resolve, 'image/png') })
    if (signature) await onSubmit(signature)
  }
  return (
    <SheetSurface
      title="用户签字"
      onClose={onClose}
      foot={(
        <div className={styles.foot}>
          <BaseOutlinedButton enabled={length > 0} onPressed={clear}>清除</BaseOutlinedButton>
          <BaseButton enabled={length >= SHORTEST} onPressed={submit}>完成</BaseButton>
        </div>
      )}
    >
      <p className={styles.about}>请在以下区域让用户进行手写签字</p>
      <canvas
        ref={canvas}
        width={0}
        className={styles.box}
        aria-label="签字区域"
        onPointerDown={begin}
        onPointerMove={draw}
        onPointerUp={end}
        onPointerCancel={end}
      />
    </SheetSurface>
  )
}
