import { readFileSync } from 'node:fs';
import { setTimeout as wait } from 'node:timers/promises';

const texts = JSON.parse(readFileSync('src/shell/i18n/en.json', 'utf8'));

export const experienced = {
  'onboarding-state': JSON.stringify({ status: 'completed' }),
  'noka-widget-prompt': JSON.stringify({ status: 'done' }),
  'app-preferences': JSON.stringify({ language: 'en', hasSeenNotificationPermissionPrompt: true }),
};

/** What people do with the app, each on a phone of their own. `step` names what a failure belongs to. */
export const journeys = {
  learner: {
    learner: 'midway',
    stored: experienced,
    async walk({ phone, step, see, press, until }) {
      phone.openApp();

      step('A film');
      await press(texts.details.actions.play);
      const textOf = (words) => words.map(phone.textOf).join(' ');
      const line = textOf(await until('line of the film', () => phone.lines()[0]));
      const findWords = () => until(`line "${line}"`, () => phone.lines().find((words) => textOf(words) === line));
      await phone.press((await findWords())[1]); // the film goes to the line
      await wait(1000);
      const [start, word, end] = await findWords();
      await see('-'); // the sheet for a word waits below the screen
      step('A tapped word');
      await phone.press(word);
      await until('sheet for the word', () => phone.find('-').length === 0);
      step('Words dragged across');
      await phone.drag(start, end);
      await wait(500);
    },
  },
};
