import { setTimeout as wait } from 'node:timers/promises';
import { QUICK_MS, TAP_TRAVEL_PX } from '../../../src/platform/tapRule';

const SCREEN = { x: 0, y: 0, width: 393, height: 851, pageX: 0, pageY: 0 };
const INSETS = { top: 24, right: 0, bottom: 16, left: 0 };
const NEW_NODE = { x: 0, y: 0, width: 0, height: 0, pageX: 0, pageY: 0 };
const FRAME_MS = 16;
const [FAILED, BEGAN, ACTIVE, END] = [1, 2, 4, 5];

/** What a view does by itself, without being painted anew. After react-native/ReactAndroid: BaseViewManager.java. */
const MOVES = /^(transform|opacity|zIndex|elevation|pointerEvents|on[A-Z])/;

const DIALOG = 'RCTModalHostView';
/** A dialog is a window of its own. It has been drawn by then, and the phone has turned to it. */
const DIALOG_READY_MS = 100;

const DRAWING = 'RNSVGSvgViewAndroid';
const OUTLINE = /^(d|matrix|transform|c?[xy]|r[xy]?|width|height|strokeWidth)$/;

/**
 * The views that React draws, with the events of a finger. Every view is as large as the one around it, only those in a
 * row share its width: so words stand beside each other, and lists draw their first rows.
 */
