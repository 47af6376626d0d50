export { GalleryLayout as default } from '@/gallery/GalleryLayout';
