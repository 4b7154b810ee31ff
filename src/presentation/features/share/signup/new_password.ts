const SHORTEST = 8

/** What is wrong with the password that is being typed. It may differ from the other one while that is too short. */
export function passwordProblem(edited: string, other: string): string | null {
  if (edited && edited.length < SHORTEST) return '密码长度至少8位'
  return edited && other.length >= SHORTEST && edited !== other ? '两次输入的密码不匹配' : null
}

export const isAcceptable = (password: string, repeated: string): boolean =>
  password.length >= SHORTEST && password === repeated
