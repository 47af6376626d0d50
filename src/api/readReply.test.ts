/*
 * Feeds faulty replies to readReply and checks what comes out: a usable rest, a failure, or the
 * very reply where the endpoint has no shape. The early tables take one hand-made fault at a time;
 * a further test looks at what is reported of a loss. The last test starts the shared TestBackend,
 * collects real replies, spoils them and lets the TypeScript compiler judge each result against
 * ReplyOf. The spy on console.error and the list of sent reports are shared, so tests that look at
 * them empty them first. readReply remembers across tests which endpoints it has told of.
 */
import { join } from 'node:path';
import ts from 'typescript';
import { collectReplies } from '@tests/realReplies';
import { spoil, withoutNothings } from '@tests/spoiled';
import { HttpError } from '@/core/http/httpError';
import { sentReports } from '@/platform/fakes/crashClient';
import { TestBackend } from '../../backend/testing';
import type { Endpoint } from './operations';
import { readReply } from './readReply';
import { replyShapes } from './replyShapes';

const backend = new TestBackend();
/**
 * Kept in a constant because two tests read its calls: one looks for private content in them, the
 * other takes silence as proof that intact replies lose nothing.
 */
const printed = jest.spyOn(console, 'error').mockImplementation();
afterAll(() => backend.dispose());

// A row holds the fault in words, the endpoint, the reply and the part of the result that matters.
// Fields a row leaves out of its last column are not compared.
it.each<[string, Endpoint, unknown, object]>([
  [
    'a section without titles, a title of no kind, a banner that is a text',
    'GET /api/v1/academy/feed',
    {
      success: true,
      data: { hero: 'soon', sections: [{ id: 'a' }, { id: 'b', items: [{ id: 'x', kind: null }, null] }] },
    },
    { data: { hero: undefined, sections: [{ id: 'a', items: [] }, { items: [{ id: 'x', kind: '' }] }] } },
  ],
  [
    'a title in three languages, one of which is a number and one no text',
    'GET /api/v1/videos/{id}/details',
    { data: { video: { id: 'v', title: { en: 'A Coffee to Go', fa: 7, de: null } } } },
    { data: { video: { title: { en: 'A Coffee to Go', fa: '7' } } } },
  ],
  [
    'a list where a text belongs',
    'GET /api/v1/paths/home',
    { data: { activeChallenge: { id: 'c', category: ['teen'] }, todayDay: null } },
    { data: { activeChallenge: { category: '' }, todayDay: null, streak: { currentCount: 0 } } },
  ],
  [
    'a message whose title is a record, and one with a number for its id',
    'GET /api/v1/me/notifications',
    { data: [{ id: 7, title: { en: 'Hello' }, actionData: { type: 'external' } }, { title: 'No id' }] },
    { data: [{ id: '7', title: '', actionData: null }] },
  ],
  [
    'questions without options, or with a broken one',
    'POST /api/v1/attempts/{id}/pre',
    { data: { score: 4, learn: {}, postQuestions: [{ id: 'a' }, { id: 'b', options: [{ id: 'c' }, null] }] } },
    { data: { score: 4, learn: null, postQuestions: [], completion: null } },
  ],
  [
    'a scene of no film',
    'GET /api/v1/me/daily-scene',
    { data: { scene: { id: 's' } } },
    { data: { scene: undefined } },
  ],
  [
    'a banner that has neither a picture nor a place to lead to',
    'GET /api/v1/home/feed',
    { hero: { image_url: null, action_type: null, title: 'Soon' }, sections: [] },
    { hero: { image_url: null, action_type: null, title: 'Soon' } },
  ],
  [
    'a banner that does not even say what a press does',
    'GET /api/v1/home/feed',
    { hero: { image_url: 'a.webp', title: 'Soon' }, sections: [] },
    { hero: undefined },
  ],
  [
    'such a banner, which is one in the academy',
    'GET /api/v1/academy/feed',
    { success: true, data: { hero: { image_url: null, title: 'Soon' } } },
    { data: { hero: { image_url: null, title: 'Soon' } } },
  ],
  [
    'one text of two',
    'POST /api/v1/ai/active-words/prompts',
    { data: { items: [{ word: 'run', question_en: 'Where do you run?' }] } },
    { data: { items: [{ situation_fa: '', question_en: 'Where do you run?' }] } },
  ],
  [
    'an explanation of no kind',
    'POST /api/v1/ai/explain',
    { data: { translation: 'چتر' } },
    { data: { translation: 'چتر', explanation_fa: '' } },
  ],
])('keeps the rest of a reply with %s', (_fault, endpoint, reply, usable) => {
  // toMatchObject ignores further fields but wants lists of equal length, so a row also proves
  // which entries were dropped: the items `[{ id: 'x', kind: null }, null]` must come out as one
  // item, not two.
  expect(readReply(endpoint, reply)).toMatchObject(usable);
});

