/** What a person fills in to register for contracts. */
export interface Application {
  username: string
  id_card: string
  mobile: string
  /** The SMS code that proves the number. */
  code: string
}

/** A sent application. The service may leave out any field. */
export interface Applicant extends Partial<Omit<Application, 'code'>> {
  /** 0: under review, 1: refused, 2: approved. */
  status: number
  /** Why it was refused. */
  verify_reason?: string
}

/** As whom the person is registered. */
export interface Identity {
  /** 1: a teacher, 2: a student. */
  type: number
  /** 2: approved; below 0: cancelled. */
  status: number
}

export interface Contract {
  id: number
  classes_name: string
  contract_no: string
  /** The other party: for teachers the student, for students the person in charge. */
  username: string
  mobile: string
  /** 0 to 4, see `states`. Each state has its own date below. */
  status: number
  create_time?: string
  first_time?: string
  sign_time?: string
  second_time?: string
  invalid_time?: string
}

export interface ContractUser {
  avatar?: string
  username: string
  mobile: string
}

export interface ContractsReply {
  info?: ContractUser | null
  lists?: Contract[]
  total_page?: number
}
