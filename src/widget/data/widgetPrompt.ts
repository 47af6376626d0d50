interface WidgetPrompt {
  /** Finds out whether this is a moment to offer the widget. */
  check(): void;
  /** Offers the widget first, if it is one, and goes on afterwards. */
  leave(next: () => void): void;
}

/** Until there is a widget, nobody is offered one. */
export const useWidgetPrompt = (_source: string): WidgetPrompt => NO_PROMPT;

const NO_PROMPT: WidgetPrompt = { check: () => undefined, leave: (next) => next() };
