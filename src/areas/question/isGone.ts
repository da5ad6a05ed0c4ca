import { failed, isDone, type Reply } from '@/request'

/**
 * Whether something that was to be deleted is gone, by the reply. A failure is told only if it is still there: the reply
 * may be lost, or another phone have been quicker.
 */
export const isGone = async (reply: Reply<unknown>, isStillThere: () => Promise<boolean>) =>
  !failed(reply) || !(await isStillThere()) || isDone(reply)
