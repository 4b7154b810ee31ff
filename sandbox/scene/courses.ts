import { caregiver, newCaregiver } from './accounts'

interface Question {
  question_id: number
  /** 1 takes one answer, 2 takes several. */
  question_type: 1 | 2
  question_text: string
  /** `right` is never sent to the app. */
  question_options: { option_id: number; option_text: string; right?: true }[]
}

export interface Course {
  name: string
  description: string
  introduction: string
  category_id: number
  score: number
  score_amount: number
  cover_url: string
  access_type: number
  schedule_type_desc: string
  delivery_mode_desc: string
  relative_service: string
  episodes: { episode_id: number; episode_name: string; video_url: string; video_cover: string; episode_content: string }[]
  exam: { exam_id: number; exam_note_title: string; exam_note: string; questions: Question[] }
}

/** How far a caregiver has come with a course since they registered for it. */
export interface Studies {
  started: number[]
  completed: number[]
  /** Stays true when the caregiver begins the course again. */
  is_passed?: boolean
}

export interface Learning {
  /** By the id of the course. */
  courses: Record<string, Studies>
  /** The words that the caregiver has searched for, the latest first. */
  searched: string[]
}

/** Categories of courses. A certified caregiver has passed all basic courses and one for a service. */
export const [BASIC, SERVICE, SKILL, HEALTH] = [1, 2, 3, 4] as const
export const categories: Record<number, string> = { [BASIC]: '基础课程', [SERVICE]: '服务课程', [SKILL]: '沟通与技能', [HEALTH]: '健康知识' }

const questions: Omit<Question, 'question_id'>[] = [
  {
    question_type: 1, question_text: '进入服务对象家中后，首先应该做什么？',
    question_options: [
      { option_id: 1, option_text: '直接开始服务' }, { option_id: 2, option_text: '洗手，并向老人说明今天的安排', right: true },
      { option_id: 3, option_text: '查看老人的个人物品' },
    ],
  },
  {
    question_type: 2, question_text: '协助老人起身时，哪些做法是正确的？（可多选）',
    question_options: [
      { option_id: 1, option_text: '先告诉老人接下来的动作', right: true }, { option_id: 2, option_text: '用力拉老人的手臂' },
      { option_id: 3, option_text: '让老人在床边坐稳后再站立', right: true }, { option_id: 4, option_text: '催促老人加快动作' },
    ],
  },
  {
    question_type: 1, question_text: '服务过程中老人突然感到胸闷，应该怎么做？',
    question_options: [
      { option_id: 1, option_text: '立即停止服务，联系家属并拨打急救电话', right: true }, { option_id: 2, option_text: '让老人忍一忍，做完再说' },
      { option_id: 3, option_text: '自行给老人服药' },
    ],
  },
]

/** The films by the names of the lessons. They last 5, 8, 12, 20 and 120 seconds. */
const films = { 课程导入: 'welcome', 操作要点: 'steps', 安全提示: 'safety', 案例讲解: 'case', 完整示范: 'practice' } as const
type Lesson = keyof typeof films | '课后阅读'

const textOf = (course: string, lesson: Lesson) => `
  <h3>${lesson}</h3>
  <p>本节是《${course}》的一部分。学习时请结合自己的照护经验，想一想哪些做法可以改进。</p>
  <ul><li>服务前：核对服务对象、时间和地点，准备好用品。</li><li>服务中：动作轻柔，随时留意老人的反应。</li>
  <li>服务后：整理环境，向家属说明情况，并填写服务记录。</li></ul>
  <p>遇到不确定的情况，请先停下来，联系平台客服或老人的家属。</p>`

interface Given {
  category?: number
  picture?: string
  service?: string
  lessons?: Lesson[]
  access?: number
}

function course(id: number, name: string, description: string, {
  category = id % 2 ? SKILL : HEALTH, picture = ['hospital', 'respite', 'bathing', 'recovery', 'checkup'][id % 5], service = '',
  lessons = ['课程导入', '操作要点', '课后阅读'], access = 1,
}: Given = {}): [string, Course] {
  return [String(id), {
    name,
    description,
    introduction: `${description}。课程由一线照护专家讲授，每节课几分钟，随时可以停下来，下次接着学。全部学完后参加考试，通过即完成本课程。`,
    category_id: category,
    score: 4 + id % 10 / 10,
    score_amount: 40 + id * 37 % 500,
    cover_url: `/pictures/${picture}.svg`,
    access_type: access,
    schedule_type_desc: '自由安排学习时间',
    delivery_mode_desc: '线上视频课程，普通话授课',
    relative_service: service,
    episodes: lessons.map((lesson, index) => ({
      episode_id: id * 100 + index + 1,
      episode_name: lesson,
      video_url: lesson === '课后阅读' ? '' : `/films/${films[lesson]}.webm`,
      video_cover: index === 0 ? `/pictures/${picture}.svg` : '',
      episode_content: textOf(name, lesson),
    })),
    exam: {
      exam_id: id,
      exam_note_title: '考试说明',
      exam_note: `共 ${questions.length} 题，全部答对即为通过。考试不限时间，提交前可以返回修改。`,
      questions: questions.map((question, index) => ({ ...question, question_id: id * 100 + index + 1 })),
    },
  }]
}

