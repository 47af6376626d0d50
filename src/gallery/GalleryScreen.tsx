/*
 * Shows either the list of gallery sections or a single section, picked by matching the title prop
 * against the sections array. Pressing a row writes that section's title into the route's section
 * parameter, and the back button clears it, so the choice lives in the route and not in state
 * here. The two header buttons act on the app-wide preferences store, which makes them useful on
 * the list and on a section alike.
 */
import { useRouter } from 'expo-router';
import Languages from 'lucide-react-native/icons/languages';
import SunMoon from 'lucide-react-native/icons/sun-moon';
import { View } from 'react-native';
import { ListCard } from '@/shell/kit/Card';
import { IconButton } from '@/shell/kit/IconButton';
import { ListRow } from '@/shell/kit/ListRow';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { useAppStore } from '@/shell/preferences/appStore';
import { useColors } from '@/shell/theme/useColors';
import { sections } from './sections';

/** The list of the gallery's pages, or one of them. The header switches language and theme. */
export function GalleryScreen({ title }: { title?: string }) {
  const router = useRouter();
  const { toggleLanguage, toggleTheme } = useAppStore();
  const icon = { size: 20, color: useColors().text };
  // No title, or one that matches no section, gives undefined here; the header then reads
  // 'Gallery' and the list is drawn.
  const shown = sections.find((section) => section.title === title);
  // ScreenBody is keyed by the shown title, so moving between the list and a section mounts a
  // fresh body and drops the state of the one before.
  return (
    <Screen>
      <ScreenHeader
        title={shown?.title ?? 'Gallery'}
        onBack={() => router.setParams({ section: undefined })}
        trailing={
          <View className="flex-row gap-2">
            <IconButton filled label="Language" onPress={toggleLanguage}>
              <Languages {...icon} />
            </IconButton>
            <IconButton filled label="Theme" onPress={toggleTheme}>
              <SunMoon {...icon} />
            </IconButton>
          </View>
        }
      />
      <ScreenBody key={shown?.title}>
        {shown ? (
          <shown.Component />
        ) : (
          <ListCard>
            {sections.map((section) => (
              <ListRow
                key={section.title}
                title={section.title}
                onPress={() => router.setParams({ section: section.title })}
              />
            ))}
          </ListCard>
        )}
      </ScreenBody>
    </Screen>
  );
}
