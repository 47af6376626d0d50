/*
 * Shows whole screens in small frames, one for each header variant: a short title with a trailing
 * button, a title too long for its row, and a header that holds a search field in place of a
 * title. The first two have a body below, so the alignment of header and content can be compared.
 * Back and settings do nothing.
 */
import Settings from 'lucide-react-native/icons/settings';
import { useState } from 'react';
import { View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { IconButton } from '@/shell/kit/IconButton';
import { Notice } from '@/shell/kit/Notice';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { SearchField } from '@/shell/kit/SearchField';
import { useColors } from '@/shell/theme/useColors';

const nothing = () => undefined;

/** Small screens with every kind of header. */
export function ScreenSection() {
  const { text } = useColors();
  // The field is controlled from here and starts with text, which shows its filled look at once;
  // clearing it shows the hint.
  const [query, setQuery] = useState('look after');
  const settings = (
    <IconButton filled label="Settings" onPress={nothing}>
      <Settings size={20} color={text} />
    </IconButton>
  );
  return (
    <>
      <Frame>
        <ScreenHeader title="واژه‌های من" onBack={nothing} trailing={settings} />
        <ScreenBody>
          <Card>
            <AppText>کارت‌ها از لبه‌ی دکمه‌ی بازگشت آغاز می‌شوند.</AppText>
          </Card>
        </ScreenBody>
      </Frame>
      <Frame>
        <ScreenHeader title="The Considerably Longer Title of a Film That Nobody Remembers" onBack={nothing} />
        <ScreenBody>
          <Notice kind="empty" message="هنوز چیزی اینجا نیست." />
        </ScreenBody>
      </Frame>
      <Frame>
        <ScreenHeader onBack={nothing}>
          <SearchField value={query} onChange={setQuery} hint="جست‌وجو در دیکشنری…" />
        </ScreenHeader>
      </Frame>
    </>
  );
}

/**
 * Screen is meant to fill its parent, so the frame gives it a fixed height and clips what goes
 * beyond. The borders mark where one small screen ends and the next begins.
 */
const Frame = ({ children }: { children: React.ReactNode }) => (
  <View className="-mx-5 h-52 overflow-hidden border-y border-noka-surface-outlineVariant">
    <Screen>{children}</Screen>
  </View>
);
