import { crashReportClient } from '@/core/crashReports';
import { TabLayout } from '@/shell/start/TabLayout';

export default crashReportClient.wrap(TabLayout);
