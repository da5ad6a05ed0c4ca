import type { EbookCatalogue, EbookChapter, EbookChapterDetail, EbookInfo } from '@/areas/courses/ebook/types'
import { get, Refuse, type Call } from '../../core'
import { soldCourse } from './catalogue'
import { ebookChapter, ebookChapters, type EbookNode } from './ebookChapters'
import { buyStatus } from '../shop/ownership'

function bookInfo(call: Call, id: number): EbookInfo {
  const book = soldCourse(id)
  const chapters = ebookChapters(id)
  if (!book || !chapters) throw new Refuse('电子书不存在或已下架')
  return {
    id,
    title: book.title,
    cover_img: book.cover_img,
    read_num: 3208,
    virtual_sale_num: 3208,
    node_num: chapters.reduce((sum, { children }) => sum + (children.length || 1), 0),
    effective_time: book.index % 8 === 2 ? '' : '购买后一年',
    buy_status: buyStatus(call, 'course', id),
  }
}

const row = ({ id, name, ebook_type, isTrial, shared, children }: EbookNode): EbookChapter => ({
  id,
  name,
  node_type: children.length ? 1 : 2,
  ebook_type,
  node_num: children.length || 1,
  try_num: isTrial ? 1 : 0,
  share_status: shared ? 1 : 0,
  lock_status: shared === 'yes' ? 1 : 0,
})

get('index', 'ebook/chapter_first', (call): EbookCatalogue => {
  const id = Number(call.required('id'))
  return { info: bookInfo(call, id), lists: ebookChapters(id)!.map(row) }
})

get('index', 'ebook/chapter_second', (call): EbookCatalogue => {
  const info = bookInfo(call, Number(call.required('course_id')))
  const folder = ebookChapter(Number(call.required('chapter_id')))
  if (folder?.course_id !== info.id) throw new Refuse('章节不存在')
  return { info: { ...info, chapter_name: folder.name }, lists: folder.children.map(row) }
})

const text = `
  <h3>生命体征正常值</h3>
  <p>体温：腋温 <span style="color: rgb(242, 84, 91)">36.0～37.0℃</span>，口温
    <span style="color: rgb(242, 84, 91)">36.3～37.2℃</span>。</p>
  <p>脉搏：成人 <span style="color: rgb(242, 84, 91)">60～100次/分</span>。</p>
  <p>呼吸：成人 <span style="color: rgb(242, 84, 91)">16～20次/分</span>。</p>
  <p>血压：收缩压 <span style="color: rgb(242, 84, 91)">90～139mmHg</span>，舒张压
    <span style="color: rgb(242, 84, 91)">60～89mmHg</span>。</p>
  <h3>静脉输液</h3>
  <p>成人滴速 <span style="color: rgb(242, 84, 91)">40～60滴/分</span>；儿童
    <span style="color: rgb(242, 84, 91)">20～40滴/分</span>；年老体弱、心肺疾病病人&lt;40滴/分。</p>
  <p>急性肺水肿时取 <span style="color: rgb(242, 84, 91)">端坐位，两腿下垂</span>，高流量吸氧
    <span style="color: rgb(242, 84, 91)">6～8L/min</span>，湿化瓶内加
    <span style="color: rgb(242, 84, 91)">20%～30%乙醇</span>。</p>`

/** The reply says "bought" for every chapter that can be read, also for shared ones and trials. */
function chapterInfo(call: Call): EbookChapterDetail {
  const chapter = ebookChapter(Number(call.required('id')))
  if (!chapter) throw new Refuse('章节不存在')
  const isOpen = chapter.isTrial || chapter.shared === 'yes' || buyStatus(call, 'course', chapter.course_id)
  const name = chapter.name
  if (chapter.ebook_type === 0)
    return { name, buy_status: isOpen ? 1 : 0, ebook_url: isOpen ? call.address('media/handout.pdf') : '' }
  return {
    name,
    buy_status: isOpen ? 1 : 0,
    free_status: 0,
    ebook_content: isOpen ? text : '',
    ebook_color: 'rgb(242, 84, 91)',
  }
}
get('index', 'ebook/info', call => ({ info: chapterInfo(call) }))
get('index', 'ebook/content', call => ({ info: chapterInfo(call) }))