export function createScreen({ newObject, copyIn, drawText }) {
  /** React holds an empty object for each view, as on the phone. */
  const views = new WeakMap();
  const frames = new Map();
  const parents = new Map();
  const latest = new Map();
  const outlines = new Map();
  const gestures = new Map();
  const arrived = new WeakSet();
  const readyDialogs = new WeakSet();
  let withKeyboard = null;
  let shown = [];
  let send = () => undefined;
  let sendToGesture = () => undefined;
  let responder = null;
  let meter = null;

  const hold = (view) => {
    if (view.props.fontFamily) drawText(view.props);
    const handle = newObject();
    views.set(handle, view);
    return handle;
  };
  const held = (handles = []) => Array.from(handles, (handle) => views.get(handle));
  const frameOf = (view) => frames.get(view?.tag) ?? NEW_NODE;
  const tell = (view, event, payload = {}) => {
    if (!frames.has(view.tag)) return;
    count('events', event);
    send(view.instance, event, copyIn({ target: view.tag, ...payload }));
  };

  function count(kind, name, times = 1) {
    if (meter) meter[kind][name] = (meter[kind][name] ?? 0) + times;
  }
  /**
   * Props that reach the view tree in one frame. A drawing is painted as a whole, and each of its shapes that comes to
   * another place tells the script so. After react-native-svg/android: SvgView.java, VirtualView.java (setClientRect).
   */
  function noteChanges(changes) {
    if (!meter) return;
    const painted = new Map();
    const moved = new Set();
    for (const { view, props } of changes) {
      const names = Object.keys(props);
      for (const name of names) count('props', `${view.type}.${name}`);
      if (view.type.startsWith('RNSVG')) {
        painted.set(upFrom(view).find(({ type }) => type === DRAWING)?.tag, DRAWING);
        const outline = JSON.stringify(names.filter((name) => OUTLINE.test(name)).map((name) => props[name]));
        if (outlines.get(view.tag) !== outline)
          for (const { tag } of all([latest.get(view.tag) ?? view])) moved.add(tag);
        outlines.set(view.tag, outline);
      } else if (!names.every((name) => MOVES.test(name))) painted.set(view.tag, view.type);
    }
    if (moved.size > 0) count('events', 'topSvgLayout', moved.size);
    for (const type of painted.values()) count('paints', type);
  }

  function place(view, parent, frame) {
    parents.set(view.tag, parent);
    latest.set(view.tag, view);
    frames.set(view.tag, frame);
    const isRow = view.props.flexDirection === 'row';
    const width = frame.width / (isRow ? view.children.length : 1);
    view.children.forEach((child, index) => {
      const x = isRow ? index * width : 0;
      place(child, view, { ...frame, x, y: 0, width, pageX: frame.pageX + x });
    });
  }

  /** After react-native/ReactAndroid: ReactModalHostView.kt. */
  function openDialog(view) {
    setTimeout(() => tell(view, 'topShow'), FRAME_MS);
    setTimeout(() => readyDialogs.add(view.instance), DIALOG_READY_MS);
  }

  /** The keyboard opens only for a window that the phone has turned to. After ReactEditText.kt (showSoftKeyboard). */
  function focus(view) {
    tell(view, 'topFocus');
    const dialog = upFrom(view).find(({ type }) => type === DIALOG);
    if (!dialog || readyDialogs.has(dialog.instance)) withKeyboard = view.tag;
  }

  function welcome(view) {
    if (!arrived.has(view.instance)) {
      arrived.add(view.instance);
      const { x, y, width, height } = frameOf(view);
      if (view.props.onLayout) tell(view, 'topLayout', { layout: { x, y, width, height } });
      if (view.type === 'RNCSafeAreaProvider') tell(view, 'topInsetsChange', { frame: SCREEN, insets: INSETS });
      if (view.type === DIALOG) openDialog(view);
      if (view.props.autoFocus) focus(view);
      if (view.props.onFirstFrameRender) setTimeout(() => tell(view, 'topFirstFrameRender'), 200);
    }
    view.children.forEach(welcome);
  }

  const windowFrameOf = (handle) => {
    const { pageX, pageY, width, height } = frameOf(views.get(handle));
    return [pageX, pageY, width, height];
  };
  /** After react-native/ReactCommon/react/nativemodule/dom/NativeDOM.cpp. */
  const measures = {
    getBoundingClientRect: windowFrameOf,
    measure(handle, done) {
      const { x, y, width, height, pageX, pageY } = frameOf(views.get(handle));
      done(x, y, width, height, pageX, pageY);
    },
    measureInWindow: (handle, done) => done(...windowFrameOf(handle)),
    measureLayout(handle, other, _fail, done) {
      const [x, y, width, height] = windowFrameOf(handle);
      const [otherX, otherY] = windowFrameOf(other);
      done(x - otherX, y - otherY, width, height);
    },
  };

  /** React's own names for views. What is set past React stays when React changes something else. */
  const tree = {
    isConnected: () => true,
    getParentNode: (handle) => parents.get(views.get(handle).tag)?.instance ?? null,
    getChildNodes: (handle) => (latest.get(views.get(handle).tag)?.children ?? []).map(({ instance }) => instance),
    setNativeProps: (handle, props) => void Object.assign(latest.get(views.get(handle).tag).props, props),
  };

  const changed = (handle, change) => hold({ ...views.get(handle), ...change });
  const propsOf = (handle, props) => ({ props: { ...views.get(handle).props, ...props } });
  let drawn = [];
  /** React Native's renderer. After react-native/ReactCommon/react/renderer/uimanager/UIManagerBinding.cpp. */
  const uiManager = {
    ...measures,
    createNode: (tag, type, _root, props, instance) => hold({ tag, type, props: props ?? {}, instance, children: [] }),
    cloneNode: (handle) => changed(handle, {}),
    cloneNodeWithNewChildren: (handle, children) => changed(handle, { children: held(children) }),
    cloneNodeWithNewProps(handle, props) {
      drawn.push({ view: views.get(handle), props });
      return changed(handle, propsOf(handle, props));
    },
    cloneNodeWithNewChildrenAndProps(handle, ...changes) {
      const props = changes.pop();
      drawn.push({ view: views.get(handle), props });
      return changed(handle, { ...propsOf(handle, props), children: held(changes[0]) });
    },
    appendChild(handle, child) {
      views.get(handle).children.push(views.get(child));
      return handle;
    },
    createChildSet: () => [],
    appendChildToSet: (set, child) => void set.push(child),
    completeRoot(_root, set) {
      shown = held(set);
      noteChanges(drawn);
      drawn = [];
      frames.clear();
      parents.clear();
      latest.clear();
      for (const view of shown) place(view, null, SCREEN);
      setTimeout(() => shown.forEach(welcome));
    },
    registerEventHandler(handler) {
      send = handler;
    },
    dispatchCommand(handle, command) {
      if (command === 'focus') focus(views.get(handle));
    },
    setIsJSResponder(handle, isResponder) {
      responder = isResponder ? views.get(handle) : null;
    },
    unstable_DiscreteEventPriority: 1,
    unstable_ContinuousEventPriority: 4,
    unstable_DefaultEventPriority: 16,
    unstable_IdleEventPriority: 32,
    unstable_getCurrentEventPriority: () => 16,
  };

  /** After react-native-gesture-handler/android: RNGestureHandlerModule.kt. */
  const gestureModule = {
    install: () => true,
    createGestureHandler: (name, tag, config) => void gestures.set(tag, { name, tag, config }),
    updateGestureHandler: (tag, config) => void Object.assign(gestures.get(tag) ?? {}, { config }),
    attachGestureHandler: (tag, view, action) => void Object.assign(gestures.get(tag) ?? {}, { view, action }),
    dropGestureHandler: (tag) => void gestures.delete(tag),
  };

  const all = (list = shown) => list.flatMap((view) => [view, ...all(view.children)]);
  const textOf = ({ type, props, children }) => (type === 'RCTRawText' ? props.text : children.map(textOf).join(''));
  const isCalled = (view, name) =>
    view.props.accessibilityLabel === name || (view.type === 'RCTText' && textOf(view) === name);
  const isSilent = ({ props }) => props.importantForAccessibility === 'no-hide-descendants';
  const upFrom = (view) => (view ? [view, ...upFrom(parents.get(view.tag))] : []);
  const gestureOn = ({ tag }, name) => [...gestures.values()].find((one) => one.view === tag && one.name === name);
  /**
   * Whether a finger that slips as far as a tap may would drag this view: then the phone takes it from all else that it
   * has met. After react-native-gesture-handler/android: PanGestureHandler.kt, RNGestureHandlerRootHelper.kt.
   */
  function isDraggedByTap(view) {
    const { enabled = true, ...config } = gestureOn(view, 'PanGestureHandler')?.config ?? { enabled: false };
    const hasOwnRule = Object.keys(config).some((name) => /^(active|fail)Offset|^minVelocity/.test(name));
    const { activeOffsetXEnd: right = Infinity, activeOffsetYEnd: down = Infinity } = config;
    const { minDist = hasOwnRule ? Infinity : 8 } = config;
    return enabled && TAP_TRAVEL_PX > Math.min(right, down, minDist);
  }
  /**
   * A finger that slips up or down as far as a tap may scrolls this view: then the phone takes it from all gestures in
   * there, unless the view is one itself. After react-native/ReactAndroid: ReactScrollView.java;
   * react-native-gesture-handler/android: RNGestureHandlerRootHelper.kt, NativeViewGestureHandler.kt.
   */
  const isScrolledByTap = (view) =>
    view.type === 'RCTScrollView' && view.props.scrollEnabled !== false && !gestureOn(view, 'NativeViewGestureHandler');
  const middleOf = (view) => {
    const { pageX, pageY, width, height } = frameOf(view);
    return { x: pageX + width / 2, y: pageY + height / 2 };
  };

  function touch(view, event, { x, y }) {
    const finger = { target: view.tag, identifier: 0, timestamp: performance.now(), pageX: x, pageY: y };
    tell(view, event, { ...finger, touches: event === 'topTouchStart' ? [finger] : [], changedTouches: [finger] });
  }

  /** A gesture goes through states; each event tells the last one, too. */
  async function move(view, { tag, action }, steps) {
    const { pageX, pageY } = frameOf(view);
    let oldState = 0;
    for (const [state, { x, y }] of steps) {
      const event = { handlerTag: tag, target: view.tag, x: x - pageX, y: y - pageY, translationX: 0, translationY: 0 };
      sendToGesture(view.tag, action, { ...event, state, ...(state !== oldState && { oldState }) });
      oldState = state;
      await wait(20);
    }
  }

  /**
   * What hears the finger: the gesture nearest to it, else what React Native finds. It may stay where `other` was. The
   * answer is whether the app took it for a slip, and so for itself.
   */
  async function tap(view, other = view) {
    const place = middleOf(other);
    touch(view, 'topTouchStart', place);
    await wait(50);
    const isSlip = responder?.type === 'RNGestureHandlerRootView';
    const below = upFrom(view);
    if (below.some(isDraggedByTap)) throw new Error(`A finger that slips on "${textOf(view)}" drags what is around it`);
    const end = below.findIndex(({ tag }) => tag === responder?.tag);
    const target = below.slice(0, end < 0 ? undefined : end).find((one) => gestureOn(one, 'TapGestureHandler'));
    if (target && below.some(isScrolledByTap)) throw new Error(`A finger that slips on "${textOf(view)}" only scrolls`);
    touch(view, target ? 'topTouchCancel' : 'topTouchEnd', place);
    if (!target) return isSlip;
    const steps = (...states) => states.map((state) => [state, place]);
    const drag = gestureOn(target, 'PanGestureHandler');
    if (drag) await move(target, drag, steps(BEGAN, FAILED)); // the finger could have dragged
    await move(target, gestureOn(target, 'TapGestureHandler'), steps(BEGAN, ACTIVE, END));
    return isSlip;
  }

  return {
    uiManager,
    modules: {
      NativeDOMCxx: { ...measures, ...tree },
      RNGestureHandlerModule: gestureModule,
    },
    views,
    frameOf,
    /** What animations change without the script. */
    animate: (changes) => noteChanges(changes),
    /**
     * What happens in so many seconds, per second: `events` told to the script, `props` sent to the view tree, and
     * `paints` of views that look different then. What only moves or fades is not painted anew.
     */
    async countWork(seconds) {
      meter = { events: {}, props: {}, paints: {} };
      const counted = meter;
      await wait(seconds * 1000);
      meter = null;
      for (const sums of Object.values(counted))
        for (const name in sums) sums[name] = Math.round((sums[name] / seconds) * 10) / 10;
      return counted;
    },
    onGesture(listener) {
      sendToGesture = listener;
    },
    /** All views that bear the text, or are called so for a screen reader. */
    find: (name) => all().filter((view) => isCalled(view, name)),
    /** Those that a screen reader finds: neither they nor a view around them are hidden from it. */
    findByEar: (name) => all().filter((view) => isCalled(view, name) && !upFrom(view).some(isSilent)),
    /** A double tap anywhere, for what a screen reader has read last. After ReactAccessibilityDelegate.kt. */
    pressByEar(view) {
      const target = upFrom(view).find(({ props }) => props.accessible);
      if (target.props.accessibilityActions) tell(target, 'topAccessibilityAction', { actionName: 'activate' });
      else tell(target, 'topClick');
    },
    /** The name of the field that the keyboard is open for. */
    keyboardField: () => latest.get(withKeyboard)?.props.accessibilityLabel,
    ofType: (pattern) => all().filter(({ type }) => pattern.test(type)),
    withRole: (role) => all().filter(({ props }) => props.accessibilityRole === role),
    withProp: (name, value) => all().filter(({ props }) => props[name] === value),
    texts: () =>
      all()
        .filter(({ type }) => type === 'RCTText')
        .map(textOf),
    /** The words of each line that can be dragged across. */
    lines: () =>
      all()
        .filter((view) => gestureOn(view, 'PanGestureHandler'))
        .map((line) => all([line]).filter((view) => view.type === 'RCTText' && /^\S+$/.test(textOf(view))))
        .filter(({ length }) => length > 2),
    textOf,
    tap,
    /** Whoever presses looks what it has done before they press again: two taps at once are taken for a slip. */
    async press(view) {
      if (await tap(view)) throw new Error(`The press on "${textOf(view)}" was taken for a slip`);
      for (let frame = 0; frame < 2; frame++) await wait(FRAME_MS);
      await wait(QUICK_MS);
    },
    async drag(from, to) {
      const line = upFrom(from).find((view) => gestureOn(view, 'PanGestureHandler'));
      const [start, end] = [middleOf(from), middleOf(to)];
      const states = [
        [BEGAN, start],
        [ACTIVE, start],
        [ACTIVE, end],
        [END, end],
      ];
      await move(line, gestureOn(line, 'PanGestureHandler'), states);
    },
  };
}
