import { onScopeDispose, ref } from 'vue'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'

/** Plays one voice message at a time. With `playsOn` it plays on when another page covers the chat. */
export function useVoice(playsOn: boolean) {
  const player = new Audio()
  /** The id of the message that is playing. */
  const playing = ref<string>()

  function stop(): void {
    playing.value = undefined
    player.pause()
  }
  player.onpause = player.onended = () => player.paused && (playing.value = undefined)
  if (!playsOn) usePage().onHide(stop)
  onScopeDispose(stop)

  return {
    playing,
    stop,
    /** Plays a message, or stops it if it is playing. */
    async toggle(ID: string, address: string): Promise<void> {
      if (playing.value === ID) return stop()
      playing.value = ID
      player.src = address
      try {
        await player.play()
      } catch {
        if (playing.value !== ID) return // another one was chosen meanwhile
        playing.value = undefined
        toast('语音播放失败')
      }
    },
  }
}
