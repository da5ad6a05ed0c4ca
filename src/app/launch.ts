import { watch } from 'vue'
import { device, keepScreenOn, lockOrientation, onResize, type Orientation } from '@/phone/device'
import { events } from '@/phone/events'
import { tellFault } from '@/phone/faults'
import { appLife, launchArgument } from '@/phone/lifecycle'
import { fetchLostCode } from '@/phone/lostCode'
import { isOffline } from '@/phone/network'
import { dropQuestions } from '@/phone/overlays'
import {
  beforeNavigation,
  currentPage,
  navigateTo,
  openPath,
  pageCount,
  reLaunch,
  type Navigation,
  type Route,
} from '@/phone/pages'
import { storage } from '@/phone/storage'
import { api, failed, post } from '@/request'
import { globalData } from '@/store/globalData'
import { openPushedChat } from './pushTap'
import { routes } from './routes'

declare module '@/phone/storage' {
  interface StoredValues {
    /** How lessons are played: 1 native player, 2 web player page, 3 player in the page. */
    videoTypePlay: 1 | 2 | 3
    /** When the next version check is due, in ms. */
    appCheckUpload: number
  }
}

const weekMs = 604_800_000

/** From these pages the back key leaves the app. From any other page that is alone on the stack it leads to the home tab. */
const roots = new Set<string>([
  'pages/tabbar/index',
  'pages/tabbar/information',
  'pages/tabbar/mine',
  'pages/tabbar/study',
  'pages/study/study',
  'pages/tabbar/study1',
])

/** Code that the first screen doesn't need, so that it doesn't wait for it. */
const afterLaunch = () => import('./afterLaunch')

/** What the app does once when it starts, in this order. If one step fails, the others still run. */
export function launch(): void {
  const steps = [
    () => beforeNavigation(goHomeFromLonePage),
    () => api.isOpenPush && addEventListener('pushtap', openPushedChat),
    () => ['workmanApiType', 'isAgreePrivacy', 'studyCache'].forEach(key => storage.remove(key)),
    () => storage.get('videoTypePlay') || storage.set('videoTypePlay', 1),
    () => events.on('requestErr', ({ path, err }) => report('接口请求报错', path, err)),
    () => events.on('fault', reportFault),
    () => addEventListener('error', tellUncaught),
    () => addEventListener('unhandledrejection', tellUncaught),
    () => setTimeout(startServices, 100),
    () => storage.set('appCheckUpload', Date.now() + weekMs),
    () => onResize(guardOrientation),
    () => watch(() => currentPage()?.route, comeUpright),
    () => appLife.on('show', shown),
    () => appLife.on('hide', hidden),
  ]
  for (const step of steps) {
    try {
      step()
    } catch (error) {
      console.error(error)
    }
  }
}

/** On a first visit the code has to be loaded. If the network is lost meanwhile, it is tried again. */
async function startServices(): Promise<void> {
  const services = await afterLaunch().catch(fetchLostCode)
  if (services) services.startServices()
  else setTimeout(startServices, 3000)
}

let linkTimer: ReturnType<typeof setTimeout> | undefined

function shown(): void {
  linkTimer = setTimeout(openLaunchLink, 200)
  void keepScreenOn(true)
  setTimeout(checkVersion, 200)
}

async function checkVersion(): Promise<void> {
  if (storage.get('appCheckUpload')! >= Date.now() || isOffline()) return
  storage.set('appCheckUpload', Date.now() + weekMs)
  await (await afterLaunch()).update()
}

function hidden(): void {
  clearTimeout(linkTimer)
  launchArgument.clear()
  void keepScreenOn(false)
}

/**
 * A link such as "quillon://pages/set/set?id=1" names a page, which takes the place of the one on top. One that people
 * send to each other has only the page behind its "#", such as "/pages/set/set?id=1".
 */
function openLaunchLink(): void {
  const [, path] = launchArgument.get().match(/^(?:[^/]*\/)?\/(.*?)(?:\/\/|$)/) ?? []
  if (!path) return
  dropQuestions()
  openPath(`/${path}`, {}, 'redirectTo')
}

function goHomeFromLonePage(kind: Navigation): void {
  const alone = pageCount() === 1 && !roots.has(currentPage()!.route)
  if (kind === 'navigateBack' && alone) reLaunch('pages/tabbar/index')
}

const mayTurn = (route: Route | undefined) => !route || 'turns' in routes[route]

/** Turns the window upright when somebody leaves a page that may be turned for one that may not. */
function comeUpright(route: Route | undefined, left: Route | undefined): void {
  if (left && mayTurn(left) && !mayTurn(route)) lockOrientation('portrait-primary')
}

/** If the phone is turned on a page that has to stay upright, `LockPage` opens briefly and turns the window back. */
function guardOrientation(now: Orientation): void {
  const route = currentPage()?.route
  if (now === 'portrait' || mayTurn(route)) return
  if (route === 'pages/tabbar/index') navigateTo('pages2/lockPage/lockPage', { type: 1 })
  else if (route === 'pages2/lockPage/lockPage') setTimeout(() => navigateTo('pages2/lockPage/lockPage'), 500)
  else navigateTo('pages2/lockPage/lockPage')
}

/** Reports errors that no page has caught, such as a reply with an unexpected content. */
function tellUncaught(event: ErrorEvent | PromiseRejectionEvent): void {
  const error: unknown = 'reason' in event ? event.reason : event.error
  if (!error) return
  event.preventDefault()
  tellFault(error)
}

/** At most one report is under way, however much goes wrong. */
function reportFault({ route = currentPage()?.route, err }: { route?: string; err: string }): void {
  if (import.meta.env.DEV) console.warn(`${route}: ${err}`)
  if (!globalData.isShowModel) return
  globalData.isShowModel = false
  void report('页面报错', route, err)
}

async function report(what: string, where: string | undefined, err: string): Promise<void> {
  const { brand, model } = device
  const record = `${what}-${globalData.version}-${where}-${brand}/${model}：${JSON.stringify(err)}`
  const reply = await post(api.debugLog, { record })
  if (!failed(reply)) setTimeout(() => (globalData.isShowModel = true), 2000)
}
