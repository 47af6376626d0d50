/*
 * Tests the two readers of subtitle tracks, one for the backend's JSON and one for WebVTT, first
 * alone and then behind `cuesFromBody`, which tries both. Unusable entries are dropped without an
 * error, so the cases mix good and bad input and compare all that is left. At the end,
 * `getCueTokens` has to split the text of a cue that has no tokens.
 */
import { getCueTokens } from './cue';
import { cuesFromBody } from './cuesFromBody';
import { mapSubtitlePayloadToCues } from './subtitlePayload';
import { parseWebVttToCues } from './webVtt';

/**
 * What a cue holds even when its source says nothing about vocabulary or phrases.
 */
const NOTHING = { vocabTokenIndices: [], enrichedData: { collocations: [], idioms: [] } };
/**
 * Has no file extension, so that only the announced type hints at the format.
 */
const ADDRESS = 'https://store.example/track';

describe("the backend's own form", () => {
  // A valid line by itself; a case overrides just the fields it is about.
  const line = (fields: object) => ({ startMs: 0, endMs: 1, text: 'x', ...fields });

  it('leaves out lines without times or text and numbers the others without a gap', () => {
    const cues = mapSubtitlePayloadToCues({
      cues: [
        line({ id: 7, text: ' two spaces ' }),
        line({ startMs: '0' }),
        null,
        'text',
        line({ endMs: null }),
        line({ text: 5 }),
        line({ startMs: 9, text: '', id: 'x', textFa: ' \u200Cسلام ', primaryVocabHighlightIndex: -1 }),
      ],
    });
    // Two of the seven entries remain. Times must be numbers and the text a string, but an empty
    // text passes, as does an end before the start. The id "x" is dropped without its line.
    // English text keeps its outer spaces, while the Persian is trimmed down to its zero-width
    // non-joiner.
    expect(cues).toEqual([
      { ...NOTHING, index: 0, cueId: 7, startMs: 0, endMs: 1, text: ' two spaces ' },
      {
        ...NOTHING,
        index: 1,
        startMs: 9,
        endMs: 1,
        text: '',
        textFa: '\u200Cسلام',
        primaryVocabHighlightIndex: -1,
      },
    ]);
  });

  it('keeps the tokens that have text, and indexes as they were sent', () => {
    const [cue] = mapSubtitlePayloadToCues({
      cues: [
        line({
          tokens: [{ text: ' give ', groupId: ' g1 ' }, { text: ' ' }, 'up', { text: 'up', groupId: ' ' }],
          vocabTokenIndices: [3, -1, '2', 1.5, 0],
        }),
      ],
    });
    expect(cue?.tokens).toEqual([{ text: 'give', groupId: 'g1' }, { text: 'up' }]);
    // The 3 stays although only two tokens are left, because indexes are not matched against the
    // shortened list. Negative, fractional and text values are dropped.
    expect(cue?.vocabTokenIndices).toEqual([3, 0]);
  });

  it('reads phrases by all their names', () => {
    const [cue, other] = mapSubtitlePayloadToCues({
      cues: [
        line({
          enrichedData: {
            collocations: [
              { phrase: 'a', meaning_en: 'A', meaning: 'first', meaning_fa: 'الف', type: 'phrasal_verb' },
              { phrase: 'b', meaning_en: 'B', type: 'Target_Vocab', level: 'B1', explanation: 'e' },
              { phrase: 'c', meaning: 'C', type: 'PHRASAL_VERB' },
              { phrase: 'no meaning', meaningFa: 'x' },
              { meaning: 'no phrase' },
            ],
            idioms: [
              { term: 'i', meaning: 'second', meaning_en: 'first', meaningFa: 'second', meaning_fa: 'first' },
              { term: 'j', translation_fa: 'فقط فارسی' },
              { term: 'no meaning', example: 'x' },
            ],
          },
        }),
        line({ collocations: [], enrichedData: { collocations: [{ phrase: 'a', meaning: 'A' }] } }),
      ],
    });
    // When several names are given, a collocation prefers `meaning` to `meaning_en`, whereas an
    // idiom takes `meaning_en` first. A collocation with only a Persian meaning is left out, but
    // for an idiom either language is enough.
    expect(cue?.enrichedData).toEqual({
      collocations: [
        { phrase: 'a', meaning: 'first', meaningFa: 'الف', explanation: '', type: 'COLLOCATION' },
        { phrase: 'b', meaning: 'B', explanation: 'e', level: 'B1', type: 'TARGET_VOCAB' },
        { phrase: 'c', meaning: 'C', explanation: '', type: 'PHRASAL_VERB' },
      ],
      idioms: [
        { term: 'i', meaning_en: 'first', meaning_fa: 'first', example: '', level: '' },
        { term: 'j', meaning_en: '', meaning_fa: 'فقط فارسی', example: '', level: '' },
      ],
    });
    // A list on the line itself wins over the one in `enrichedData`, even when it is empty.
    expect(other?.enrichedData.collocations).toEqual([]);
  });
});

