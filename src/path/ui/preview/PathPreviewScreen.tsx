/*
 * Lets a developer pick a made-up state and then shows one of the real path screens in it. Picking
 * a scenario builds a query client seeded for it; opening a view sets the route params it needs,
 * if any, and swaps the picker for the screen. The screen is wrapped in a fixture provider and
 * that client, so its queries use the seeded cache instead of the app's. A button laid over the
 * screen leads back to the picker, with the scenario still selected.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import Check from 'lucide-react-native/icons/check';
import Moon from 'lucide-react-native/icons/moon';
import Sun from 'lucide-react-native/icons/sun';
import { useState, type ComponentType, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppText } from '@/shell/kit/AppText';
import { Chip } from '@/shell/kit/Chip';
import { useAppStore } from '@/shell/preferences/appStore';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { createSeededClient } from '../../data/createSeededClient';
import { PathFixtureProvider } from '../../data/pathFixtures';
import { pathGrammarHref } from '../../model/pathHrefs';
import { FIXTURE_DAY_CHALLENGE_ID } from '../../model/preview/dayScenarios';
import {
  FIXTURE_CHALLENGE_ID,
  findScenario,
  PATH_SCENARIOS,
  type PathScenario,
} from '../../model/preview/pathScenarios';
import {
  GRAMMAR_CHECKS,
  SCENARIO_CHECKS,
  VIEW_CHECKS,
  VIEW_LABELS,
  type PreviewView,
} from '../../model/preview/previewChecks';
import { PathCatalogScreen } from '../catalog/PathCatalogScreen';
import { PathDayScreen } from '../day/PathDayScreen';
import { PathHomeScreen } from '../home/PathHomeScreen';
import { PathPressable } from '../kit/PathPressable';
import { PathScreenHeader } from '../kit/PathScreenHeader';
import { PathRoadmapScreen } from '../roadmap/PathRoadmapScreen';
import { PathXpHistoryScreen } from '../xp/PathXpHistoryScreen';
import { CheckCard, Heading } from './CheckCard';
import { NokTrials, PreviewPeek, usePeek } from './NokTrials';
import { SampleMissionCards } from './SampleMissionCards';

/**
 * The screens are rendered without props, so what they need must reach them through the route, the
 * query client, a context or a store. The record type makes a new view fail to compile until it
 * has a screen.
 */
const SCREENS: Record<PreviewView, ComponentType> = {
  home: PathHomeScreen,
  catalog: PathCatalogScreen,
  roadmap: PathRoadmapScreen,
  day: PathDayScreen,
  xp: PathXpHistoryScreen,
};

const ALL_VIEWS: PreviewView[] = ['home', 'catalog', 'roadmap', 'day', 'xp'];
/**
 * A scenario without day data gets two of the five views; the others are left out of both the
 * chips and the check cards.
 */
const viewsOf = ({ day }: PathScenario): PreviewView[] => (day ? ALL_VIEWS : ['home', 'roadmap']);
/**
 * The first scenario with day data is selected at the start. The default covers a filter that
 * leaves nothing, where the first element would be undefined.
 */
const [FIRST = findScenario('')] = PATH_SCENARIOS.filter(({ day }) => day);

