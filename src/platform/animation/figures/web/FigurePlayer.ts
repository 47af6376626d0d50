/*
 * Plays a figure in one of three ways, and frame() chooses between them. A busy figure is redrawn
 * in every page frame; a running, idle one is drawn once and then handed to startGliding, which
 * lets the browser play precomputed transforms in overlapping stretches; a standing one gets a
 * single settled picture. Changes from outside update the state or the clock and queue frame(),
 * which decides anew. Elements are built when the structure changes; otherwise only attributes
 * that differ are written. The owner must call destroy() to end the watching and the queued work.
 */
import type { FigureShape, Matrix } from '../drawing';
import {
  isBusy,
  settled,
  startState,
  timeAtBirth,
  timeStanding,
  withAct,
  withValue,
  type Figure,
  type FigureState,
  type FigureValue,
} from '../figure';
import { forget, inFreeFrame, inNextFrame } from './frames';
import { glides } from './glide';
import { watchOnScreen } from './onScreen';

/** The first stretches are short, so that working them out never holds up a page that has just opened. */
const SHORTEST_GLIDE_MS = 1000;
const LONGEST_GLIDE_MS = 8000;
/** A new stretch begins before the last one ends, so that a busy page never leaves a figure standing. */
const OVERLAP = 0.2;

interface Group {
  name: string;
  element: SVGGElement;
  /**
   * The attribute as last written, so that moveTo can skip equal values.
   */
  transform: string;
  paths: { element: SVGPathElement; shape: FigureShape }[];
}

/**
 * Draws a figure into an SVG element of the page. While its shapes change, it is drawn frame by frame. While it only
 * idles, the browser's compositor moves its groups along paths worked out beforehand, and the page's thread rests.
 */
export class FigurePlayer {
  private readonly figure: Figure;
  private readonly svg: SVGSVGElement;
  private readonly unwatch: () => void;
  private state: FigureState;
  /**
   * Null until the first draw, which set() takes as not yet seen.
   */
  private structure: string | null = null;
  private groups: Group[] = [];
  private glide: Animation[] = [];
  private glideMs = SHORTEST_GLIDE_MS;
  private nextGlide: ReturnType<typeof setTimeout> | undefined;

  private isPlaying = false;
  /**
   * Taken as visible until the observer reports, so setPlaying(true) can start the figure at once.
   */
  private isOnScreen = true;
  private width = 100;
  private isRunning = false;
  /** The figure's own time stands while it does not run. */
  private time = timeAtBirth();
  /**
   * Page time at which `time` was stored.
   */
  private timeSetAt = 0;

  constructor(svg: SVGSVGElement, figure: Figure) {
    this.svg = svg;
    this.figure = figure;
    this.state = startState(figure);
    this.unwatch = watchOnScreen(svg, (isOnScreen, width) => {
      this.isOnScreen = isOnScreen;
      this.width = width;
      this.runOrStand();
    });
    inNextFrame(this.frame);
  }

  setPlaying(isPlaying: boolean): void {
    this.isPlaying = isPlaying;
    this.runOrStand();
  }

  set(name: string, value: FigureValue): void {
    const isSeen = this.isRunning && this.structure !== null;
    const state = withValue(this.figure, this.state, name, value, this.now(), isSeen);
    // The same object back means that nothing changed, so no frame is needed.
    if (state === this.state) return;
    this.state = state;
    inNextFrame(this.frame);
  }

  fire(act: string): void {
    this.state = withAct(this.figure, this.state, act, this.now());
    inNextFrame(this.frame);
  }

  destroy(): void {
    // Unwatching comes first, so that no later report queues a frame again. set, fire and
    // setPlaying would do so too and must not follow.
    this.unwatch();
    forget(this.frame);
    this.stopGliding();
  }

  private now(): number {
    // With time 500 stored at page time 2000, a running figure is at 800 when the page reaches
    // 2300.
    return this.isRunning ? this.time + pageTime() - this.timeSetAt : this.time;
  }

