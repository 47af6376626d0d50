import { Alert } from 'react-native';

export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

let okText = 'OK';

/** The system's own button is English whatever the app speaks. */
export function setAlertOkText(text: string): void {
  okText = text;
}

/** A system alert. Without buttons it has one that closes it. */
export function showAlert(title: string, message?: string, buttons: AlertButton[] = [{ text: okText }]): void {
  Alert.alert(title, message, buttons);
}
