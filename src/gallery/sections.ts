import type { ComponentType } from 'react';
import { AlertSection } from './AlertSection';
import { BubbleSection } from './BubbleSection';
import { ButtonSection } from './ButtonSection';
import { CardSection } from './CardSection';
import { CoachSection } from './CoachSection';
import { ConfigDialogSection } from './ConfigDialogSection';
import { DiagnosticsSection } from './DiagnosticsSection';
import { DrawerSection } from './DrawerSection';
import { ErrorSection } from './ErrorSection';
import { FieldSection } from './FieldSection';
import { FlameSection } from './FlameSection';
import { FlashcardSection } from './FlashcardSection';
import { FullscreenSection } from './FullscreenSection';
import { HeaderSection } from './HeaderSection';
import { LookupSection } from './LookupSection';
import { NokMoodsSection } from './mascot/NokMoodsSection';
import { NokSection } from './mascot/NokSection';
import { NokSpeechSection } from './mascot/NokSpeechSection';
import { NoticeSection } from './NoticeSection';
import { PathClipSection } from './PathClipSection';
import { PathKitSection } from './PathKitSection';
import { PosterSection } from './PosterSection';
import { ProgressSection } from './ProgressSection';
import { SceneClipSection } from './SceneClipSection';
import { ScreenSection } from './ScreenSection';
import { SheetSection } from './SheetSection';
import { SkeletonSection } from './SkeletonSection';
import { SubtitleListSection } from './SubtitleListSection';
import { TabSection } from './TabSection';
import { TextSection } from './TextSection';
import { WidgetSection } from './WidgetSection';

interface GallerySection {
  title: string;
  Component: ComponentType;
}

/** The pages of the gallery. Whoever builds shared pieces adds a page for them here. */
export const sections: GallerySection[] = [
  { title: 'Texts', Component: TextSection },
  { title: 'Buttons', Component: ButtonSection },
  { title: 'Fields', Component: FieldSection },
  { title: 'Cards and rows', Component: CardSection },
  { title: 'Notices', Component: NoticeSection },
  { title: 'Progress bars', Component: ProgressSection },
  { title: 'Screens', Component: ScreenSection },
  { title: 'Sheets', Component: SheetSection },
  { title: 'Drawer, and a sheet by a flag', Component: DrawerSection },
  { title: 'Alerts', Component: AlertSection },
  { title: 'Skeletons', Component: SkeletonSection },
  { title: 'Posters and pictures', Component: PosterSection },
  { title: 'Tabs', Component: TabSection },
  { title: 'Header', Component: HeaderSection },
  { title: 'Coach marks', Component: CoachSection },
  { title: 'Maintenance and updates', Component: ConfigDialogSection },
  { title: 'Errors', Component: ErrorSection },
  { title: 'Nok', Component: NokSection },
  { title: 'Nok moods', Component: NokMoodsSection },
  { title: 'Nok speaks', Component: NokSpeechSection },
  { title: 'Flame', Component: FlameSection },
  { title: 'Path', Component: PathKitSection },
  { title: 'Path clips and answers', Component: PathClipSection },
  { title: 'Scene clips', Component: SceneClipSection },
  { title: 'Word and explanation', Component: LookupSection },
  { title: 'Flashcard dialogs', Component: FlashcardSection },
  { title: 'Subtitle list', Component: SubtitleListSection },
  { title: 'Film over the screen', Component: FullscreenSection },
  { title: 'Diagnostics', Component: DiagnosticsSection },
  { title: 'Home-screen widget', Component: WidgetSection },
  { title: 'Floating bubble', Component: BubbleSection },
];
