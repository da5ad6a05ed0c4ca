import { shallowReactive } from 'vue'
import { saveToAlbum } from '@/phone/files'
import { download } from '@/phone/network'
import { toast } from '@/phone/overlays'

/** Saves films to the phone's album, each one once. */
export function useSaving() {
  /** By address: the download in per cent, or "saved". */
  const states = shallowReactive(new Map<string, number | 'saved'>())
  return {
    states: states as ReadonlyMap<string, number | 'saved'>,

    async save(address: string): Promise<void> {
      const state = states.get(address)
      if (state === 'saved') return toast('该视频已保存', 2000)
      if (state !== undefined) return
      states.set(address, 0)
      try {
        const { status, file } = await download(address, (received, total) => {
          states.set(address, total && Math.floor((received / total) * 100))
        })
        if (status !== 200) throw new Error(`status ${status}`)
        if (!(await saveToAlbum(file))) return void states.delete(address)
        states.set(address, 'saved')
        toast('保存成功', 2000)
      } catch {
        states.delete(address)
        toast('保存失败')
      }
    },
  }
}
