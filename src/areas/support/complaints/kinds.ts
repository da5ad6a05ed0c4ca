import { navigateTo } from '@/phone/pages'
import { storage } from '@/phone/storage'
import * as requests from './requests'
import type { Report } from './types'

declare module '@/phone/storage' {
  interface StoredValues {
    /** The complaint that was opened last. */
    complaintDetail: Report
  }
}

/** The two kinds of reports. Each has types to choose from, and a list of earlier reports. */
export const kinds = [
  {
    title: '我要投诉',
    describe: '针对老师或班主任等工作人员提出投诉',
    /** The short name, for lists. */
    name: '投诉',
    typeName: '投诉类型',
    types: requests.complaintTypes,
    send: requests.complain,
    list: requests.complaints,
    open(report: Report): void {
      storage.set('complaintDetail', report)
      navigateTo('pages2/complaint/detail')
    },
  },
  {
    title: '建议反馈',
    describe: '针对APP的使用需要帮助或提出建议',
    name: '反馈',
    typeName: '反馈类型',
    types: requests.adviceTypes,
    send: requests.advise,
    list: requests.feedbacks,
    open({ _id: id, advice_name }: Report): void {
      navigateTo('pages2/complaint/detail1', { id, advice_name })
    },
  },
] as const

export type ReportKind = (typeof kinds)[number]
