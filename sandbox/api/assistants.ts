import { setTimeout as wait } from 'node:timers/promises'

import type { Wire } from '@/core/wire/record'
import type { ShareAIAssistRequest, ShareAIAssistResponse } from '@/data/share/assistant/assistant_records'

import type { Call, Endpoint } from '../endpoint'
import type { Server } from '../space'

const THINKING_MS = 1200

/** The assistant gives the first answer whose words are in the question. The last answer fits every question. */
type Answers = readonly (readonly [words: RegExp, answer: string])[]

const departments: Answers = [
  [/头|晕/, `头晕、头痛的原因很多，建议先挂神经内科。

如果同时有以下情况，请立即就医或拨打120：
1. 突然说话不清、口角歪斜
2. 一侧手脚无力或麻木
3. 剧烈头痛伴有呕吐

就诊前可以准备：
· 近一周的血压记录
· 正在服用的药物名称
· 以往的检查报告和影像片

如果头晕与起身、转头有关，也可以挂耳鼻喉科，检查是否为耳石症。家中老人行动不便时，建议预约陪诊服务，由照护师陪同挂号、检查和取药。`],
  [/胸|心/, '胸闷、心慌建议挂心血管内科。如果胸痛持续超过十五分钟，请立即拨打120。'],
  [/膝|腰|腿|骨/, '关节和腰腿疼痛建议挂骨科；如果疼痛已有多年，也可以挂康复医学科。'],
  [/./, '建议先挂全科医学科，由医生判断后再转到相应的科室。'],
]
const talk: Answers = [
  [/孤单|难过|无聊/, '我在呢，愿意听您慢慢说。要不要给家人打个电话，或者出门晒晒太阳？'],
  [/./, '听起来不错！您今天还做了些什么呢？'],
]
const help: Answers = [
  [/退款|取消/, '订单开始前可以在“我的订单”中取消，审核通过后，款项将原路退回。'],
  [/./, '您可以在“我的”页面找到订单、钱包和服务设置。如需人工帮助，请通过“联系我们”留言。'],
]

const assistant = (path: string, server: Server, answers: Answers): Endpoint => ({
  method: 'POST', path: `/api/v1/deepseek/${path}`, servers: [server], bare: true,
  async answer({ body }: Call<Wire<typeof ShareAIAssistRequest>>): Promise<Wire<typeof ShareAIAssistResponse>> {
    await wait(THINKING_MS)
    return { response: answers.find(([words]) => words.test(body.prompt))?.[1] }
  },
})

export const assistants: Endpoint[] = [
  assistant('deepseek/symptom', 'cg', departments),
  assistant('deepseek/chat', 'cg', talk),
  assistant('customer-service', 'cr', help),
]
