import { crashClient } from '@/platform/crashClient';
import { TabLayout } from '@/shell/start/TabLayout';

export default crashClient.wrap(TabLayout);
