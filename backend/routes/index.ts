import type { Family } from '../contract';
import { account } from './account';
import { ai } from './ai';
import { dailyScenes } from './dailyScenes';
import { feedback } from './feedback';
import { feeds } from './feeds';
import { flashcards } from './flashcards';
import { grammar } from './grammar';
import { grammarProgress } from './grammarProgress';
import { library } from './library';
import { missions } from './missions';
import { nokPrompts } from './nokPrompts';
import { notifications } from './notifications';
import { learningPaths } from './paths';
import { referrals } from './referrals';
import { status } from './status';
import { titles } from './titles';
import { watching } from './watching';

/** Every group of endpoints. */
export const families: Family[] = [
  status,
  feeds,
  titles,
  account,
  flashcards,
  watching,
  library,
  notifications,
  grammarProgress,
  nokPrompts,
  feedback,
  referrals,
  dailyScenes,
  grammar,
  learningPaths,
  missions,
  ai,
];
