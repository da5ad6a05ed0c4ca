import { device } from './device'
import { modal } from './overlays'
import { permissions } from './permissions'

/** Larger pictures are scaled down to this before they are handed on. */
const longestSidePx = 1600

/** Lets the person take or choose up to `count` pictures. Gives none when they change their mind. */
export async function choosePictures(count = 1): Promise<File[]> {
  const chosen = await chooseFiles('image/*', count > 1)
  if (chosen.length) permissions.grant('camera', 'album')
  return Promise.all(chosen.slice(0, count).map(compress))
}

/** Lets the person choose a file: of any kind, or of one such as "video/*". */
export async function chooseFile(accept = ''): Promise<File | undefined> {
  return (await chooseFiles(accept, false))[0]
}

function chooseFiles(accept: string, multiple: boolean): Promise<File[]> {
  return new Promise(chosen => {
    const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple })
    input.hidden = true
    input.onchange = input.oncancel = () => {
      input.remove()
      chosen([...(input.files ?? [])])
    }
    // Before it stands on the page: `dropSecondTaps` would take this for the second half of a double tap, if the button
    // was pressed by a key or a screen reader.
    input.click()
    // An iPhone forgets a field that isn't on the page while somebody looks through their pictures.
    document.body.append(input)
  })
}

/** A photo of a phone is ten times larger than a screen can show. What cannot be made smaller stays as it is. */
async function compress(file: File): Promise<File> {
  try {
    const picture = await createImageBitmap(file)
    const scale = longestSidePx / Math.max(picture.width, picture.height)
    if (scale >= 1) return file
    const blob = await scaledPhoto(picture, scale, 0.8)
    return new File([blob], file.name, { type: blob.type })
  } catch {
    return file
  }
}

/** Draws a picture anew at another size, as a JPEG. `quality` is 0 to 1. */
export function scaledPhoto(picture: ImageBitmap, scale: number, quality: number): Promise<Blob> {
  const canvas = document.createElement('canvas')
  canvas.width = picture.width * scale
  canvas.height = picture.height * scale
  const paper = canvas.getContext('2d')!
  paper.fillStyle = '#fff'
  paper.fillRect(0, 0, canvas.width, canvas.height)
  paper.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return new Promise((done, fail) =>
    canvas.toBlob(photo => (photo ? done(photo) : fail(new Error('no photo'))), 'image/jpeg', quality),
  )
}

/**
 * Android wants to be told what camera and album are for before it asks for them. Answers whether to go on.
 * `feature` and `purpose` name what is about to happen: in the title, and in the sentence below it.
 */
export async function explainPictures(feature: string, purpose = feature): Promise<boolean> {
  if (permissions.granted('camera', 'album')) return true
  return modal({
    title: `${feature}功能说明`,
    content: `该功能的使用需要您授权相机和读取相册的权限，以便于${purpose}功能正常进行。`,
    confirmText: '知道了',
  })
}

/** Where the kind of a file is called otherwise than its ending. */
const endings: Record<string, string> = { jpeg: 'jpg', 'svg+xml': 'svg', quicktime: 'mov' }

/**
 * Puts a picture or a film where the person finds it again: the phone's album, or a browser's downloads. Answers false
 * when they change their mind.
 */
export async function saveToAlbum(blob: Blob): Promise<boolean> {
  const kind = blob.type.split('/')[1] ?? 'png'
  const file = new File([blob], `Quillon-${Date.now()}.${endings[kind] ?? kind}`, { type: blob.type })
  if (device.platform === 'ios' && navigator.canShare?.({ files: [file] })) return saveByMenu(file)
  openFile(file, file.name)
  return true
}

/** On an iPhone the menu for sharing leads to the album. It opens only for a tap, which may be long over. */
async function saveByMenu(file: File): Promise<boolean> {
  try {
    await navigator.share!({ files: [file] })
    return true
  } catch (error) {
    if ((error as Error).name !== 'NotAllowedError') return false
    const goesOn = await modal({ title: '文件已准备好', content: '请在接下来的菜单中选择存储。' })
    return goesOn && saveByMenu(file)
  }
}

/** Hands a file to whatever the phone opens such files with; a browser puts it among its downloads. */
export function openFile(file: Blob, name: string): void {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}
