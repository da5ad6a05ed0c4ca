import { onScopeDispose, ref } from 'vue'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'

/** Plays one voice at a time. With `playsOn` it goes on when another page covers the chat. */
export function useVoice(playsOn: boolean) {
  const player = new Audio()
  /** Id of the message that is heard now. */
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
    /** Plays a message, or stops it when it is the one that is heard. */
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
