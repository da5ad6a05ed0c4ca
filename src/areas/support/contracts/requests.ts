import { api, cm, post } from '@/request'
import type { Applicant, Application, ContractsReply, Identity } from './types'

export const identity = () => cm<{ info?: Identity | null } | null>(api.contractIndex)

export const checkPassword = (password: string) => post(api.contractPassword, { password })

export const sendCode = (mobile: string) => post(api.contractSmsAction, { mobile })

const registers = { staff: api.contractStaff, student: api.contractStudent }

export type Role = keyof typeof registers

export const applicant = (role: Role) => cm<{ info?: Applicant | null } | null>(registers[role])

/** Without `told` the page itself shows the reason of a refusal. */
export const apply = (role: Role, application: Application, told: boolean) =>
  post(registers[role], application, { showToast: told })

const lists = { staff: api.contractStaffList, student: api.contractStudentList }

export const contracts = (role: Role, asked: { page: number; type: number; keyword?: string }) =>
  cm<ContractsReply | null>(lists[role], asked)
