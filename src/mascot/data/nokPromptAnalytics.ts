/*
 * Reports what happens to a prompt: analyticsProps flattens the prompt, and the result goes to one
 * of the three event functions.
 */
import { analytics } from '@/core/analytics/analytics';
import type { NokPrompt } from '@/api/shapes/nokPrompts';

interface PromptProps {
  promptKey: string;
  placement: string;
  targetKind: string;
  targetId: string | null;
}

/**
 * The event name is bound once and the props come per call, which keeps the keys identical across
 * events.
 */
const capture = (event: string) => (props: PromptProps) =>
  analytics.capture(event, {
    prompt_key: props.promptKey,
    placement: props.placement,
    target_kind: props.targetKind,
    target_id: props.targetId,
  });

export const nokPromptAnalytics = {
  shown: capture('nok_prompt_shown'),
  clicked: capture('nok_prompt_clicked'),
  dismissed: capture('nok_prompt_dismissed'),
};

export const analyticsProps = ({ key, placement, target }: NokPrompt): PromptProps => ({
  promptKey: key,
  placement,
  targetKind: target.kind,
  targetId: target.id,
});
