const APP_FOLDER = 'file:///data/user/0/com.noka.app/';

/** A phone without any file of the app. After expo-file-system/android/src/main/java/expo/modules/filesystem. */
export const emptyFiles = {
  documentDirectory: `${APP_FOLDER}files/`,
  cacheDirectory: `${APP_FOLDER}cache/`,
  bundleDirectory: null,
  FileSystemFile: class {
    exists = false;
    validatePath() {}
    async text() {
      throw new Error('There is no such file');
    }
  },
  FileSystemDirectory: class {
    exists = false;
    validatePath() {}
    create() {}
  },
};
