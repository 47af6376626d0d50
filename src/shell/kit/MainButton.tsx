import { GlassButton, type GlassButtonProps } from './GlassButton';

const LOOKS = {
  /** The one thing a screen wants to be done. */
  primary: { className: 'bg-noka-primary', textClassName: 'text-noka-text-onPrimary' },
  secondary: { className: 'border border-noka-surface-outlineVariant', textClassName: 'text-noka-text-primary' },
  quiet: { className: '', textClassName: 'text-noka-text-secondary' },
  danger: { className: 'bg-noka-danger', textClassName: 'text-white' },
} as const;

interface MainButtonProps extends Omit<GlassButtonProps, 'className' | 'textClassName'> {
  kind?: keyof typeof LOOKS;
}

/** The app's button, in one of its four looks. */
export function MainButton({ kind = 'primary', disabled = false, ...button }: MainButtonProps) {
  const { className, textClassName } = LOOKS[kind];
  return (
    <GlassButton
      {...button}
      disabled={disabled}
      className={disabled ? `${className} opacity-50` : className}
      textClassName={textClassName}
    />
  );
}
