import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'

import styles from './guest_about_us_page.module.css'

const sections = [
  ['愿景', '让每一个需要照护的人，都能在家中安心生活。'],
  ['使命', '用专业和温度，连接需要照护的家庭与值得信任的照护师。'],
  ['价值观', '尊重、守信、细致、担当。'],
  ['荣誉资质', '平台照护师均经过身份核验、健康证明审核和岗前培训。'],
]

export const GuestAboutUsPage = () => (
  <QVScaffold title="关于我们">
    {/* oxlint-disable-next-line jsx-a11y/no-noninteractive-tabindex -- there is nothing else by which a keyboard could scroll */}
    <div className={styles.text} tabIndex={0}>
      <p><strong className={styles.name}>晴禾康居</strong>是一个居家照护服务平台，为老人、病人和他们的家人找到合适的照护师。</p>
      <p>我们由一群长期从事护理、康复和社区服务的人发起。在工作中我们看到，许多家庭在最需要帮手的时候，不知道该找谁、该信谁。于是我们把陪诊、护理和日常照料做成清楚的服务：做什么、要多久、多少钱，下单之前就能看明白。</p>
      <p>从预约到服务结束，每一步都可以在应用里看到：照护师何时出发、何时到达、完成了哪些事项。额外的费用须经您确认才会收取；健康信息只提供给为您服务的照护师。</p>
      {sections.map(([heading, text]) => (
        <section key={heading}>
          <h2 className={styles.heading}>{heading}</h2>
          <p>{text}</p>
        </section>
      ))}
    </div>
  </QVScaffold>
)
