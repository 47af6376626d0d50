import { enContentText, faContentText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';

const SIZES = ['text-xs', 'text-sm', 'text-base', 'text-lg', 'text-xl', 'text-2xl'] as const;
const WEIGHTS = ['font-normal', 'font-medium', 'font-bold'] as const;
const SIDES = ['text-start', 'text-center', 'text-end', 'text-left', 'text-right'] as const;

/** Letters that reach far below and above the line, alone and mixed with the other script. */
export function TextSection() {
  return (
    <>
      {SIZES.map((size) => (
        <AppText key={size} numberOfLines={1} className={size}>
          چچ ژرف‌ترین گنج پیچ‌درپیچ ۱۲۳ jumpy quartz
        </AppText>
      ))}
      {WEIGHTS.map((weight) => (
        <AppText key={weight} className={`text-base ${weight}`}>
          Jumpy quartz glyphs, 0123456789
        </AppText>
      ))}
      <AppText className="text-base text-noka-text-secondary">
        کلمه‌ی «look after» یعنی مراقبت کردن؛ متن فارسی با واژه‌ی انگلیسی در میانه و نقطه‌ی پایان در جای درست.
      </AppText>
      {SIDES.map((side) => (
        <AppText key={side} className={`text-sm ${side}`}>
          Hello! {side}.
        </AppText>
      ))}
      <AppText style={faContentText}>Hello یعنی «سلام»؛ همیشه در سمت راست.</AppText>
      <AppText style={enContentText}>“Hello” greets, always on the left.</AppText>
    </>
  );
}
