/**
 * What lies over the app until the learner has answered: its own alerts, and the system's question whether it may notify,
 * during which the app is in the background. `tellAppState` tells the app where it is.
 */
export function createQuestions(tellAppState) {
  let alert = null;
  let systemQuestion = null;
  const notifications = { isAllowed: false, wasAsked: false, refusals: 0 };

  /** After react-native/ReactAndroid: DialogModule.kt. A new alert takes the place of the last. */
  const DialogManagerAndroid = {
    getConstants: () => ({ buttonClicked: 'clicked', dismissed: 'dismissed', ...buttons }),
    showAlert(options, _fail, tell) {
      alert?.dismiss();
      const answers = Object.entries(buttons).filter(([name]) => options[name]);
      alert = {
        title: options.title,
        dismiss: () => tell('dismissed'),
        answers: Object.fromEntries(answers.map(([name, key]) => [options[name], () => tell('clicked', key)])),
      };
    },
  };

  /**
   * After expo-notifications: NotificationPermissionsModule.kt, and expo-modules-core: PermissionsService.kt. Until somebody
   * has asked, notifications count as denied; two refusals are final. Questions wait for each other.
   */
  const ExpoNotificationPermissionsModule = {
    async getPermissionsAsync() {
      const { isAllowed, wasAsked, refusals } = notifications;
      const canAskAgain = isAllowed || !wasAsked || refusals === 1;
      return { granted: isAllowed, status: isAllowed ? 'granted' : 'denied', canAskAgain, expires: 'never' };
    },
    async requestPermissionsAsync() {
      notifications.wasAsked = true;
      while (systemQuestion) await systemQuestion.answered;
      if (!notifications.isAllowed && notifications.refusals < 2) await askToNotify();
      return ExpoNotificationPermissionsModule.getPermissionsAsync();
    },
  };

  async function askToNotify() {
    tellAppState('background');
    const answered = new Promise((resolve) => {
      const answers = { Allow: () => resolve(true), 'Don’t allow': () => resolve(false) };
      systemQuestion = { title: 'Allow Noka to send you notifications?', answers };
    });
    systemQuestion.answered = answered;
    notifications.isAllowed = await answered;
    if (!notifications.isAllowed) notifications.refusals += 1;
    systemQuestion = null;
    tellAppState('active');
  }

  return {
    modules: { DialogManagerAndroid, ExpoNotificationPermissionsModule },
    /** The title of what has to be answered first. */
    question: () => (systemQuestion ?? alert)?.title,
    answer(label) {
      const { title, answers } = systemQuestion ?? alert;
      if (!answers[label]) throw new Error(`"${title}" can't be answered with "${label}"`);
      if (!systemQuestion) alert = null;
      answers[label]();
    },
  };
}

const buttons = { buttonPositive: -1, buttonNegative: -2, buttonNeutral: -3 };