/** For developers: the path's real screens in made-up states, with what to look at. It speaks English only. */
export function PathPreviewScreen() {
  const router = useRouter();
  // Scenario and client are one state value, so a render cannot pair a scenario with another's
  // data. The initialiser is a function, so the first client is built on mounting and not again on
  // later renders.
  const [selected, setSelected] = useState(() => ({ scenario: FIRST, client: createSeededClient(FIRST) }));
  const [view, setView] = useState<PreviewView | 'picker'>('picker');
  const { scenario, client } = selected;

  const open = (next: PreviewView) => {
    if (next === 'roadmap') {
      // Set before the view changes, since the roadmap gets no props. Scenarios with day data use
      // one challenge id and the flat ones another.
      router.setParams({ challengeId: scenario.day ? FIXTURE_DAY_CHALLENGE_ID : FIXTURE_CHALLENGE_ID });
    }
    if (next === 'day') {
      // The picker does not offer this view without day data; the check also narrows the type for
      // the line that follows.
      if (!scenario.day) return;
      // Route params are text, so a current day index of 3 is passed on as the string 3.
      const dayIndex = String(scenario.day.days.currentDayIndex);
      router.setParams({ challengeId: FIXTURE_DAY_CHALLENGE_ID, dayIndex });
    }
    setView(next);
  };
  if (view === 'picker') {
    return (
      <Picker
        scenario={scenario}
        onSelect={({ key }) => {
          const next = findScenario(key);
          // Picking makes a new client even for the scenario already selected, which drops
          // whatever its screens left in the cache. Going back and opening another view without a
          // pick keeps the client and its cache.
          setSelected({ scenario: next, client: createSeededClient(next) });
        }}
        onOpen={open}
      />
    );
  }
  const Screen = SCREENS[view];
  // The picker is returned earlier, outside these providers, so it and the samples in it keep the
  // query client of the app.
  return (
    <PathFixtureProvider value={true}>
      <QueryClientProvider client={client}>
        <Stage onBack={() => setView('picker')}>
          <Screen />
        </Stage>
      </QueryClientProvider>
    </PathFixtureProvider>
  );
}

/**
 * The button comes after the screen and is placed absolutely, so it lies on top and stays put
 * while the content scrolls. The bottom inset is added to keep it above the system's own bar.
 */
function Stage({ children, onBack }: { children: ReactNode; onBack: () => void }) {
  const { bottom } = useSafeAreaInsets();
  const { background, onTooltip, tooltipBg } = usePathTheme();
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      {children}
      <PathPressable
        accessibilityRole="button"
        accessibilityLabel="Back to the test hub"
        onPress={onBack}
        style={[styles.back, { bottom: bottom + 16, backgroundColor: tooltipBg }]}
      >
        <AppText className="text-[13px] font-bold" style={{ color: onTooltip }}>
          ← test hub
        </AppText>
      </PathPressable>
    </View>
  );
}

interface PickerProps {
  scenario: PathScenario;
  onSelect: (scenario: PathScenario) => void;
  onOpen: (view: PreviewView) => void;
}

function Picker({ scenario, onSelect, onOpen }: PickerProps) {
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const { background } = usePathTheme();
  // Held here because two siblings share it: the trials open the peek, and the overlay shows and
  // hides it. The overlay is outside the scroll view, so it keeps its place on the screen.
  const peek = usePeek();
  const views = viewsOf(scenario);
  // A scenario may have no checks of its own; the card is left out when the lookup finds none.
  const checks = SCENARIO_CHECKS[scenario.key];
  // Called once with true and once with false, so a scenario lands in exactly one group. The
  // selected row is found by object identity: the selected scenario must be the very object in the
  // list, as an equal copy would mark no row.
  const rows = (isDayModel: boolean) =>
    PATH_SCENARIOS.filter(({ day }) => (day !== undefined) === isDayModel).map((one) => (
      <ScenarioRow key={one.key} scenario={one} isSelected={one === scenario} onPress={() => onSelect(one)} />
    ));
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      <PathScreenHeader
        size="large"
        title="Test Path screens"
        subtitle="Fixture data — dev and direct-web builds"
        onBack={() => router.back()}
      />
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.column, { paddingBottom: bottom + 40 }]}
      >
        <View style={styles.headingRow}>
          <Heading text="1. Pick a scenario" />
          <ThemeSwitch />
        </View>
        <GoldHeading text="Day model (new)" />
        {rows(true)}
        <GoldHeading text="Legacy flat paths (must keep working)" />
        {rows(false)}

        <Heading text="2. Open a screen" />
        <View style={styles.grid}>
          {views.map((view) => (
            <View key={view} style={styles.cell}>
              <Chip label={VIEW_LABELS[view]} onPress={() => onOpen(view)} />
            </View>
          ))}
        </View>

        <Heading text="3. What to check" />
        {checks && <CheckCard title={`This scenario: ${scenario.label}`} items={checks} />}
        {views.map((view) => (
          <CheckCard key={view} title={VIEW_LABELS[view]} items={VIEW_CHECKS[view]} />
        ))}

        <Heading text="Grammar lesson" />
        <View style={styles.grid}>
          <Chip label="Full lesson" onPress={() => router.push(pathGrammarHref({ fixture: 'full' }))} />
          <Chip label="Roadmap lesson" onPress={() => router.push(pathGrammarHref({ fixture: 'minimal' }))} />
        </View>
        <CheckCard title="Grammar lesson" items={GRAMMAR_CHECKS} />

        <NokTrials onPeek={peek.show} />
        <SampleMissionCards />
      </ScrollView>
      <PreviewPeek {...peek} />
    </View>
  );
}

