/*
 * Presents four bottom sheets, each from its own button: plain content, a long scrolling list, a
 * short scrolling list and one that cannot be dismissed by the user. The sheets are mounted from
 * the start and opened by calling present on their refs, so no open state is kept here and opening
 * one does not re-render the section.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useRef } from 'react';
import { View } from 'react-native';
import { AppBottomSheet, type AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { AppText } from '@/shell/kit/AppText';
import { MainButton } from '@/shell/kit/MainButton';
import { useColors } from '@/shell/theme/useColors';

/**
 * Thirty numbered lines, counted from 1. The number makes each text unique, which lets the line
 * serve as its own key.
 */
const LINES = Array.from({ length: 30 }, (_, index) => `پیچ ${index + 1}`);

export function SheetSection() {
  const { primary } = useColors();
  const plain = useRef<AppBottomSheetHandle>(null);
  // Has fixed snap points of 55 and 85 percent, with dynamic sizing switched off so that these
  // heights apply whatever the length of the list.
  const scrolling = useRef<AppBottomSheetHandle>(null);
  // Takes the first three of LINES and passes neither snap points nor a sizing flag, so its height
  // is left to the content even though it is scrollable.
  const short = useRef<AppBottomSheetHandle>(null);
  // With dismissible set to false, the button inside that calls dismiss through this ref is the
  // way out. Removing it would leave no control here for closing the sheet.
  const fixed = useRef<AppBottomSheetHandle>(null);
  // The ref calls use optional chaining, so a press before a sheet has mounted does nothing.
  return (
    <>
      <MainButton label="Sized to its content" onPress={() => plain.current?.present()} />
      <MainButton label="Scrolling" onPress={() => scrolling.current?.present()} />
      <MainButton label="Scrolling, sized to its content" onPress={() => short.current?.present()} />
      <MainButton label="Not dismissible" onPress={() => fixed.current?.present()} />

      <AppBottomSheet
        ref={plain}
        title="گزینه‌های پیچیده"
        headerTrailing={<Ionicons name="settings-outline" size={20} color={primary} />}
      >
        <View className="gap-2 px-6 pb-8">
          <AppText>متن این برگه از سمت آغاز خط شروع می‌شود.</AppText>
          <View className="ps-6">
            <AppText className="text-noka-text-secondary">با تورفتگی از آغاز</AppText>
          </View>
        </View>
      </AppBottomSheet>

      <AppBottomSheet
        ref={scrolling}
        title="Long list"
        snapPoints={['55%', '85%']}
        enableDynamicSizing={false}
        scrollable
        scrollContentContainerStyle={{ paddingHorizontal: 24, paddingBottom: 32, gap: 12 }}
      >
        {LINES.map((line) => (
          <AppText key={line}>{line}</AppText>
        ))}
      </AppBottomSheet>

      <AppBottomSheet
        ref={short}
        title="سه خط"
        scrollable
        scrollContentContainerStyle={{ paddingHorizontal: 24, paddingBottom: 32, gap: 12 }}
      >
        {LINES.slice(0, 3).map((line) => (
          <AppText key={line}>{line}</AppText>
        ))}
      </AppBottomSheet>

      <AppBottomSheet
        ref={fixed}
        snapPoints={['40%']}
        enableDynamicSizing={false}
        dismissible={false}
        title="Stays open"
      >
        <View className="flex-1 justify-end px-6 pb-8">
          <MainButton label="Close" onPress={() => fixed.current?.dismiss()} />
        </View>
      </AppBottomSheet>
    </>
  );
}
