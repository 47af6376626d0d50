export type BubbleSetupStep = 'overlay' | 'notifications' | 'miui' | 'battery';

/** What the phone allows the floating bubble. */
export interface BubbleDeviceState {
  overlay: boolean;
  notifications: boolean;
  /** The system is MIUI, which has a permission of its own that nobody can read. */
  miui: boolean;
  battery: boolean;
  running: boolean;
}

export const setupSteps = ({ miui }: BubbleDeviceState): BubbleSetupStep[] =>
  miui ? ['overlay', 'notifications', 'miui', 'battery'] : ['overlay', 'notifications', 'battery'];

/** The first step that neither the phone has granted nor the learner has passed. */
export const nextStep = (device: BubbleDeviceState, passed: ReadonlySet<BubbleSetupStep>): BubbleSetupStep | null =>
  setupSteps(device).find((step) => !passed.has(step) && (step === 'miui' || !device[step])) ?? null;

const BATTERY_TEXTS = [
  { makers: /xiaomi|redmi|poco/, text: 'bubble.batteryBodyXiaomi' },
  { makers: /samsung/, text: 'bubble.batteryBodySamsung' },
  { makers: /huawei|honor/, text: 'bubble.batteryBodyHuawei' },
] as const;

/** The page of battery settings looks different on the phones of each maker. */
export const batteryText = (maker: string) =>
  BATTERY_TEXTS.find(({ makers }) => makers.test(maker))?.text ?? 'bubble.batteryBody';
