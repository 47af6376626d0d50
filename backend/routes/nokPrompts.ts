/*
 * Picks the suggestion that a learner sees and records what became of it. The prompts are a fixed
 * list in code, and the database holds only events: showings, clicks and dismissals. The GET route
 * works out from these which prompt is still open and writes nothing itself, so a showing counts
 * only once the client reports it to the POST route.
 */
import { z } from 'zod';
import { uuidFor } from '../content/ids';
import { type Family, Refusal, route } from '../contract';
import { isStepFinishedToday, readFinished } from '../learning/pathProgress';

/** After so many showings without an answer a prompt is not made again. */
const MOST_SHOWINGS = 3;

interface NokPrompt {
  id: string;
  key: string;
  placement: string;
  message: Message;
  buttonLabel: Message;
  target: { kind: 'path' | 'bubble' | 'series' | 'video'; id: string | null };
}

interface Message {
  fa: string;
  en: string;
}

/** What Nok suggests, in the order in which he does. */
const prompts: NokPrompt[] = [
  {
    id: uuidFor('prompt-crooked-spoon'),
    key: 'crooked_spoon',
    placement: 'home',
    message: {
      fa: 'یه قهوه‌ی بیرون‌بر می‌خوای؟ کافه قاشق کج بازه!',
      en: 'Fancy a coffee to go? The Crooked Spoon is open!',
    },
    buttonLabel: { fa: 'بریم کافه', en: 'To the café' },
    target: { kind: 'series', id: uuidFor('the-crooked-spoon') },
  },
  {
    id: uuidFor('prompt-path'),
    key: 'path',
    placement: 'home',
    message: {
      fa: 'امروز هنوز سری به مسیرت نزدی. با هم بریم؟',
      en: 'You haven’t been on your path today. Shall we go together?',
    },
    buttonLabel: { fa: 'بزن بریم', en: 'Let’s go' },
    target: { kind: 'path', id: null },
  },
];

export const nokPrompts: Family = {
  tables: `
    create table if not exists nok_prompt_event (
      user_id text not null,
      prompt_id text not null,
      type text not null,
      at text not null
    );
  `,
  routes: [
    route({
      method: 'GET',
      path: '/api/v1/nok-prompts/current',
      access: 'learner',
      query: z.object({ placement: z.string() }),
      handler({ query: { placement }, headers, learner, db, now }) {
        // A comparison in SQLite is 1 or 0, so the sum counts events other than showings; with no
        // rows it is null, which coalesce makes 0. raw gives the row as an array in select order:
        // two showings and a click come out as [1, 3].
        const countEvents = db
          .prepare(
            `select coalesce(sum(type <> 'shown'), 0) as answers, count(*) as events
             from nok_prompt_event where user_id = ? and prompt_id = ?`,
          )
          .raw();
        const isOnThePath = isStepFinishedToday(readFinished(db, learner.id), now);
        const isOpen = (prompt: NokPrompt) => {
          // This closes the prompt for today only, while an answer or the last showing closes it
          // for good.
          if (prompt.target.kind === 'path' && isOnThePath) return false;
          const [answers, events] = countEvents.get(learner.id, prompt.id) as [number, number];
          // With answers at 0, events is the number of showings: after two the prompt still comes,
          // after three it does not.
          return prompt.placement === placement && answers === 0 && events < MOST_SHOWINGS;
        };
        const prompt = prompts.find(isOpen);
        if (!prompt) return { data: null };
        // Only a header that begins with en gives English: "en-GB,fa" does, "fr,en" does not, nor
        // does an absent one.
        const language = headers.get('accept-language')?.startsWith('en') ? 'en' : 'fa';
        // The two fields must follow the spread to replace the pairs of languages with single
        // strings.
        return { data: { ...prompt, message: prompt.message[language], buttonLabel: prompt.buttonLabel[language] } };
      },
    }),

    route({
      method: 'POST',
      path: '/api/v1/nok-prompts/:id/events',
      access: 'learner',
      body: z.object({ type: z.enum(['shown', 'clicked', 'dismissed']) }),
      handler({ params, body, learner, db, now }) {
        // Prompts have no table, so the database could not refuse an unknown id.
        if (!prompts.some(({ id }) => id === params.id)) {
          throw new Refusal(404, 'PROMPT_NOT_FOUND', 'There is no such prompt');
        }
        db.prepare('insert into nok_prompt_event values (?, ?, ?, ?)').run(
          learner.id,
          params.id,
          body.type,
          now.toISOString(),
        );
        return { data: null };
      },
    }),
  ],
};
