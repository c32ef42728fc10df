export type Development = {quality: number; width?: number; crop?: [number, number]}

/** Makes a JPEG of a drawing. Component tests can't draw, and keep the drawing itself. */
export async function develop(
  uri: string,
  {quality, width, crop}: Development,
  text: string,
): Promise<string> {
  if (typeof OffscreenCanvas === 'undefined') return uri
  const image = new Image()
  image.src = uri
  await image.decode()

  const cut = crop ? largestCut(image, crop) : {width: image.width, height: image.height}
  const scale = width ? width / cut.width : 1
  const canvas = new OffscreenCanvas(Math.round(cut.width * scale), Math.round(cut.height * scale))
  const left = (image.width - cut.width) / 2
  const top = (image.height - cut.height) / 2
  canvas
    .getContext('2d')
    ?.drawImage(image, left, top, cut.width, cut.height, 0, 0, canvas.width, canvas.height)
  const jpeg = await canvas.convertToBlob({type: 'image/jpeg', quality})
  return URL.createObjectURL(withComment(jpeg, text))
}

/** Adds the picture's text as a JPEG comment, from which the local backend reads it. */
function withComment(jpeg: Blob, text: string): Blob {
  const bytes = new TextEncoder().encode(text)
  const length = bytes.length + 2
  const head = new Uint8Array([0xff, 0xfe, length >> 8, length & 0xff])
  return new Blob([jpeg.slice(0, 2), head, bytes, jpeg.slice(2)], {type: jpeg.type})
}

function largestCut({width, height}: HTMLImageElement, [across, down]: [number, number]) {
  const ratio = across / down
  return width / height > ratio ? {width: height * ratio, height} : {width, height: width / ratio}
}
