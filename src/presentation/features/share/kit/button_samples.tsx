import { useState } from 'react'

import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { RoundedInkWell } from '@/core/widgets/buttons/rounded_ink_well'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { TextLink } from '@/core/widgets/buttons/text_link'
import Mail from '~icons/material-symbols/mail-outline'

import { Row, Sample } from './sample'
import styles from './samples.module.css'

const nothing = () => {}

export function ButtonSamples() {
  const [taps, setTaps] = useState(0)
  return (
    <>
      <Sample name="BaseButton" use="The one next step of a page. Without onPressed it is disabled; isLoading while what it started runs.">
        <BaseButton wide onPressed={nothing}>获取短信验证码</BaseButton>
        <BaseButton wide>获取短信验证码</BaseButton>
        <Row>
          <BaseButton onPressed={nothing}>确定</BaseButton>
          <BaseButton isLoading onPressed={nothing}>确定</BaseButton>
          <BaseButton enabled={false} onPressed={nothing}>确定</BaseButton>
        </Row>
      </Sample>
      <Sample name="BaseOutlinedButton" use="The other way beside a BaseButton, or choices of equal weight.">
        <BaseOutlinedButton wide onPressed={nothing}>我是用户</BaseOutlinedButton>
        <Row>
          <BaseOutlinedButton onPressed={nothing}>取消</BaseOutlinedButton>
          <BaseOutlinedButton isLoading onPressed={nothing}>取消</BaseOutlinedButton>
          <BaseOutlinedButton>取消</BaseOutlinedButton>
        </Row>
      </Sample>
      <Sample name="TextButton, IconButton" use="Lesser actions: in a toolbar, inside a field, below the main button.">
        <Row>
          <TextButton onPressed={nothing}>密码登录</TextButton>
          <TextButton>59s后重发</TextButton>
          <IconButton aria-label="消息通知" onPressed={nothing}><Mail /></IconButton>
          <IconButton aria-label="消息通知"><Mail /></IconButton>
        </Row>
      </Sample>
      <Sample name="TextLink" use="A link inside a sentence. Without onPressed it is plain text.">
        <p>没有账号，<TextLink onPressed={nothing}>点我注册</TextLink></p>
        <p>没有收到验证码? <TextLink>59S后重新发送验证码</TextLink></p>
      </Sample>
      <Sample name="RoundedInkWell" use="A row or card that is one tap target. Controls inside it keep their taps to themselves.">
        <RoundedInkWell className={styles.card} aria-label="陪诊就医" onTap={() => setTaps(taps + 1)}>
          <span>陪诊就医 · {taps}</span>
          <BaseOutlinedButton onPressed={nothing}>修改</BaseOutlinedButton>
        </RoundedInkWell>
      </Sample>
    </>
  )
}
