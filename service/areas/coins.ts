import { get } from '../core'

/** What is paid with coins on iPhones. */
get('index', 'index/apple_pay_status', () => ({ chapter_ios_pay: 'on' }))
