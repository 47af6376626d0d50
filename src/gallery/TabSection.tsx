import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FloatingGlassShell } from '@/shell/tabs/FloatingGlassShell';
import { TabButton } from '@/shell/tabs/TabButton';
import { tabMetaOf } from '@/shell/tabs/tabMeta';
import { useIsDark } from '@/shell/theme/useIsDark';

const ROUTES = ['index', 'path', 'learn', 'library'] as const;

/** The tab bar's items with every signal that they can carry. */
export function TabSection() {
  const { t } = useTranslation();
  const isDark = useIsDark();
  const [focused, setFocused] = useState<string>('index');
  return ['5', '42', '99+'].map((badgeLabel) => (
    <FloatingGlassShell
      key={badgeLabel}
      isDark={isDark}
      intensity={100}
      className="flex-row items-center justify-between overflow-hidden rounded-full p-2"
    >
      {ROUTES.map((name) => {
        const meta = tabMetaOf(name);
        return (
          <TabButton
            key={name}
            meta={meta}
            label={meta.labelKey ? t(meta.labelKey) : name}
            isDark={isDark}
            isFocused={focused === name}
            onPress={() => setFocused(name)}
            badgeLabel={name === 'library' ? badgeLabel : undefined}
            showDot={name === 'path'}
          />
        );
      })}
    </FloatingGlassShell>
  ));
}