  private runOrStand(): void {
    const runs = this.isPlaying && this.isOnScreen;
    if (runs === this.isRunning) return;
    // Must be read before isRunning flips, because now() depends on it. This way the clock stops
    // and resumes at the same value.
    this.time = this.now();
    this.timeSetAt = pageTime();
    this.isRunning = runs;
    if (!runs) this.state = settled(this.state);
    inNextFrame(this.frame);
  }

  /**
   * An arrow function kept in a field: the queues know a task by its identity, so queueing it
   * twice runs it once and forget() finds it.
   */
  private readonly frame = (): void => {
    const time = this.now();
    const isBusyNow = this.isRunning && isBusy(this.figure, this.state, time);
    if (this.isRunning) this.draw(this.state, time);
    else this.draw(settled(this.state), timeStanding(this.figure, time));
    // Cancelling uncovers the transform attributes, which draw() has just brought up to date.
    this.stopGliding();
    if (isBusyNow) inNextFrame(this.frame);
    else if (this.isRunning) inFreeFrame(this.startGliding);
  };

  private readonly startGliding = (): void => {
    const time = this.now();
    // The figure may have stopped or become busy while this waited for its turn.
    if (!this.isRunning || isBusy(this.figure, this.state, time)) return;
    const before = this.glide;
    // One start for all groups, matching the moment the paths are worked out from. Left to itself,
    // an animation starts once the browser is ready, and the figure would lag behind its own
    // clock.
    const startTime = pageTime();
    const duration = this.glideMs;
    // 1000, 2000, 4000, then 8000 ms; stopping does not reset it.
    this.glideMs = Math.min(LONGEST_GLIDE_MS, 2 * duration);
    const scale = this.width / this.figure.width;
    const paths = new Map(
      glides(this.figure, this.state, time, duration, scale).map(({ group, steps }) => [group, steps]),
    );
    this.glide = [];
    for (const group of this.groups) {
      const steps = paths.get(group.name) ?? [];
      // What stands still in this stretch may have moved in the last one.
      moveTo(group, steps[0]?.matrix);
      // A single step means that the group stands still, and the attribute set above is enough.
      if (steps.length < 2 || group.paths.every(({ shape }) => shape.opacity === 0)) continue;
      // Two lists are read faster by the browser than a list of pairs.
      const keyframes = {
        transform: steps.map(({ matrix }) => cssMatrix(matrix)),
        offset: steps.map(({ offset }) => offset),
      };
      // Filling forwards holds the last place if the next stretch comes late.
      const animation = group.element.animate(keyframes, { duration, fill: 'forwards' });
      animation.startTime = startTime;
      this.glide.push(animation);
    }
    // The old animations go only now that the new ones cover them; otherwise the groups would jump
    // for lack of either.
    for (const animation of before) animation.cancel();
    clearTimeout(this.nextGlide);
    // After 800 of 1000 ms, or 6400 of 8000.
    this.nextGlide = setTimeout(() => inFreeFrame(this.startGliding), duration * (1 - OVERLAP));
  };

  private stopGliding(): void {
    clearTimeout(this.nextGlide);
    forget(this.startGliding);
    for (const animation of this.glide) animation.cancel();
    this.glide = [];
  }

  private draw(state: FigureState, time: number): void {
    const { figure } = this;
    const pose = figure.pose(state, time);
    const moves = figure.moves(state, pose, time);
    const shapes = figure.shapes(state, pose, time);
    const structure = figure.structure.map((name) => state.values[name]).join();
    if (structure !== this.structure) {
      this.structure = structure;
      this.groups = build(this.svg, figure, structure, shapes);
    }
    // Counts on across the groups, so the shapes must come in the order of the groups.
    let next = 0;
    for (const group of this.groups) {
      for (const path of group.paths) repaint(path, shapes[next++]);
      moveTo(group, moves[group.name]);
    }
  }
}

