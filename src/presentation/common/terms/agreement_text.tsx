import { usePage } from '@/core/navigation/page'
import { TextLink } from '@/core/widgets/buttons/text_link'
import { routes } from '@/presentation/routes'

import styles from './agreement_text.module.css'
import { type AgreementLink, splitLinks } from './split_links'

/** A paragraph in which some phrases lead to the documents they name. */
export function AgreementText({ text, links }: { text: string; links: readonly AgreementLink[] }) {
  const page = usePage()
  const open = ({ onTap, url, title = '' }: AgreementLink) => {
    if (onTap) onTap()
    else if (url) void page.push(routes.webview.at({ url, title }))
  }
  return (
    <p className={styles.text}>
      {splitLinks(text, links).map(({ start, text, link }) => link
        ? <TextLink key={start} className={styles.link} onPressed={() => open(link)}><Phrases text={text} /></TextLink>
        : <Phrases key={start} text={text} />)}
    </p>
  )
}

/** Lets lines break after "同意" and "和", too, where the style keeps phrases whole. */
function Phrases({ text }: { text: string }) {
  const [words] = /^.*?(?:同意|和)/.exec(text) ?? []
  if (!words) return text
  return <>{words}<wbr /><Phrases text={text.slice(words.length)} /></>
}
