import { siteOf } from '@/utils/settings'

const viewer = () => siteOf('handoutViewer')

/** The web page that shows a document, such as a PDF, which browsers on phones don't show by themselves. */
export function documentViewer(file: string): string {
  return `${viewer()}?file=${encodeURIComponent(file)}`
}

export const isDocumentViewer = ({ href }: URL): boolean => href.startsWith(`${viewer()}?`)
