import { anything } from './nativeModules.mjs';

const FRAME = { x: 0, y: 0, width: 393, height: 851 };
const INSETS = { top: 24, right: 0, bottom: 16, left: 0 };

/** Takes what React draws as a tree of views, and tells each new view its place, as the phone's layout does. */
export function createNativeScreen() {
  const placed = new WeakSet();
  let shown = [];
  let send = () => {};

  function place({ handle, type, props, children }) {
    if (!placed.has(handle)) {
      placed.add(handle);
      if (props.onLayout) setTimeout(() => send(handle, 'topLayout', { layout: FRAME }));
      if (type === 'RNCSafeAreaProvider') {
        setTimeout(() => send(handle, 'topInsetsChange', { frame: FRAME, insets: INSETS }));
      }
    }
    children.forEach(place);
  }

  const uiManager = {
    createNode: (_tag, type, _root, props, handle) => ({ type, props, handle, children: [] }),
    cloneNode: (node) => ({ ...node }),
    cloneNodeWithNewChildren: (node, children = []) => ({ ...node, children }),
    cloneNodeWithNewProps: (node, props) => ({ ...node, props: { ...node.props, ...props } }),
    cloneNodeWithNewChildrenAndProps(node, ...changes) {
      const props = changes.pop();
      return { ...node, children: changes[0] ?? [], props: { ...node.props, ...props } };
    },
    appendChild(parent, child) {
      parent.children.push(child);
      return parent;
    },
    createChildSet: () => [],
    appendChildToSet: (set, child) => void set.push(child),
    completeRoot(_root, set) {
      shown = set;
      set.forEach(place);
    },
    registerEventHandler(handler) {
      send = handler;
    },
    unstable_DiscreteEventPriority: 1,
    unstable_ContinuousEventPriority: 4,
    unstable_DefaultEventPriority: 16,
    unstable_IdleEventPriority: 32,
    unstable_getCurrentEventPriority: () => 16,
  };

  const textsIn = (nodes) =>
    nodes.flatMap(({ type, props, children }) => (type === 'RCTRawText' ? [props.text] : textsIn(children)));

  return { uiManager: Object.setPrototypeOf(uiManager, anything()), texts: () => textsIn(shown) };
}
