/*
 * Feeds damaged replies to fitReply and checks what is left of them. The first test takes one
 * fault at a time and expects the sound parts to survive, with lists, texts and numbers put right.
 * The second covers replies with nothing usable in them, which have to throw. The paths matter,
 * since fitReply picks the shape by matching the path.
 */
import { fitReply } from './fitReply';

// Each row holds the fault for the test's name, the path, the reply as it came and the part
// expected back.
it.each([
  [
    'a section without titles, a level that is none, a banner that is a text',
    '/api/v1/academy/feed',
    {
      success: true,
      data: { hero: 'soon', sections: [{ id: 'a' }, { id: 'b', items: [{ id: 'x', level: null }, null] }] },
    },
    { data: { hero: null, sections: [{ id: 'a', items: [] }, { items: [{ id: 'x', level: '' }] }] } },
  ],
  [
    'a list where a text belongs',
    '/api/v1/challenges/c1/days/2',
    { data: { day: { dayIndex: 2, items: 'none' } } },
    { data: { day: { items: [] } } },
  ],
  [
    'a genre that is a list',
    '/api/v1/paths/home',
    { data: { activeChallenge: { id: 'c', category: ['teen'] }, todayDay: null } },
    { data: { activeChallenge: { category: '' }, todayDay: null } },
  ],
  [
    'concepts that are a text, and one without its key',
    '/api/v1/grammar/roadmap',
    {
      data: {
        acts: [{ concepts: 'soon' }, { concepts: [{ title: 'Past' }, { concept_key: 'past', title: ['Past'] }] }],
      },
    },
    { data: { acts: [{ concepts: [] }, { concepts: [{ concept_key: 'past', title: '' }] }] } },
  ],
  [
    'a message whose title is a record',
    '/api/v1/me/notifications',
    { data: [{ id: 7, title: { en: 'Hello' }, body: 5 }] },
    { data: [{ id: '7', title: '', body: '5' }] },
  ],
  [
    'no streak, or one that is no number',
    '/api/v1/paths/home',
    { data: { todayDay: null } },
    { data: { streak: { currentCount: 0, longestCount: 0 }, todayDay: null } },
  ],
  [
    'records where a description and an example belong',
    '/api/v1/grammar/concepts/past',
    { data: { title: 'Past', description_fa: { text: '' }, examples: [{ id: 'e', example_sentence: ['a'] }] } },
    { data: { title: 'Past', description_fa: null, examples: [{ id: 'e', example_sentence: '' }] } },
  ],
  [
    'a record where the introduction to a mission belongs',
    '/api/v1/nodes/n1/attempts',
    { data: { attemptId: 'a', clip: { startMs: 0, endMs: 9 }, sceneIntroFa: {}, preQuestions: [{ prompt: 'Who?' }] } },
    { data: { clip: { endMs: 9 }, sceneIntroFa: null, preQuestions: [] } },
  ],
  ['a scene of no film', '/api/v1/me/daily-scene', { data: { scene: { id: 's' } } }, { data: { scene: null } }],
])('keeps the rest of a reply with %s', (_fault, path, reply, usable) => {
  // toMatchObject ignores further fields of a record, but lists must agree in length. So a dropped
  // element shows, while an added genres: [] does not.
  expect(fitReply(path, reply)).toMatchObject(usable);
});

it('takes an answer that holds nothing for a failed one, not for an empty list', () => {
  for (const nothing of [{}, null, '', { success: true }]) {
    // { success: true } is not empty itself. It fails because the shape for this path has data in
    // it and the reply has none.
    expect(() => fitReply('/api/v1/me/notifications', nothing)).toThrow('holds nothing');
  }
  // This reply has no data around it, so only the reply as a whole can be empty.
  for (const nothing of [{}, null]) {
    expect(() => fitReply('/api/v1/feed/library', nothing)).toThrow('holds nothing');
  }
  // A path or series without its name and id is none.
  expect(() => fitReply('/api/v1/mobile/series/s1/details', { data: { seasons: [] } })).toThrow('holds nothing');
  // The 7 is no record, so {} takes its place. That has no id, which makes challenge null, then
  // data null, and the reply fails despite its list of tracks.
  expect(() => fitReply('/api/v1/challenges/c1', { data: { challenge: 7, tracks: [] } })).toThrow('holds nothing');
});
