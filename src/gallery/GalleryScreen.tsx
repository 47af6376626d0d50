import { useRouter } from 'expo-router';
import { Pressable, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppText } from '@/shell/kit/AppText';
import { useAppStore } from '@/shell/preferences/appStore';
import { sections } from './sections';

/** One page of the gallery under a row that switches page, language and theme. */
export function GalleryScreen({ title }: { title?: string }) {
  const router = useRouter();
  const insets = useSafeAreaInsets();
  const { language, theme, toggleLanguage, toggleTheme } = useAppStore();
  const shown = sections.find((section) => section.title === title) ?? sections[0];
  return (
    <View className="flex-1" style={{ paddingTop: insets.top + 8 }}>
      <View className="flex-row flex-wrap gap-2 px-4 pb-3">
        <Chip label={language === 'fa' ? 'English' : 'فارسی'} onPress={toggleLanguage} />
        <Chip label={theme === 'dark' ? 'Light' : 'Dark'} onPress={toggleTheme} />
        {sections.map((section) => (
          <Chip
            key={section.title}
            label={section.title}
            isOn={section === shown}
            onPress={() => router.setParams({ section: section.title })}
          />
        ))}
      </View>
      <ScrollView key={shown?.title} contentContainerStyle={{ flexGrow: 1, padding: 16, gap: 16 }}>
        {shown && <shown.Component />}
      </ScrollView>
    </View>
  );
}

function Chip({ label, isOn = false, onPress }: { label: string; isOn?: boolean; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      className={`rounded-full border px-3 py-1 ${isOn ? 'border-noka-primary' : 'border-noka-surface-outlineVariant'}`}
    >
      <AppText className="text-xs">{label}</AppText>
    </Pressable>
  );
}
