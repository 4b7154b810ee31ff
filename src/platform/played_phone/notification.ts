import { readPackageInfo } from '@/platform/package_info'

import styles from './notification.module.css'
import { permissionService } from './permissions'

/** Shows a notification above everything for some seconds, if the person allows it. Returns whether they tapped it. */
export async function showNotification(text: string): Promise<boolean> {
  if (await permissionService.status('notifications') !== 'granted') return false
  const { appName } = await readPackageInfo()
  const banner = document.createElement('div')
  Object.assign(banner, { className: styles.banner, popover: 'manual', role: 'alert' })
  const button = document.createElement('button')
  button.append(Object.assign(document.createElement('small'), { textContent: `${appName} · 现在` }), text)
  banner.append(button)
  document.body.append(banner)
  banner.showPopover()
  return new Promise<boolean>((resolve) => {
    button.addEventListener('click', () => resolve(true))
    banner.addEventListener('animationend', () => resolve(false))
  }).finally(() => banner.remove())
}

export function hideNotifications(): void {
  for (const banner of document.querySelectorAll(`.${styles.banner}`)) banner.dispatchEvent(new Event('animationend'))
}
