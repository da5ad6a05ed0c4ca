import { ref } from 'vue'
import { openOutside } from '@/phone/outside/links'
import { toast } from '@/phone/overlays'
import { navigateTo } from '@/phone/pages'
import { documentViewer } from '@/ui/documentViewer'
import { openRemoteFile } from '@/ui/openRemoteFile'
import { webAddress } from '@/ui/openTarget'
import type { ClassFile } from './requests'

const pictures = ['png', 'gif', 'jpg', 'jpeg']

/** The ways to show a file: pictures over the page, documents in a page, any other by the phone itself. */
export function useFiles() {
  const picture = ref<string>()

  async function show(file: ClassFile): Promise<void> {
    if (!webAddress(file.url)) return toast('文件地址无效')
    if (file.imagetype === 'pdf') navigateTo('pages1/web_view/web_view', { urls: documentViewer(file.url) })
    else if (pictures.includes(file.imagetype)) picture.value = file.url
    else await openRemoteFile(file.url, file.filename)
  }

  return { picture, show }
}

/** Hands the file's address to the phone's browser, which keeps it. */
export function downloadFile({ url }: ClassFile): void {
  if (webAddress(url)) openOutside(url)
  else toast('文件地址无效')
}
