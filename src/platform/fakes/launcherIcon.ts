/** What the fake launcher was told, and the icon that it shows. */
export const launcher = {
  schedules: [] as { timetable: { at: number; icon: string }[]; isInBackground: boolean }[],
  icon: 'default',
};

export const launcherIcon = {
  setSchedule(timetable: string, isInBackground: boolean) {
    launcher.schedules.push({ timetable: JSON.parse(timetable), isInBackground });
    return true;
  },
  currentIcon: () => launcher.icon,
};