function GoldHeading({ text }: { text: string }) {
  const { gold } = usePathTheme();
  return (
    <AppText className="text-[13px] font-bold" style={{ color: gold }}>
      {text}
    </AppText>
  );
}

function ThemeSwitch() {
  const { theme, setTheme } = useAppStore();
  const { glassBorder, glassFill, textPrimary } = usePathTheme();
  // Any value but dark counts as light here, and a press then switches to dark. Icon and label
  // show the present theme, not the one a press leads to. The choice goes to the app's store, so
  // it is not limited to this preview.
  const isDark = theme === 'dark';
  const Icon = isDark ? Moon : Sun;
  return (
    <PathPressable
      accessibilityRole="button"
      accessibilityLabel="Toggle theme"
      onPress={() => setTheme(isDark ? 'light' : 'dark')}
      style={[styles.theme, { borderColor: glassBorder, backgroundColor: glassFill }]}
    >
      <Icon size={16} color={textPrimary} />
      <AppText className="text-[13px] font-semibold" style={{ color: textPrimary }}>
        {isDark ? 'Dark' : 'Light'}
      </AppText>
    </PathPressable>
  );
}

interface ScenarioRowProps {
  scenario: PathScenario;
  isSelected: boolean;
  onPress: () => void;
}

/**
 * The border keeps its width and changes colour when selected, and the tick is added at the end of
 * the row, where the texts give up the space for it.
 */
function ScenarioRow({ scenario, isSelected, onPress }: ScenarioRowProps) {
  const { glassBorder, glassFill, nodeDone, textPrimary, textSecondary } = usePathTheme();
  return (
    <PathPressable
      accessibilityRole="button"
      aria-selected={isSelected}
      onPress={onPress}
      style={[styles.scenario, { borderColor: isSelected ? nodeDone : glassBorder, backgroundColor: glassFill }]}
    >
      <View style={styles.texts}>
        <AppText className="text-[15px] font-bold" style={{ color: textPrimary }}>
          {scenario.label}
        </AppText>
        <AppText className="text-[13px]" style={{ color: textSecondary }}>
          {scenario.note}
        </AppText>
      </View>
      {isSelected && <Check size={18} color={nodeDone} />}
    </PathPressable>
  );
}

/**
 * A cell starts at 45% and grows, so two fit in a row and a third wraps. Five views make rows of
 * two, two and one, with the last cell stretched over the full width; two views fill a single row.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  back: { position: 'absolute', left: 16, paddingHorizontal: 14, paddingVertical: 8, borderRadius: 999 },
  column: { gap: 12, paddingHorizontal: 16, paddingTop: 8 },
  headingRow: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between' },
  theme: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 7,
    borderWidth: 1,
    borderRadius: 999,
  },
  scenario: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 12, borderWidth: 1.5, borderRadius: 16 },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  cell: { flexBasis: '45%', flexGrow: 1 },
});
