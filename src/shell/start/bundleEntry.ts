// The logger is loaded first of all: it starts crash reporting, also when only the widget's background task runs.
import '@/core/logger';
import 'expo-router/entry';
import { features } from './features';

const silent = () => undefined;
console.log = silent;
console.info = silent;
console.debug = silent;
console.warn = silent;

features.registerWidgetTask?.();
