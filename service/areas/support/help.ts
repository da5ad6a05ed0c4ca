import type { HelpAnswer } from '@/areas/support/help/types'
import { get, Refuse } from '../../core'

const categories = [
  { _id: 1, title: '账号与学习' },
  { _id: 2, title: '播放与下载' },
]

const problems: (HelpAnswer & { id: number; category_id: number })[] = [
  {
    category_id: 1,
    name: '换了手机，做题记录还在吗？',
    answer:
      '在的。做题记录、错题和笔记都跟着账号走：\n\n1. 在新手机上登录同一个手机号；\n2. 打开“学习”，下拉刷新。\n\n同一账号不能同时在两台手机上登录。',
  },
  {
    category_id: 1,
    name: '怎样更换考试科目？',
    answer: '点首页左上角的科目名称，选择新的科目。原来科目的做题记录会保留。',
  },
  { category_id: 1, name: '已经买了课程，为什么“学习”里看不到？请先确认登录的是购买时使用的手机号' },
  {
    category_id: 2,
    name: '视频播放卡顿或黑屏怎么办？',
    answer: '请按图片中的步骤切换播放模式，也可以先看演示视频。\n    设置 > 切换播放模式 > 普通模式',
    images: ['/service/media/cover-2.png', '/service/media/cover-3.png'],
    video: '/service/media/lesson.mp4',
  },
  {
    category_id: 2,
    name: '下载的课程在哪里看？',
    answer: '“我的”—“我的下载”。没有网络时也可以播放。',
  },
  {
    category_id: 2,
    name: '直播错过了可以看回放吗？',
    answer: '可以。直播结束后两小时内生成回放，在“直播列表”的“回放”中观看。',
  },
].map((problem, index) => ({ id: index + 1, ...problem }))

get('third', 'problem/index', () => ({ lists: categories }))

get('third', 'problem/search', call => {
  const [category, keyword] = [call.number('category_id'), call.text('keyword')]
  const found = problems.filter(({ category_id, name, answer = '' }) =>
    category ? category_id === category : `${name}${answer}`.includes(keyword),
  )
  return { lists: found.map(({ id, name }) => ({ id, name })) }
})

get('third', 'problem/info', call => {
  const info = problems.find(({ id }) => id === call.number('id'))
  if (!info) throw new Refuse('问题不存在')
  return { info }
})
