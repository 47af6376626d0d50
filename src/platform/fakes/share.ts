/** What the learner does with the share sheet; an error is a phone without one. */
export const shareSheet: { answer: boolean | Error; shared: string[] } = { answer: true, shared: [] };

export async function shareText(message: string): Promise<boolean> {
  shareSheet.shared.push(message);
  if (shareSheet.answer instanceof Error) throw shareSheet.answer;
  return shareSheet.answer;
}
