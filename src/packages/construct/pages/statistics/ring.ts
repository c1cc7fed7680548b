/** `color` is "#" with three or six digits. */
export interface RingOption { label: string; sublabel?: string; value?: number | string | null; color: string }

export interface Ring { height: number; centerX: number; centerY: number; radius: number; thickness: number; innerRadius: number; outerRadius: number }
/** Angles run clockwise; the top of the ring is at −π/2. */
export interface Sector extends RingOption { percentage: number; startAngle: number; endAngle: number; midAngle: number }
export interface Point { x: number; y: number }
/** A leader from the ring, and the place between the two lines of text. */
export interface RingLabel { sector: Sector; right: boolean; start: Point; end: Point; text: Point }

const TOP = -Math.PI / 2
const TURN = 2 * Math.PI
const LABEL_HEIGHT = 32

export function ringOf(width: number, height: number): Ring {
  const radius = 0.38 * Math.min(width, height)
  const thickness = 0.38 * radius
  return { height, centerX: width / 2, centerY: height / 2, radius, thickness, innerRadius: radius - thickness / 2, outerRadius: radius + thickness / 2 }
}

export function sectorsOf(options: RingOption[]): Sector[] {
  const values = options.map(({ value }) => Number(value) || 0)
  const total = values.reduce((sum, value) => sum + value, 0)
  const angleAt = (percent: number) => TOP + percent / 100 * TURN
  let passed = 0
  return options.map((option, i) => {
    const percentage = total > 0 ? values[i] / total * 100 : 0
    const from = passed
    passed += percentage
    return { ...option, percentage, startAngle: angleAt(from), endAngle: angleAt(passed), midAngle: angleAt(from + percentage / 2) }
  })
}

function labelOf({ centerX, centerY, outerRadius, height }: Ring, sector: Sector): RingLabel {
  const right = sector.midAngle <= Math.PI / 2
  const side = right ? 1 : -1
  const at = (distance: number) => ({ x: centerX + distance * Math.cos(sector.midAngle), y: centerY + distance * Math.sin(sector.midAngle) })
  const [start, end] = [at(outerRadius), at(outerRadius + 15)]
  // Above and below the ring there is no room: the leader goes on to its own side.
  if (Math.abs(end.x - centerX) < outerRadius) end.x = centerX + side * outerRadius
  if (end.y > height) {
    end.y = height - 20
    start.y -= 10
  }
  return { sector, right, start, end, text: { x: end.x + side * 8, y: Math.max(end.y, 10) } }
}

/** Thin neighbours would be written over each other: they make room downwards, and upwards from the canvas's end. */
function spread(labels: RingLabel[], height: number) {
  const move = (label: RingLabel, y: number) => { if (y !== label.text.y) label.end.y = label.text.y = y }
  labels.forEach((label, i) => i && move(label, Math.max(label.text.y, labels[i - 1].text.y + LABEL_HEIGHT)))
  labels.reverse().forEach((label, i) => move(label, Math.min(label.text.y, i ? labels[i - 1].text.y - LABEL_HEIGHT : height)))
}

export function labelsOf(ring: Ring, sectors: Sector[]) {
  const labels = sectors.filter(({ percentage }) => percentage > 0).map(sector => labelOf(ring, sector))
  spread(labels.filter(({ right }) => right), ring.height)
  spread(labels.filter(({ right }) => !right).reverse(), ring.height)
  return labels
}

/** The place of the sector under a point; −1 beside the ring. */
export function sectorAt(ring: Ring, sectors: Sector[], { x, y }: Point) {
  const [dx, dy] = [x - ring.centerX, y - ring.centerY]
  const distance = Math.hypot(dx, dy)
  if (distance < ring.innerRadius || distance > ring.outerRadius) return -1
  const angle = TOP + (Math.atan2(dy, dx) - TOP + TURN) % TURN
  return sectors.findIndex(({ percentage, startAngle, endAngle }) => percentage > 0 && angle >= startAngle && angle <= endAngle)
}

/** The colour at 40 %. */
export function faded(color: string) {
  const digits = /^#([\da-f]{3}|[\da-f]{6})$/i.exec(color)?.[1]
  if (!digits) console.warn('Invalid hex color:', color)
  return `#${digits?.length === 3 ? digits.replace(/./g, '$&$&') : digits ?? '000000'}66`
}
