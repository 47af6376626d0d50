import { useColors } from '../theme/useColors';
import { GlassButton, type GlassButtonProps } from './GlassButton';

const LOOKS = {
  /** The one thing a screen wants to be done. */
  primary: { className: 'bg-noka-primary', textClassName: 'text-noka-text-onPrimary', color: 'onPrimary' },
  /** What else can be done, beside or under it. */
  secondary: {
    className: 'border border-noka-surface-outlineVariant',
    textClassName: 'text-noka-text-primary',
    color: 'text',
  },
  /** The way out: later, not now, cancel. */
  quiet: { className: '', textClassName: 'text-noka-text-secondary', color: 'textSecondary' },
  /** Leads to the deletion of something, beside what is done more often. */
  remove: {
    className: 'border border-noka-danger/40 bg-noka-danger-glass',
    textClassName: 'text-[#b91c1c] dark:text-[#fecaca]',
    color: 'danger',
  },
  /** Deletes or ends something. */
  danger: { className: 'bg-noka-danger', textClassName: 'text-white', color: 'onPrimary' },
} as const;

/** At the end of something, such as a round of cards. */
const PILLS = {
  primary: {
    className: 'h-14 bg-noka-primary active:opacity-85',
    textClassName: 'text-lg font-bold text-noka-text-onSecondary',
  },
  secondary: {
    className: 'h-[52px] border border-noka-surface-outlineVariant active:opacity-80',
    textClassName: 'text-noka-text-primary',
  },
} as const;

type Props = Omit<GlassButtonProps, 'className' | 'textClassName' | 'contentColor' | 'isPill'>;

export const PillButton = ({ kind = 'primary', ...button }: Props & { kind?: keyof typeof PILLS }) => (
  <GlassButton {...button} {...PILLS[kind]} isPill />
);

interface MainButtonProps extends Props {
  kind?: keyof typeof LOOKS;
}

/** The app's button, in one of its four looks. It takes the width it is given. */
export function MainButton({ kind = 'primary', disabled = false, ...button }: MainButtonProps) {
  const colors = useColors();
  const { className, textClassName, color } = LOOKS[kind];
  return (
    <GlassButton
      {...button}
      disabled={disabled}
      className={disabled ? `${className} opacity-60` : className}
      textClassName={textClassName}
      contentColor={colors[color]}
    />
  );
}
