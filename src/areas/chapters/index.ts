export { unsubmitted, type ProgressCopy } from './examCache'
