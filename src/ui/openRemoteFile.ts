import { openFile } from '@/phone/files'
import { download } from '@/phone/network'
import { toast } from '@/phone/overlays'
import { atWork } from './atWork'

/** Downloads a file that somebody has uploaded, and opens it with the phone's app for such files. */
export const openRemoteFile = atWork(async (address: string, name: string) => {
  try {
    const { status, file } = await download(address)
    if (status !== 200) throw new Error(`status ${status}`)
    openFile(file, name)
  } catch {
    toast('失败请重新下载')
  }
}, '下载中...')
