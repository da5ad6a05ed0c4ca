import { page, type AreaPages } from '@/ui/areaPages'

export const pages: AreaPages = {
  'pages1/groupChat/groupChat': page(() => import('./screen/GroupChatPage.vue')),
  'pages1/SingleChat/SingleChat': page(() => import('./screen/SingleChatPage.vue')),
  'pages1/groupInfo/groupInfo': page(() => import('./group/GroupPage.vue')),
  'pages1/groupInfo/groupFiles': page(() => import('./group/FilesPage.vue')),
  'pages1/groupInfo/selectPepol': page(() => import('./group/MembersPage.vue')),
  'pages1/userInfo/userInfo': page(() => import('./group/MemberPage.vue')),
  'pages1/sessionList/index': page(() => import('./list/ChatsPage.vue')),
  'pages1/groupChat/privateChat': page(() => import('./linked/PersonPage.vue')),
  'pages1/groupChat/groupNotice': page(() => import('./linked/NoticePage.vue')),
}