const SVG = 'http://www.w3.org/2000/svg';

/**
 * The clock that animations run on, so its values can serve as their startTime.
 */
const pageTime = (): number => Number(document.timeline.currentTime ?? 0);

function cssMatrix(matrix: Matrix | undefined): string {
  return matrix ? `matrix(${matrix.map((v) => Math.round(v * 1e4) / 1e4).join()})` : '';
}

function moveTo(group: Group, matrix: Matrix | undefined): void {
  const transform = cssMatrix(matrix);
  if (transform !== group.transform) group.element.setAttribute('transform', transform);
  group.transform = transform;
}

/** Elements of figures seen before, to be copied: that is much faster than to make them one by one. */
const templates = new Map<string, { root: SVGGElement; shapes: FigureShape[] }>();

/** One element for each group and shape, the groups inside those that carry them. */
function build(svg: SVGSVGElement, figure: Figure, structure: string, shapes: FigureShape[]): Group[] {
  // Figures with equal artboard and structure share a template, so the artboard has to tell
  // figures apart.
  const key = `${figure.artboard},${structure}`;
  // The copy carries the template's attributes, not those of the current shapes. Each path
  // therefore remembers the template's shape, and repaint() writes what differs.
  const template = templates.get(key) ?? { root: markup(figure, shapes), shapes };
  templates.set(key, template);
  const root = template.root.cloneNode(true) as SVGGElement;
  svg.replaceChildren(root);

  const paths = root.querySelectorAll('path');
  const names = groupNames(figure, shapes);
  let next = 0;
  // querySelectorAll leaves out the root and goes by document order, which has to match the order
  // of names.
  return [...root.querySelectorAll('g')].map((element, i) => {
    const name = names[i] ?? '';
    const group: Group = { name, element, transform: '', paths: [] };
    for (; template.shapes[next]?.group === name; next++) {
      const path = paths[next];
      const shape = template.shapes[next];
      if (path && shape) group.paths.push({ element: path, shape });
    }
    return group;
  });
}

/** The groups that have something to draw, in drawing order. */
function groupNames(figure: Figure, shapes: FigureShape[]): string[] {
  return Object.keys(figure.groups).filter((name) => shapes.some(({ group }) => group === name));
}

function markup(figure: Figure, shapes: FigureShape[]): SVGGElement {
  const root = document.createElementNS(SVG, 'g');
  const groups = new Map<string, Element>();
  for (const name of groupNames(figure, shapes)) {
    const group = document.createElementNS(SVG, 'g');
    for (const { d, fill, stroke, strokeWidth, opacity } of shapes.filter((shape) => shape.group === name)) {
      const path = document.createElementNS(SVG, 'path');
      const attributes = { d, fill, stroke, 'stroke-width': strokeWidth, opacity };
      for (const [attribute, value] of Object.entries(attributes)) path.setAttribute(attribute, String(value));
      group.append(path);
    }
    // A parent must be listed before its children. A child whose parent draws nothing hangs on the
    // root.
    (groups.get(figure.groups[name] ?? '') ?? root).append(group);
    groups.set(name, group);
  }
  return root;
}

function repaint(path: Group['paths'][number], shape: FigureShape | undefined): void {
  if (!shape) return;
  const { element, shape: before } = path;
  if (shape.d !== before.d) element.setAttribute('d', shape.d);
  if (shape.fill !== before.fill) element.setAttribute('fill', shape.fill);
  if (shape.stroke !== before.stroke) element.setAttribute('stroke', shape.stroke);
  if (shape.strokeWidth !== before.strokeWidth) element.setAttribute('stroke-width', String(shape.strokeWidth));
  if (shape.opacity !== before.opacity) element.setAttribute('opacity', String(shape.opacity));
  // The next comparison needs what the element shows now.
  path.shape = shape;
}
