/*
 * Shows notices of the loading, failed and empty kinds, each in a card, and a row of emblems in
 * the default and three named tones. The failed notice can be retried, which turns on its retrying
 * look for a while.
 */
import Search from 'lucide-react-native/icons/search';
import { Card } from '@/shell/kit/Card';
import { Emblem } from '@/shell/kit/Emblem';
import { MainButton } from '@/shell/kit/MainButton';
import { Notice } from '@/shell/kit/Notice';
import { useState } from 'react';
import { View } from 'react-native';

export function NoticeSection() {
  const [isRetrying, setIsRetrying] = useState(false);
  // Stands in for a real retry: no request is made, and the flag goes back to false after 2,000
  // ms, so the failed notice returns. The button in the empty notice calls it too, which makes the
  // failed card above change.
  const retry = () => {
    setIsRetrying(true);
    setTimeout(() => setIsRetrying(false), 2_000);
  };
  return (
    <>
      <Card>
        <Notice kind="loading" message="دیکشنری آماده می‌شود…" />
      </Card>
      <Card>
        <Notice
          kind="failed"
          title="اتصال برقرار نشد"
          message="اینترنت را بررسی کنید و دوباره تلاش کنید."
          onRetry={retry}
          isRetrying={isRetrying}
        />
      </Card>
      <Card>
        <Notice kind="empty" icon={Search} title="No saved words yet" message="Tap a word in a film to keep it here.">
          <MainButton kind="secondary" label="Find a film" onPress={retry} />
        </Notice>
      </Card>
      <View className="flex-row justify-around">
        <Emblem icon={Search} />
        <Emblem icon={Search} tone="neutral" />
        <Emblem icon={Search} tone="success" />
        <Emblem icon={Search} tone="danger" />
      </View>
    </>
  );
}