describe('WebVTT', () => {
  it('reads the cues and passes over everything else', () => {
    const file = [
      '\uFEFFWEBVTT - a title',
      'Language: en',
      '',
      'STYLE',
      '::cue { color: red }',
      '',
      'intro',
      '00:01.5-->00:02 align:start position:10%',
      '<i>Salt &amp; pepper</i>  ',
      'second line',
      '',
      '',
      '1:02:03,250 --> 100:00:00.05.9',
      'late',
      '',
      '00:00:01.000 --> 00:00:01.000',
      'no length',
      '',
      '00:00:0x.000 --> 00:00:02.000',
      'no time',
      '',
      '5 --> 6',
      'no clock',
      '',
      '00:03.000 --> 00:04.000',
      '  ',
    ].join('\r\n');
    // Digits after the point are a fraction of a second, so 00:01.5 gives 1500. 1:02:03,250 is
    // 3,600,000 + 120,000 + 3,000 + 250 = 3,723,250, and 100 hours with .05 give 360,000,050, the
    // trailing ".9" being ignored. Markup and entities stay as written.
    expect(parseWebVttToCues(file)).toEqual([
      { ...NOTHING, index: 0, startMs: 1500, endMs: 2000, text: '<i>Salt &amp; pepper</i>\nsecond line' },
      { ...NOTHING, index: 1, startMs: 3_723_250, endMs: 360_000_050, text: 'late' },
    ]);
  });

  it('takes a cue that follows the header without a blank line for a part of the header', () => {
    // The header counts in small letters too; otherwise its line would pass for a cue's name and
    // "lost" would be read.
    const file = 'webvtt\n00:01.000 --> 00:02.000\nlost\n\n00:02.000 --> 00:03.000\nkept';
    expect(parseWebVttToCues(file).map(({ text }) => text)).toEqual(['kept']);
  });
});

/**
 * Begins with a space, which must not hide the brace by which JSON is recognized.
 */
const JSON_TRACK = ' {"cues":[{"startMs":0,"endMs":5,"text":"payload"}]}';
const VTT_TRACK = 'WEBVTT\n\n00:01.000 --> 00:02.000\nvtt';

it.each([
  [JSON_TRACK, 'application/json', 'payload'],
  [JSON_TRACK, 'text/plain; charset=utf-8', 'payload'],
  [JSON_TRACK, null, 'payload'],
  [VTT_TRACK, 'application/JSON', 'vtt'],
  [VTT_TRACK, 'text/vtt', 'vtt'],
  [VTT_TRACK, undefined, 'vtt'],
  ['{"cues":[]}', 'application/json', undefined],
  ['{"cues":[{"startMs":', 'application/json', undefined],
  ['<html>502</html>', 'text/html', undefined],
  ['', 'text/vtt', undefined],
])('reads %j, announced as %s, by what it holds', (body, type, text) => {
  expect(cuesFromBody(body, type, ADDRESS)[0]?.text).toBe(text);
  // The ending can change which reader is asked first, but never the outcome.
  expect(cuesFromBody(body, type, `${ADDRESS}.VTT`)[0]?.text).toBe(text);
});

it("takes a line's words where the backend sent no tokens", () => {
  const [cue] = parseWebVttToCues('00:01.000 --> 00:02.000\n  <b>one</b>   two\nthree ');
  // An empty token list counts as none. The text is split at any whitespace, including the line
  // feed, and markup stays attached to its word.
  expect(cue && getCueTokens({ ...cue, tokens: [] })).toEqual([
    { text: '<b>one</b>' },
    { text: 'two' },
    { text: 'three' },
  ]);
});
