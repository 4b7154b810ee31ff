import { renderToString } from 'react-dom/server'
import { expect, it } from 'vitest'

import { Navigator, Page } from '@/core/navigation/navigator'
import { PageContext } from '@/core/navigation/page'
import { type Form, useForm } from '@/presentation/frame/form/use_form'

import { basicRules, MeasureFields, PersonFields } from './person_fields'

const page = new Page(new Navigator((location) => ({ name: '', location, args: {} }), ''), 1)

it('whoever registers can fill in everything that has a rule', () => {
  const asked: string[] = []
  function Fields() {
    const form = useForm(basicRules, [{}, () => {}])
    const noted: Form<keyof typeof basicRules> = { ...form, field: (name) => (asked.push(name), form.field(name)) }
    return <PageContext value={page}><PersonFields form={noted} /><MeasureFields form={noted} /></PageContext>
  }
  const drawn = renderToString(<Fields />)
  expect(asked).toEqual(Object.keys(basicRules))
  const optional = Object.values(basicRules).filter((rule) => !rule(''))
  const read = drawn.replace(/<[^>]+>/g, '') // a drop-down is also named by its label
  expect(read.match(/\(可选\)/g) ?? [], 'and reads what may stay empty').toHaveLength(optional.length)
})
