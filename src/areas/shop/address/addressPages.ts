import type { modal } from '@/phone/overlays'
import type { Route } from '@/phone/pages'

/** What differs between the newer and the older pages for addresses. */
export interface AddressPages {
  makeDefault: string
  removal: Parameters<typeof modal>[0]
  /** The toasts after it has worked. */
  done?: { makeDefault: string; remove: string }
  /** The page that adds and changes addresses; by default `AddressSheet` does. */
  editor?: Route
  form: FormSettings
}

/** The texts and rules of the form for an address. The service checks it in any case. */
export interface FormSettings {
  region: { name: string; none: string; between: string }
  /** The button's text and the toast, for a new address and for a changed one. */
  save: readonly [added: string, changed: string]
  done: readonly [added: string, changed: string]
  /** The longest name of a receiver. */
  nameLimit?: number
  /** The app checks the form before it is sent. */
  checks?: boolean
}

export const addressPages = {
  newer: {
    makeDefault: '设为默认',
    removal: { title: '确定删除此地址吗？' },
    done: { makeDefault: '设置成功！', remove: '地址删除成功！' },
    form: {
      region: { name: '地区', none: '请选择你的地区', between: ' - ' },
      save: ['保存', '保存'],
      done: ['地址添加成功！', '地址修改成功！'],
      nameLimit: 6,
      checks: true,
    },
  },
  older: {
    makeDefault: '设为默认地址',
    removal: { content: '确定删除地址吗' },
    editor: 'pages1/index/goodsDetail/addressedit',
    form: {
      region: { name: '地址', none: '请选择地址', between: '-' },
      save: ['保\u2002\u2002存', '确 认 修 改'],
      done: ['保存成功', '修改成功'],
    },
  },
} satisfies Record<string, AddressPages>
