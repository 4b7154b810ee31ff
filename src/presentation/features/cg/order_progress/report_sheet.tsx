import { useState } from 'react'

import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import { useNotifier } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { countCharacters } from '@/core/widgets/fields/text_edit'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'

import styles from './report_sheet.module.css'

const MAX = 200

const questions = {
  workSummary: '简要工作描述',
  taskExecutionSummary: '任务执行情况',
  problemsAndSolutions: '遇到的问题及处理方式',
}
type Report = Record<keyof typeof questions, string>
const names = Object.keys(questions) as (keyof Report)[]

/** What is written stays while the order's page is open, also when the sheet closes in between. */
class ReportNotifier extends Notifier<Report> {
  constructor() {
    super({ workSummary: '', taskExecutionSummary: '', problemsAndSolutions: '' })
  }

  write(changes: Partial<Report>): void {
    this.update(changes)
  }
}

export const reportProvider = notifierProvider(() => new ReportNotifier(), { autoDispose: true })

interface Props {
  onClose: () => void
  onSubmit: (report: Report) => Promise<void>
}

export function ReportSheet({ onClose, onSubmit }: Props) {
  const draft = useNotifier(reportProvider)
  const [report, setReport] = useState(draft.state)
  const write = (name: keyof Report, text: string) => {
    draft.write({ [name]: text })
    setReport(draft.state)
  }
  const isComplete = names.every((name) => report[name].trim() !== '')
  return (
    <SheetSurface
      title="工作报告"
      onClose={onClose}
      foot={<BaseButton wide enabled={isComplete} onPressed={() => onSubmit(report)}>完成</BaseButton>}
    >
      {names.map((name) => (
        <BaseTextField
          key={name}
          className={styles.question}
          multiline
          labelText={questions[name]}
          helperText={`剩余可输入 ${MAX - countCharacters(report[name])} 字`}
          maxLength={MAX}
          value={report[name]}
          onChanged={(text) => write(name, text)}
        />
      ))}
    </SheetSurface>
  )
}
