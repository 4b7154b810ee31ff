import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'

/** Stands in for a page that is still to come, with what the page would be given. */
export function PlaceholderPage({ name, args }: { name: string; args: object }) {
  return (
    <QVScaffold title={name}>
      <dl>
        {Object.entries(args).map(([key, value]) => (
          <div key={key}>
            <dt>{key}</dt>
            <dd>{JSON.stringify(value)}</dd>
          </div>
        ))}
      </dl>
    </QVScaffold>
  )
}
