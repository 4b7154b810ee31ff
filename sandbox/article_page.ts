export interface Article {
  title: string
  opening: string
  sections: [heading: string, text: string][]
}

/** A web page with a longer text, made to be read on a phone inside the app. */
export const articlePage = ({ title, opening, sections }: Article) => new Response(`<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>
  body { margin: 0 auto; max-width: 40em; padding: 24px 20px 48px; color: #2b2724; background: #fff;
    font: 17px/1.8 system-ui, sans-serif; text-align: justify; overflow-wrap: anywhere }
  h1 { margin: 0 0 16px; font-size: 24px; line-height: 1.4; text-align: start; text-wrap: balance }
  h2 { margin: 32px 0 8px; font-size: 18px; line-height: 1.5 }
  p { margin: 0 }
  ol { padding: 0; list-style: none }
  li { padding: 10px 0 }
  a { color: inherit }
</style>
<h1>${title}</h1>
<p>${opening}</p>
<ol>${sections.map(([heading], index) => `<li><a href="#${index}">${heading}</a>`).join('')}</ol>
${sections.map(([heading, text], index) => `<h2 id="${index}">${heading}</h2>\n<p>${text}</p>`).join('\n')}
</html>
`, { headers: { 'Content-Type': 'text/html; charset=utf-8' } })
