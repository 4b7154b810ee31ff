import { readFileSync } from 'node:fs'

import { expect, it } from 'vitest'

const source = readFileSync('src/platform/host_calls.ts', 'utf8')
const page = readFileSync('docs/host.md', 'utf8')

const cell = (type: string) => `\`${type.replaceAll('|', '\\|')}\``
const words = (comment: string) => comment.replace(/\n\s*\*/g, '').trim()

/** What one interface says, as a table for each channel. */
function tables(name: string): string {
  const [, body = ''] = new RegExp(`^export interface ${name} \\{\n(.*?)^\\}`, 'ms').exec(source) ?? []
  const channels = body.matchAll(/^ {2}(?:'(.+?)'|\[\w+: `(.+?)`\]): \{\n(.*?)^ {2}\}/gms)
  return [...channels].map(([, channel, family, calls = '']) => {
    const rows = calls.matchAll(/\/\*\*(.+?)\*\/\s+(\w+)\((.*?)\): (.+?)\n(?=\s*\/\*\*|$)/gs)
    return [
      `### ${channel ?? family?.replace('${number}', '<id>')}`, '', '| method | argument | answer | when |', '|---|---|---|---|',
      ...[...rows].map(([, when = '', method, argument, answer = '']) =>
        `| \`${method}\` | ${argument && cell(argument)} | ${answer === 'void' ? '' : cell(answer)} | ${words(when)} |`),
    ].join('\n')
  }).join('\n\n')
}

it('docs/host.md says what the code says; `npx vitest run host_calls -u` writes it anew', async () => {
  const [prose] = page.split('## What the app asks its host')
  const types = source.slice(source.indexOf('\n}\n', source.indexOf('interface AppCalls')) + 3).trim()
  await expect([
    prose?.trim(),
    '## What the app asks its host', tables('HostCalls'),
    '## What the host tells the app, or asks it', tables('AppCalls'),
    '## Types in these tables', `\`\`\`ts\n${types.replaceAll('export ', '').replaceAll('readonly ', '')}\n\`\`\``,
  ].join('\n\n') + '\n').toMatchFileSnapshot('../../docs/host.md')
})
