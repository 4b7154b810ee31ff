import type { PackageInfo } from './host_calls'
import { MethodChannel } from './method_channel'

export type { PackageInfo }

const channel = new MethodChannel('com.quvo.app/package')

/** What the installed Android app tells about itself. If nothing comes, the settings of the build give the values. */
export async function readPackageInfo(): Promise<PackageInfo> {
  const told = await channel.invoke('read').catch(() => null) as Partial<PackageInfo> | null
  return {
    appName: told?.appName || import.meta.env.VITE_APP_NAME || '晴禾康居',
    packageName: told?.packageName || import.meta.env.VITE_PACKAGE_NAME || 'com.quvo.app',
    versionName: told?.versionName || import.meta.env.VITE_VERSION_NAME || '1.0.0',
    buildNumber: String(told?.buildNumber || import.meta.env.VITE_BUILD_NUMBER || '1'),
  }
}
