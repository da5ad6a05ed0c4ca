/** Who signs contracts, as they say it themselves. */
export interface Application {
  username: string
  id_card: string
  mobile: string
  /** The SMS code that proves the number. */
  code: string
}

/** The same once it was sent. Anything in it may be missing. */
export interface Applicant extends Partial<Omit<Application, 'code'>> {
  /** 0: under review, 1: refused, 2: approved. */
  status: number | string
  /** Why it was refused. */
  verify_reason?: string
}

/** What somebody is to the contract site. */
export interface Identity {
  /** 1: a teacher, 2: a student. */
  type: number | string
  /** 2: approved; below 0: cancelled. */
  status: number | string
}

export interface Contract {
  id: number | string
  classes_name: string
  contract_no: string
  /** The other side: the student to a teacher, who is in charge to a student. */
  username: string
  mobile: string
  /** 0 to 4, see `states`; each has a date of its own. */
  status: number | string
  create_time?: string
  first_time?: string
  sign_time?: string
  second_time?: string
  invalid_time?: string
}

/** Whose contracts they are. */
export interface ContractUser {
  avatar?: string
  username: string
  mobile: string
}

export interface ContractsReply {
  info?: ContractUser | null
  lists?: Contract[]
  total_page?: number | string
}
