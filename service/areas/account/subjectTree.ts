import type { ExamSubject, SubjectCategory } from '@/ui/subjects/subjects'

const subject = (id: number, title: string): ExamSubject => ({ id, title })

/** The subjects of category 26 are called by its name and their own, as "事业单位-护理学". */
export const subjectTree: SubjectCategory[] = [
  {
    id: 1,
    title: '护理考试',
    children: [subject(11, '护士资格'), subject(12, '初级护师'), subject(13, '主管护师')],
  },
  {
    id: 2,
    title: '医师资格',
    children: [
      subject(21, '临床执业医师'),
      subject(22, '临床助理医师'),
      subject(23, '中医执业医师'),
      subject(24, '口腔执业医师'),
    ],
  },
  { id: 3, title: '药师资格', children: [subject(31, '执业西药师'), subject(32, '执业中药师')] },
  { id: 26, title: '事业单位', children: [subject(261, '护理学'), subject(262, '临床医学')] },
]

export const subjects = subjectTree.flatMap(category => category.children)
