/*
 * Lays out a grammar lesson from top to bottom: titles, a spoken intro, the description, the
 * structure, examples, common mistakes and a line from a clip. Sections without content are left
 * out, heading included, so a sparse lesson shows no empty boxes. The parts share a few small
 * pieces: a section adds the heading, a panel the frame, and a line picks its text style by what
 * the text holds. The intro and the clip's stream address may arrive after the first render, and
 * the rest does not wait for them.
 */
import Check from 'lucide-react-native/icons/check';
import X from 'lucide-react-native/icons/x';
import { useEffect, useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, View } from 'react-native';
import type { PathGrammarClipLine, PathGrammarLesson } from '@/api/shapes/paths';
import { enContentText, scriptContentTextStyle } from '@/core/text/textStyles';
import { HighlightedEnglishText } from '@/grammar/ui/HighlightedEnglishText';
import { pickNokLine } from '@/mascot/data/pickNokLine';
import { useVideoDetails } from '@/player/data/videoDetails';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { grammarTitle } from '../../model/dayRules';
import { PathClipPlayer } from '../clip/PathClipPlayer';
import { NokaTalk } from '../kit/NokaTalk';

/** The rule, how it is built, where it goes wrong, and the line of the learner's clip that has it. */
export function LessonBody({ lesson, name }: { lesson: PathGrammarLesson; name: string | null }) {
  const { t } = useTranslation();
  const { textPrimary, textSecondary, glassInset, wrong, nodeDone } = usePathTheme();
  const intro = useIntroLine(name);
  // The lesson's own title is shown below this one, but not when it is empty or the same, which
  // would repeat the heading.
  const title = grammarTitle(lesson);
  // A blank text counts as missing: after trimming it is an empty string, which || passes over, as
  // ?? would not. If both are blank or missing, no description is drawn.
  const description = lesson.descriptionFa.trim() || lesson.descriptionEn?.trim();
  // The parts are separated by bars, and each becomes a line: "if + past | would + verb |" gives
  // two, as the empty part after the last bar is dropped. An empty string gives none, and then the
  // section is left out.
  const structure = lesson.structureEn
    .split('|')
    .map((part) => part.trim())
    .filter(Boolean);
  return (
    <View className="gap-[18px]">
      <View className="gap-1">
        <AppText
          accessibilityRole="header"
          className="text-[24px] font-extrabold leading-9"
          style={[scriptContentTextStyle(title), { color: textPrimary }]}
        >
          {title}
        </AppText>
        {lesson.title !== '' && lesson.title !== title && (
          <AppText className="text-[14px]" style={[enContentText, { color: textSecondary }]}>
            {lesson.title}
          </AppText>
        )}
      </View>
      {intro && <NokaTalk mood="explaining" size={56} text={intro} />}
      {description && <Line text={description} />}
      {structure.length > 0 && (
        <Section title={t('path.grammar.structure')}>
          <View className="gap-1.5 rounded-2xl p-4" style={{ backgroundColor: glassInset }}>
            {structure.map((part, index) => (
              <Line key={index} text={part} isStrong />
            ))}
          </View>
        </Section>
      )}
      {lesson.examples.length > 0 && (
        <Section title={t('path.grammar.examples')}>
          {lesson.examples.map(({ en, fa }, index) => (
            <Panel key={index}>
              <Line text={en} isStrong />
              {fa && <Line text={fa} />}
            </Panel>
          ))}
        </Section>
      )}
      {lesson.mistakes.length > 0 && (
        <Section title={t('path.grammar.mistakes')}>
          {lesson.mistakes.map(({ mistakeFa, wrongEn, correctEn }, index) => (
            <Panel key={index}>
              {mistakeFa && <Line text={mistakeFa} />}
              <View className="flex-row items-center gap-2" style={{ direction: 'ltr' }}>
                <X size={16} color={wrong} aria-label={t('path.grammar.wrongLabel')} />
                <AppText className="shrink text-[15px] line-through" style={[enContentText, { color: wrong }]}>
                  {wrongEn}
                </AppText>
              </View>
              <View className="flex-row items-center gap-2" style={{ direction: 'ltr' }}>
                <Check size={16} color={nodeDone} aria-label={t('path.grammar.rightLabel')} />
                <AppText className="shrink text-[15px] font-semibold" style={[enContentText, { color: nodeDone }]}>
                  {correctEn}
                </AppText>
              </View>
            </Panel>
          ))}
        </Section>
      )}
      {lesson.clipLine && (
        <Section title={t('path.grammar.inYourClip')}>
          <ClipLineBlock line={lesson.clipLine} />
        </Section>
      )}
    </View>
  );
}

