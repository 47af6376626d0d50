type Task = () => void;

const everyOne = new Set<Task>();
const oneByOne = new Set<Task>();
let isRequested = false;

function run(): void {
  isRequested = false;
  const tasks = [...everyOne];
  everyOne.clear();
  for (const task of tasks) task();
  const [longer] = tasks.length === 0 ? oneByOne : [];
  if (longer) {
    oneByOne.delete(longer);
    longer();
  }
  if (everyOne.size + oneByOne.size > 0) request();
}

function request(): void {
  if (isRequested) return;
  isRequested = true;
  requestAnimationFrame(run);
}

/** Runs the task in the next frame, together with all others; a task stands in the list once. */
export function inNextFrame(task: Task): void {
  everyOne.add(task);
  request();
}

/** Runs the task soon, in a frame of its own: for longer work that can wait. */
export function inFreeFrame(task: Task): void {
  oneByOne.add(task);
  request();
}

export function forget(task: Task): void {
  everyOne.delete(task);
  oneByOne.delete(task);
}
