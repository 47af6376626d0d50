/*
 * Makes TabLayout the root layout, wrapped by the crash report client.
 */
import { crashReportClient } from '@/core/crashReports';
import { TabLayout } from '@/start/TabLayout';

export default crashReportClient.wrap(TabLayout);
