import { usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { usePress } from '@/core/widgets/buttons/use_press'
import { keyed } from '@/core/widgets/keyed'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Notice } from '@/core/widgets/notice/notice'
import { useComesIntoView } from '@/core/widgets/use_comes_into_view'
import { type CgTrainingCourseExamQuestionsResponse, MULTIPLE_CHOICE } from '@/data/cg/training/cg_training_records'
import { Card } from '@/presentation/frame/card/card'
import { CheckRow, CheckRows, RadioRows } from '@/presentation/frame/card/choice_rows'
import { type RouteArgs, routes } from '@/presentation/routes'
import Failed from '~icons/material-symbols/cancel-rounded'
import Passed from '~icons/material-symbols/check-circle-rounded'
import Quiz from '~icons/material-symbols/quiz-outline-rounded'

import { cgTrainingLearnProvider, courseExamProvider } from './cg_training_learn_notifier'
import styles from './course_exam.module.css'

/** The end of a course: what the exam is like, its questions one by one, and how it went. */
export function CourseExam() {
  const { examIsPassed, examIsStart } = useWatch(cgTrainingLearnProvider)
  return (
    <div className={styles.exam}>
      {examIsPassed === null
        ? (
          <LoadedView of={courseExamProvider}>
            {(exam) => (examIsStart ? <Question exam={exam} /> : <Notes exam={exam} />)}
          </LoadedView>
        )
        : <Result isPassed={examIsPassed} />}
    </div>
  )
}

interface Props {
  exam: CgTrainingCourseExamQuestionsResponse
}

function Notes({ exam }: Props) {
  const learning = useNotifier(cgTrainingLearnProvider)
  return (
    <>
      <Card>
        <h2 className={styles.title}>{exam.examNoteTitle}</h2>
        <p className={styles.note}>{exam.examNote}</p>
      </Card>
      <BaseButton wide onPressed={() => learning.onExamStart(exam)}>开始考试</BaseButton>
    </>
  )
}

function Question({ exam }: Props) {
  const learning = useNotifier(cgTrainingLearnProvider)
  const { currentExamQuestionIndex: index, currentExamSelections: chosen } = useWatch(cgTrainingLearnProvider)
  const [isBusy, submit] = usePress(() => learning.submitExam(exam))
  const heading = useComesIntoView(index)
  const question = exam.questions[index]
  if (!question) return <Notice icon={Quiz}>暂无题目</Notice>

  const { questionText, questionType, questionOptions } = question
  const isAnswered = chosen.length > 0
  const isLast = index === exam.questions.length - 1
  const ways = (
    <>
      {index > 0 && (
        <BaseOutlinedButton enabled={!isBusy} onPressed={() => learning.previousExamQuestion(exam)}>上一题</BaseOutlinedButton>
      )}
      {isLast
        ? <BaseButton key="last" enabled={isAnswered} isLoading={isBusy} onPressed={submit}>提交</BaseButton>
        : <BaseButton key="next" enabled={isAnswered} onPressed={() => learning.nextExamQuestion(exam)}>下一题</BaseButton>}
    </>
  )
  return (
    <Card key={index} actions={ways}>
      <h2 ref={heading} className={styles.question}>{`${index + 1}. ${questionText}`}</h2>
      {questionType === MULTIPLE_CHOICE
        ? (
          <CheckRows label={questionText}>
            {keyed(questionOptions, ({ optionId }) => optionId).map(([key, { optionId, optionText }]) => (
              <CheckRow key={key} checked={chosen.includes(optionId)} onChanged={() => learning.updateExamSelections(optionId, true)}>
                {optionText}
              </CheckRow>
            ))}
          </CheckRows>
        )
        : (
          <RadioRows
            label={questionText}
            items={questionOptions.map(({ optionId, optionText }) => ({ value: optionId, label: optionText }))}
            value={chosen[0]}
            onChanged={(optionId) => learning.updateExamSelections(optionId, false)}
          />
        )}
    </Card>
  )
}

function Result({ isPassed }: { isPassed: boolean }) {
  const page = usePage()
  const learning = useNotifier(cgTrainingLearnProvider)
  const learnAgain = async () => {
    await learning.courseProgressReset()
    page.replace(routes.cg_training_course_learn.at(page.args as RouteArgs<'cg_training_course_learn'>))
  }
  return (
    <div role="status" className={styles.result} data-passed={isPassed || undefined}>
      {isPassed ? <Passed aria-hidden /> : <Failed aria-hidden />}
      <p>{isPassed ? '恭喜通过考试！' : '很遗憾，就差一点。再看一遍，加油哦！'}</p>
      {isPassed
        ? <BaseButton onPressed={() => page.replace(routes.cg_my_course.at())}>我的课程</BaseButton>
        : <BaseButton onPressed={learnAgain}>重新学习</BaseButton>}
    </div>
  )
}
