/** A browser takes a drag that ends on what it began on for a press of it, too. */
export class LastDrag {
  private endedAt = 0;
  /** The finger has come down again: the next press is one. */
  begin(): void {
    this.endedAt = 0;
  }
  end(): void {
    this.endedAt = Date.now();
  }
  /** What a drag sets off can keep the browser's press waiting. */
  hasJustEnded(): boolean {
    return Date.now() - this.endedAt < 1000;
  }
}
