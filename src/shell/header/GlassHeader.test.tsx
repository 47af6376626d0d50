// First: it replaces modules that the router would load for real.
import { renderRouter } from 'expo-router/testing-library';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Text, View } from 'react-native';
import { customInstance } from '@/core/http/customInstance';
import { useAuthStore, type SessionUser } from '@/core/session/authStore';
import appI18n from '../i18n/appI18n';
import { useAppStore } from '../preferences/appStore';
import { GlassHeader } from './GlassHeader';

jest.mock('@/core/http/customInstance', () => ({ customInstance: jest.fn() }));

const request = jest.mocked(customInstance);
let inbox: { id: string; isRead?: boolean }[];

function openHeader(props: ComponentProps<typeof GlassHeader> = {}) {
  const client = new QueryClient({ defaultOptions: { queries: { retry: false, gcTime: Infinity } } });
  const Home = () => (
    <QueryClientProvider client={client}>
      <GlassHeader {...props} />
    </QueryClientProvider>
  );
  const stop = () => <Text>elsewhere</Text>;
  return renderRouter({ index: Home, auth: stop, 'profile-manager': stop, notifications: stop });
}

const signIn = (user: Partial<SessionUser>) =>
  useAuthStore.getState().setSession({ session: { id: 's1' }, user: { id: 'u1', ...user } });
const settle = () => act(() => jest.advanceTimersByTimeAsync(50));

beforeEach(async () => {
  await appI18n.changeLanguage('en');
  useAppStore.setState({ language: 'en' });
  useAuthStore.getState().clearSession();
  inbox = [];
  request.mockReset();
  request.mockImplementation(() =>
    Object.assign(Promise.resolve({ data: inbox } as never), { cancel: () => undefined }),
  );
});

it('greets a guest without a name, asks for no inbox and leads to sign-in', async () => {
  const app = openHeader({ userName: 'Mina' });
  await settle();
  expect(screen.getByText('Welcome to Noka,')).toBeOnTheScreen();
  expect(screen.getByText('Learn English by watching')).toBeOnTheScreen();
  expect(screen.queryByText('M')).toBeNull();
  expect(request).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('button', { name: 'Profile' }));
  expect(app.getPathname()).toBe('/auth');
});

it.each<{ given?: string; user: Partial<SessionUser>; greeting: string; initial: string }>([
  { given: 'Mina', user: { name: 'Sara' }, greeting: 'Hello, Mina!', initial: 'M' },
  { given: '  ', user: { name: ' sara ' }, greeting: 'Hello, sara!', initial: 'S' },
  { user: { name: ' ', email: 'reza@example.com' }, greeting: 'Hello, reza!', initial: 'R' },
  { user: {}, greeting: 'Hello, Guest!', initial: 'G' },
])('greets the learner as $greeting', async ({ given, user, greeting, initial }) => {
  signIn(user);
  const app = openHeader({ userName: given });
  await settle();
  expect(screen.getByText(greeting)).toBeOnTheScreen();
  expect(screen.getByText(initial)).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('button', { name: 'Profile' }));
  expect(app.getPathname()).toBe('/profile-manager');
});

it('counts the unread notifications on the bell, which opens the inbox', async () => {
  inbox = [true, false, undefined, false].map((isRead, id) => ({ id: `n${id}`, isRead }));
  signIn({ name: 'Sara' });
  const app = openHeader();
  await settle();
  expect(screen.getByTestId('count-badge')).toHaveTextContent('3');
  expect(request.mock.calls[0]?.[0]).toMatchObject({ params: { page: 1, limit: 50 } });
  fireEvent.press(screen.getByRole('button', { name: 'Notifications, 3 unread' }));
  expect(app.getPathname()).toBe('/notifications');
});

it('puts any right slot in the place of the bell, an empty one too', async () => {
  openHeader({ rightSlot: <View /> });
  await settle();
  expect(screen.queryByRole('button', { name: 'Notifications' })).toBeNull();
});

it('shows the initial for a picture that fails, and tries the next one', async () => {
  signIn({ name: 'Sara', image: 'https://pictures.example/broken.jpg' });
  openHeader();
  await settle();
  fireEvent(screen.getByTestId('avatar-picture'), 'error', { nativeEvent: { error: 'gone' } });
  expect(screen.queryByTestId('avatar-picture')).toBeNull();
  expect(screen.getByText('S')).toBeOnTheScreen();

  act(() => signIn({ name: 'Sara', image: 'https://pictures.example/new.jpg' }));
  expect(screen.getByTestId('avatar-picture')).toBeOnTheScreen();
});
