/** Where the bytes of a JPEG hold the camera's note on how to turn the picture, and what it says: 1 (as it is) to 8. */
function findNote(bytes: DataView) {
  if (bytes.getUint16(0) !== 0xffd8) return
  for (let at = 2; bytes.getUint8(at) === 0xff; at += 2 + bytes.getUint16(at + 2)) {
    if (bytes.getUint16(at) !== 0xffe1 || bytes.getUint32(at + 4) !== 0x45786966) continue
    const notes = at + 10
    const little = bytes.getUint16(notes) === 0x4949
    const list = notes + bytes.getUint32(notes + 4, little)
    for (let i = 0; i < bytes.getUint16(list, little); i++) {
      const entry = list + 2 + i * 12
      if (bytes.getUint16(entry, little) === 0x112) return { place: entry + 8, says: bytes.getUint16(entry + 8, little), asItIs: little ? [1, 0] : [0, 1] }
    }
  }
}

/**
 * A photo as the camera's sensor lay, and how it is to be turned. Web views differ in whether they turn it by themselves
 * (none before Chrome 81 does, and later ones not everywhere), so nothing is left to them.
 */
export async function takeNote(photo: Blob): Promise<{ plain: Blob; turn: number }> {
  try {
    const note = findNote(new DataView(await photo.slice(0, 0x20000).arrayBuffer()))
    if (note && note.says > 1 && note.says <= 8) {
      return { plain: new Blob([photo.slice(0, note.place), new Uint8Array(note.asItIs), photo.slice(note.place + 2)], { type: photo.type }), turn: note.says }
    }
  } catch {
    // No photo, or a damaged one: whoever draws it will tell.
  }
  return { plain: photo, turn: 1 }
}
