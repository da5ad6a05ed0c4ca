import js from '@eslint/js'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'
import { namedControls } from './build/namedControls.mjs'

/** What a room of src/ may not reach; rooms name each other by "@/room/…". */
const borders = {
  'phone,utils': ['areas', 'ui', 'store', 'request', 'app'],
  'ui,store,request': ['areas', 'app'],
  areas: ['app'],
}

/** Areas that others stand on, and the only one that each knows itself. */
const grounds = { shop: 'support', support: 'question', question: 'video', video: 'no other' }

const forbidden = (rooms, ...more) => ({
  patterns: [
    ...more,
    {
      regex: `^@/(${rooms.join('|')})(/|$)`,
      message: 'This room does not know that one: see "Where things are" in the README.',
    },
    {
      regex: '^@/areas/[^/]+/.+',
      message: 'An area offers what others may use in its index.ts.',
    },
  ],
})

export default ts.config(
  { ignores: ['dist', '.cache', 'node_modules'] },
  js.configs.recommended,
  ts.configs.recommended,
  vue.configs['flat/recommended'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
    plugins: { quillon: { rules: { 'named-controls': namedControls } } },
    rules: { 'quillon/named-controls': 'error' },
  },
  {
    rules: {
      'no-undef': 'off', // the type check knows better
      '@typescript-eslint/no-unused-vars': ['error', { ignoreRestSiblings: true }],
      'vue/multi-word-component-names': 'off',
      'vue/html-self-closing': 'off',
      'vue/max-attributes-per-line': 'off',
      'vue/singleline-html-element-content-newline': 'off',
      'vue/html-indent': 'off',
      'vue/html-closing-bracket-newline': 'off',
      'vue/multiline-html-element-content-newline': 'off',
      'vue/require-default-prop': 'off',
      'vue/no-v-html': 'error',
    },
  },
  {
    files: ['src/**'],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector: 'Literal[regex.pattern=/\\(\\?<[=!]/]',
          message:
            'IPhones before iOS 16.4 cannot read a pattern that looks back, nor any file that has one.',
        },
      ],
    },
  },
  ...Object.entries(borders).map(([rooms, unknown]) => ({
    files: rooms.split(',').map(room => `src/${room}/**`),
    rules: { 'no-restricted-imports': ['error', forbidden(unknown)] },
  })),
  ...Object.entries(grounds).map(([area, known]) => ({
    files: [`src/areas/${area}/**`],
    rules: {
      'no-restricted-imports': [
        'error',
        forbidden(borders.areas, {
          regex: `^@/areas/(?!${known}$)`,
          message: `Others stand on this area. The only one that it knows: ${known}.`,
        }),
      ],
    },
  })),
)
