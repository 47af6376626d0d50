import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

/** Shows the path's test tools in development builds that switch this on. */
const PATH_TEST_TOOLS: boolean = false;

export default function PathPreviewRoute() {
  return PATH_TEST_TOOLS ? <NotBuiltScreen route="path-preview" /> : null;
}
