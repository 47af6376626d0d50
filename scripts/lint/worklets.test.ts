/*
 * Tries the worklet rule on defaults that use outside names, other parameters or globals, with and
 * without the directive.
 */
import { RuleTester } from 'eslint';
import worklets from './worklets';

// One error each: in `reachOf(x)` only `reachOf` comes from outside, as `x` is a parameter.
new RuleTester().run('worklets', worklets, {
  valid: [
    "const REACH = 80; function find(x, reach) { 'worklet'; return x < (reach ?? REACH); }",
    "function find(x, reach = Number.POSITIVE_INFINITY, least = -reach) { 'worklet'; return x < reach && x > least; }",
    'const REACH = 80; function find(x, reach = REACH) { return x < reach; }',
  ],
  invalid: [
    "const REACH = 80; function find(x, reach = REACH) { 'worklet'; return x < reach; }",
    "const REACH = 80; const find = ({ x, reach = 2 * REACH }) => { 'worklet'; return x < reach; };",
    "import { reachOf } from './reach'; const at = { find(x, reach = reachOf(x)) { 'worklet'; return reach; } };",
  ].map((code) => ({ code, errors: 1 })),
});
