/*
 * Scripted walks through the exported app on a simulated phone, one object for each journey. The
 * fields beside `walk` describe the phone and its learner, and `walk` drives the app through the
 * helpers it is handed. The check script takes the names from the keys of `journeys` and gives
 * each a process of its own, several at a time, so no journey can build on what another has done.
 */
import { readFileSync } from 'node:fs';
import { setTimeout as wait } from 'node:timers/promises';
import { videoNamed } from '../../backend/content/catalog';
import { LEARNER_PASSWORD, learners } from '../../backend/seed/learners';

/**
 * The path counts from the working directory, so the walks must start at the root of the project.
 * Labels are looked up by key and follow a new wording by themselves; texts written out below,
 * such as '1 play left', do not.
 */
const texts = JSON.parse(readFileSync('src/shell/i18n/en.json', 'utf8'));

/** A phone on which the app has been in use for some time. */
export const experienced = {
  'onboarding-state': JSON.stringify({ status: 'completed' }),
  'noka-widget-prompt': JSON.stringify({ status: 'done' }),
  'app-preferences': JSON.stringify({ language: 'en', hasSeenNotificationPermissionPrompt: true }),
};

/** Who never chose between quick reviews and those by scenes is given either. */
const withQuickReviews = {
  ...experienced,
  'app-preferences': JSON.stringify({
    ...JSON.parse(experienced['app-preferences']),
    reviewStyle: 'quick',
  }),
};

/**
 * One constant for all taps, because the widget journey is about the same address coming again: a
 * new tap must open the review, a rebuilt screen must not.
 */
const TAPPED_WIDGET = 'vuzozez://review?limit=2&src=widget&ws=DONE_TODAY';

/**
 * What people do with the app, each on a phone of their own. `step` names what a failure belongs to, `see` and `press`
 * wait for a text or a label.
 */