const further: [name: string, description: string][] = [
  ['阿尔茨海默病老人的日常照护', '理解记忆衰退带来的变化，减少冲突与走失'], ['老年人营养与三餐搭配', '常见慢性病的饮食原则与一周食谱'],
  ['轮椅与助行器的正确使用', '上下坡、过门槛和转移时的安全要点'], ['高血压老人的家庭监测', '正确测量血压，读懂数值，及时发现异常'],
  ['与家属沟通的艺术', '如何说明情况、处理分歧并赢得信任'], ['糖尿病足的预防', '每日检查、清洁与鞋袜选择'],
  ['预防跌倒：居家环境改造', '从卫生间到卧室，逐一排查隐患'], ['安全用药基础', '核对、提醒与记录，避免漏服和重复服用'],
  ['压疮的预防与体位更换', '翻身频率、支撑用品与皮肤观察'], ['老年人睡眠问题', '了解失眠的原因，帮助老人规律作息'],
  ['陪伴与倾听', '让独居老人愿意开口的几个小方法'], ['脑卒中后的康复训练', '在康复师指导下协助完成日常练习'],
  ['照护师的自我保护', '省力姿势、情绪调节与职业边界'], ['夏季高温照护要点', '预防中暑与脱水，合理使用空调'],
  ['手机与智能设备教学', '耐心教老人视频通话和线上挂号'], ['吞咽困难老人的进食照护', '食物性状、进食姿势与呛咳处理'],
  ['临终关怀入门', '尊重意愿，陪伴老人和家属走过最后一程'], ['冬季心脑血管风险', '保暖、晨练与就医信号'],
  ['服务记录怎么写', '简明、准确、及时，方便家属和同事了解情况'], ['口腔护理', '假牙清洁与卧床老人的口腔护理'],
]

/** By id. */
export const courses: Record<string, Course> = Object.fromEntries([
  course(1, '照护师职业素养与服务礼仪', '第一次上门服务前必须知道的事', { category: BASIC, picture: 'checkup' }),
  course(2, '老年人沟通技巧与情绪安抚', '听懂老人没说出口的话，化解焦虑和抗拒', {
    category: SKILL, picture: 'respite', lessons: ['课程导入', '完整示范', '安全提示', '案例讲解'],
  }),
  course(3, '洗澡助浴安全操作', '水温、防滑与隐私保护，一步一步做到位', { category: SERVICE, picture: 'bathing', service: '洗澡助浴' }),
  course(4, '术后照护与康复观察', '伤口观察、疼痛评估与早期活动', {
    category: SERVICE, picture: 'recovery', service: '术后照护', access: 2, lessons: ['课程导入', '操作要点', '案例讲解'],
  }),
  course(5, '陪诊就医全流程', '从挂号、候诊到取药，陪老人安心看病', { category: SERVICE, picture: 'hospital', service: '陪诊就医' }),
  course(6, '突发状况识别与急救', '胸痛、噎食、跌倒时的第一反应', { category: BASIC, picture: 'recovery', lessons: ['课程导入', '安全提示'] }),
  course(7, '感染预防与手卫生', '保护老人，也保护自己', { category: BASIC, picture: 'hospital', lessons: ['课程导入'] }),
  course(8, '喘息服务：短时替代照护', '接替家属照护时的交接与安排', { category: SERVICE, picture: 'respite', service: '喘息服务', access: 3 }),
  course(9, '上门检查协助要点', '协助医护人员完成居家检查', { category: SERVICE, picture: 'checkup', service: '上门检查' }),
  ...further.map(([name, description], index) => course(10 + index, name, description)),
])
// This course has a film that doesn't exist, to show what the app does then.
courses['29']!.episodes[0]!.video_url = '/films/gone.webm'

const everyEpisode = (id: number) => courses[id]!.episodes.map(({ episode_id }) => episode_id)
const passed = (id: number): [number, Studies] => [id, { started: everyEpisode(id), completed: everyEpisode(id), is_passed: true }]
const begun = (id: number): [number, Studies] =>
  [id, { started: everyEpisode(id).slice(0, 2), completed: everyEpisode(id).slice(0, 1) }]
const registered = (id: number): [number, Studies] => [id, { started: [], completed: [] }]

/** By uuid. */
export const learning: Record<string, Learning> = {
  [caregiver.uuid]: {
    courses: Object.fromEntries([
      ...[1, 3, 5, 6, 7, 10, 11, 12].map(passed), ...[2, 4, 13, 14, 15, 16].map(begun),
      ...[9, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26].map(registered),
    ]),
    searched: ['陪诊', '急救'],
  },
  [newCaregiver.uuid]: { courses: Object.fromEntries([passed(1), passed(6), registered(7)]), searched: [] },
}
