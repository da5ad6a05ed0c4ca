import { computed, onScopeDispose, ref } from 'vue'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { startRecording, type VoiceRecord } from '@/phone/recorder'

/** A finger that has moved up this far cancels the recording when it lets go. */
const farUpPx = 100
const someWayUpPx = 20

/** A shorter recording was a slip of the finger. */
const shortestMs = 1000

interface Talk {
  /** Where the finger touched the button, and how far it has moved up since, in px. */
  from: number
  rise: number
  isHeld: boolean
  /** Recording has begun. Before, the person may still be asked for the microphone. */
  isHeard: boolean
  stop(): void
}

/** Records while a button is held. `give` gets the record when it is let go, or when the longest time is over. */
export function useTalk(give: (record: VoiceRecord) => void) {
  const talk = ref<Talk>()
  const isDropped = ({ rise }: Talk) => rise > farUpPx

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
      if (said.duration < shortestMs) toast('录音时间太短')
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
  /** Cancels the recording: the touch was interrupted, or the chat is no longer seen. */
  function drop(): void {
    if (!talk.value?.isHeld) return
    talk.value.rise = Infinity
    end()
  }
  usePage().onHide(drop)
  onScopeDispose(drop)

  return {
    /** Shown over the page while the button is held. */
    title: computed(() => {
      if (!talk.value?.isHeld) return undefined
      const { rise, isHeard } = talk.value
      if (!isHeard) return '请稍候'
      if (rise > farUpPx) return '松开手指，取消发送'
      return rise > someWayUpPx ? '上划可取消' : '正在录音'
    }),
    begin,
    move(to: number): void {
      if (talk.value?.isHeld) talk.value.rise = talk.value.from - to
    },
    end,
    drop,
  }
}
