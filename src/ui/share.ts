/** Offers a link to a chat. */
export async function AppShare(
  href: string,
  title: string,
  summary: string,
  imageUrl: string,
): Promise<void> {
  void [href, title, summary, imageUrl]
}
