export interface PackageInfo {
  readonly appName: string
  readonly packageName: string
  readonly versionName: string
  /** A text, as the device gives it; normally a whole number. */
  readonly buildNumber: string
}

/** What the installed package says about itself; in the browser, what the build was told. */
export async function readPackageInfo(): Promise<PackageInfo> {
  return {
    appName: import.meta.env.VITE_APP_NAME || '晴禾康居',
    packageName: import.meta.env.VITE_PACKAGE_NAME || 'com.quvo.app',
    versionName: import.meta.env.VITE_VERSION_NAME || '1.0.0',
    buildNumber: import.meta.env.VITE_BUILD_NUMBER || '1',
  }
}
