import type { Family } from '../contract';
import { account } from './account';
import { feedback } from './feedback';
import { flashcards } from './flashcards';
import { grammarProgress } from './grammarProgress';
import { library } from './library';
import { nokPrompts } from './nokPrompts';
import { notifications } from './notifications';
import { referrals } from './referrals';
import { status } from './status';
import { watching } from './watching';

/** Every group of endpoints. */
export const families: Family[] = [
  status,
  account,
  flashcards,
  watching,
  library,
  notifications,
  grammarProgress,
  nokPrompts,
  feedback,
  referrals,
];
