// Crash reports start first of all, also when only the widget's background task runs. They and the logger, which takes
// the console as it is now, are imported for their effect: other modules run when something of them is first used.
import '@/core/crashReports';
import '@/core/logger';
import 'expo-router/entry';
import { registerWidgetTask } from '@/widget/data/widgetTask';
import { beforeFirstScreen } from './beforeFirstScreen';

beforeFirstScreen();

const silent = () => undefined;
console.log = silent;
console.info = silent;
console.debug = silent;
console.warn = silent;

registerWidgetTask();
