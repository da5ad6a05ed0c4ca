import { computed, onScopeDispose, ref } from 'vue'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { startRecording, type VoiceRecord } from '@/phone/recorder'

/** A finger that has risen so many px above where it began throws away what was said. */
const farUp = 100
const someWayUp = 20

/** In ms. Less is a slip of the finger. */
const shortest = 1000

interface Talk {
  /** Where the finger began, and how far it has risen since: in px. */
  from: number
  rise: number
  isHeld: boolean
  /** It lasts until the person has answered whether the microphone may be used. */
  isHeard: boolean
  stop(): void
}

/** What somebody says while they hold a button. `give` gets it when they let go, or when the time is over. */
export function useTalk(give: (record: VoiceRecord) => void) {
  const talk = ref<Talk>()
  const isDropped = ({ rise }: Talk) => rise > farUp

  async function begin(from: number): Promise<void> {
    if (talk.value) return
    talk.value = { from, rise: 0, isHeld: true, isHeard: false, stop() {} }
    const mine = talk.value
    try {
      const { record, stop } = await startRecording()
      mine.isHeard = true
      mine.stop = stop
      if (!mine.isHeld) stop()
      const said = await record
      if (isDropped(mine)) return
      if (said.duration < shortest) toast('录音时间太短')
      else give(said)
    } catch {
      if (!isDropped(mine)) toast('无法录音，请允许使用麦克风', 2000)
    } finally {
      talk.value = undefined
    }
  }

  function end(): void {
    if (!talk.value) return
    talk.value.isHeld = false
    talk.value.stop()
  }
  /** The finger is lost, or the chat no longer seen. */
  function drop(): void {
    if (!talk.value?.isHeld) return
    talk.value.rise = Infinity
    end()
  }
  usePage().onHide(drop)
  onScopeDispose(drop)

  return {
    /** Stands over the page while the button is held. */
    title: computed(() => {
      if (!talk.value?.isHeld) return undefined
      const { rise, isHeard } = talk.value
      if (!isHeard) return '请稍候'
      if (rise > farUp) return '松开手指，取消发送'
      return rise > someWayUp ? '上划可取消' : '正在录音'
    }),
    begin,
    move(to: number): void {
      if (talk.value?.isHeld) talk.value.rise = talk.value.from - to
    },
    end,
    drop,
  }
}