it('takes a reply without what the app reads for a failure, but any for a yes that is not read', () => {
  // Each of these is a reply that says nothing. Even `{ data: {} }` fails for the completed item,
  // although every field of that shape has a fallback: defaults alone must not pass for an answer.
  for (const nothing of [{}, null, '', { data: null }, { data: {} }, { success: true }]) {
    expect(() => readReply('POST /api/v1/challenges/{id}/days/{dayIndex}/items/{itemId}/complete', nothing)).toThrow();
    expect(() => readReply('GET /api/v1/me/notifications', nothing)).toThrow(HttpError);
    // This endpoint has no entry in replyShapes, so the reply is handed back unread, as the same
    // object; hence toBe and not toEqual.
    expect(readReply('PUT /api/v1/me/flashcards/{id}', nothing)).toBe(nothing);
  }
  // An empty list is an answer, unlike a missing one: the learner simply has no messages.
  expect(readReply('GET /api/v1/me/notifications', { data: [] })).toEqual({ data: [] });
  // A path or series without its name and id is none.
  expect(() => readReply('GET /api/v1/mobile/series/{id}/details', { data: { seasons: [] } })).toThrow();
  // The number 7 is no record, and the challenge has no fallback, so the good `tracks` beside it
  // cannot save the reply.
  expect(() => readReply('GET /api/v1/challenges/{id}', { data: { challenge: 7, tracks: [] } })).toThrow();
});

it.each<[Endpoint, unknown, unknown]>([
  ['GET /api/v1/me/daily-scene', { data: {} }, { data: {} }],
  ['GET /api/v1/search', { data: {} }, { data: {} }],
  ['GET /api/v1/grammar/concepts/{conceptKey}/quiz', { data: {} }, { data: {} }],
  ['POST /api/v1/paths/enroll', { data: {} }, { data: undefined }],
  ['GET /api/v1/nok-prompts/current', {}, { data: null }],
])('takes an empty record for an answer where all of it may be missing: %s', (endpoint, reply, usable) => {
  // toEqual treats a field that is undefined like one that is absent, so `{ data: undefined }` for
  // the enrolment says that no detail is left, not that the key must be there.
  expect(readReply(endpoint, reply)).toEqual(usable);
});

// The endpoints expected in the reports must not get a faulty reply in an earlier test of this
// file: the set of endpoints already told of lives as long as the module, and they would then be
// missing from the list.
it('tells once of each endpoint that a part is missing or of another kind, in crash reports too, but nothing of what is in the reply', () => {
  sentReports.length = 0;
  const renamed = { data: [{ mediaId: 'a' }, { media_id: 'private' }] };
  // The second round repeats every fault and must add no report.
  for (let time = 0; time < 2; time += 1) {
    expect(readReply('GET /api/v1/watchlist', renamed)).toMatchObject({ data: [{ mediaId: 'a' }] });
    expect(() => readReply('GET /api/v1/me/xp', { ledger: 'private' })).toThrow(HttpError);
    readReply('GET /api/v1/me/flashcards', { data: [{ id: { private: 1 } }] });
    readReply('POST /api/v1/attempts/{id}/hints', { data: { hintType: 'replay', replay: { startMs: '1', endMs: 2 } } });
    readReply('GET /api/v1/me/notifications', { data: [{ id: 'a', actionData: { type: 'of a later day' } }] });
  }
  expect(sentReports.map(({ thrown }) => String(thrown))).toEqual([
    'Error: The reply to GET /api/v1/watchlist lacks what the app reads of it',
    'Error: The reply to GET /api/v1/me/xp lacks what the app reads of it',
    'Error: The reply to GET /api/v1/me/flashcards lacks what the app reads of it',
    'Error: The reply to POST /api/v1/attempts/{id}/hints lacks what the app reads of it',
  ]);
  // Looks through both ways out, the crash reports and the console, for the word planted in the
  // faulty replies above.
  expect(JSON.stringify([sentReports, printed.mock.calls])).not.toContain('private');
});

