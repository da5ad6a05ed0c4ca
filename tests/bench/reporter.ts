import type { Reporter, TestCase, TestError, TestResult } from '@playwright/test/reporter'

/** Prints what the benches say, and nothing about tests. */
export default class Figures implements Reporter {
  onStdOut(chunk: string | Buffer): void {
    process.stdout.write(chunk)
  }

  /** Such as a port that is taken. */
  onError({ message }: TestError): void {
    console.log(message)
  }

  onTestEnd({ title }: TestCase, { error }: TestResult): void {
    if (error) console.log(`  ${title}: could not be measured: ${error.message}`)
  }
}
