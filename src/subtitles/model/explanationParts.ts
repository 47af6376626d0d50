const OTHER_MEANINGS = 'معانی دیگر:';
const WHOLE_LINE = 'کل جمله:';

interface ExplanationParts {
  meaning: string;
  otherMeanings: string[];
  /** The whole line in Persian. */
  sentence: string | null;
}

/** Takes a Persian explanation apart at the two headings that the AI writes into it. */
export function splitExplanationParts(explanation: string): ExplanationParts {
  const [head, sentence] = cutAt(explanation, WHOLE_LINE);
  const [meaning, others = ''] = cutAt(head, OTHER_MEANINGS);
  return {
    meaning: meaning.trim(),
    otherMeanings: withoutEnd(others).split(/[,،]/).map(withoutEnd).filter(Boolean),
    sentence:
      withoutEnd(sentence ?? '')
        .replace(/^«|»$/g, '')
        .trim() || null,
  };
}

function cutAt(text: string, heading: string): [string, string?] {
  const at = text.indexOf(heading);
  return at < 0 ? [text] : [text.slice(0, at), text.slice(at + heading.length)];
}

const withoutEnd = (text: string) =>
  text
    .trim()
    .replace(/[,.;،؛]+$/, '')
    .trim();
