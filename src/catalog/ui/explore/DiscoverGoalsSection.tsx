/*
 * Offers the learning goals as a column of cards, of which one or none is selected. The cards come
 * from EXPLORE_GOALS, and each goal's name is the key to its icon and to its translated title and
 * subtitle. The selection is held by the caller: a press reports the next goal through onSelect,
 * and the cards change once selected comes back with the new value.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { useColors } from '@/shell/theme/useColors';
import { EXPLORE_GOALS, type ExploreLearningGoal } from '../../model/exploreParams';

/**
 * Needs an entry for each goal in EXPLORE_GOALS, because the icon is looked up by the goal's name
 * and drawn without a fallback.
 */
const ICONS = { vocabulary: BookOpen, grammar: Sparkles, listening: Clapperboard };

interface DiscoverGoalsSectionProps {
  /**
   * The value 'all' stands for no particular goal, and no card is highlighted then.
   */
  selected: ExploreLearningGoal;
  /**
   * Gets the pressed goal, or 'all' if that goal was already selected. With 'grammar' selected, a
   * press on grammar reports 'all' and a press on listening reports 'listening'.
   */
  onSelect: (goal: ExploreLearningGoal) => void;
}

/** What the learner wants to get better at. The chosen card takes the choice back. */
export function DiscoverGoalsSection({ selected, onSelect }: DiscoverGoalsSectionProps) {
  const { t } = useTranslation();
  // Used for the icons, which take a colour value as a prop; the other parts are coloured by class
  // names.
  const { primary, textSecondary } = useColors();
  return (
    <View className="gap-3 px-4">
      <View className="gap-1">
        <AppText accessibilityRole="header" className="text-lg font-bold">
          {t('explore.discoveryTitle')}
        </AppText>
        <AppText className="text-[13px] leading-5 text-noka-text-secondary">{t('explore.discoverySubtitle')}</AppText>
      </View>
      {EXPLORE_GOALS.map((goal) => {
        // The capital letter matters: JSX treats a lowercase tag as a built-in element and not as
        // this variable.
        const Icon = ICONS[goal];
        // Decides the look of the card as well as what a press reports, so a highlighted card is
        // the one that clears the choice.
        const isSelected = goal === selected;
        return (
          <Pressable
            key={goal}
            accessibilityRole="button"
            aria-selected={isSelected}
            onPress={() => onSelect(isSelected ? 'all' : goal)}
            className={`flex-row items-center gap-3 rounded-2xl border p-3 active:opacity-85 ${
              isSelected
                ? 'border-noka-primary bg-noka-primary/12'
                : 'border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh dark:bg-noka-surface-containerLow'
            }`}
          >
            <View
              className={`size-10 items-center justify-center rounded-xl ${isSelected ? 'bg-noka-primary/20' : 'bg-noka-text-secondary/10'}`}
            >
              <Icon size={20} color={isSelected ? primary : textSecondary} />
            </View>
            <View className="flex-1 gap-0.5">
              <View className="flex-row items-center gap-1.5">
                {isSelected && <View className="size-1.5 rounded-full bg-noka-primary" />}
                <AppText
                  className={`text-sm font-bold ${isSelected ? 'text-noka-primary-dim dark:text-noka-primary' : ''}`}
                >
                  {t(`explore.goals.${goal}.title`)}
                </AppText>
              </View>
              <AppText className="text-xs leading-[18px] text-noka-text-secondary">
                {t(`explore.goals.${goal}.subtitle`)}
              </AppText>
            </View>
          </Pressable>
        );
      })}
    </View>
  );
}
