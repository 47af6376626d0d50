/** Who wants to know of one kind of event. */
export class Listeners<Event = void> {
  private readonly all = new Set<(event: Event) => void>();

  /** Returns the function that ends it. */
  readonly add = (listener: (event: Event) => void): (() => void) => {
    this.all.add(listener);
    return () => void this.all.delete(listener);
  };

  tell(event: Event): void {
    for (const listener of [...this.all]) listener(event);
  }

  clear(): void {
    this.all.clear();
  }
}
