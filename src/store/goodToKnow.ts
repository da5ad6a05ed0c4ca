import { refusalSaying, type Refusal, type Reply } from '@/request'

/** In place of an answer that doesn't come, or can't be read. */
export const untold = refusalSaying('')

/**
 * Asks for what is only good to know before somebody's work is sent, such as the answers from their other phones. Their one
 * tap is enough: an answer that gets lost is asked for once more, and then the work goes without it. `ask` has to give up
 * after ten seconds, as with `briefly`. `asked`: it has been asked for already.
 */
export const goodToKnow = async <Answer>(
  ask: () => Promise<Reply<Answer>>,
  asked = ask(),
): Promise<Answer | Refusal> => (await asked) ?? (await ask()) ?? untold
