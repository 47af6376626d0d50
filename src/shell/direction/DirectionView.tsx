import { createContext, use, type ReactNode } from 'react';
import { LayoutDirection } from 'uniwind';
import { useAppRtl } from './useAppRtl';
import { DirectedBox } from './directedBox';

const TreeRtl = createContext<boolean | null>(null);

interface DirectionViewProps {
  /** The interface language's direction unless given. */
  rtl?: boolean;
  children: ReactNode;
}

/**
 * Sets the direction of everything below it: rows, start and end sides, `rtl:` classes and the alignment of texts.
 * What is drawn in a portal (sheets, dialogs) needs one of its own.
 */
export function DirectionView({ rtl, children }: DirectionViewProps) {
  const interfaceRtl = useAppRtl();
  const isRtl = rtl ?? interfaceRtl;
  return (
    <TreeRtl value={isRtl}>
      <LayoutDirection rtl={isRtl}>
        <DirectedBox rtl={isRtl}>{children}</DirectedBox>
      </LayoutDirection>
    </TreeRtl>
  );
}

/** The direction of the tree that a component stands in. */
export function useTreeRtl(): boolean {
  const interfaceRtl = useAppRtl();
  return use(TreeRtl) ?? interfaceRtl;
}
