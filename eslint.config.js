/**
 * Says what the linter checks, as a list in which later entries add to or override earlier ones
 * for the files they match. Expo's rules come first, then the project's own and the changes that
 * hold everywhere, then stricter or looser rules for single folders: the app's sources, routes,
 * models, index files, scripts and journeys. Messages say what to do instead, since the ban alone
 * would not explain itself.
 */
const { defineConfig } = require('eslint/config');
/**
 * Itself a list of entries, which `defineConfig` flattens, so it needs no spreading. It has to
 * stand before the entry that turns some of its import and React rules off.
 */
const expo = require('eslint-config-expo/flat');
/**
 * This and the next two are the project's own rules. Each is required here, listed in the `noka`
 * plugin and switched on as `noka/<name>`; without the last step a new rule would do nothing.
 */
const cycles = require('./scripts/lint/cycles');
const rooms = require('./scripts/lint/rooms');
const worklets = require('./scripts/lint/worklets');

/**
 * Taken out of the strict entry for `src` only: tests and fakes may use `!` or cast through
 * `unknown`, but `any` stays forbidden, as that rule sits in an entry without this exception.
 */
const tests = ['**/*.test.{ts,tsx}', 'tests/**', 'src/platform/fakes/**'];

// An entry with nothing but `ignores` hides files from the whole linter; beside other keys,
// `ignores` narrows that entry alone. When two entries set the same rule for a file, the later
// options replace the earlier ones and are not merged: an index file in `src` gets only the
// `Program` selector of `no-restricted-syntax`. Routes keep both import bans because the two rules
// have different names. There '@/shell/ui/x' may be imported, while '@/path/ui/x' is refused.
module.exports = defineConfig([
  {
    ignores: [
      'dist*/**',
      'android/**',
      'public/**',
      '.expo/**',
      'coverage/**',
      'test-results*/**',
      'backend/media/**',
      '*.d.ts',
    ],
  },
  expo,
  {
    plugins: { noka: { rules: { cycles, rooms, worklets } } },
    rules: {
      'noka/rooms': 'error',
      'noka/cycles': 'error',
      'noka/worklets': 'error',
      // The TypeScript compiler sees to these, and faster.
      'import/export': 'off',
      'import/named': 'off',
      'import/namespace': 'off',
      'import/no-named-as-default': 'off',
      'import/no-named-as-default-member': 'off',
      'import/no-unresolved': 'off',
      'import/no-duplicates': 'off',
      // These are about class components.
      'react/no-direct-mutation-state': 'off',
      'react/no-this-in-sfc': 'off',
      'react/require-render-return': 'off',
    },
  },
  {
    files: ['**/*.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/ban-ts-comment': 'error',
      // A constant object and the type of its values share one name.
      '@typescript-eslint/no-redeclare': 'off',
      '@typescript-eslint/no-unused-vars': [
        'error',
        { argsIgnorePattern: '^_', ignoreRestSiblings: true, caughtErrors: 'all' },
      ],
    },
  },
  {
    files: ['src/**/*.{ts,tsx}'],
    ignores: tests,
    rules: {
      '@typescript-eslint/no-non-null-assertion': 'error',
      'no-restricted-syntax': [
        'error',
        {
          selector: 'TSAsExpression > TSAsExpression[typeAnnotation.type="TSUnknownKeyword"]',
          message: 'This silences the compiler: narrow the value, or parse it where it enters.',
        },
        {
          selector: 'MemberExpression[object.name="Gesture"][property.name="Tap"]',
          message: "This takes a second quick tap for one that is meant: use tapGesture from '@/platform/tapGesture'.",
        },
        {
          selector: 'MethodDefinition[kind="method"][key.name=/^on[A-Z]/]',
          message: 'Hooks take it without its object: make it a field that holds an arrow function.',
        },
      ],
      '@typescript-eslint/no-restricted-imports': [
        'error',
        {
          paths: [
            {
              name: 'lucide-react-native',
              allowTypeImports: true,
              message: "That brings every icon there is, 2.4 MB: take one from 'lucide-react-native/icons/<name>'.",
            },
          ],
          patterns: [
            {
              regex: '^react-native-reanimated$',
              importNamePattern:
                '^(Bounce|Flip|LightSpeed|Pinwheel|Roll|Rotate|Slide|Stretch|(Curved|EntryExit|Fading|Jumping|Sequenced)Tr)',
              message: 'The app is built without it: see `unused` in metro.config.js.',
            },
          ],
        },
      ],
    },
  },
  {
    files: ['src/routes/**'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          patterns: [
            { regex: '^@/(?!shell/)[\\w-]+/ui/', message: 'Mount it with later(): it would slow the start down.' },
          ],
        },
      ],
    },
  },
  { files: ['src/*/model/**'], rules: { 'no-restricted-globals': ['error', 'fetch', 'localStorage'] } },
  {
    files: ['src/**/index.{ts,tsx}'],
    ignores: ['src/routes/**', 'src/gallery/routes/**'],
    rules: {
      'no-restricted-syntax': [
        'error',
        { selector: 'Program', message: 'No collecting index files: import from the very file.' },
      ],
    },
  },
  {
    files: ['*.js', '**/*.mjs', 'scripts/**', 'tests/**', 'backend/**', 'e2e/**', 'bench/**'],
    languageOptions: { globals: { __dirname: 'readonly', Buffer: 'readonly', global: 'readonly' } },
    rules: {
      '@typescript-eslint/no-require-imports': 'off',
      'expo/no-env-var-destructuring': 'off',
      'expo/no-dynamic-env-var': 'off',
    },
  },
  // The runner of the journeys reads its fixtures' names off a pattern, and hands them on with a function named "use".
  { files: ['e2e/**'], rules: { 'no-empty-pattern': 'off', 'react-hooks/rules-of-hooks': 'off' } },
  { files: ['**/*.test.{ts,tsx}'], rules: { '@typescript-eslint/no-require-imports': 'off' } },
  { files: ['tests/*.js'], languageOptions: { globals: { jest: 'readonly' } } },
]);
