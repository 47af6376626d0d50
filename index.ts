import '@/shell/start/bundleEntry';
