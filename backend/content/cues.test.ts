/*
 * Checks the cue file of a subtitled video against the playlist of its stream and against itself.
 * The lines are walked in order, with `end` carrying the end of the previous one, so times must
 * rise through the whole file. Within a line, tokens, phrases, groups and vocabulary indices must
 * agree.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { normalizeWordKey } from '@/core/text/wordKey';
import { videos } from './catalog';

interface Line {
  startMs: number;
  endMs: number;
  text: string;
  tokens: { text: string; groupId?: string }[];
  vocabTokenIndices: number[];
  collocations: { phrase: string }[];
  idioms: { term: string }[];
}

const read = (key: string) => readFileSync(join(__dirname, '..', 'media', key), 'utf8');

test.each(videos.filter(({ subtitles }) => subtitles).map((video) => [video.title.en, video] as const))(
  'the lines of “%s” fit its stream, and the app can find their phrases in them',
  (_title, { subtitles, hlsUrl }) => {
    const { cues } = JSON.parse(read(subtitles?.cues ?? '')) as { cues: Line[] };
    // An EXTINF tag holds the length of one segment in seconds; their sum is the length of the
    // stream.
    const lengths = [...read(hlsUrl ?? '').matchAll(/#EXTINF:([\d.]+)/g)].map(([, seconds]) => Number(seconds));
    let end = 0;
    for (const { startMs, endMs, text, tokens, vocabTokenIndices, collocations, idioms } of cues) {
      // A line may start at the very moment the previous one ends, but not before.
      expect(startMs).toBeGreaterThanOrEqual(end);
      expect(endMs).toBeGreaterThan(startMs);
      end = endMs;
      expect(tokens.map((token) => token.text).join(' ')).toBe(text);

      const said = (from = 0, to = tokens.length - 1) =>
        normalizeWordKey(
          tokens
            .slice(from, to + 1)
            .map((token) => token.text)
            .join(' '),
        );
      const phrases = [...collocations.map(({ phrase }) => phrase), ...idioms.map(({ term }) => term)].map(
        normalizeWordKey,
      );
      // The spaces around both sides keep to whole words: “get up” is not found in “get upset”.
      for (const phrase of phrases) expect(` ${said()} `).toContain(` ${phrase} `);
      for (const group of new Set(tokens.flatMap(({ groupId }) => groupId ?? []))) {
        const isInGroup = ({ groupId }: Line['tokens'][number]) => groupId === group;
        // A group runs from its first to its last token, with whatever stands between, and that
        // stretch must be a phrase.
        expect(phrases).toContain(said(tokens.findIndex(isInGroup), tokens.findLastIndex(isInGroup)));
      }
      for (const index of vocabTokenIndices) expect(` ${phrases.join(' ')} `).toContain(` ${said(index, index)} `);
    }
    expect(end / 1000).toBeLessThan(lengths.reduce((sum, seconds) => sum + seconds, 0));
  },
);
