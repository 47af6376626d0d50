/*
 * Draws the notice that takes the place of a failed subtree: a title, a text and up to three
 * buttons. It holds no state of its own and leaves each action to the callbacks it is given.
 */
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { AppText } from '../kit/AppText';
import { GlassButton } from '../kit/GlassButton';

/**
 * The look of the two optional buttons, beside the filled white one for trying again.
 */
const OUTLINED = { className: 'border border-slate-500', textClassName: 'text-white' };

interface ErrorBoundaryFallbackProps {
  onTryAgain: () => void;
  /**
   * Without its callback a button is left out, not shown as disabled.
   */
  onBack?: () => void;
  onGoHome?: () => void;
}

/** Dark in both themes: it is drawn also when the theme itself is what failed. */
export function ErrorBoundaryFallback({ onTryAgain, onBack, onGoHome }: ErrorBoundaryFallbackProps) {
  const { t } = useTranslation();
  // None of the classes below has a `dark:` variant; one would tie the notice to the theme that
  // may have failed.
  return (
    <View className="flex-1 items-center justify-center bg-slate-900 px-8">
      <AppText className="text-xl font-bold text-center text-white">{t('errors.boundary.title')}</AppText>
      <AppText className="mt-2 text-base text-center text-slate-300">{t('errors.boundary.body')}</AppText>
      <View className="mt-8 w-full max-w-xs gap-3">
        <GlassButton
          label={t('errors.boundary.tryAgain')}
          onPress={onTryAgain}
          className="bg-white"
          textClassName="text-slate-900"
        />
        {onBack && <GlassButton label={t('errors.boundary.goBack')} onPress={onBack} {...OUTLINED} />}
        {onGoHome && <GlassButton label={t('errors.boundary.goHome')} onPress={onGoHome} {...OUTLINED} />}
      </View>
    </View>
  );
}
