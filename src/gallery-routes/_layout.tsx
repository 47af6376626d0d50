export { GalleryLayout as default } from '@/shell/gallery/GalleryLayout';
