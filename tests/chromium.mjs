// Finds a Chromium for the journeys and the figures, and installs one where there is none.
import { execFileSync, spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { fileURLToPath } from 'node:url'

/** Without a window of its own, the first one needs half the time. */
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
]

/** The browser named by CHROMIUM, or the first on the PATH; `undefined` leaves the choice to the test tool. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  const folders = (process.env.PATH ?? '').split(delimiter)
  return names.flatMap(name => folders.map(folder => join(folder, name))).find(existsSync)
}

const run = (command, ...args) => spawnSync(command, args, { stdio: 'inherit' }).status === 0

function installChromium() {
  const isDebian = existsSync('/usr/bin/apt-get') && process.getuid?.() === 0
  const has = name => run('apt-get', 'install', '-y', '-q', name)
  if (isDebian && run('apt-get', 'update', '-q') && names.slice(0, 2).some(has)) return
  execFileSync('npx', ['playwright', 'install', 'chromium'], { stdio: 'inherit' })
}

if (process.argv[1] === fileURLToPath(import.meta.url) && !findChromium()) installChromium()
