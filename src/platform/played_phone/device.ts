/**
 * The phone around the app, as far as a browser has to play it. Only the device services in this folder use it; the
 * app knows nothing of it.
 *
 * `deviceState` is something about the phone that can be otherwise: a permission, a switched-off service, an app that
 * isn't installed. It lies in `localStorage` under `device.` and its name and is read at each use, so a test or the
 * console changes it at any time: `localStorage['device.camera'] = 'denied'`. People change it in the settings.
 *
 * `showSystemDialog` stands for whatever the phone or another app would show above this one: a question of the system,
 * the dialler, a payment. It answers which of its buttons was pressed.
 */

import styles from './device.module.css'

export interface DeviceState<T extends string> {
  get(): T
  set(value: T): void
}

const settings: { label: string; values: Record<string, string>; state: DeviceState<string> }[] = []

function read(key: string): string | null {
  try {
    return localStorage.getItem(key)
  } catch {
    return null // this browser keeps nothing
  }
}

/** `label` and the texts of the values are for the settings; the first value holds until another is set. */
export function deviceState<T extends string>(name: string, label: string, values: Record<T, string>): DeviceState<T> {
  const key = `device.${name}`
  const known = Object.keys(values) as T[]
  const state: DeviceState<T> = {
    get: () => known.find((value) => value === read(key)) ?? known[0]!,
    set: (value) => localStorage.setItem(key, value),
  }
  settings.push({ label, values, state })
  return state
}

/** Answers the key of the pressed button, `undefined` when it closed without one. */
export function showSystemDialog<T extends string>(
  title: string, buttons: Record<T, string>, ...content: (string | Node)[]
): Promise<T | undefined> {
  const form = element('form', { method: 'dialog' })
  const answers = Object.keys(buttons) as T[]
  form.append(...answers.map((value) => element('button', { value, textContent: buttons[value] })))
  const dialog = element('dialog', { className: styles.dialog, ariaLabel: title })
  dialog.append(element('h2', { textContent: title }), ...content, form)
  dialog.addEventListener('keydown', (event) => event.stopPropagation()) // the app is not meant
  document.body.append(dialog)
  dialog.showModal()
  return new Promise((resolve) => {
    dialog.addEventListener('close', () => {
      dialog.remove()
      resolve(answers.find((answer) => answer === dialog.returnValue))
    })
  })
}

/** The phone's settings, in which everything that can be otherwise is changed at once. */
export async function showSettings(): Promise<void> {
  const rows = settings.map(({ label, values, state }) => {
    const choice = element('select', { onchange: () => state.set(choice.value) })
    const current = state.get()
    choice.append(...Object.entries(values).map(([value, text]) => new Option(text, value, false, value === current)))
    const row = element('label', { textContent: label })
    row.append(choice)
    return row
  })
  await showSystemDialog('系统设置', { back: '返回应用' }, ...rows)
}

function element<K extends keyof HTMLElementTagNameMap>(name: K, properties: object): HTMLElementTagNameMap[K] {
  const made = document.createElement(name)
  Object.assign(made, properties)
  return made
}
