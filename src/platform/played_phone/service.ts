import type { AppCalls, HostCalls } from '@/platform/host_calls'
import type { Arguments } from '@/platform/method_channel'

type Answered<Call> = Call extends (...argument: infer Argument) => infer Answer ? (...argument: Argument) => Promise<Answer> : never

/** The functions by which the played phone answers the calls of one channel. */
export type Service<Channel extends keyof HostCalls> = { [Name in keyof HostCalls[Channel]]: Answered<HostCalls[Channel][Name]> }

export function tellApp<Channel extends keyof AppCalls, Name extends keyof AppCalls[Channel] & string>(
  channel: Channel, name: Name, argument: Arguments<AppCalls[Channel]>[Name],
): void {
  void globalThis.callApp?.(channel, name, argument)
}
