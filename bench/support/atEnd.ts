const tasks: (() => unknown)[] = [];

/** Ends what a measurement has started, once all are done. */
export const atEnd = (task: () => unknown) => void tasks.push(task);

export async function cleanUp(): Promise<void> {
  for (const task of tasks.splice(0).reverse()) await task();
}
