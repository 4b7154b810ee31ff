// The pictures are drawn on 1200 × 750 with the people in the middle, so that the app can crop them to a square or a
// wide banner. The edges of the square are at x = 225 and 975. No white shape may touch them: on a white card, the edge
// of the picture would seem to have gaps.

const skin = { light: '#f6cdaa', deep: '#e9b48c' }
const uniform = '#e8705f'
const ink = '#4a3b36'

interface Look {
  skin?: string
  hair: string
  top: string
  style: keyof typeof hairBehind
  glasses?: boolean
}

const nurse: Look = { hair: '#4b3430', top: uniform, style: 'bun' }
const helper: Look = { hair: '#3a2d2b', top: uniform, style: 'short', skin: skin.deep }
const grandma: Look = { hair: '#d8d3cf', top: '#5d9c8b', style: 'curls' }
const grandpa: Look = { hair: '#e3dfdb', top: '#5b87a8', style: 'short', skin: skin.deep, glasses: true }

const circle = (x: number, y: number, r: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`
const box = (x: number, y: number, width: number, height: number, r: number, fill: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${r}" fill="${fill}"/>`
const shape = (d: string, fill: string) => `<path d="${d}" fill="${fill}"/>`
const line = (d: string, colour: string, width: number) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round"/>`

// Both halves of a hairstyle, around a face with the radius 62.
const hairBehind = {
  bun: 'M-70 6a70 70 0 0 1 140 0q0 30-20 44h-100q-20-14-20-44zM-34 -78a34 30 0 1 1 68 0a34 30 0 1 1-68 0z',
  short: 'M-69 4a69 70 0 0 1 138 0q0 16-8 26h-122q-8-10-8-26z',
  curls: 'M-74 22a30 30 0 0 1-4-50a32 32 0 0 1 30-44a38 38 0 0 1 62-10a34 34 0 0 1 46 30'
    + 'a30 30 0 0 1 18 50a26 26 0 0 1-14 34h-124a26 26 0 0 1-14-10z',
}
const hairBefore = {
  bun: 'M-64 0q-4-66 64-66t64 66q-14-34-44-42q-40 2-84 42z',
  short: 'M-64 -10q0-56 64-56t64 56q-14-20-28-26h-72q-16 6-28 26z',
  curls: 'M-60 -16a24 24 0 0 1 24-38a30 30 0 0 1 44-10a28 28 0 0 1 42 18a22 22 0 0 1 10 30'
    + 'q-22-2-34-16q-24 14-46 2q-14 14-40 14z',
}

/** A person from the waist up; (x, y) is the middle of the face. */
function person(x: number, y: number, { skin: face = skin.light, hair, top, style, glasses }: Look, tilt = 0) {
  const front = top === uniform
    ? line('M-34 84l34 44l34-44', '#fff', 9) + box(-72, 176, 40, 34, 6, '#f5d9d2')
    : line('M0 124v300', '#ffffff55', 6)
  const frames = 'M-43 0a19 19 0 1 0 38 0a19 19 0 1 0-38 0M5 0a19 19 0 1 0 38 0a19 19 0 1 0-38 0M-5-3q5-4 10 0'
  return `<g transform="translate(${x} ${y}) scale(1.3)">
    ${shape('M-106 420v-250q0-78 78-84h56q78 6 78 84v250z', top)}
    ${shape('M-32 84q32 44 64 0l-10-40h-44z', face)}${front}
    <g transform="rotate(${tilt})">
      ${shape(hairBehind[style], hair)}${circle(-62, 8, 12, face)}${circle(62, 8, 12, face)}${circle(0, 0, 62, face)}
      ${shape(hairBefore[style], hair)}${circle(-36, 22, 11, '#ef9d85')}${circle(36, 22, 11, '#ef9d85')}
      ${line('M-32 2q8-9 16 0M16 2q8-9 16 0M-15 26q15 16 30 0', ink, 5)}
      ${glasses ? line(frames, ink, 4) : ''}
    </g></g>`
}

/** An arm along a path, with a hand at (x, y). */
const arm = (d: string, colour: string, [x, y]: [number, number], hand = skin.light) =>
  `${circle(x, y, 32, hand)}${line(d, colour, 62)}`

const plant = (x: number, y: number) =>
  `${line(`M${x} ${y}v-150M${x} ${y - 40}q-50-20-60-80M${x} ${y - 60}q50-20 56-84`, '#6da58c', 16)}
  ${shape(`M${x} ${y - 130}q-46-60 0-120q46 60 0 120z`, '#7fb79c')}
  ${shape(`M${x - 54} ${y - 108}q-56-20-52-84q54 18 52 84z`, '#7fb79c')}
  ${shape(`M${x + 52} ${y - 128}q-4-60 50-86q8 62-50 86z`, '#7fb79c')}
  ${shape(`M${x - 52} ${y - 10}h104l-14 100h-76z`, '#d98b66')}`

const picture = (wall: string, glow: string, floor: string, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="1200" height="750" viewBox="0 0 1200 750">
  ${box(0, 0, 1200, 750, 0, wall)}${circle(600, 380, 350, glow)}${box(0, 640, 1200, 110, 0, floor)}${content}</svg>`

/** White lines on a coloured ground. */
const icon = (ground: string, lines: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="48" height="48" viewBox="0 0 48 48">
  ${box(0, 0, 48, 48, 12, ground)}${line(lines, '#fff', 3)}</svg>`

/** A face for a round frame. */
const portrait = (wall: string, look: Look) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="400" viewBox="0 0 400 400">
  ${box(0, 0, 400, 400, 0, wall)}${person(200, 190, look)}</svg>`

export const pictures = {
  caregiver: portrait('#fde7e0', nurse),
  hospital: picture('#e3f1ea', '#f3faf6', '#bfdccf', `
    ${box(20, 130, 190, 250, 18, '#fff')}${box(42, 152, 146, 96, 10, '#bfe0ea')}
    ${box(42, 266, 146, 92, 10, '#bfe0ea')}
    ${plant(1100, 610)}${box(560, 60, 110, 110, 30, '#5aa789')}${line('M615 88v54M588 115h54', '#fff', 20)}
    ${person(450, 330, nurse, 6)}${person(755, 370, grandma, -6)}
    ${arm('M548 550q40 120 110 96', '#d9604f', [692, 640])}${arm('M858 590q50 60 20 110', '#4f8a7a', [866, 730])}`),
  respite: picture('#fdeedb', '#fff8ee', '#eccfa9', `
    ${box(10, 110, 200, 260, 20, '#fff')}${box(30, 130, 160, 220, 10, '#cfe8f0')}${circle(140, 200, 34, '#fbc55c')}
    ${plant(1100, 610)}${person(440, 310, helper, 6)}
    ${box(560, 400, 430, 420, 100, '#d9a14f')}${person(775, 390, grandpa, -5)}
    ${box(530, 640, 100, 220, 50, '#e6b365')}${box(920, 640, 100, 220, 50, '#e6b365')}
    ${arm('M540 530q40 70 84 60', '#d9604f', [660, 586], skin.deep)}`),
  bathing: picture('#dff0f5', '#f1f9fb', '#bcdde6', `
    ${line('M1000 640V170q0-50-50-50h-30', '#9fb9c2', 14)}${shape('M870 160q50-70 100 0z', '#9fb9c2')}
    ${line('M894 190v34M920 200v40M946 190v34', '#8fcbe0', 8)}
    ${person(450, 300, nurse, 8)}${person(745, 390, { ...grandma, top: skin.light }, -6)}
    ${arm('M545 500q30 50 60 50', '#d9604f', [636, 548])}${box(628, 500, 70, 50, 20, '#fbc55c')}
    ${box(0, 690, 1200, 60, 0, '#bcdde6')}${line('M390 700v16M820 700v16', '#9fb9c2', 24)}
    ${shape('M280 600h650v20q0 90-100 90h-450q-100 0-100-90z', '#fff')}${box(250, 580, 710, 46, 23, '#f0f5f7')}
    ${circle(620, 574, 34, '#fff')}${circle(672, 560, 46, '#fff')}${circle(738, 572, 40, '#fff')}
    ${circle(800, 556, 50, '#fff')}${circle(866, 566, 42, '#fff')}${circle(918, 580, 30, '#fff')}
    ${circle(930, 430, 20, '#fff')}${circle(580, 400, 14, '#fff')}`),
  recovery: picture('#efe9f6', '#faf7fc', '#d8cbe6', `
    ${box(30, 110, 180, 220, 20, '#fff')}${box(50, 130, 140, 180, 10, '#d5e6f3')}
    ${box(560, 250, 470, 600, 60, '#b98d6d')}${box(610, 300, 340, 260, 80, '#fff')}
    ${person(790, 390, { ...grandpa, top: '#9db8d6' }, -5)}${shape('M540 640q260-60 520 0v160h-520z', '#8e7fb8')}
    ${line('M545 662q255-58 510 0', '#b3a7d3', 26)}${person(430, 310, helper, 8)}
    ${arm('M530 530q40 90 90 70', '#d9604f', [654, 590], skin.deep)}
    ${shape('M610 540h120q0 64-60 64t-60-64z', '#f2a65e')}
    ${line('M650 516q-10-16 0-32M690 516q-10-16 0-32', '#c9bcdc', 8)}`),
  alipay_account: icon('#4c7fc0', 'M11 17h26v19h-26zM11 17l20-6v6M30 26h2'),
  bank_account: icon('#c4763f', 'M11 20l13-8l13 8zM15 24v9M24 24v9M33 24v9M11 37h26'),
  checkup: picture('#fde7e0', '#fff5f1', '#f0c8bb', `
    ${shape('M30 330l90-100l90 100v300h-180z', '#fff')}${box(86, 430, 68, 200, 12, '#e9a08f')}${plant(1090, 610)}
    ${person(450, 320, nurse, 6)}${person(755, 350, grandma, -6)}
    ${shape('M605 180q-70-44-52-82q22-34 52 4q30-38 52-4q18 38-52 82z', uniform)}
    ${arm('M655 560q-40 90-70 90', '#4f8a7a', [540, 656])}${line('M640 600l-22 32', '#3f6f8f', 70)}
    ${arm('M355 550q-20 110 60 110', '#d9604f', [470, 656])}
    ${box(150, 684, 900, 90, 20, '#c98d68')}
    ${box(800, 590, 150, 100, 20, '#fff')}${box(818, 606, 114, 56, 10, '#bfe0ea')}
    ${line('M830 636h22l10-18l14 30l10-12h34', uniform, 6)}`),
}
