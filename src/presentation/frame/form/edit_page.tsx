import { type ComponentProps, createContext, type ReactNode, use, useState } from 'react'

import { useLoad, usePage } from '@/core/navigation/page'
import { look } from '@/core/network/look'
import { settled } from '@/core/network/settled'
import { UIHelpers } from '@/core/services/ui_helpers'
import type { LoadNotifier } from '@/core/state/load_notifier'
import type { NotifierProvider, Provider } from '@/core/state/provider'
import { useNotifier, useScope, useWatch } from '@/core/state/react'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadFailure } from '@/core/widgets/notice/notice'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'

import { FormPage } from './form_page'

/** A provider of a `LoadNotifier`, whatever that loads. */
interface Loading {
  readonly notifier: Provider<Pick<LoadNotifier<unknown>, 'load' | 'state'>>
}

interface Edited {
  title: string
  /** What is edited. */
  of: Loading
  /** Other records that contain a part of it: they are read again after a change. */
  alsoIn?: readonly Loading[]
}

interface Props<T> extends Edited {
  of: NotifierProvider<LoadNotifier<T>>
  /** Draws the form. It takes its first texts from `data`, and then keeps what the person types. */
  children: (data: NonNullable<T>) => ReactNode
}

/**
 * A page that changes what a server keeps. It reads that again before it shows the form: what the app knows may be old, and
 * saving it would undo what another phone has changed.
 */
export function EditPage<T>(props: Props<T>) {
  const { title, of, children } = props
  const { data, error, state } = useWatch(of)
  const [isRead, setRead] = useState(false)
  const read = useLoad(useNotifier(of), async (notifier) => {
    await notifier.load()
    setRead(notifier.state.state === 'success')
  })
  if (isRead && data !== null && data !== undefined) return <EditContext value={props}>{children(data)}</EditContext>
  return (
    <QVScaffold title={title}>
      {isRead || state === 'error' ? <LoadFailure error={error ?? '没有收到数据'} onRetry={read} /> : <Coming as="rows" />}
    </QVScaffold>
  )
}

const EditContext = createContext<Edited | null>(null)

/**
 * For a form that ends in another way than `EditForm`. `reload` reads everything again that shows what was saved, and
 * answers the edited record as it is now.
 */
export function useEdit<T>(): { title: string; reload: () => Promise<T> } {
  const scope = useScope()
  const edited = use(EditContext)
  if (!edited) throw new Error('no EditPage above this component')
  const { title, of, alsoIn = [] } = edited
  const load = ({ notifier }: Loading) => scope.read(notifier).load()
  const reload = async () => {
    for (const other of alsoIn) void load(other)
    await load(of)
    return scope.read(of.notifier).state.data as T
  }
  return { title, reload }
}

interface FormProps<T> extends Omit<ComponentProps<typeof FormPage>, 'title' | 'onSubmit'> {
  onSave: () => Promise<void>
  /** Whether the edited record has what the form says. Asked after saving, also when the answer to that got lost. */
  isIn: (data: T) => boolean
  /** Said after saving. Without it, the page below shows the change. If that can't be read yet, a message says "保存成功". */
  savedText?: string
}

/** The form of an `EditPage`: it saves, brings everything up to date and closes. */
export function EditForm<T>({ onSave, isIn, savedText, ...form }: FormProps<T>) {
  const page = usePage()
  const { title, reload } = useEdit<T>()
  const save = async () => {
    await settled(onSave, async () => isIn(await reload()))
    if (savedText) UIHelpers.showSuccess(savedText)
    const isShown = await look(async () => isIn(await reload()))
    if (!savedText && !isShown) UIHelpers.showSuccess('保存成功')
    page.close()
  }
  return <FormPage title={title} submitText="确定" {...form} onSubmit={save} />
}
