const SHORTEST = 8

/** What is wrong with the password just edited, given the other field; an unfinished other one is no mistake yet. */
export function passwordProblem(edited: string, other: string): string | null {
  if (edited && edited.length < SHORTEST) return '密码长度至少8位'
  return edited && other.length >= SHORTEST && edited !== other ? '两次输入的密码不匹配' : null
}

export const isAcceptable = (password: string, repeated: string): boolean =>
  password.length >= SHORTEST && password === repeated
