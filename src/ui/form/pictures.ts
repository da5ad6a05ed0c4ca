import { reactive, shallowRef, type Ref } from 'vue'
import { choosePictures } from '@/phone/files'
import { toast } from '@/phone/overlays'
import { upload, type Uploaded } from '@/request'
import { failed } from '@/request/reply'
import { showWork } from '../atWork'

export interface Picture {
  /** The address to show. */
  readonly path: string
}

export interface PictureOptions {
  /** The text that is shown during an upload. */
  uploading?: string
  /** Only one picture can be chosen at a time. */
  oneByOne?: boolean
}

/**
 * The pictures of a form. Each is uploaded as soon as it is chosen, even if the page is left. A failed one is removed with
 * a toast. `kept` holds the uploaded ones.
 */
export function formPictures(
  kept: Ref<readonly Uploaded[]>,
  limit: number,
  { uploading = '正在上传...', oneByOne }: PictureOptions = {},
) {
  /** The uploaded pictures, in the order in which they arrived. */
  const uploads = new Map<Picture, Uploaded>(kept.value.map(one => [{ path: one.fullurl }, one]))
  const shown = shallowRef<readonly Picture[]>([...uploads.keys()])
  const underWay = new Set<Promise<boolean>>()

  async function add(): Promise<void> {
    const free = limit - shown.value.length
    const files = await choosePictures(oneByOne ? Math.min(free, 1) : free)
    for (const file of files) {
      const sending = showWork(send(file), uploading).finally(() => underWay.delete(sending))
      underWay.add(sending)
    }
  }

  async function send(file: File): Promise<boolean> {
    const picture = { path: URL.createObjectURL(file) }
    shown.value = [...shown.value, picture]
    const uploaded = await upload(file)
    if (!shown.value.includes(picture)) return true
    const isLost = failed(uploaded)
    if (isLost) {
      remove(picture)
      toast('上传失败请重试！')
    } else {
      uploads.set(picture, uploaded)
      kept.value = [...uploads.values()]
    }
    return !isLost
  }

  function remove(picture: Picture): void {
    shown.value = shown.value.filter(other => other !== picture)
    if (uploads.delete(picture)) kept.value = [...uploads.values()]
    URL.revokeObjectURL(picture.path)
  }

  return reactive({
    shown,
    limit,
    add,
    remove,

    clear(): void {
      for (const picture of shown.value) remove(picture)
    },

    /**
     * Waits for uploads under way, and returns the addresses to send with the form. Returns `undefined` if one of them fails:
     * the person should see that before the form is sent.
     */
    async arrived(): Promise<string[] | undefined> {
      while (underWay.size) if (!(await Promise.race(underWay))) return undefined
      return [...uploads.values()].map(({ url }) => url)
    },
  })
}

export type Pictures = ReturnType<typeof formPictures>
