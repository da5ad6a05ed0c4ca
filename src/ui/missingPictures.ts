import drawing from './missingPicture.svg?inline'

/** Puts a quiet drawing in the place of every picture that does not arrive, instead of the browser's broken one. */
export function replaceMissingPictures(): void {
  const replace = ({ target }: Event) => {
    if (target instanceof HTMLImageElement && target.src !== drawing) target.src = drawing
  }
  // Such events don't rise from their picture: they are met on the way down.
  addEventListener('error', replace, true)
}
