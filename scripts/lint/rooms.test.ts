/*
 * Runs the folder rule over pairs of a file and one line of its code. The refused pairs cover the
 * floors, the pure model/, the data/ that draws nothing, and the choice between alias and relative
 * path; the allowed ones lie close to them on the permitted side.
 */
import { join } from 'node:path';
import { RuleTester } from 'eslint';
import rooms from './rooms';

/**
 * The rule works out folders from the path alone, so these files need not exist, but the path must
 * lie below src/.
 */
const at = (path: string) => join(__dirname, '../../src', path);
const refused = [
  ['core/logger.ts', "import { addWord } from '@/leitner/data/addWord'"],
  ['platform/toast.ts', "import { AppText } from '@/shell/kit/AppText'"],
  ['leitner/model/schedule.ts', "import { useState } from 'react'"],
  ['leitner/model/schedule.ts', "import { addWord } from '../data/addWord'"],
  ['leitner/model/schedule.ts', "export * from '@/platform/database'"],
  ['leitner/data/addWord.ts', "import { Card } from '../ui/Card'"],
  ['leitner/data/addWord.ts', "const kit = import('@/shell/kit/AppText')"],
  ['leitner/ui/Card.tsx', "import { logger } from '../../core/logger'"],
  ['leitner/ui/Card.tsx', "import { useWords } from '@/leitner/data/useWords'"],
  ['leitner/ui/Card.tsx', "import Home from '@/routes/index'"],
  ['leitner/ui/Card.tsx', "import { TabLayout } from '@/start/TabLayout'"],
  ['shell/kit/Button.tsx', "import { addWord } from '@/leitner/data/addWord'"],
];
const allowed = [
  ['leitner/model/schedule.ts', "import { normalizeWordKey } from '@/core/text/wordKey'"],
  ['leitner/model/schedule.ts', "import { band } from '@/review/model/band'"],
  ['leitner/data/addWord.ts', "import { schedule } from '../model/schedule'"],
  ['leitner/data/useWords.ts', "import { useAppStore } from '@/shell/preferences/appStore'"],
  ['leitner/ui/Card.tsx', "import { useWords } from '../data/useWords'"],
  ['start/learnerData.ts', "import { initSchema } from '@/leitner/data/initSchema'"],
];

// Exactly one error is expected, so a refused line must break a single rule: one that breaks two
// would fail here.
new RuleTester().run('rooms', rooms, {
  valid: allowed.map(([file = '', code = '']) => ({ filename: at(file), code })),
  invalid: refused.map(([file = '', code = '']) => ({ filename: at(file), code, errors: 1 })),
});
