import { worker } from './worker'
import { getDocument, GlobalWorkerOptions, type PDFDocumentProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'

export type Pdf = PDFDocumentProxy

GlobalWorkerOptions.workerPort = worker

/** `tell` hears how much has come, from 0 to 1. */
export async function openPdf(url: string, tell: (share: number) => void): Promise<Pdf> {
  const loading = getDocument({
    url,
    cMapUrl: '/pdf/cmaps/',
    standardFontDataUrl: '/pdf/standard_fonts/',
    wasmUrl: '/pdf/wasm/',
    isEvalSupported: false,
  })
  loading.onProgress = ({ loaded, total }: { loaded: number; total: number }) => tell(loaded / total || 0)
  return loading.promise
}
