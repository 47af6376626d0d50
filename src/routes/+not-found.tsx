import { ToTabs } from '@/shell/routing/ToTabs';

/** An address outside the route table leads to the tabs. */
export default function UnknownRoute() {
  return <ToTabs />;
}
