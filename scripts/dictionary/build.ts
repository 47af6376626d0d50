// Makes both dictionaries where they are missing or older than their sources: the English–Persian one ships with the
// app, the English–English one is served by the development backend. Usage: tsx scripts/dictionary/build.ts
import { areUpToDate } from './areUpToDate';
import { buildEnglishEnglish } from './buildEnglishEnglish';
import { buildEnglishPersian } from './buildEnglishPersian';

const englishPersian = 'assets/db/words_en_fa.db';
const englishEnglish = 'backend/media/words_en_en.db';

if (!areUpToDate([englishPersian])) {
  buildEnglishPersian(englishPersian);
  console.log(`Made ${englishPersian}`);
}
if (!areUpToDate([englishEnglish, `${englishEnglish}.zip`])) {
  buildEnglishEnglish(englishEnglish);
  console.log(`Made ${englishEnglish} and its archive`);
}
