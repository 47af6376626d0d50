/*
 * Holds two made-up grammar lessons as plain data for the opposite ends of what a lesson screen
 * has to cope with. One has examples, mistakes, a clip line and three exercises; the other has
 * empty lists, a null clip line and a single exercise. In both, correctIndex points into options
 * in their stored order, so code that reorders the options has to carry the right one along.
 */
import type { PathGrammarLesson } from '@/api/shapes/paths';

/**
 * The clip line of the full lesson takes its video from here, so other data meant for the same
 * video should use this constant and not repeat the text. That line's atMs, 20 000, lies between
 * its startMs of 18 500 and its endMs of 24 000.
 */
export const SAMPLE_VIDEO_ID = 'fx-video-harbour';

/** A lesson with all its parts. The right option stands first: the lesson's screen shuffles them. */
export const LESSON_PAST_SIMPLE: PathGrammarLesson = {
  conceptKey: 'past_simple',
  title: 'Past simple',
  titleFa: 'گذشته‌ی ساده',
  level: 'A2',
  descriptionFa:
    'برای کاری که در گذشته شروع و تمام شده از گذشته‌ی ساده استفاده می‌کنیم. بیشتر فعل‌ها «ed» می‌گیرند، ولی بعضی شکل خودشان را دارند.',
  descriptionEn:
    'We use the past simple for something that began and ended in the past. Most verbs take "-ed"; some have a form of their own.',
  structureEn: 'subject + verb-ed | subject + did not + verb',
  examples: [
    { en: 'She missed the last ferry.', fa: 'او به آخرین کشتی نرسید.' },
    { en: 'We waited until morning.', fa: 'تا صبح صبر کردیم.' },
    { en: 'He did not call me back.', fa: 'او به من زنگ نزد.' },
  ],
  mistakes: [
    {
      mistakeFa: 'بعد از «did not» فعل به شکل ساده می‌آید.',
      wrongEn: 'She did not missed it.',
      correctEn: 'She did not miss it.',
    },
    { mistakeFa: '«go» فعل بی‌قاعده است.', wrongEn: 'They goed home.', correctEn: 'They went home.' },
  ],
  exercises: [
    {
      id: 49,
      type: 'cloze',
      promptEn: 'Yesterday I ___ my keys on the bus.',
      options: ['left', 'leave', 'leaved', 'leaving'],
      correctIndex: 0,
      explanationFa: '«leave» بی‌قاعده است و گذشته‌ی آن «left» می‌شود.',
    },
    {
      id: 50,
      type: 'cloze',
      promptEn: 'They ___ the door and ran.',
      options: ['closed', 'closes', 'closing', 'close'],
      correctIndex: 0,
      explanationFa: 'هر دو کار تمام شده‌اند، پس «closed» درست است.',
    },
    {
      id: 51,
      type: 'cloze',
      promptEn: 'She did not ___ the sign.',
      options: ['see', 'saw', 'seen', 'seeing'],
      correctIndex: 0,
      explanationFa: 'بعد از «did not» فعل ساده می‌آید: «see».',
    },
  ],
  clipLine: {
    nodeId: 'fx-node-2-0',
    videoId: SAMPLE_VIDEO_ID,
    text: 'I waited for you at the harbour.',
    highlightEn: 'waited',
    noteFa: 'این‌جا «waited» یعنی صبر کردن تمام شده است.',
    atMs: 20_000,
    startMs: 18_500,
    endMs: 24_000,
  },
};

/** A lesson that lacks all that a lesson can lack. */
export const LESSON_ROADMAP_MINIMAL: PathGrammarLesson = {
  conceptKey: 'there_is_are',
  title: 'There is / there are',
  titleFa: '',
  level: 'A2',
  descriptionFa: 'با «there is» و «there are» می‌گوییم چه چیزی وجود دارد.',
  descriptionEn: null,
  structureEn: 'there is + one thing | there are + more things',
  examples: [],
  mistakes: [],
  exercises: [
    {
      id: 77,
      type: 'cloze',
      promptEn: 'There ___ two cups on the table.',
      options: ['are', 'is', 'be'],
      correctIndex: 0,
      explanationFa: 'دو فنجان جمع است، پس «are» می‌آید.',
    },
  ],
  clipLine: null,
};

/**
 * Both values are the constants above and not copies, so a change made through this object shows
 * wherever a lesson is used. Copy an options array before shuffling it, or correctIndex would no
 * longer fit the shared lesson.
 */
export const GRAMMAR_FIXTURES = { full: LESSON_PAST_SIMPLE, minimal: LESSON_ROADMAP_MINIMAL };
