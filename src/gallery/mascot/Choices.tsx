import { View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { Chip } from '@/shell/kit/Chip';

interface ChoicesProps<Choice extends string | number | boolean> {
  label: string;
  choices: readonly Choice[];
  chosen?: Choice;
  onChoose: (choice: NoInfer<Choice>) => void;
}

/** A row of small buttons, for the controls of the gallery. */
export function Choices<Choice extends string | number | boolean>(props: ChoicesProps<Choice>) {
  const { label, choices, chosen, onChoose } = props;
  return (
    <View className="flex-row flex-wrap items-center gap-1.5" style={{ direction: 'ltr' }}>
      <AppText className="w-16 text-xs text-noka-text-secondary">{label}</AppText>
      {choices.map((choice) => (
        <Chip
          key={String(choice)}
          label={String(choice)}
          accessibilityLabel={`${label} ${choice}`}
          isSelected={choice === chosen}
          onPress={() => onChoose(choice)}
        />
      ))}
    </View>
  );
}
