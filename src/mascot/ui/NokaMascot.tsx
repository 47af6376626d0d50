import { canPlayAnimations } from '@/core/animation/canPlayAnimations';
import { NokBox } from './NokBox';
import { NokRive, type NokRiveProps } from './NokRive';

/** Nok as a simple picture; an empty box of the same size where he cannot be drawn. */
export const NokaMascot = (props: NokRiveProps) =>
  canPlayAnimations() ? (
    <NokRive {...props} />
  ) : (
    <NokBox view={props.variant} size={props.size ?? 160} style={props.style} />
  );
