export { MainTabsLayout as default } from '@/shell/tabs/MainTabsLayout';
