/*
 * Paints a ring chart in layers: a grey track, the sectors over it, then leaders with their texts,
 * and last the halo of a selected sector. All geometry comes from the ring module; nothing is
 * cleared here, so the canvas must be blank beforehand.
 */
import { faded, labelsOf, type Ring, type Sector } from './ring'

export function drawRing(pen: CanvasRenderingContext2D, ring: Ring, sectors: Sector[], selected?: Sector) {
  function arc(radius: number, width: number, color: string, from: number, to: number) {
    Object.assign(pen, { lineWidth: width, strokeStyle: color })
    pen.beginPath()
    pen.arc(ring.centerX, ring.centerY, radius, from, to)
    pen.stroke()
  }
  // Painted first, the full track stays visible when every share is zero.
  arc(ring.radius, ring.thickness, '#f0f0f0', 0, 2 * Math.PI)
  for (const { color, startAngle, endAngle } of sectors) arc(ring.radius, ring.thickness, color, startAngle, endAngle)

  for (const { sector, right, start, end, text } of labelsOf(ring, sectors)) {
    Object.assign(pen, { lineWidth: 1, strokeStyle: sector.color, textAlign: right ? 'left' : 'right', textBaseline: 'middle', fillStyle: '#333' })
    pen.beginPath()
    pen.moveTo(start.x, start.y)
    pen.lineTo(end.x, end.y)
    pen.stroke()
    // On a narrow phone a text is squeezed, never cut.
    const room = right ? 2 * ring.centerX - text.x : text.x
    // The fourth argument is the greatest width, measured from the text to the canvas edge.
    pen.fillText(sector.label, text.x, text.y - 8, room)
    pen.fillStyle = sector.color
    if (sector.sublabel) pen.fillText(sector.sublabel, text.x, text.y + 8, room)
  }

  // With a radius of 76 this band is 15.2 wide around 90.44, so it reaches from 82.84 to 98.04 and
  // overlaps the ring's rim.
  if (selected) arc(ring.outerRadius, 0.2 * ring.radius, faded(selected.color), selected.startAngle, selected.endAngle)
}
