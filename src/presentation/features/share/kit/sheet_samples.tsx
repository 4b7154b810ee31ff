import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { OptionRow } from '@/core/widgets/option_row/option_row'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { chooseOne } from '@/presentation/frame/card/choose_one'
import TaskIcon from '~icons/material-symbols/checklist-rounded'

import { Row, Sample } from './sample'

const methods = ['钱包', '支付宝']
const tasks = Array.from({ length: 30 }, (_, index) => `任务 ${index + 1}`)

export function SheetSamples() {
  const page = usePage()
  return (
    <Sample
      name="SheetSurface"
      use="The ground of every sheet. `heights` let a person pull it taller: to rest at some, or anywhere between with `isFree`."
    >
      <Row>
        <TextButton
          onPressed={() => void page.showSheet((sheet) => (
            <SheetSurface title="付款密码" onClose={sheet.close} foot={<BaseButton onPressed={sheet.close}>确认</BaseButton>}>
              <BaseTextField kind="digits" labelText="请输入6位付款密码" />
            </SheetSurface>
          ))}
        >
          As high as its content
        </TextButton>
        <TextButton
          onPressed={() => void page.showSheet((sheet) => (
            <SheetSurface
              title="授权付费"
              foot={(
                <>
                  <BaseOutlinedButton onPressed={sheet.close}>拒绝</BaseOutlinedButton>
                  <BaseButton onPressed={sheet.close}>同意</BaseButton>
                </>
              )}
            >
              {tasks.map((task) => <p key={task}>{task}</p>)}
            </SheetSurface>
          ), { outside: false, drag: false })}
        >
          Long, with a foot that decides
        </TextButton>
        <TextButton
          onPressed={() => void page.showSheet((sheet) => (
            <SheetSurface isWide icon={<TaskIcon />} title="所有任务" onClose={sheet.close}>
              {tasks.map((task) => <OptionRow key={task} onTap={sheet.close}>{task}</OptionRow>)}
            </SheetSurface>
          ), { heights: { start: 0.5, rests: [0.28, 0.92], isFree: true } })}
        >
          Free between two heights
        </TextButton>
        <TextButton
          onPressed={() => void page.showSheet((sheet) => (
            <SheetSurface title="填写报告" onClose={sheet.close} foot={<BaseButton onPressed={sheet.close}>提交</BaseButton>}>
              {['简要工作描述', '任务执行情况', '问题与解决方案'].map((label) => (
                <BaseTextField key={label} multiline labelText={label} maxLength={200} />
              ))}
            </SheetSurface>
          ), { heights: { start: 0.72, rests: [0.36, 0.72, 0.92] } })}
        >
          Rests at three heights
        </TextButton>
        <TextButton
          onPressed={async () => {
            const method = await chooseOne(page, {
              title: '选择支付方式', items: methods.map((method) => ({ value: method, label: method })), value: methods[0],
            })
            if (method) UIHelpers.showToast(method)
          }}
        >
          chooseOne
        </TextButton>
      </Row>
    </Sample>
  )
}
