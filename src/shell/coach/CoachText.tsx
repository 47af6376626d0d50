import type { TextProps } from 'react-native';
import { forcePersianBidi, isPersianScript } from '@/core/text/script';
import { scriptCenterTextStyle } from '@/core/text/textStyles';
import { AppText } from '../kit/AppText';

interface CoachTextProps extends Omit<TextProps, 'children'> {
  children: string;
  color: string;
}

/** A centred text in its own reading direction, whatever stands around it. */
export function CoachText({ children, color, ...rest }: CoachTextProps) {
  return (
    <AppText {...rest} style={[scriptCenterTextStyle(children), { color }]}>
      {isPersianScript(children) ? forcePersianBidi(children) : children}
    </AppText>
  );
}
