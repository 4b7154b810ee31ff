import type { HostCalls } from '@/platform/host_calls'

type Answered<Call> = Call extends (...argument: infer Argument) => infer Answer ? (...argument: Argument) => Promise<Answer> : never

/** What a host does for one channel. */
export type Service<Channel extends keyof HostCalls> = { [Name in keyof HostCalls[Channel]]: Answered<HostCalls[Channel][Name]> }
