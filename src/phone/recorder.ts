/** What somebody has said. */
export interface VoiceRecord {
  file: Blob
  /** In ms. */
  duration: number
}

export interface Recording {
  /** What was said until `stop`, or until the time was over. The microphone is off by then. */
  readonly record: Promise<VoiceRecord>
  stop(): void
}

/** Every phone plays the first; some browsers can't write it. */
const kinds = ['audio/mp4', 'audio/webm']

/**
 * Records for so many ms at most. It may have to ask for the microphone first, and is rejected when there is none or the
 * person refuses. Whoever doesn't want the recording any more by then stops it.
 */
export async function startRecording(longestMs = 60_000): Promise<Recording> {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: { channelCount: 1 } })
  const mimeType = kinds.find(kind => MediaRecorder.isTypeSupported(kind))
  const recorder = new MediaRecorder(stream, { mimeType, audioBitsPerSecond: 192_000 })
  const pieces: Blob[] = []
  const begun = Date.now()
  const stop = () => {
    if (recorder.state !== 'inactive') recorder.stop()
  }
  const timer = setTimeout(stop, longestMs)

  const record = new Promise<VoiceRecord>(ended => {
    recorder.ondataavailable = ({ data }) => pieces.push(data)
    recorder.onstop = () => {
      clearTimeout(timer)
      for (const track of stream.getTracks()) track.stop()
      const duration = Math.min(Date.now() - begun, longestMs)
      ended({ file: new Blob(pieces, { type: recorder.mimeType }), duration })
    }
  })
  recorder.start()
  return { record, stop }
}