it('makes every reply what its type promises, whatever part of it is wrong', async () => {
  await backend.start();
  const replies = await collectReplies(backend);
  // The streamed explanation ends as the plain one does. No screen asks for the others.
  const endpoints = (Object.keys(replyShapes) as Endpoint[]).filter(
    (endpoint) => !/\/admin\/|\/stream$/.test(endpoint),
  );
  // Compares lists rather than counts, so a failure names the endpoints. Whoever adds a shape
  // outside the two exceptions must also have collectReplies fetch a reply for it.
  expect(endpoints.filter((endpoint) => !replies.has(endpoint))).toEqual([]);

  // Forgets the calls of earlier tests but keeps the console silenced.
  printed.mockClear();
  for (const [endpoint, reply] of replies) {
    const usual = withoutNothings(readReply(endpoint, reply));
    expect(readReply(endpoint, withoutNothings(reply))).toMatchObject(Object(usual));
  }
  // Has to stand before the spoiling below, which causes losses on purpose.
  expect(printed).not.toHaveBeenCalled();

  /** The same value comes of many faults. */
  const typed = new Map<string, string>();
  for (const [endpoint, reply] of replies) {
    // The untouched reply is judged in full, while the spoiled ones start from a shortened copy,
    // which keeps the number of faults and the work of the compiler within bounds.
    for (const { fault, answer } of [{ fault: 'nothing is wrong', answer: reply }, ...spoil(shorten(reply))]) {
      try {
        const value = JSON.stringify(readReply(endpoint, answer));
        // The key is the middle of a declaration, so equal results of one endpoint are compiled
        // once. A later fault with the same result replaces the text but not the place in the map.
        typed.set(`ReplyOf<'${endpoint}'> = ${value}`, `${endpoint}: ${fault}`);
      } catch {
        // No reply at all.
      }
    }
  }
  // Guards against an empty victory: if nearly every spoiled reply threw, there would be hardly a
  // value left to judge.
  expect(typed.size).toBeGreaterThan(500);
  expect(misfits(typed)).toEqual([]);
}, 120_000);

/** A list's first elements show all that its type can be. */
const shorten = (value: unknown): unknown =>
  Array.isArray(value)
    ? value.slice(0, 3).map(shorten)
    : typeof value === 'object' && value !== null
      ? Object.fromEntries(Object.entries(value).map(([name, part]) => [name, shorten(part)]))
      : value;

/** Has TypeScript itself judge the values, and tells what has led to those that are not of their type. */
function misfits(typed: Map<string, string>): string[] {
  const name = join(__dirname, 'typedReplies.ts');
  // Each value must stay on one line, since a diagnostic is traced back by its line.
  // JSON.stringify without indentation sees to that: it writes a line break inside a text as an
  // escape.
  const values = [...typed.keys()].map((value, index) => `export const value${index}: ${value};`);
  const text = ["import type { ReplyOf } from './operations';", ...values].join('\n');
  const { compilerOptions } = ts.readConfigFile('tsconfig.json', ts.sys.readFile).config;
  const { options } = ts.convertCompilerOptionsFromJson({ ...compilerOptions, types: [] }, process.cwd());
  const host = ts.createCompilerHost(options);
  // Taken out before they are replaced below, because the replacements call them for every other
  // file.
  const { getSourceFile, fileExists } = host;
  // The file exists in memory only. Its name lies in this folder so that the import of
  // './operations' resolves as it does for the files beside it.
  host.fileExists = (file) => file === name || fileExists(file);
  host.getSourceFile = (file, ...rest) =>
    file === name ? ts.createSourceFile(file, text, ts.ScriptTarget.Latest) : getSourceFile(file, ...rest);
  const program = ts.createProgram([name], options, host);
  return program.getSemanticDiagnostics(program.getSourceFile(name)).map(({ file, start = 0, messageText }) => {
    const line = file?.getLineAndCharacterOfPosition(start).line ?? 0;
    return `${[...typed.values()][line - 1]}: ${ts.flattenDiagnosticMessageText(messageText, ' ')}`;
  });
}
