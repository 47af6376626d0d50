import type { ComponentType } from 'react';

/** An icon that the kit itself gives its size and colour: those of lucide, and what takes the same properties. */
export type KitIcon = ComponentType<{ size?: number; color?: string; strokeWidth?: number }>;
