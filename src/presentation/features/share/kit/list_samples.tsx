import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { AppException } from '@/core/network/app_exception'
import { LoadNotifier } from '@/core/state/load_notifier'
import { PagedList } from '@/core/state/paged_list'
import { notifierProvider } from '@/core/state/provider'
import { useNotifier, useScope } from '@/core/state/react'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { ask } from '@/core/widgets/dialogs/ask'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Notice } from '@/core/widgets/notice/notice'
import { PagedListView } from '@/core/widgets/paged_list/paged_list_view'
import { Tabs } from '@/core/widgets/tabs/tabs'
import ListIcon from '~icons/material-symbols/list'

import { Row, Sample } from './sample'
import styles from './samples.module.css'

const PAGE = 20
const sizes = [0, 3, 45, 1000] as const

/** Plays a server that answers after a moment, or says no. */
const server = {
  refuses: false,
  async answer<T>(data: T): Promise<T> {
    await new Promise((done) => { setTimeout(done, 600) })
    if (server.refuses) throw new AppException('系统维护中')
    return data
  },
}

const billsProvider = notifierProvider.family((_, count: number) =>
  new LoadNotifier(() => server.answer(Array.from({ length: count }, (_, index) => `账单 ${index + 1}`))))

const listOf = (size: number) => new PagedList<number, number>({
  keyOf: (id) => id,
  filter: size,
  async load(page, size) {
    const first = (page - 1) * PAGE
    return server.answer({
      items: Array.from({ length: Math.min(PAGE, size - first) }, (_, index) => first + index + 1),
      hasMore: first + PAGE < size,
    })
  },
})

const samplesProvider = notifierProvider(() => listOf(45), { autoDispose: true })
const coursesProvider = notifierProvider.family((_, size: number) => listOf(size), { autoDispose: true })

function CourseTabs() {
  const page = usePage()
  const [selected, select] = useState('45')
  const change = async (key: string) => {
    if (key !== '考试') select(key)
    else await ask(page, { title: '请完成课程', text: '完成所有课程后进行考试', yes: '知道了' })
  }
  return (
    <Sample name="Tabs" use="Tabs of which the page decides whether they open. Only what was opened is there, and loads.">
      <div className={styles.list}>
        <Tabs
          tabs={['45', '3', '0', '考试'].map((key) => ({
            key,
            label: key === '考试' ? key : `${key} 门课程`,
            content: (
              <PagedListView list={coursesProvider(Number(key))} empty={<Notice icon={ListIcon}>暂无课程</Notice>}>
                {(id) => <div className={styles.card}>课程 {id}</div>}
              </PagedListView>
            ),
          }))}
          selected={selected}
          onSelect={(key) => void change(key)}
        />
      </div>
    </Sample>
  )
}

export function ListSamples() {
  const list = useNotifier(samplesProvider)
  const scope = useScope()
  const [refuses, setRefuses] = useState(server.refuses)
  const [count, setCount] = useState(2)
  const changeAnswer = () => {
    server.refuses = !refuses
    setRefuses(!refuses)
  }
  const openBills = (count: number) => {
    setCount(count)
    void scope.read(billsProvider(count).notifier).load()
  }
  return (
    <>
      <Sample name="LoadedView, Coming, Notice" use="One answer of a server: on its way, failed, there, or nothing there.">
        <Row>
          <TextButton onPressed={changeAnswer}>{refuses ? 'Server refuses' : 'Server answers'}</TextButton>
          <TextButton onPressed={() => openBills(2)}>2 bills</TextButton>
          <TextButton onPressed={() => openBills(0)}>No bills</TextButton>
        </Row>
        <div className={styles.list}>
          <LoadedView of={billsProvider(count)} empty={<Notice icon={ListIcon}>暂无账单</Notice>}>
            {(bills) => bills.map((bill) => <div key={bill} className={styles.card}>{bill}</div>)}
          </LoadedView>
        </div>
      </Sample>
      <Sample name="PagedList, PagedListView" use="Every list that a server hands out in pages. Pull it down to load it anew.">
        <Row>
          {sizes.map((size) => (
            <TextButton key={size} onPressed={() => void list.setFilter(size)}>{size}</TextButton>
          ))}
          <TextButton onPressed={changeAnswer}>{refuses ? 'Server refuses' : 'Server answers'}</TextButton>
        </Row>
        <div className={styles.list}>
          <PagedListView list={samplesProvider} empty={<Notice icon={ListIcon}>暂无订单</Notice>}>
            {(id) => <div className={styles.card}>订单 {id}</div>}
          </PagedListView>
        </div>
      </Sample>
      <CourseTabs />
    </>
  )
}
