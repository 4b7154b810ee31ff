import { defineConfig } from 'oxlint'

/**
 * Each row says: code in these folders may not import that, and why. The rows for the folders around it hold for the code,
 * too, so a new row can only forbid more.
 */
const walls = [
  [['src'], ['../*', '../**'], 'what lies outside the own folder is imported by its full name, which the import rules can read'],
  [['src/domain', 'src/platform'], except('@', 'domain', 'platform'), 'domain and platform know nothing of the app'],
  [['src/core'], below('@', 'session', 'data', 'presentation', 'app'), 'core knows only domain and platform'],
  [['src/session'], below('@', 'data', 'presentation', 'app'), 'session knows only core, domain and platform'],
  [['src/data'], below('@', 'presentation', 'app'), 'data knows nothing of screens'],
  [['src/presentation'], below('@', 'app'), 'pages know nothing of how the app is put together'],
  [['src/presentation/routes.ts', 'src/presentation/frame'], below('@/presentation', 'features', 'common'), 'the frame knows no subject'],
  [['src/presentation/common'], below('@/presentation', 'features'), 'what several features use knows none of them'],
  [['src/presentation/features/share'], below('@/presentation/features', 'cr', 'cg'), 'a shared feature knows none of a role'],
  ...[['cr', 'cg'], ['cg', 'cr']].map(([role, other]) => [
    [`src/presentation/features/${role}`],
    [...below('@/presentation/features', other), ...except(`@/presentation/features/${role}`, 'common')],
    "a feature knows what lies below it, the shared features and its role's common folder, never another feature's",
  ]),
]

function below(folder, ...names) {
  return names.map((name) => `${folder}/${name}/**`)
}

function except(folder, ...names) {
  return [`${folder}/**`, ...names.flatMap((name) => [`!${folder}/${name}`, `!${folder}/${name}/**`])]
}

const places = [...new Set(walls.flatMap(([places]) => places))]
const isIn = (place, outer) => `${place}/`.startsWith(`${outer}/`)

const DEVICE = 'the device and the network are reached through platform/ and core/network/'
const device = [
  'fetch', 'XMLHttpRequest', 'WebSocket', 'EventSource', 'localStorage', 'sessionStorage', 'indexedDB', 'history', 'window',
  'globalThis',
]

const PHONE_TIME = "that is the phone's time; all dates are China's: core/utils/date_utils"
const phoneTime = [
  'getFullYear', 'getMonth', 'getDate', 'getDay', 'getHours', 'getMinutes', 'getSeconds', 'getTimezoneOffset', 'setFullYear',
  'setMonth', 'setDate', 'setHours', 'setMinutes', 'toDateString', 'toLocaleDateString', 'toLocaleTimeString',
]

export default defineConfig({
  options: { denyWarnings: true },
  plugins: ['react', 'typescript', 'import', 'jsx-a11y', 'unicorn', 'oxc'],
  categories: { correctness: 'error', suspicious: 'error', perf: 'warn' },
  rules: {
    'react/react-in-jsx-scope': 'off',
    'react/rules-of-hooks': 'error',
    'react/exhaustive-deps': 'error',
    'import/no-cycle': 'error',
    'import/no-unassigned-import': 'off',
    'no-await-in-loop': 'off',
    'no-shadow': 'off',
    'jsx-a11y/click-events-have-key-events': 'off',
    'jsx-a11y/no-static-element-interactions': 'off',
    'jsx-a11y/prefer-tag-over-role': 'off',
    'oxc/no-map-spread': 'off',
    'unicorn/consistent-function-scoping': 'off',
    'unicorn/prefer-set-has': 'off',
    'unicorn/prefer-add-event-listener': 'off',
    'no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
  },
  ignorePatterns: ['dist', 'node_modules', '.cache', 'bench/floor'],
  overrides: [
    {
      files: ['src/**'],
      rules: {
        'no-restricted-globals': ['error', ...device.map((name) => ({ name, message: DEVICE }))],
        'no-restricted-properties': ['error', ...phoneTime.map((property) => ({ property, message: PHONE_TIME }))],
      },
    },
    {
      files: ['src/platform/**', 'src/core/network/transport.ts', 'src/**/*.test.ts', 'src/**/*.test.tsx'],
      rules: { 'no-restricted-globals': 'off' },
    },
    // For each file, only the last entry that fits it counts. So each entry repeats the rows for the folders around it.
    ...places.toSorted((one, other) => one.length - other.length).map((place) => ({
      files: [place.endsWith('.ts') ? place : `${place}/**`],
      rules: {
        'no-restricted-imports': ['error', {
          patterns: walls.filter(([places]) => places.some((outer) => isIn(place, outer)))
            .map(([, group, message]) => ({ group, message })),
        }],
      },
    })),
  ],
})
