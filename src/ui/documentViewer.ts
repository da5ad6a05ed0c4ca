import { settings } from '@/utils/settings'

/** The web page that shows a document, such as a PDF, which browsers on phones don't show by themselves. */
export function documentViewer(file: string): string {
  return `${new URL(settings.handoutViewer, location.href).href}?file=${encodeURIComponent(file)}`
}
