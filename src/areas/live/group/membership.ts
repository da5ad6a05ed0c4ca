import { messaging, type MessagingClient, type MessagingFailure } from '@/phone/outside/messaging'
import { growingWait } from '@/utils/growingWait'

export type Entry = Awaited<ReturnType<MessagingClient['joinGroup']>>

/** Somebody, such as a page, needs the user to be in a group. */
export interface Stay {
  /** Joins once more, because the service may have put the user out meanwhile. Ends when there is an answer. */
  renew(): Promise<void>
  /** The group is left when nobody else stays in it. */
  end(): void
}

const retryAfterMs = 5000

/**
 * Whether the user is in a group is kept as it is wanted, over lost replies and whatever overtakes what. A request that
 * ends after the wish has changed may have undone what was asked since: the present wish is asked for once more.
 */
class Membership {
  readonly stays = new Set<(entry: Entry) => void>()
  #again = 0
  readonly #wait = growingWait()

  constructor(private readonly groupID: string) {}

  ask(): Promise<void> {
    this.#wait.reset()
    return this.#try()
  }

  async #try(): Promise<void> {
    clearTimeout(this.#again)
    const account = messaging.userID
    if (!account) return // The client asks when it is signed in.
    const isSameUser = () => messaging.userID === account
    this.#again = window.setTimeout(() => isSameUser() && void this.#try(), this.#wait.next(retryAfterMs))

    const isWanted = this.stays.size > 0
    const answer = isWanted ? messaging.joinGroup(this.groupID) : messaging.quitGroup(this.groupID)
    const [outcome] = await Promise.allSettled([answer])
    if (!isSameUser()) return
    if (isWanted !== this.stays.size > 0) return this.ask()

    if (outcome.status === 'fulfilled') {
      clearTimeout(this.#again)
      for (const entered of this.stays) entered(outcome.value as Entry)
    } else if (!isWanted && (outcome.reason as MessagingFailure).code) {
      clearTimeout(this.#again) // Owners can't leave.
    }
  }
}

const memberships = new Map<string, Membership>()

messaging.on('ready', () => {
  for (const membership of memberships.values()) if (membership.stays.size) void membership.ask()
})

/** Keeps the user in the group of a live room until the stay ends; `entered` hears of each time they have come in. */
export function stayIn(groupID: string, entered: (entry: Entry) => void): Stay {
  const membership = memberships.get(groupID) ?? new Membership(groupID)
  memberships.set(groupID, membership)
  const heard = (entry: Entry) => entered(entry)
  membership.stays.add(heard)
  void membership.ask()
  return {
    renew: () => membership.ask(),
    end() {
      if (membership.stays.delete(heard) && !membership.stays.size) void membership.ask()
    },
  }
}
