import type { Article, ArticlePage, NewsCategory } from '@/areas/home/news/types'
import { timeFormat } from '@/utils/dates'
import { get, paged } from '../../core'

const categories: NewsCategory[] = [
  { id: 0, name: '推荐' },
  { id: 1, name: '考试动态' },
  { id: 2, name: '备考经验' },
  { id: 3, name: '行业新闻' },
  { id: 4, name: '政策解读' },
]

/** Title and first words, by category. */
const headlines: Record<number, [title: string, subtitle: string][]> = {
  0: [
    [
      '2026年护士执业资格考试报名时间公布',
      '网上报名自12月中旬开始，现场确认请带齐学历证明与实习证明，逾期不予补办',
    ],
    ['夜班后怎么复习？三位考生的时间表', '把一天拆成四个二十分钟，通勤、午休、交班前后都能用上'],
    ['急性心肌梗死的护理要点，一张图记住', '疼痛、心电图、溶栓时间窗：考试最爱问的三处'],
    ['主管护师人机对话考试的操作流程', '考前三十分钟入场，先做操作演示再开始计时'],
    ['用药护理：胰岛素注射的七个易错点', '部位轮换、针头停留时间、混合抽吸的先后顺序'],
    ['今年的考试大纲有哪些变化', '社区护理的比重上升，中医护理只考基础概念'],
    ['考前一个月，题库应该怎么刷', '先错题、再真题、最后整套模拟，顺序不要颠倒'],
    ['准考证打印入口开通后的注意事项', '核对姓名、证件号与考点，多打印一份备用'],
    ['护理程序五个步骤的记忆口诀', '评估、诊断、计划、实施、评价，一句话串起来'],
    ['静脉输液速度的计算，两个公式就够', '已知滴数求时间，已知时间求滴数'],
    ['无菌技术操作中最常见的扣分项', '从打开无菌包到戴手套，逐步对照'],
    ['儿科用药剂量换算练习', '按体重、按体表面积各练五题'],
    ['产后出血的判断与处理', '先看宫缩，再查软产道'],
    ['老年患者跌倒的预防措施', '环境、鞋子、用药时间，一样都不能少'],
    ['如何看懂血气分析报告', '三步判断酸碱失衡的类型'],
    ['考试当天带什么，不带什么', '身份证、准考证、外套，手机交给监考老师保管'],
  ],
  1: [
    ['各省考点联系电话汇总', '报名与现场确认遇到问题时先看这里'],
    ['初级护师与护士资格的报考条件对比', '学历、年限与注册要求一表看清'],
  ],
  2: [
    ['从四十分到及格线，我用了九十天', '一位急诊科护士的备考记录'],
    ['带娃备考：把错题本贴在冰箱上', '碎片时间比想象的多'],
  ],
  3: [['“互联网＋护理服务”试点再扩围', '更多城市的患者可以在家换药、换管']],
  4: [],
}

const day = 86_400

function articlesOf(category: number): Article[] {
  const now = Date.now() / 1000
  return (headlines[category] ?? []).map(([title, subtitle], index) => ({
    id: category * 100 + index + 1,
    title,
    subtitle,
    cover_img: `/service/media/article-${(index % 5) + 1}.png`,
    publish_time: timeFormat(now - index * day, 'MM/dd'),
    publish_date: timeFormat(now - index * day, 'yyyy-MM-dd'),
    hits: 4200 - index * 173,
    top: category === 0 && index < 7 ? 1 : 0,
  }))
}

get('index', 'information/category', () => ({ list: categories }))
get('index', 'information/list', (call): ArticlePage => {
  const { rows, more } = paged(call, articlesOf(call.number('cate_id')), 15)
  return { list: rows, more }
})