/** What Nok says to begin with; chosen once. */
function useIntroLine(name: string | null): string | null {
  // Null until the timer has fired, so the lesson's first render comes without the intro.
  const [line, setLine] = useState<string | null>(null);
  useEffect(() => {
    // If the name changes later, the effect runs again, but a line that is already there is kept,
    // so the text does not change while it is being read. If no line was found, the new run tries
    // once more.
    const timer = setTimeout(() => setLine((chosen) => chosen ?? pickNokLine('grammarIntro', { name })?.text ?? null));
    // Drops a pick that has not run yet when the name changes or the lesson is left.
    return () => clearTimeout(timer);
  }, [name]);
  return line;
}

/**
 * Five minutes, in milliseconds.
 */
const CLIP_FRESH_MS = 300_000;

/**
 * The clip's text and note are shown whatever becomes of the video. Above them is the player once
 * there is an address, a spinner while it is loading, and nothing if loading ended without one.
 */
function ClipLineBlock({ line }: { line: PathGrammarClipLine }) {
  const { gold, textPrimary } = usePathTheme();
  // The lesson carries just the video's id and the times of the line, so the address to play has
  // to be looked up here.
  const { streamAddress, isLoading } = useVideoDetails(line.videoId, { freshMs: CLIP_FRESH_MS });
  const textStyle = [enContentText, { fontSize: 16, lineHeight: 24, color: textPrimary }];
  return (
    <Panel>
      {streamAddress ? (
        <PathClipPlayer mode="locked" hlsUrl={streamAddress} startMs={line.startMs} endMs={line.endMs} />
      ) : (
        isLoading && (
          <View className="h-[180px] items-center justify-center">
            <ActivityIndicator color={gold} />
          </View>
        )
      )}
      <HighlightedEnglishText
        snippet={line.text}
        highlight={line.highlightEn}
        textStyle={textStyle}
        highlightStyle={{ color: gold }}
      />
      {line.noteFa && <Line text={line.noteFa} />}
    </Panel>
  );
}

/**
 * The heading has the header role, so a screen reader can move from section to section.
 */
function Section({ title, children }: { title: string; children: ReactNode }) {
  const { textPrimary } = usePathTheme();
  return (
    <View className="gap-2.5">
      <AppText accessibilityRole="header" className="text-[16px] font-bold" style={{ color: textPrimary }}>
        {title}
      </AppText>
      {children}
    </View>
  );
}

/**
 * Exported, like the line below, so that other cards can look the same as the lesson's.
 */
export function Panel({ children }: { children: ReactNode }) {
  const { glassFill, glassBorder } = usePathTheme();
  return (
    <View className="gap-2 rounded-2xl border p-3.5" style={{ backgroundColor: glassFill, borderColor: glassBorder }}>
      {children}
    </View>
  );
}

/** A line of the lesson, in the direction of its language. */
export function Line({ text, isStrong = false }: { text: string; isStrong?: boolean }) {
  // The text itself decides the script style, so one component serves both languages. Strong lines
  // differ in size, weight and colour, but keep the same line height.
  const { textPrimary, textSecondary } = usePathTheme();
  return (
    <AppText
      className={isStrong ? 'text-[15px] font-semibold leading-6' : 'text-[14px] leading-6'}
      style={[scriptContentTextStyle(text), { color: isStrong ? textPrimary : textSecondary }]}
    >
      {text}
    </AppText>
  );
}
