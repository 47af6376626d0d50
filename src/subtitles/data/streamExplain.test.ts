/*
 * Runs streamExplain against made-up replies of fetch and checks the answer it resolves to, the
 * partials it reports on the way and the errors it rejects with. The helper puts a new mock in
 * place of fetch for each request, and the mocks are taken away after each test. Whether streams
 * are available is module state that outlives a test, so the case that turns it off has to stay
 * last.
 */
import type { AiExplainPartial } from '../model/explanation';
import { isExplainStreamAvailable, streamExplain } from './streamExplain';

const ANSWER = { type: 'idiom', translation: 'خیلی آسان', explanation_fa: '', explanation_en: 'Easy 🙂' };
/**
 * Mixes the forms that the parser has to take: CRLF and LF line ends, a field with and without a
 * space after its colon, a comment, an event of an unused name, one of no name, and JSON spread
 * over two data lines. The delta texts join to an object whose closing brace never comes, so the
 * partials are read from unfinished JSON.
 */
const EVENTS = [
  ': the model is thinking\r\n\r\n',
  'event:delta\r\ndata: {"text":"{\\"type\\":\\"idiom\\",\\"translation\\":\\"خیلی"}\r\n\r\n',
  'event: ping\n\n',
  'data: a message\n\n',
  'event: delta\ndata: {"text":\ndata: " آسان\\""}\n\n',
  `id: 4\nevent: done\ndata: ${JSON.stringify({ data: ANSWER })}\n\n`,
].join('');

const request = { selectedPhrase: 'a piece of cake', context: { currentLine: 'It was a piece of cake.' } };

/** Asks for an explanation and is answered with these pieces, one after another. */
function ask(pieces: (string | Uint8Array)[], init: ResponseInit = {}, signal = new AbortController().signal) {
  const encoder = new TextEncoder();
  const body = new ReadableStream({
    start(stream) {
      // Each piece becomes a chunk of its own. Bytes go in as they are, so a cut may fall inside a
      // character.
      for (const piece of pieces) stream.enqueue(typeof piece === 'string' ? encoder.encode(piece) : piece);
      stream.close();
    },
  });
  const headers = { 'Content-Type': 'text/event-stream; charset=utf-8' };
  // A test's own headers replace the event-stream type, which is how the plain JSON path is
  // reached.
  jest.spyOn(global, 'fetch').mockResolvedValue(new Response(body, { headers, ...init }));
  const partials: AiExplainPartial[] = [];
  const answer = streamExplain(request, { signal, onPartial: (partial) => partials.push(partial) });
  return { answer, partials };
}

afterEach(() => jest.restoreAllMocks());

it('gives the same answer wherever its bytes are cut', async () => {
  const bytes = new TextEncoder().encode(EVENTS);
  // Three bytes would give the pairs 1+2 and 2+1. The loop adds a last run with a chunk for each
  // byte.
  const cuts = Array.from({ length: bytes.length - 1 }, (_, at) => [bytes.slice(0, at + 1), bytes.slice(at + 1)]);
  for (const pieces of [...cuts, Array.from(bytes, (byte) => Uint8Array.of(byte))]) {
    const { answer, partials } = ask(pieces);
    expect(await answer).toEqual(ANSWER);
    expect(partials).toEqual([
      { type: 'idiom', translation: 'خیلی' },
      { type: 'idiom', translation: 'خیلی آسان' },
    ]);
  }
});

it('does not wait for what follows the answer', async () => {
  const { answer } = ask([`${EVENTS}event: error\ndata: too late\n\n`]);
  expect(await answer).toEqual(ANSWER);
});

it('takes an answer that comes at once', async () => {
  const headers = { 'Content-Type': 'application/json' };
  expect(await ask([JSON.stringify({ data: ANSWER })], { headers }).answer).toEqual(ANSWER);
});

it.each([
  ['without a translation', '{"data":{"type":"idiom"}}'],
  ['of no kind', '{"data":{"translation":"x"}}'],
])('fails on an answer %s', async (_fault, answer) => {
  jest.spyOn(console, 'error').mockImplementation(); // the door tells of it
  const isIncomplete = { code: 'ERR_INCOMPLETE' };
  const headers = { 'Content-Type': 'application/json' };
  await expect(ask([answer], { headers }).answer).rejects.toMatchObject(isIncomplete);
  await expect(ask([`event: done\ndata: ${answer}\n\n`]).answer).rejects.toMatchObject(isIncomplete);
});

// Without its last newline the done event lacks the blank line that ends it, so it never reaches
// the reader. The third body is cut off inside its JSON.
it.each([
  [EVENTS.slice(0, -1), 'explain stream ended before its final answer'],
  ['event: error\ndata: no model\n\n', 'explain stream failed upstream: no model'],
  ['event: delta\ndata: {"te\n\n', 'JSON'],
])('fails on %j', async (body, message) => {
  await expect(ask([body]).answer).rejects.toThrow(message);
});

// The 500 has to come first: nothing sets the flag back to true once the 404 has cleared it.
it('gives up streams for good after a 404, and only then', async () => {
  await expect(ask([], { status: 500 }).answer).rejects.toThrow('explain stream answered 500');
  expect(isExplainStreamAvailable()).toBe(true);
  await expect(ask([], { status: 404 }).answer).rejects.toThrow('explain stream answered 404');
  expect(isExplainStreamAvailable()).toBe(false);
});
