/*
 * Shows one word with its sounds, meanings, examples and flashcard panel. The route parameters are
 * read first, two queries run once the dictionary is ready, and pickWordContent blends both into
 * the content that the parts below draw. Title and flashcard panel are there from the start, while
 * the entry itself waits for the details.
 */
import { useQuery } from '@tanstack/react-query';
import { useLocalSearchParams } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { enContentText, faContentText } from '@/core/text/textStyles';
import { WordFlashcardPanel } from '@/leitner/ui/WordFlashcardPanel';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { useDictionaryReady } from '../data/useDictionaryReady';
import { wordDetailsQuery, wordExamplesQuery } from '../data/wordQueries';
import { pickWordContent, type WordContent } from '../model/wordContent';
import { readParam, type WordDetailRouteParams } from '../model/wordDetailParams';
import { DictionaryPreparing } from './DictionaryPreparing';
import { PronounceButtons } from './PronounceButtons';
import { WordHead } from './WordHead';

/**
 * One more than the five further sentences pickWordContent lets through: if the leading example is
 * among the six, five others remain.
 */
const EXAMPLE_LIMIT = 6;

/** The full page of one English word. It shows what its opener knew until, or unless, the dictionaries answer. */
export function WordDetailScreen() {
  const params = useLocalSearchParams<Partial<WordDetailRouteParams>>();
  // Missing parameters become empty strings here, so the code below can compare with '' and never
  // meets undefined.
  const known: WordDetailRouteParams = {
    word: readParam(params.word),
    definition: readParam(params.definition),
    translationFa: readParam(params.translationFa),
    example: readParam(params.example),
    pos: readParam(params.pos),
  };
  const isReady = useDictionaryReady();
  // Hooks have to run on every render, so the queries are held back by this flag and not by an
  // early return.
  const enabled = isReady && known.word !== '';
  const details = useQuery({ ...wordDetailsQuery(known.word), enabled });
  const examples = useQuery({ ...wordExamplesQuery(known.word, EXAMPLE_LIMIT), enabled });
  // Without data, while loading or after a failure, the fields fall back to what the route
  // brought.
  const content = pickWordContent(known, details.data, examples.data ?? []);
  // A query that is not enabled does not count as loading, so an empty word shows its entry and
  // not an endless notice. A failed query ends the loading too. The flashcard panel gets the
  // phonetic as stored, since the slashes are added only for display in WordHead.
  return (
    <Screen>
      <ScreenHeader />
      <ScreenBody>
        <WordHead word={known.word} phonetic={content.phonetic} pos={content.pos} />
        <PronounceButtons word={known.word} />
        {isReady && !details.isLoading ? (
          <WordEntry content={content} />
        ) : (
          <Card>
            <DictionaryPreparing />
          </Card>
        )}
        <WordFlashcardPanel
          word={known.word}
          translation={content.translation}
          pos={content.pos}
          phonetic={content.phonetic}
        />
      </ScreenBody>
    </Screen>
  );
}

/**
 * The Persian card is drawn even without a translation and then says so, while definition and
 * examples vanish when empty. Example rows are set left to right, so the dot stands before the
 * English sentence in a right-to-left interface too.
 */
function WordEntry({ content: { definition, translation, examples } }: { content: WordContent }) {
  const { t } = useTranslation();
  return (
    <>
      {definition !== '' && (
        <Card title={t('word_detail.definition_en')}>
          <AppText style={enContentText} className="text-base">
            {definition}
          </AppText>
        </Card>
      )}
      <Card title={t('word_detail.meaning_fa')}>
        {translation ? (
          <AppText style={faContentText} className="text-lg font-semibold">
            {translation}
          </AppText>
        ) : (
          <AppText className="text-base text-noka-text-secondary">{t('word_detail.no_translation')}</AppText>
        )}
      </Card>
      {examples.length > 0 && (
        <Card title={t('word_detail.examples')}>
          {examples.map((sentence) => (
            <View key={sentence} className="flex-row gap-2" style={{ direction: 'ltr' }}>
              <View className="mt-2.5 size-1.5 rounded-full bg-noka-primary" />
              <AppText style={enContentText} className="flex-1 text-base">
                {sentence}
              </AppText>
            </View>
          ))}
        </Card>
      )}
    </>
  );
}
