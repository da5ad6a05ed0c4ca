export { default as DiscussBox } from './DiscussBox.vue'
export { default as FriendNoteEditor } from './FriendNoteEditor.vue'
export { default as FriendNotes } from './FriendNotes.vue'
export type { FriendNote, FriendNotesReply, FriendReply } from './types'
