import { RunningOrderButton } from '@/presentation/common/order/running_order_button'
import { RoleBasedShellScaffold, type ShellProps } from '@/presentation/frame/shell/role_based_shell_scaffold'

/** The tabs of a role, with the way back to a running order. */
export const ShellPage = (props: ShellProps) => (
  <RoleBasedShellScaffold {...props}>
    {props.role !== 'guest' && <RunningOrderButton role={props.role} />}
  </RoleBasedShellScaffold>
)
