import { TransportFailure } from './app_exception'

const TIME_LIMIT_MS = 30_000

/**
 * Asks a service outside that web pages can't read directly: it lets them load its answer as a script, which calls
 * `answer`. That script runs in a frame without our origin, where it reaches neither our data nor the Android app.
 */
export function readByScript(address: string): Promise<unknown> {
  const frame = document.createElement('iframe')
  frame.hidden = true
  frame.setAttribute('sandbox', 'allow-scripts')
  frame.srcdoc = `<script>answer = (data) => parent.postMessage({ data }, '*')</script>
    <script src="${address.replaceAll('&', '&amp;')}"></script>
    <script>parent.postMessage({}, '*')</script>`
  const end = new AbortController()
  return new Promise<unknown>((resolve, reject) => {
    addEventListener('message', ({ source, data }) => {
      if (source !== frame.contentWindow) return
      if ('data' in data) resolve(data.data)
      else reject(new TransportFailure('connectionError')) // the script didn't come, or called nothing
    }, { signal: end.signal })
    setTimeout(() => reject(new TransportFailure('timeout')), TIME_LIMIT_MS)
    document.body.append(frame)
  }).finally(() => {
    end.abort()
    frame.remove()
  })
}
