export { default as DailyDoneDialog } from './DailyDoneDialog.vue'
export { default as StudyPlan } from './plan/StudyPlan.vue'
export { default as TodayEntry } from './TodayEntry.vue'
