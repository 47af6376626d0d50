/*
 * Renders the meaning of a looked-up word, in Persian or in English. Both definitions end in the
 * shared Lines, which splits the text into paragraphs under the part of speech; they differ in
 * text style and in what an empty text means. The Persian side replaces empty text with a
 * placeholder. The English side decides in a fixed order: a dictionary that still needs
 * downloading gives the download card, a failed lookup gives a notice with a retry, and what
 * remains is shown as text or as its own placeholder.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { enContentText, scriptContentTextStyle } from '@/core/text/textStyles';
import { invalidateEnEnDatabase } from '@/dictionary/data/dictionaryDatabases';
import { useEnglishDictionaryDownloader } from '@/dictionary/data/useEnglishDictionaryDownloader';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { MainButton } from '@/shell/kit/MainButton';
import { ProgressBar } from '@/shell/kit/ProgressBar';
import { Notice } from '@/shell/kit/Notice';

interface DefinitionProps {
  text: string;
  partOfSpeech: string | null | undefined;
}

export function PersianDefinition({ text, partOfSpeech }: DefinitionProps) {
  const { t } = useTranslation();
  // The style is picked from this final string rather than from text, so the placeholder gets the
  // style of its own script as well.
  const shown = text || t('player.word_sheet.definition_empty_fa');
  return (
    <Lines
      text={shown}
      partOfSpeech={partOfSpeech}
      // A word that only the English dictionary knows is explained in English here, too.
      style={scriptContentTextStyle(shown)}
      className="text-2xl leading-[34px]"
    />
  );
}

interface EnglishDefinitionProps extends DefinitionProps {
  /** The dictionary on the device knew the word: an empty definition is then no failure. */
  isFromDictionary: boolean;
  /** Looks the word up again. */
  onRetry: () => void;
}

export function EnglishDefinition({ text, partOfSpeech, isFromDictionary, onRetry }: EnglishDefinitionProps) {
  const { t } = useTranslation();
  const { needsDownload } = useEnglishDictionaryDownloader();
  const [isRetrying, setIsRetrying] = useState(false);
  // Tested before the empty text, so that a missing dictionary leads to the download offer and not
  // to the lookup error below. Both hooks above have run by then, which keeps their order the same
  // on each render.
  if (needsDownload) return <DictionaryDownload />;
  // Empty text from the dictionary passes this test and reaches the placeholder below; empty text
  // from elsewhere counts as a failed lookup.
  if (!text && !isFromDictionary) {
    const retry = async () => {
      setIsRetrying(true);
      // The next lookup opens the file afresh.
      await invalidateEnEnDatabase().catch(() => undefined);
      // Runs once the invalidation has settled, so the new lookup can't start on the old database.
      // A rejected invalidation is swallowed above and the lookup is still tried.
      onRetry();
      setIsRetrying(false);
    };
    return (
      <Notice
        kind="failed"
        message={t('player.word_sheet.english_lookup_error')}
        retryLabel={t('player.word_sheet.dictionary_retry')}
        onRetry={() => void retry()}
        isRetrying={isRetrying}
      />
    );
  }
  return (
    <Lines
      text={text || t('player.word_sheet.definition_empty_en')}
      partOfSpeech={partOfSpeech}
      style={enContentText}
      className="text-lg leading-7"
    />
  );
}

interface LinesProps extends DefinitionProps {
  style: typeof enContentText;
  className: string;
}

function Lines({ text, partOfSpeech, style, className }: LinesProps) {
  // Blank lines are dropped and the gap of the View separates the rest: 'a\n\n b' becomes the two
  // paragraphs 'a' and 'b'.
  const lines = text.split('\n').filter((line) => line.trim());
  return (
    <View className="gap-2">
      {partOfSpeech && (
        <AppText
          style={{ ...enContentText, textAlign: style.textAlign }}
          className="text-xs font-semibold uppercase tracking-wider text-noka-text-secondary"
        >
          {partOfSpeech}
        </AppText>
      )}
      {lines.map((line, index) => (
        <AppText key={index} style={style} className={className}>
          {line.trim()}
        </AppText>
      ))}
    </View>
  );
}

/** Offers the English–English dictionary, which does not come with the app. */
function DictionaryDownload() {
  const { t } = useTranslation();
  const { isDownloading, progress, error, downloadAndPrepare } = useEnglishDictionaryDownloader();
  // The progress is a fraction, which the bar takes as it is and the text as a whole percentage:
  // 0.426 reads as 43.
  const percent = Math.round(progress * 100);
  return (
    <Card>
      <AppText accessibilityRole="header" className="text-lg font-bold">
        {t('player.word_sheet.english_upsell.title')}
      </AppText>
      <AppText className="text-base text-noka-text-secondary">
        {t('player.word_sheet.english_upsell.description')}
      </AppText>
      <View className="mt-2">
        <MainButton
          label={t(`player.word_sheet.english_upsell.${isDownloading ? 'downloading' : 'download_cta'}`)}
          disabled={isDownloading}
          onPress={() => void downloadAndPrepare()}
        />
      </View>
      {isDownloading && (
        <>
          <ProgressBar fraction={progress} height={6} />
          <AppText className="text-sm text-noka-text-secondary">
            {t('player.word_sheet.english_upsell.progress', { percent })}
          </AppText>
        </>
      )}
      {error && <AppText className="text-sm text-[#ef4444]">{t('player.word_sheet.english_upsell.error')}</AppText>}
    </Card>
  );
}
