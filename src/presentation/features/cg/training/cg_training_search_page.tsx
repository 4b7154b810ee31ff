import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { markTold } from '@/core/network/tell_failure'
import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { useScope } from '@/core/state/react'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { Chips } from '@/core/widgets/chips/chips'
import { TextInput } from '@/core/widgets/fields/text_input'
import { useSuggestions } from '@/core/widgets/fields/use_suggestions'
import { keyed } from '@/core/widgets/keyed'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import type { CourseName } from '@/data/cg/training/cg_training_records'
import { cgTrainingRepositoryProvider } from '@/data/cg/training/cg_training_repository'
import { Card, CardRow, Head } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import Search from '~icons/material-symbols/search-rounded'

import styles from './cg_training_search_page.module.css'
import { CourseList } from './course_list'

const recentProvider = notifierProvider((ref) => {
  const courses = ref.watch(cgTrainingRepositoryProvider)
  return new LoadNotifier(() => courses.getSearchRecent())
}, { autoDispose: true })

const foundProvider = notifierProvider.family((ref, keyword: string) => {
  const courses = ref.watch(cgTrainingRepositoryProvider)
  return new LoadNotifier(() => courses.getSearchResult(keyword))
}, { autoDispose: true })

const RECOMMENDED = 3

/** Finds courses by a word. What was found stays until the field is emptied or another search begins. */
export function CgTrainingSearchPage() {
  const scope = useScope()
  const [text, setText] = useState('')
  const [search, setSearch] = useState({ keyword: '', number: 0 })
  const suggestions = useSuggestions((keyword) => scope.read(cgTrainingRepositoryProvider).getSearchSuggestion(keyword)
    .catch((error: unknown) => {
      markTold(error) // the search itself works without them
      return []
    }))

  const type = (typed: string, composing: boolean) => {
    setText(typed)
    suggestions.onChanged(typed, composing)
    if (!typed) setSearch({ keyword: '', number: 0 })
  }
  const find = (keyword: string) => {
    if (!keyword.trim()) return
    setText(keyword)
    suggestions.end()
    setSearch(({ number }) => ({ keyword: keyword.trim(), number: number + 1 }))
  }
  const main = <Main onKeyword={find} />
  return (
    <QVScaffold title="查找课程">
      <div className={styles.search}>
        <div className={styles.field}>
          <Search aria-hidden />
          <TextInput
            kind="search" aria-label="查找课程" hintText="查找课程" value={text} onChanged={type} onSubmitted={() => find(text)}
          />
        </div>
        <BaseOutlinedButton onPressed={() => find(text)}>搜索</BaseOutlinedButton>
      </div>
      {search.keyword
        ? (
          <LoadedView
            key={search.number}
            of={foundProvider(search.keyword)}
            empty={<><p role="status" className={styles.none}>没有找到相关课程</p>{main}</>}
          >
            {(courses) => <CourseList courses={courses} />}
          </LoadedView>
        )
        : suggestions.found.length > 0 ? <Card><Courses courses={suggestions.found} /></Card> : main}
    </QVScaffold>
  )
}

/** Shown before a search, and below a search that has found nothing. */
const Main = ({ onKeyword }: { onKeyword: (keyword: string) => void }) => (
  <LoadedView of={recentProvider}>
    {({ recentSearch, recommendations }) => (
      <div className={styles.main}>
        {recentSearch.length > 0 && (
          <section>
            <Head title="最近搜索" />
            <Chips
              label="最近搜索"
              items={recentSearch.map((keyword) => ({ value: keyword, label: keyword }))}
              isChosen={() => false}
              onTap={onKeyword}
            />
          </section>
        )}
        {recommendations.length > 0 && <Card title="为你推荐"><Courses courses={recommendations.slice(0, RECOMMENDED)} /></Card>}
      </div>
    )}
  </LoadedView>
)

function Courses({ courses }: { courses: readonly CourseName[] }) {
  const page = usePage()
  const open = ({ id }: CourseName) => void page.push(routes.cg_training_course_detail.at({ courseId: id }))
  return keyed(courses, ({ id }) => id).map(([key, course]) =>
    <CardRow key={key} onTap={() => open(course)}>{course.name}</CardRow>)
}
