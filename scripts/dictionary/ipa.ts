const vowels: Record<string, string> = {
  AA: 'ɑː',
  AE: 'æ',
  AH: 'ʌ',
  AO: 'ɔː',
  AW: 'aʊ',
  AY: 'aɪ',
  EH: 'e',
  ER: 'ɜːr',
  EY: 'eɪ',
  IH: 'ɪ',
  IY: 'iː',
  OW: 'oʊ',
  OY: 'ɔɪ',
  UH: 'ʊ',
  UW: 'uː',
};
const unstressedVowels: Record<string, string> = { AH: 'ə', ER: 'ər', IY: 'i' };
const consonants: Record<string, string> = {
  B: 'b',
  CH: 'tʃ',
  D: 'd',
  DH: 'ð',
  F: 'f',
  G: 'ɡ',
  HH: 'h',
  JH: 'dʒ',
  K: 'k',
  L: 'l',
  M: 'm',
  N: 'n',
  NG: 'ŋ',
  P: 'p',
  R: 'r',
  S: 's',
  SH: 'ʃ',
  T: 't',
  TH: 'θ',
  V: 'v',
  W: 'w',
  Y: 'j',
  Z: 'z',
  ZH: 'ʒ',
};

/** The consonant groups that can begin an English syllable; a stress mark stands before the longest that fits. */
const onsets = new Set(
  (
    'P R,P L,P Y,B R,B L,B Y,T R,T W,D R,D W,K R,K L,K W,K Y,G R,G L,G W,F R,F L,F Y,V Y,TH R,TH W,SH R,M Y,HH Y,' +
    'S P,S T,S K,S M,S N,S L,S W,S F,S P R,S P L,S P Y,S T R,S K R,S K W,S K Y'
  ).split(','),
);

/** IPA as learners' dictionaries write American English, from the phones of the pronouncing dictionary ("M AH1 DH ER0"). */
export function toIpa(arpabet: string): string {
  const phones = arpabet
    .replace(/(ER\d) R\b/g, '$1') // that vowel has its r already
    .split(' ')
    .map((phone) => ({ name: phone.replace(/\d$/, ''), stress: /\d$/.exec(phone)?.[0] }));
  const vowelCount = phones.filter((phone) => phone.stress !== undefined).length;
  const mainVowel = phones.findLastIndex((phone) => phone.stress === '1');

  const marks = new Map<number, string>();
  phones.forEach(({ stress }, index) => {
    // Of several main stresses the last one counts; a side stress after it is not written.
    if (vowelCount < 2 || !stress || stress === '0' || index > mainVowel) return;
    marks.set(syllableStart(phones, index), index === mainVowel ? 'ˈ' : 'ˌ');
  });

  return phones.map((phone, index) => (marks.get(index) ?? '') + symbol(phone, phones[index + 1])).join('');
}

type Phone = { name: string; stress: string | undefined };

function symbol({ name, stress }: Phone, next: Phone | undefined): string {
  if (stress === undefined) return consonants[name] ?? '';
  if (stress === '0' && name === 'UW' && next?.stress !== undefined) return 'u';
  if (stress !== '1' && name === 'IY' && !next) return 'i';
  return (stress === '0' ? unstressedVowels[name] : undefined) ?? vowels[name] ?? '';
}

function syllableStart(phones: Phone[], vowel: number): number {
  let start = vowel;
  while (start > 0 && phones[start - 1]?.stress === undefined) start -= 1;
  if (start === 0) return 0;
  while (vowel - start > 1 && !onsets.has(names(phones.slice(start, vowel)))) start += 1;
  // "ng" only ends a syllable.
  return vowel - start === 1 && phones[start]?.name === 'NG' ? vowel : start;
}

const names = (phones: Phone[]) => phones.map((phone) => phone.name).join(' ');
