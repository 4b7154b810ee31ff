/**
 * The parts of a phone that a browser has to play. Only the services in this folder use this file; the rest of the app
 * doesn't know it.
 *
 * `deviceState` holds one fact about the phone that can change: a permission, whether a service is on, whether an app is
 * installed. Its value is in `localStorage`, under `device.` and its name. It is read at each use, so a test or a developer
 * can change it at any time: `localStorage['device.camera'] = 'denied'`. People change it in the settings.
 *
 * `showSystemDialog` takes the place of everything that the phone or another app would show above this one: a question of
 * the system, the dialler, a payment.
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
    return null // this browser doesn't allow storage
  }
}

/** The settings show `label` and the texts in `values`. The first value holds until another one is set. */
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

/** Returns the key of the pressed button, or `undefined` if the dialog closed without one. */
export function showSystemDialog<T extends string>(
  title: string, buttons: Record<T, string>, ...content: (string | Node)[]
): Promise<T | undefined> {
  const form = element('form', { method: 'dialog' })
  const answers = Object.keys(buttons) as T[]
  form.append(...answers.map((value) => element('button', { value, textContent: buttons[value] })))
  const dialog = element('dialog', { className: styles.dialog, ariaLabel: title })
  dialog.append(element('h2', { textContent: title }), ...content, form)
  dialog.addEventListener('keydown', (event) => event.stopPropagation()) // these keys are not for the app
  document.body.append(dialog)
  dialog.showModal()
  return new Promise((resolve) => {
    dialog.addEventListener('close', () => {
      dialog.remove()
      resolve(answers.find((answer) => answer === dialog.returnValue))
    })
  })
}

/** Opens the phone's settings, which show every `deviceState`. A choice there holds at once. */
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
