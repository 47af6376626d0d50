import { setTimeout as wait } from 'node:timers/promises';
import { LEARNER_PASSWORD, learners } from '../../backend/seed/learners';
import { createPhone } from './phone.mjs';

const LOOK_EVERY_MS = 50;
/** Half a minute. Looks are counted, not time: on a busy computer both the app and they take longer. */
const MOST_LOOKS = 600;

/**
 * A phone with the app, not yet opened, and somebody who uses it. `backend` is a running `TestBackend`, `learner` one of
 * the ready ones, or nobody; `stored` are records on the phone, by their key. What else `device` may say stands with
 * `createPhone`.
 */
export async function startPhone({ bundle, backend, learner, onError, ...device }) {
  const phone = createPhone({
    backend: backend.address,
    secrets: learner && (await signIn(backend, learners[learner])),
    ...device,
    stored: { 'app-preferences': JSON.stringify({ language: 'en' }), ...device.stored },
    onError,
  });
  phone.run(bundle.script);

  async function until(what, find) {
    for (let look = 0; look < MOST_LOOKS; look++, await wait(LOOK_EVERY_MS)) {
      const found = await find();
      if (found) return found;
    }
    const errors = phone.logged.slice(-3).map((error) => `\n    logged: ${error}`);
    throw new Error(`There is no ${what}, but: ${phone.texts().slice(-20).join(' | ')}${errors.join('')}`);
  }
  const see = (name) => until(`"${name}"`, () => phone.find(name).at(-1));
  /** What has just come may be drawn anew under the finger: people press what stands still. */
  async function press(name) {
    for (let view; ; await wait(100)) {
      const before = view;
      view = await see(name);
      if (view.tag === before?.tag) return phone.press(view);
    }
  }
  /** The same phone after Android has ended the app in the background. */
  const restart = (changes) =>
    startPhone({
      ...{ bundle, backend, learner, onError, ...device },
      ...{ stored: phone.readStored(), tapped: undefined, links: undefined, ...changes },
    });
  return { phone, until, see, press, restart };
}

/** What lies in the secure store of a learner who has signed in. */
async function signIn(backend, { email }) {
  const answer = await backend.ask('POST', '/api/auth/sign-in/email', { email, password: LEARNER_PASSWORD });
  const [, cookie, value] = answer.headers.get('set-cookie').match(/([\w.-]+session_token)=([^;]+)/);
  const session = await backend.ask('GET', '/api/auth/get-session', undefined, answer.body.token);
  return {
    vuzozez_session_data: JSON.stringify(session.body),
    vuzozez_cookie: JSON.stringify({ [cookie]: { value, expires: '2099-01-01T00:00:00.000Z' } }),
  };
}
