export { showErrorToast } from '@/core/showErrorToast';
