import type { Reporter, TestCase, TestResult } from '@playwright/test/reporter'

/** Prints what the benches say, and nothing about tests. */
export default class Figures implements Reporter {
  onStdOut(chunk: string | Buffer): void {
    process.stdout.write(chunk)
  }

  onTestEnd({ title }: TestCase, { error }: TestResult): void {
    if (error) console.log(`  ${title}: could not be measured: ${error.message}`)
  }
}
