import { onScopeDispose, shallowRef } from 'vue'
import { choosePictures } from '@/phone/files'
import { hideLoading, showLoading, toast } from '@/phone/overlays'
import { upload, type Uploaded } from '@/request'

export interface Picture {
  /** Where the chosen file can be seen on this phone. */
  readonly path: string
}

/**
 * The pictures of a form. They are sent as soon as they are chosen; one that does not arrive is taken out again, and
 * the person is told.
 *
 *     const pictures = usePictures(6)
 *     const images = await pictures.arrived()
 *     if (images) await requests.sendFeedback({ images: images.join(',') })
 *
 * `PicturePicker` shows them.
 */
export function usePictures(limit: number, uploading = '正在上传...') {
  const shown = shallowRef<readonly Picture[]>([])
  /** What has arrived, in the order of arrival. */
  const uploads = new Map<Picture, Uploaded>()
  const underWay = new Set<Promise<boolean>>()

  async function add(): Promise<void> {
    const files = await choosePictures(limit - shown.value.length)
    if (files.length) showLoading(uploading)
    for (const file of files) {
      const sending = send(file).finally(() => underWay.delete(sending))
      underWay.add(sending)
    }
  }

  async function send(file: File): Promise<boolean> {
    const picture = { path: URL.createObjectURL(file) }
    shown.value = [...shown.value, picture]
    const uploaded = await upload(file)
    hideLoading()
    if (!shown.value.includes(picture)) return true
    if (uploaded) uploads.set(picture, uploaded)
    else {
      remove(picture)
      toast('上传失败请重试！')
    }
    return Boolean(uploaded)
  }

  function remove(picture: Picture): void {
    shown.value = shown.value.filter(kept => kept !== picture)
    uploads.delete(picture)
    URL.revokeObjectURL(picture.path)
  }

  function clear(): void {
    for (const picture of shown.value) remove(picture)
  }

  /**
   * Waits for what is still on its way and gives the addresses to send with the form. Gives `undefined` when a
   * picture got lost meanwhile: the person should see that before anything is sent.
   */
  async function arrived(): Promise<string[] | undefined> {
    while (underWay.size) {
      showLoading(uploading)
      if (!(await Promise.race(underWay))) return undefined
    }
    return [...uploads.values()].map(({ url }) => url)
  }

  onScopeDispose(clear)

  return { shown, limit, add, remove, clear, arrived }
}

export type Pictures = ReturnType<typeof usePictures>
