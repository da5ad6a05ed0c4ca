export { unsubmitted, type ProgressCopy } from './examCache'
export { default as ChapterRow } from './lists/ChapterRow.vue'
export { default as ModeChooser } from './ModeChooser.vue'
export { mode, type Mode } from './modes'
