import type { Goods, StudiedGoods } from '@/areas/shop'
import { get } from '../../core'
import { sells, type Ref, type Sale } from './sold'

/** What comes by post. */
interface Product extends Sale {
  /** 3 a book, 4 a paper; others stand on no shelf of their own. */
  type?: 3 | 4
  badge_type: number
  sale_num: number
}

type Sketch = [id: number, title: string, cover: string, price: string, more?: Partial<Product>]

const edition = (id: number, name: string, price: string, cover: string) => {
  const original_price = (Number(price) * 1.5).toFixed(2)
  const cover_img = `/service/media/${cover}.png`
  return { id, name, price, original_price, cover_img, status: 1, inventory_num: 200 }
}

const addOns: Ref[] = [
  ['product', 402],
  ['course', 11010],
]

const sketches: Sketch[] = [
  [
    43,
    '护士执业资格考试一本通',
    'book-3',
    '59.00',
    {
      type: undefined,
      addOns,
      specs: [
        edition(1, '平装版', '59.00', 'book-3'),
        edition(2, '精装版', '79.00', 'book-1'),
        { ...edition(3, '签名版', '99.00', 'book-2'), status: 0, inventory_num: 0 },
      ],
    },
  ],
  [301, '考试指导用书（2026版）', 'book-1', '68.00', { addOns, frees: [['course', 701]] }],
  [
    302,
    '随身记：必背考点1000条',
    'book-2',
    '39.00',
    { addOns, specs: [edition(1, '口袋版', '39.00', 'book-2'), edition(2, '大字版', '52.00', 'book-3')] },
  ],
  [303, '护理学基础图解', 'book-3', '68.00', { addOns, composes: [303, 304, 305] }],
  [304, '护理学基础图解+随身记', 'book-2', '98.00', { type: undefined }],
  [305, '护理学基础全套（六册）', 'book-1', '328.00', { type: undefined }],
  [401, '模拟试卷三套（含答题卡）', 'paper-1', '29.00'],
  [402, '历年真题试卷汇编', 'paper-1', '45.00'],
  [411, '高频考点手册', 'paper-1', '25.00'],
  [412, '速记口诀卡片', 'paper-1', '19.00'],
  [501, '护考通关三件套', 'book-1', '128.00', { type: undefined }],
  [502, '历年真题精析（纸质版）', 'book-2', '49.00', { type: undefined }],
  [503, '考前五套密卷', 'paper-1', '39.00', { type: undefined }],
  [601, '考点便签本', 'gift-1', '2.00', { type: undefined }],
  [602, '护士表', 'gift-2', '59.00', { type: undefined }],
  [603, '急救技能训练包', 'gift-3', '268.00', { type: undefined }],
]

const products = new Map(
  sketches.map(([id, title, cover, price, more], index): [number, Product] => [
    id,
    {
      id,
      title,
      type: id < 400 ? 3 : 4,
      cover_img: `/service/media/${cover}.png`,
      price,
      original_price: (Number(price) * 1.5).toFixed(2),
      label: ['考点全覆盖', '名师主编', '正版现货'].slice(0, 1 + (index % 3)),
      badge_type: [1, 2, 0, 0, 0][index % 5]!,
      sale_num: 12345 - index * 389,
      isPosted: true,
      ...more,
    },
  ]),
)

sells('product', {
  find: (_call, id) => products.get(id),
  give: () => {}, // it is sent
  scenes: [2, 4],
})

/** As they stand on a shelf. Books and papers can be bought again: nobody has them. */
export const productRow = (id: number): Goods & { title: string } => {
  const { type, title, cover_img, price, original_price, label, badge_type, sale_num, specs, composes } =
    products.get(id)!
  return {
    ...{ id, type, title, cover_img, price, original_price, badge_type, sale_num },
    label: label ?? [],
    buy_status: 0,
    compose: specs || composes ? 1 : 0,
  }
}

export const books = () => [301, 302, 303].map(productRow)
export const papers = () => [401, 402].map(productRow)

/** How much of each is sold already, in per cent. */
const soldOut = new Map([
  [501, 35],
  [502, 0],
  [503, 78],
])

/** The older lists give no type for what comes by post. */
const untyped = ({ type, ...row }: ReturnType<typeof productRow>): StudiedGoods => row

export const scarceGoods = () =>
  [...soldOut].map(([id, sold]) => {
    return { ...untyped(productRow(id)), sham_num: sold, sham_rate: sold, buy_num: 100 - sold }
  })

export const shelfBanners = [1, 3, 4].map(number => ({ image: `/service/media/banner-${number}.png` }))

get('index', 'product/index', () => ({
  banner: shelfBanners,
  lists: [...[...books(), ...papers()].map(untyped), ...scarceGoods()],
}))
