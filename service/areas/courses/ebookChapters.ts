import { soldCourse } from './catalogue'

/** A chapter of an e-book, or a folder that holds chapters. */
export interface EbookNode {
  id: number
  course_id: number
  name: string
  /** 0 a PDF, 1 rich text. */
  ebook_type: number
  /** People who have not bought the book may read it. */
  isTrial: boolean
  /** Opened by a friend's tap on a shared link: "no" as long as nobody has. */
  shared?: 'yes' | 'no'
  children: EbookNode[]
}

type Sketch = [
  name: string,
  form: 'pdf' | 'text' | Sketch[],
  more?: { isTrial?: true; shared?: 'yes' | 'no' },
]

const sketches: Sketch[] = [
  [
    '第一章 基础护理',
    [
      ['无菌技术操作原则', 'pdf', { isTrial: true }],
      ['生命体征正常值速记', 'text', { isTrial: true }],
      ['静脉输液与输血', 'text'],
      ['给药与注射部位', 'pdf', { shared: 'yes' }],
    ],
    { isTrial: true },
  ],
  ['考前必背100条', 'text', { isTrial: true }],
  ['第二章 内科护理', [['循环系统疾病', 'text']]],
  ['急救药品速查表', 'pdf', { shared: 'no' }],
  ['考场用时安排', 'text', { shared: 'yes' }],
]

function chapters(course_id: number, rows: Sketch[], parent = course_id): EbookNode[] {
  return rows.map(([name, form, { isTrial = false, shared } = {}], index) => {
    const id = parent * 10 + index + 1
    const children = Array.isArray(form) ? chapters(course_id, form, id) : []
    return { id, course_id, name, ebook_type: form === 'text' ? 1 : 0, isTrial, shared, children }
  })
}

/** The chapters of an e-book. Undefined if the course is something else. */
export function ebookChapters(course_id: number): EbookNode[] | undefined {
  return soldCourse(course_id)?.type === 7 ? chapters(course_id, sketches) : undefined
}

/** Each id is that of what is above it (book, folder, chapter) and one more digit. */
export function ebookChapter(id: number): EbookNode | undefined {
  const above = Math.floor(id / 10)
  const siblings = ebookChapters(above) ?? ebookChapters(Math.floor(above / 10))?.flatMap(row => row.children)
  return siblings?.find(chapter => chapter.id === id)
}
