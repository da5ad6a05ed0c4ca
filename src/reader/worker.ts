import PdfWorker from 'pdfjs-dist/legacy/build/pdf.worker.min.mjs?worker'

/** Takes documents apart. It starts before the code that it works for is there: phones need a second for each. */
export const worker = new PdfWorker()
