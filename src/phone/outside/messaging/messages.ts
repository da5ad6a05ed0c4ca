import { MessagingFailure, refused } from './failures'
import type { ImGroupMember, ImGroupProfile } from './records'

/** What a message holds, by its type. */
export interface ImPayloads {
  TIMTextElem: {
    text: string
    /** The members who are mentioned. */
    atUserList?: string[]
  }
  TIMImageElem: { imageInfoArray: { imageUrl: string }[] }
  TIMVideoFileElem: {
    remoteVideoUrl: string
    /** "" when there is none. */
    snapshotUrl: string
  }
  TIMFileElem: { fileUrl: string; fileName: string }
  TIMSoundElem: { remoteAudioUrl: string; second: number }
  TIMGroupTipElem: ImGroupTip
  TIMCustomElem: object
  GroupSystemNoticePayload: ImGroupTip
}

/** Something happened in a group. */
export interface ImGroupTip {
  /**
   * 1 members joined, 2 and 3 somebody left, 4 and 5 an admin was made and unmade, 6 the group's profile changed, 7 and
   * 20 a member's record; in a system notice 9 and 10 for admins.
   */
  operationType: number
  /** The member who did it. */
  operatorID?: string
  userIDList?: string[]
  memberList?: Pick<ImGroupMember, 'userID' | 'nick' | 'nameCard'>[]
  /** Only what has changed. */
  newGroupProfile?: Partial<Pick<ImGroupProfile, 'introduction' | 'notification'>> & {
    groupName?: string
    muteAllMembers?: boolean | number
  }
  groupProfile?: {
    groupName?: string
    name?: string
    /** Whose record has changed. */
    to?: string
  }
}

export type ImMessageType = keyof ImPayloads

/** Type and payload of a message: what somebody writes, or hands on. */
export type ImContent<T extends ImMessageType = ImMessageType> = {
  [K in T]: { type: K; payload: ImPayloads[K] }
}[T]

interface Envelope {
  ID: string
  conversationID: string
  /** "out" for the own ones. */
  flow: 'in' | 'out'
  from: string
  /** A user, or a group. */
  to: string
  nick: string
  /** The sender's name in the group. */
  nameCard: string
  avatar: string
  /** In seconds, as the service and as the sending device have it. */
  time: number
  clientTime: number
  /** Of two messages in one second, the later one has the higher. */
  sequence: number
  isRevoked: boolean
}

export type ImMessage<T extends ImMessageType = ImMessageType> = Envelope & ImContent<T>

/** In `atUserList`: every member is meant. */
export const everybody = '__kImSDK_MesssageAtALL__'

/** What somebody wrote, "" when it was no text. */
export const textOf = ({ type, payload }: ImContent) => (type === 'TIMTextElem' ? payload.text : '')

/** What happened in a group, when a message tells of that. */
export const tipOf = ({ type, payload }: ImContent) =>
  type === 'TIMGroupTipElem' || type === 'GroupSystemNoticePayload' ? payload : undefined

/** Whether an address stands for a file that only this phone has, and only until the app ends. */
export const isOnPhone = (address: string) => address.startsWith('blob:')

export async function fileAt(address: string): Promise<Blob> {
  try {
    return await (await fetch(address)).blob()
  } catch {
    throw new MessagingFailure(refused, '文件已不在手机上，请重新选择')
  }
}

/** The same content. If it has a file, `place` gives the file's new address. */
export async function placeFile(
  content: ImContent,
  place: (address: string) => Promise<string>,
): Promise<ImContent> {
  const { type, payload } = content
  switch (type) {
    case 'TIMImageElem': {
      const pictures = payload.imageInfoArray.map(async ({ imageUrl }) => ({
        imageUrl: await place(imageUrl),
      }))
      return { type, payload: { imageInfoArray: await Promise.all(pictures) } }
    }
    case 'TIMVideoFileElem':
      return { type, payload: { ...payload, remoteVideoUrl: await place(payload.remoteVideoUrl) } }
    case 'TIMSoundElem':
      return { type, payload: { ...payload, remoteAudioUrl: await place(payload.remoteAudioUrl) } }
    case 'TIMFileElem':
      return { type, payload: { ...payload, fileUrl: await place(payload.fileUrl) } }
    default:
      return content
  }
}

/** For a message that may have to be sent again. */
export const newMessageID = (userID: string) =>
  `${userID}-${Date.now()}-${crypto.getRandomValues(new Uint32Array(1))[0]!.toString(36)}`
