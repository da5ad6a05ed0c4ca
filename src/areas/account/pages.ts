import { page, type AreaPages } from '@/ui/areaPages'

export const pages: AreaPages = {
  'pages/login/login': page(() => import('./signIn/LoginPage.vue')),
  'pages/login/login_phone': page(() => import('./signIn/PhoneBindingPage.vue')),
  'pages/login/selectProject': page(() => import('./signIn/SubjectPage.vue')),
  'pages/logintest/login': page(() => import('./signIn/MessagingTestPage.vue')),
  'pages/editPassWord/editPassWord': page(() => import('./signIn/PasswordPage.vue')),
  'pages/manage/manage': page(() => import('./settings/DeletionPage.vue')),
  'pages/tabbar/mine': page(() => import('./mine/MinePage.vue')),
  'pages/set/set': page(() => import('./settings/SettingsPage.vue')),
  'pages/fontsize/fontsize': page(() => import('./settings/FontSizePage.vue')),
  'pages/aboutMe/aboutMe': page(() => import('./settings/AboutPage.vue')),
  'pages2/userinfo/userinfo': page(() => import('./ProfilePage.vue')),
  'pages/feedback/feedback': page(() => import('./FeedbackPage.vue')),
  'pages/user_code/user_code': page(() => import('./RedeemPage.vue')),
  'pages/me/me': page(() => import('./OlderProfilePage.vue')),
}
