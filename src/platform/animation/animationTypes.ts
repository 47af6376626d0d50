/** What the app asks of a vector-animation runtime: files, surfaces, and the view models bound to them. */

export interface AnimationHost {
  /** Whether the runtime's file factory can be made on this device. */
  hasFileFactory(): boolean;
}

/** An opened animation file; only the runtime looks inside. */
export interface AnimationFile {
  readonly figure: string;
}

export interface AnimationFileFactory {
  fromFileUrl(url: string): Promise<AnimationFile>;
  fromUrl(url: string): Promise<AnimationFile>;
  /** An Android raw resource, by its name. */
  fromResource(name: string): Promise<AnimationFile>;
}

/** Properties and triggers by name; nothing for a name that the file lacks. */
export interface ViewModelInstance {
  enumProperty(name: string): { set(value: string): void } | undefined;
  booleanProperty(name: string): { set(value: boolean): void } | undefined;
  numberProperty(name: string): { set(value: number): void } | undefined;
  triggerProperty(name: string): { trigger(): void } | undefined;
}

/** The handle of one animation on screen. */
export interface AnimationSurface {
  play(): void;
  pause(): void;
  playIfNeeded(): void;
  bindViewModelInstance(instance: ViewModelInstance): void;
}

export type InstanceLookup =
  | { status: 'pending' }
  | { status: 'none' }
  | { status: 'bound'; instance: ViewModelInstance }
  | { status: 'failed'; error: unknown };

export interface AnimationError {
  type: string;
  message: string;
}
