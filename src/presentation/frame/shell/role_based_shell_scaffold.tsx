import { type ComponentType, type ReactNode, type SVGProps, useEffect } from 'react'

import { usePage } from '@/core/navigation/page'
import { useScope } from '@/core/state/react'
import type { UserRole } from '@/domain/user_role'
import { type RouteName, routes } from '@/presentation/routes'
import ServiceFilled from '~icons/material-symbols/design-services'
import ServiceOutline from '~icons/material-symbols/design-services-outline'
import HomeFilled from '~icons/material-symbols/home'
import HomeOutline from '~icons/material-symbols/home-outline'
import ListIcon from '~icons/material-symbols/list'
import PersonFilled from '~icons/material-symbols/person'
import PersonOutline from '~icons/material-symbols/person-outline'
import SchoolFilled from '~icons/material-symbols/school'
import SchoolOutline from '~icons/material-symbols/school-outline'

import styles from './role_based_shell_scaffold.module.css'
import { currentTabRouteProvider } from './route_state_providers'

type Icon = ComponentType<SVGProps<SVGSVGElement>>

interface BottomNavItem {
  readonly routeName: RouteName
  readonly label: string
  readonly icon: Icon
  readonly selectedIcon: Icon
}

const item = (routeName: RouteName, label: string, icon: Icon, selectedIcon: Icon): BottomNavItem =>
  ({ routeName, label, icon, selectedIcon })

const tabsOf: Record<UserRole, readonly BottomNavItem[]> = {
  guest: [
    item('guest_home', '首页', HomeOutline, HomeFilled),
    item('guest_service', '服务', ServiceOutline, ServiceFilled),
    item('guest_mine', '我的', PersonOutline, PersonFilled),
  ],
  cr: [
    item('cr_home', '首页', HomeOutline, HomeFilled),
    item('cr_service', '服务', ServiceOutline, ServiceFilled),
    item('cr_mine', '我的', PersonOutline, PersonFilled),
  ],
  cg: [
    item('cg_home', '首页', HomeOutline, HomeFilled),
    item('cg_order', '接单', ListIcon, ListIcon),
    item('cg_training', '课程', SchoolOutline, SchoolFilled),
    item('cg_mine', '我的', PersonOutline, PersonFilled),
  ],
}

export interface ShellProps {
  role: UserRole
  current: RouteName
  /** The tabs visited so far; those that are not showing stay as they are. */
  tabs: readonly { name: RouteName; content: ReactNode }[]
  /** Floats above every tab. */
  children?: ReactNode
}

/** The frame of a role's tabs. */
export function RoleBasedShellScaffold({ role, current, tabs, children }: ShellProps) {
  const page = usePage()
  const scope = useScope()
  useEffect(() => scope.set(currentTabRouteProvider, current), [scope, current])
  return (
    <div className={styles.shell}>
      <div className={styles.tabs} data-covered={children ? true : undefined}>
        {tabs.map(({ name, content }) => (
          <div key={name} className={styles.tab} data-tab={name} data-current={name === current || undefined}>{content}</div>
        ))}
        {children}
      </div>
      <nav className={styles.bar}>
        {tabsOf[role].map(({ routeName, label, icon, selectedIcon }) => {
          const selected = routeName === current
          const Icon = selected ? selectedIcon : icon
          return (
            <button
              key={routeName}
              type="button"
              className={styles.item}
              aria-current={selected ? 'page' : undefined}
              onClick={() => page.go(routes[routeName].at())}
            >
              <Icon />
              {label}
            </button>
          )
        })}
      </nav>
    </div>
  )
}
