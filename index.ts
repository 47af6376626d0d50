import '@/start/bundleEntry';
