/** A browser takes a drag that ends on what it began on for a press of it, too. */
export class LastDrag {
  private endedAt = 0;
  end(): void {
    this.endedAt = Date.now();
  }
  hasJustEnded(): boolean {
    return Date.now() - this.endedAt < 100;
  }
}
