import { page, type AreaPages } from '@/ui/areaPages'

export const pages: AreaPages = {
  'pages/login/login': page(() => import('./signIn/LoginPage.vue')),
  'pages/login/login_phone': page(() => import('./signIn/PhoneBindingPage.vue')),
  'pages/login/selectProject': page(() => import('./signIn/SubjectPage.vue')),
  'pages/logintest/login': page(() => import('./signIn/MessagingTestPage.vue')),
  'pages/editPassWord/editPassWord': page(() => import('./signIn/PasswordPage.vue')),
  'pages/manage/manage': page(() => import('./DeletionPage.vue')),
  'pages/tabbar/mine': page(() => import('./MinePage.vue')),
}
