import { performance } from 'node:perf_hooks';

/** React runs its work in the order in which it comes. After react-native/ReactCommon/react/renderer/runtimescheduler. */
export const scheduler = {
  unstable_scheduleCallback(_priority, work) {
    const task = { work };
    const run = () => {
      task.work = task.work?.(false);
      if (typeof task.work === 'function') setImmediate(run);
    };
    setImmediate(run);
    return task;
  },
  unstable_cancelCallback(task) {
    task.work = null;
  },
  unstable_shouldYield: () => false,
  unstable_requestPaint() {},
  unstable_now: () => performance.now(),
  unstable_getCurrentPriorityLevel: () => 3,
  unstable_ImmediatePriority: 1,
  unstable_UserBlockingPriority: 2,
  unstable_NormalPriority: 3,
  unstable_LowPriority: 4,
  unstable_IdlePriority: 5,
};
