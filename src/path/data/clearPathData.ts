/**
 * Deletes the mission under way, the lesson answers and both queues of the path; `keepUnsent` spares what the backend
 * does not have yet.
 */
export async function clearPathData(_options: { keepUnsent: boolean }): Promise<void> {}
