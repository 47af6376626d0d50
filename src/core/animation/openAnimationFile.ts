/*
 * Finds an address for a packaged animation, lines up the sources that suit it and opens them in
 * turn until one succeeds. The device file or web address comes first and the raw resource last.
 * Failures on the way are only logged; the function rejects when no source is left.
 */
import { animationAsset, type AnimationName } from '@/platform/animation/animationAssets';
import { animationFiles } from '@/platform/animation/animationRuntime';
import type { AnimationFile } from '@/platform/animation/animationTypes';
import { errorText } from '../errorText';

interface OpenedAnimation {
  file: AnimationFile;
  /** It came from the raw resource, the last source. */
  isResource: boolean;
}

/** Opens a packaged animation from the first source that works, and tells `log` about each attempt. */
export async function openAnimationFile(
  name: AnimationName,
  log: (text: string) => void = () => undefined,
): Promise<OpenedAnimation> {
  const address = await addressOf(name, log);
  // For the name nok this is assets_rive_nok.
  const resource = `assets_rive_${name}`;
  const sources = [
    { label: `raw resource ${resource}`, isResource: true, open: () => animationFiles.fromResource(resource) },
  ];
  // An address that is neither a file nor a web link, such as an empty one, adds no source, so the
  // raw resource is tried alone.
  if (address.startsWith('file://')) {
    sources.unshift({ label: address, isResource: false, open: () => animationFiles.fromFileUrl(address) });
  } else if (/^https?:\/\//.test(address)) {
    sources.unshift({ label: address, isResource: false, open: () => animationFiles.fromUrl(address) });
  }

  let failure: unknown;
  for (const { label, isResource, open } of sources) {
    log(`file: from ${label}`);
    try {
      // The await has to stand inside the try: a returned bare promise would reject past the catch
      // and the next source would not be tried.
      return { file: await open(), isResource };
    } catch (error) {
      // Overwritten by each failure, so the error thrown at the end names the last one as its
      // cause.
      failure = error;
      log(`file: ${label} failed — ${errorText(error)}`);
    }
  }
  throw new Error(`no usable source for ${name}.riv (uri '${address}')`, { cause: failure });
}

async function addressOf(name: AnimationName, log: (text: string) => void): Promise<string> {
  // Declared outside the try so that a failed download still returns the asset's own uri; it stays
  // empty if the asset itself cannot be looked up.
  let address = '';
  try {
    const asset = animationAsset(name);
    address = asset.uri;
    await asset.downloadAsync();
    return asset.localUri ?? asset.uri;
  } catch (error) {
    log(`file: resolving the packaged asset failed — ${errorText(error)}`);
    return address;
  }
}
