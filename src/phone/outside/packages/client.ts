export interface AppVersion {
  name: string
  /** Rises with every version. */
  code: number
}

/** What the app expects of a phone that installs packages. What cannot be installed is rejected. */
export interface Packages {
  /** The version that this app was built as. */
  readonly built: AppVersion
  /** The newest version that was installed over it, if any. */
  installed(): AppVersion | undefined
  /** Replaces the whole app, which then starts again. */
  installApp(file: Blob): Promise<void>
  /**
   * Replaces the app's scripts and resources. Refused unless they are newer. They count from the next start, for which the
   * app loads its page anew.
   */
  installUpdate(file: Blob): Promise<void>
  /** Shows the app's page in an app store. */
  openStore(address: string): void
}
