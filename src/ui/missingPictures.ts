import drawing from './missingPicture.svg?inline'

/** Puts a quiet drawing in the place of every picture that does not arrive, instead of the browser's broken one. */
export function replaceMissingPictures(): void {
  const replace = ({ target }: Event) => {
    if (!(target instanceof HTMLImageElement) || target.src === drawing) return
    target.dataset.lost = target.src
    target.src = drawing
  }
  const askAgain = () => {
    for (const picture of document.querySelectorAll<HTMLImageElement>('img[data-lost]'))
      if (picture.src === drawing) picture.src = picture.dataset.lost!
  }
  // Error events of pictures don't bubble. They can only be caught in the capture phase.
  addEventListener('error', replace, true)
  addEventListener('online', askAgain)
}
