import { device, restartApp } from '@/phone/device'
import { tellFault } from '@/phone/faults'
import { download, send } from '@/phone/network'
import { packages } from '@/phone/outside/packages'
import { hideLoading, modal, showLoading, toast } from '@/phone/overlays'
import { api, failed, isDone, post, quietly, type Reply, type RequestOptions } from '@/request'
import { settings, trustedUrl } from '@/utils/settings'
import { globalData } from './globalData'

export interface VersionCheckReply {
  /** Whether there is a newer version. */
  update: boolean
  /** 1 a full package or the store's page, 2 a package that is installed in place. */
  type: number
  /** 1 leaves the person no choice. */
  force_type: number
  content: string
  url: string
}

/** The running version: the installed update, if it is newer than the app's own build. */
export async function getversion(): Promise<string> {
  const { built } = packages
  const installed = packages.installed()
  globalData.version = installed && installed.code > built.code ? installed.name : built.name
  return globalData.version
}

const systemType = () => (device.platform === 'ios' ? 2 : 1)

export async function askForVersion(options?: RequestOptions): Promise<Reply<VersionCheckReply | null>> {
  const version_no = await getversion()
  return post<VersionCheckReply | null>(api.versionIndex, { type: systemType(), version_no }, options)
}

/** Offers a newer version. With `manual` 1 the person has asked, and is told the result in any case. */
export async function update(manual?: 1, asked = askForVersion(quietly)): Promise<void> {
  const reply = await asked
  if (manual && isDone(reply) && !reply?.update) toast('当前已是最新版本', 2000)
  if (failed(reply) || !reply?.update) return
  if (reply.type === 1) await offerPackage(reply)
  else if (reply.type === 2 && manual) await offerHotUpdate(reply)
  else if (reply.type === 2 && isForced(reply)) await hotUpdate(reply.url)
}

const isForced = ({ force_type }: VersionCheckReply) => force_type === 1

/** Answers whether the person wants it. */
function offer(version: VersionCheckReply): Promise<boolean> {
  const forced = isForced(version)
  return modal({ title: '新的版本已发布', content: version.content, showCancel: !forced, stays: forced })
}

async function offerPackage(version: VersionCheckReply): Promise<void> {
  if (!(await offer(version))) return
  if (isForced(version)) await allUpdate(version.url)
  else packages.openStore(systemType() === 2 ? settings.iosStoreUrl : settings.androidStoreUrl)
}

/** Somebody who has asked for it waits, and begins nothing that the restart would end. */
async function offerHotUpdate(version: VersionCheckReply): Promise<void> {
  if (!(await offer(version))) return
  showLoading('正在下载')
  if (await hotUpdate(version.url)) return
  hideLoading()
  toast('更新失败')
}

/** An update can read the user's token: accept it only from known hosts, over https. */
function packageAddress(url: string): string {
  const { href, hostname } = trustedUrl(url) ?? {}
  if (!href || !settings.updateHosts.includes(hostname!)) throw new Error(`no updates from ${url}`)
  return href
}

/** Installs a whole new app. iPhones allow that only in the store, which is opened instead. */
async function allUpdate(url: string): Promise<void> {
  if (device.platform === 'ios') {
    packages.openStore(settings.iosStoreUrl)
    return toast('请前往苹果商店下载更新')
  }
  let problem = '更新失败-03'
  try {
    showLoading('正在下载')
    const { status, file } = await download(packageAddress(url), showProgress)
    hideLoading()
    problem = '更新失败-02'
    if (status !== 200) throw new Error(`status ${status}`)
    toast('下载完成', 1000, { icon: 'success' })
    problem = '安装失败-01'
    await packages.installApp(file)
  } catch (error) {
    hideLoading()
    toast(problem, 1500)
    tellFault(error)
  }
}

function showProgress(received: number, total: number): void {
  if (!received) showLoading('已连接到服务器')
  else showLoading(total ? `  正在下载${Math.floor((received / total) * 100)}%  ` : '正在下载')
}

/** Installs new scripts and resources, and restarts the app. After a failure the next check tries again. */
async function hotUpdate(url: string): Promise<boolean> {
  try {
    const reply = await send({ url: packageAddress(url) })
    if (reply.status !== 200) return false
    await packages.installUpdate(await reply.blob())
    restartApp()
    return true
  } catch (error) {
    tellFault(error)
    return false // the app goes on as it is
  }
}
