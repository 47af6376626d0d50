/*
 * Shows a centred message and one button in place of content that failed to load. The error is
 * turned into a translation key under `path.errors` rather than printed itself. Whether `onReload`
 * is given decides both the button's label and what a press does, so the two always agree: reload
 * when there is a handler, otherwise close and go back.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { mapPathErrorToKey } from '../../data/pathErrors';
import { pathBack } from '../../model/pathHrefs';

interface PathFailureProps {
  error: unknown;
  /** Without it there is nothing to try again, and the button leads back. */
  onReload?: () => void;
  /**
   * Passed to the button as its loading state; the message stays in view meanwhile.
   */
  isReloading?: boolean;
}

/** Stands on a path screen whose content could not be had. */
export function PathFailure({ error, onReload, isReloading }: PathFailureProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const { textSecondary } = usePathTheme();
  return (
    <View accessibilityRole="alert" style={styles.failure}>
      <AppText className="text-center text-[14px] leading-6" style={{ color: textSecondary }}>
        {t(`path.errors.${mapPathErrorToKey(error)}`)}
      </AppText>
      <RaisedButton
        label={t(onReload ? 'path.day.reload' : 'path.close')}
        withPlayIcon={false}
        loading={isReloading}
        onPress={onReload ?? (() => pathBack(router))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  failure: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
});
