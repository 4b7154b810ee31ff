import { useWatch } from '@/core/state/react'
import { orderInProgressProvider } from '@/presentation/common/order/order_in_progress_provider'
import { RunningOrderButton } from '@/presentation/common/order/running_order_button'
import { RoleBasedShellScaffold, type ShellProps } from '@/presentation/frame/shell/role_based_shell_scaffold'

/** The tabs of a role, with a button that leads to the running order. */
export function ShellPage(props: ShellProps) {
  const isRunning = useWatch(orderInProgressProvider, ({ orderId }) => orderId > 0)
  return (
    <RoleBasedShellScaffold {...props}>
      {props.role !== 'guest' && isRunning && <RunningOrderButton role={props.role} />}
    </RoleBasedShellScaffold>
  )
}
