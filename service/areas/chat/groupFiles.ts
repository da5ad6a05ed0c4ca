import { perWorld } from '../../core'

interface StoredFile {
  /** 1 a picture, 2 a film, 3 anything else. */
  type: 1 | 2 | 3
  url: string
  filename: string
  /** When it was uploaded, in seconds. */
  time: number
}

const series = (count: number, name: string, picture: string) =>
  Array.from({ length: count }, (_, n) => [`${name}${n + 1}.png`, `${picture}-${n + 1}.png`] as const)

/** By name: what lies in the service's media. */
const files = [
  ['基础护理学思维导图（考前最后一遍看这张就够了）.png', 'mind-map.png'],
  ['心电图练习.png', 'question-ecg.png'],
  ['心脏的结构.png', 'question-heart.png'],
  ['臀大肌注射定位.png', 'question-injection.png'],
  ['体温单.png', 'question-temperature.png'],
  ['资格证样本.png', 'certificate.png'],
  ...series(8, '板书', 'cover'),
  ...series(3, '教材', 'book'),
  ...series(5, '课堂笔记', 'article'),
  ['静脉输液操作演示.mp4', 'lesson.mp4'],
  ['无菌技术讲义.pdf', 'handout.pdf'],
] as const

const typeOf = (file: string) => (file.endsWith('.png') ? 1 : file.endsWith('.mp4') ? 2 : 3)

/** The files of every class, the newest first: one came every ten hours. */
export const groupFiles = perWorld<StoredFile[]>(() =>
  files.map(([filename, file], n) => ({
    type: typeOf(file),
    url: `/service/media/${file}`,
    filename,
    time: Math.floor(Date.now() / 1000) - n * 36_000,
  })),
)