export const journeys = {
  newcomer: {
    // Neither a learner nor stored values are given, so the onboarding is still to come. Each
    // `see` waits for the next stage before something on it is pressed; 'remembered' is a word to
    // tap, not a label of the app.
    async walk({ phone, step, see, press }) {
      phone.openApp();
      step('The first run');
      await press(texts.onboarding.intro.cta);
      await see(texts.onboarding.tapWord);
      await press('remembered');
      await press(texts.player.modal.add_to_leitner);
      await see(texts.onboarding.saveCard);
      await press(texts.player.flashcards.modal.save);
      await see(texts.onboarding.cardSaved);
      await press(texts.onboarding.continue);
      await press(texts.onboarding.wall.later);
      await see(texts.learn.title);
    },
  },

  viewer: {
    learner: 'midway',
    stored: experienced,
    async walk({ phone, step, see, press, until }) {
      phone.openApp();

      step('A film');
      await press(texts.details.actions.play);
      // A line comes as a list of word views, so its text has to be put together before two lines
      // can be compared.
      const textOf = (words) => words.map(phone.textOf).join(' ');
      const line = textOf(await until('line of the film', () => phone.lines()[0]));
      // Looks the line up by its text each time: once the film moves, the first line may be
      // another one, and views found earlier may be out of date.
      const findWords = () => until(`line "${line}"`, () => phone.lines().find((words) => textOf(words) === line));
      await phone.press((await findWords())[1]); // the film goes to the line
      await wait(1000);
      step('The screen while the film plays');
      const { play_pause: playOrPause, fullscreen } = texts.player.accessibility;
      await press(playOrPause);
      // The screen has to be kept on while the film plays, in the small picture and in the large
      // one.
      await until('light', phone.keepsScreenOn);
      await press(fullscreen);
      await until('light for the larger picture', phone.keepsScreenOn);
      await press(fullscreen);
      await press(playOrPause);
      // The film must begin with a line of at least three words: the second is tapped, and the
      // drag goes from the first to the third.
      const [start, word, end] = await findWords();
      // This wait gives the next check its meaning: the sheet counts as filled when '-' is gone,
      // which would also be true if '-' had never been there.
      await see('-'); // the sheet for a word waits below the screen
      step('A tapped word');
      await phone.press(word);
      await until('sheet for the word', () => phone.find('-').length === 0);
      step('Words dragged across');
      await phone.drag(start, end);
      // Nothing is awaited after the drag; the pause leaves time for an error in its handling to
      // show itself under this step.
      await wait(500);
    },
  },

  traveller: {
    learner: 'midway',
    stored: experienced,
    hasNetwork: false,
    async walk({ phone, step, see }) {
      step('A start without a network');
      phone.openApp();
      await see(texts.navigation.learn);
      await wait(3000); // what the first screen asks for has failed for good
      step('The return of the network');
      // Nothing is pressed between the return of the network and the content, so the app has to
      // load it again by itself.
      phone.switchNetwork(true);
      await see(texts.home.popularNow);
    },
  },

  listener: {
    learner: 'midway',
    stored: experienced,
    hasScreenReader: true,
    async walk({ phone, step, see, until }) {
      const { accessibility, modal } = texts.player;
      // `hear` asks what a screen reader can reach, `see` what is there to be found as text. Of
      // several views with the same name the last is taken.
      const hear = (name) => until(`"${name}" for a screen reader`, () => phone.findByEar(name).at(-1));
      phone.openApp();
      await see(texts.home.popularNow);
      // Film, start and word belong together: 'deliver' is awaited below, so another film or
      // another start needs another word.
      phone.openLink(`media/player/${videoNamed('a-cake-for-number-nine').id}?startAt=35`);

      step('A film, started by its picture');
      phone.pressByEar(await until('picture that plays', () => phone.findByEar(accessibility.play_pause)[0]));
      step('A word of the film');
      phone.pressByEar(await hear('deliver'));
      await hear(modal.add_to_leitner);
      // While the sheet is open, the player behind it must be out of reach; after the sheet is
      // closed, the same name must be heard again.
      await until('silence under the sheet', () => phone.findByEar(accessibility.play_pause).length === 0);
      step('Back to the film');
      await wait(1000); // the sheet rises
      phone.pressByEar(await hear(texts.path.close));
      await hear(accessibility.play_pause);

      step('One sheet after the other');
      // The reverse of `hear`: it waits until no view of that name can be reached. After the
      // second sheet is closed it shows that neither sheet was left behind.
      const silence = (name) => until(`silence of "${name}"`, () => phone.findByEar(name).length === 0);
      phone.pressByEar(await hear('deliver'));
      await wait(1000);
      phone.pressByEar(await hear(texts.player.word_sheet.ask_ai_context));
      await hear(texts.player.ai_scholar.sheet_title);
      await hear(texts.player.ai_scholar.example_title);
      await wait(1000);
      phone.pressByEar(await hear(texts.path.close));
      await hear(accessibility.play_pause);
      await silence(texts.player.ai_scholar.sheet_title);
      await silence(modal.add_to_leitner);

      step('A screen reader that is switched on while a sheet lies over another');
      const { learning } = texts.details;
      // The reader is off while both sheets open and is switched on only then, so the lower one
      // must fall silent at that moment, not when it is covered.
      phone.switchScreenReader(false);
      phone.openLink(`media/movie/${videoNamed('a-cake-for-number-nine').id}`);
      // Only the beginning of the label is compared. A button without a label is tested as the
      // text "undefined" and does not match.
      const vocabulary = ({ props }) => /^Target vocab/.test(props.accessibilityLabel);
      phone.pressByEar(await until('vocabulary of the film', () => phone.withRole('button').find(vocabulary)));
      phone.pressByEar(await see(learning.remove_from_leitner));
      await see(texts.review.delete_confirm_cancel);
      phone.switchScreenReader(true);
      await silence(learning.remove_from_leitner);
      await hear(texts.review.delete_confirm_cancel);
    },
  },

  reviewer: {
    learner: 'midway',
    stored: experienced,
    async walk({ phone, step, see, until }) {
      phone.openApp();
      await see(texts.home.popularNow);
      step('A review');
      phone.openLink('review?limit=2');
      const { round, reveal_a11y: reveal, grades_said: grades } = texts.review;
      // Each try presses whichever of the four texts is there, so the order and number of scenes
      // and cards need not be known. The function is async, and `until` has to await its result,
      // since a bare promise would count as true.
      await until('end of the round', async () => {
        // What can be pressed comes bit by bit: a scene is shown first.
        for (const text of [round.start, reveal, grades.good, texts.leitnerMilestone.continue]) {
          const view = phone.find(text).at(-1);
          if (view) await phone.press(view);
        }
        return phone.find(texts.leitnerNok.known).length > 0;
      });
    },
  },

  student: {
    learner: 'midway',
    stored: experienced,
    // Puts the learner at a known place on the path, on which the mission below relies when it
    // looks for the next day.
    prepare: (backend) =>
      backend.control('PUT', 'path', { email: learners.midway.email, challenge: 'cake-delivery-10', steps: 4 }),
    async walk({ phone, backend, step, see, press, until }) {
      phone.openApp();
      step('The tab "home"');
      await see(texts.home.popularNow);
      for (const [tab, part] of [
        ['library', texts.library.todayGoal],
        ['learn', texts.learn.title],
        ['path', texts.path.day.openRoadmap],
      ]) {
        step(`The tab "${tab}"`);
        phone.openLink(tab);
        await see(part);
        // Leaves a late error of this tab time to arrive before the next `step` gives failures
        // another name.
        await wait(1000);
      }

      step('A mission');
      await press(texts.path.day.nextDayNow);
      await see(texts.path.startQuestions);
      await press(texts.details.actions.play);
      await see('1 play left');
      await press(texts.path.startQuestions);
      // Takes the first choice of every question, right or wrong. With three questions it presses
      // "next" twice, then finds the `last` button and ends there.
      const answerAll = async (last) => {
        for (;;) {
          await phone.press(await until('answer', () => phone.withRole('radio')[0]));
          await wait(300);
          // Looked up after the pause and kept, because the press itself may take the button away.
          const isLast = phone.find(last).length > 0;
          await press(isLast ? last : texts.path.nextQuestion);
          if (isLast) return;
        }
      };
      await answerAll(texts.path.noka.guessSubmit);
      await see(texts.path.noka.guessLockedTitle);
      await press(texts.path.continueToLearn);

      step('A lesson');
      phone.openLink('learn');
      await press(texts.learn.tiles.grammar_roadmap);
      await press('Past simple');
      await press(texts.grammar_roadmap.start_learning);
      await press(texts.grammar_item.continue);
      await press(texts.grammar_item.continue_to_quiz);
      // The lesson wants the right answer, so the walk asks the backend for the quiz and finds the
      // item whose prompt is on the screen. The order of the questions therefore does not matter.
      const quiz = await backend.ask('GET', '/api/v1/grammar/concepts/past-simple/quiz');
      const { answer_en: answer } = await until('question', () =>
        quiz.body.data.items.find(({ prompt_en }) => phone.find(prompt_en).length > 0),
      );
      await press(answer);
      await press(texts.grammar_item.complete);
      await press(texts.grammar_item.add_to_smart_system);
      await see(texts.grammar_item.added_title);

      step('Sign-out');
      phone.openLink('profile-manager');
      await press(texts.profile.actions.logout);
      // The same label is pressed twice, first in the profile and then in the confirmation;
      // waiting for the message between them makes sure that the question is open.
      await see(texts.profile.actions.logout_confirm_message);
      await press(texts.profile.actions.logout);
      await see(texts.auth.continue_with_google);
    },
  },

  widget: {
    learner: 'midway',
    stored: experienced,
    async walk({ phone, step, until }) {
      const widget = { widgetName: 'NokStreak', widgetId: 7, width: 320, height: 160 };
      // The two densities must agree: 440 / 160 = 2.75.
      const screenInfo = { screenHeightDp: 851, screenWidthDp: 393, density: 2.75, densityDpi: 440 };
      for (const widgetAction of ['WIDGET_ADDED', 'WIDGET_UPDATE', 'WIDGET_RESIZED']) {
        step(widgetAction);
        // Counted before the task runs, so that a picture drawn for the previous action can't pass
        // for the new one. The app is never opened here: the task has to draw without it.
        const before = phone.widgets.length;
        phone.runTask('RNWidgetBackgroundTask', { ...widget, screenInfo, widgetAction });
        await until('picture of the widget', () => phone.widgets.length > before);
      }
    },
  },

  widgetTap: {
    learner: 'midway',
    stored: withQuickReviews,
    links: { first: TAPPED_WIDGET },
    async walk({ phone, step, see, restart }) {
      const { reveal_a11y: card } = texts.review;
      step('A tap on the widget starts the app');
      phone.openApp();
      await see(card);

      step('The same tap after the learner has closed the app');
      // A restart returns a phone with helpers of its own, so from here on everything goes through
      // `later`, and the next restart starts from there.
      const later = await restart({ links: { first: TAPPED_WIDGET } });
      later.phone.openApp();
      await later.see(card);

      step('The screen built anew');
      later.phone.rebuildActivity();
      // Home, not the card: the link has already been followed, and a rebuilt screen must not
      // follow it again.
      await later.see(texts.home.popularNow);

      step('The same tap after Android has ended the app');
      const evening = await later.restart({ links: { next: TAPPED_WIDGET } });
      evening.phone.openApp();
      await evening.see(card);
    },
  },

  reminded: {
    learner: 'midway',
    stored: experienced,
    tapped: {
      identifier: 'noka-daily-reminder',
      trigger: { type: 'daily', hour: 21, minute: 0 },
      data: { videoId: videoNamed('a-cake-for-number-nine').id },
    },
    async walk({ phone, step, see }) {
      step('The film that the reminder has named');
      phone.openApp();
      // A reminder leads to the page of its film, while the push message of the next journey, with
      // the screen 'media', leads to the playing film and its lines.
      await see(texts.details.learning.section_title);
    },
  },

  messaged: {
    learner: 'midway',
    stored: experienced,
    tapped: {
      identifier: '0:1798761600000000%1',
      trigger: { type: 'push', remoteMessage: null },
      data: { screen: 'media', videoId: videoNamed('a-cake-for-number-nine').id },
    },
    async walk({ phone, step, until, restart }) {
      step('The film of a push message');
      phone.openApp();
      await until('line of the film', () => phone.lines()[0]);

      step('Another message after Android has ended the app');
      // Read while walking, because `journeys` does not exist yet while its own entries are being
      // built. The new identifier makes this a second message, not the first one again.
      const { messaged } = journeys;
      const later = await restart({ tapped: { ...messaged.tapped, identifier: '0:1798761600000000%2' } });
      later.phone.openApp();
      await later.until('line of the film', () => later.phone.lines()[0]);
    },
  },

  returned: {
    stored: { ...experienced, 'noka-at-google-since': String(Date.now()) },
    async walk({ backend, step, restart }) {
      step('The way back from Google after Android has ended the app');
      const account = { email: learners.midway.email, password: LEARNER_PASSWORD };
      // Signs in directly at the backend to get a real session cookie, which the link then carries
      // as Google's way back would. The cookie is encoded, as its own "=" and ";" would otherwise
      // break up the address.
      const { headers } = await backend.ask('POST', '/api/auth/sign-in/email', account);
      const wayBack = `vuzozez://?cookie=${encodeURIComponent(headers.get('set-cookie'))}`;
      const { phone, until } = await restart({ links: { next: wayBack } });
      phone.openApp();
      // An account of the last minute begins with the path.
      const greetings = [texts.path.noka.helloTitle, 'Hello, Omid!'];
      // Either greeting proves the sign-in, since the age of the account decides which screen
      // comes first.
      await until('learner', () => greetings.some((text) => phone.find(text).length > 0));
    },
  },

  asked: {
    learner: 'midway',
    stored: { ...experienced, 'app-preferences': JSON.stringify({ language: 'en' }) },
    hasGoogle: false,
    async walk({ phone, step, see, press, until }) {
      const { promptTitle, enable } = texts.notifications.permission;
      // These words belong to the system and not to the app, so they are written out; the labels
      // given to `answer` must match to the letter, with the curly apostrophe in "Don’t".
      const systemTitle = 'Allow Noka to send you notifications?';
      const isRegistered = () => phone.requests.includes('PUT /api/v1/me/fcm-token');
      // Takes whatever question comes first and throws if it is another one, so the order of the
      // questions is checked too: first the app's own, then the system's.
      async function answer(expected, label) {
        const question = await until('question', phone.question);
        if (question !== expected) throw new Error(`The learner is asked "${question}"`);
        phone.answer(label);
      }
      step('The question about reminders');
      phone.openApp();
      await answer(promptTitle, enable);
      await answer(systemTitle, 'Don’t allow');
      await wait(2000);
      if (phone.question()) throw new Error(`After a "no", "${phone.question()}" comes again`);

      step('A "yes" in the settings');
      phone.openLink('profile-manager');
      await press(texts.profile.reminder.title); // which is off, since the phone lets no reminder come
      await answer(systemTitle, 'Allow');
      // Google is out of reach at first, so the "yes" ends in a failed request for a token. Only
      // after that does `reachGoogle` show that the app tries again unasked.
      await until('push token that can not be had', () => phone.tokenAnswers.includes(false));

      step('A network with Google');
      phone.reachGoogle();
      await until('push token at the backend', isRegistered);
    },
  },

  rebuilt: {
    learner: 'midway',
    stored: experienced,
    async walk({ phone, step, see, press, until }) {
      const pronounce = async () => {
        phone.openLink('word/cake');
        await press(texts.word_detail.pronounce_us);
      };
      const isDark = () => !phone.hasLightBar();

      phone.openApp();
      await see(texts.home.popularNow);
      step('The bar below the dark app');
      await until('dark bar', isDark);

      step('The keyboard');
      phone.openLink('feedback');
      await see(texts.feedback.title);
      const room = phone.openKeyboard();
      // `openKeyboard` returns the height to make room for. The view with that padding is
      // remembered by its tag, since other views may have a padding of 0 all along and would
      // satisfy the check after closing.
      const { tag } = await until('room for the keyboard', () => phone.withProp('paddingBottom', room)[0]);
      phone.closeKeyboard();
      await until('whole screen', () => phone.withProp('paddingBottom', 0).some((view) => view.tag === tag));

      phone.openLink('learn');
      await press(texts.learn.draft_modal.title);
      await until('keyboard for the new card', () => phone.keyboardField() === texts.dictionary.searchPlaceholder);
      await press(texts.player.settings.cancel);

      step('A pronounced word');
      await pronounce();
      await until('voice', () => phone.said.includes('cake'));

      step('The screen built anew');
      phone.rebuildActivity();
      await see(texts.home.popularNow);
      await until('dark bar', isDark);
      await pronounce();
      // On the rebuilt screen no voice is to be had, and the app must say so. Looking at `said`
      // again would prove nothing, as it has held 'cake' since the first time.
      await until('notice that there is no voice', () => phone.toasts.includes(texts.player.pronunciation.unavailable));
    },
  },

  quickFinger: {
    learner: 'midway',
    stored: withQuickReviews,
    async walk({ phone, step, see, press, until }) {
      const { style, reveal_a11y: reveal, grades_said_short: grades } = texts.review;
      // The blank after the number matters: a count of 2 does not match "20 cards left".
      const cardsLeft = (count) => phone.texts().some((text) => text.startsWith(`${count} cards left`));
      phone.openApp();
      await press(texts.navigation.learn);
      await press(style.quick);

      step('Two quick taps on a card');
      const front = await see(reveal);
      await until('number of cards', () => cardsLeft(20));
      await wait(1000);
      await phone.tap(front);
      // The second tap reaches for the grade as soon as it appears. It comes too fast to be meant,
      // so it must not count as a grade.
      await phone.tap(await see(grades.good), front);
      // The count is 20 already, so without this pause the next check would pass before a wrong
      // grade could change it.
      await wait(1000);
      await until('card that was not graded', () => cardsLeft(20));

      step('Its scene');
      // Waits for at least two clips and then yields their lengths: 6 and 8 seconds pass, 6 and 95
      // throw, because a whole film was loaded for a short scene.
      const loaded = await until('clips', () => phone.loadedSeconds().length > 1 && phone.loadedSeconds());
      if (Math.max(...loaded) > 10)
        throw new Error(`For scenes of some seconds, ${loaded} seconds of films are loaded`);
      await press(texts.details.actions.play);
      await until('light for the scene', phone.keepsScreenOn);
      await press(texts.common.pause);
      await until('screen that may go dark', () => !phone.keepsScreenOn());

      step('A grade');
      await press(grades.good);
      // The counts build on each other: the early tap leaves 20, the grade makes it 19, and the
      // deletion 18.
      await until('next card', () => cardsLeft(19));

      step('A card that is not wanted any more');
      await press(texts.review.actions.delete);
      await see(texts.review.delete_confirm_title);
      await press(texts.review.delete_confirm_action);
      await until('request for its deletion', () => phone.requests.some((request) => request.startsWith('DELETE ')));
      await until('next card', () => cardsLeft(18));
    },
  },
};
