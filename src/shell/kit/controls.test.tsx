/*
 * Checks what a user and a screen reader get from the kit's button, fields and list row: presses
 * let through, errors announced, fonts, type size and the switch role. Most elements are found by
 * role, label or text, so losing an accessible name fails a test as well. The i18n module is
 * imported for its side effect alone.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ActivityIndicator } from 'react-native';
import { AppText } from './AppText';
import '../i18n/appI18n';
import { GlassButton } from './GlassButton';
import { GlassInput } from './GlassInput';
import { ListRow } from './ListRow';
import { SearchField } from './SearchField';

// Loading blocks presses without `disabled` being set, and it alone brings the spinner: the second
// row expects no press and one `ActivityIndicator`, the third no press and no spinner.
it.each([
  { loading: false, disabled: false, presses: 1 },
  { loading: true, disabled: false, presses: 0 },
  { loading: false, disabled: true, presses: 0 },
])('a button takes presses only when it is free: %p', ({ presses, ...state }) => {
  const onPress = jest.fn();
  render(<GlassButton label="Save" onPress={onPress} {...state} />);
  fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  expect(onPress).toHaveBeenCalledTimes(presses);
  expect(screen.UNSAFE_queryAllByType(ActivityIndicator)).toHaveLength(state.loading ? 1 : 0);
});

it('a field passes on what the caller listens to, and shows an error only when there is one', () => {
  const onFocus = jest.fn();
  const onChangeText = jest.fn();
  // Builds the same element with another error text, so the rerender below updates the mounted
  // field and `input` stays valid.
  const field = (errorText: string) => (
    <GlassInput label="Email" errorText={errorText} inputProps={{ onFocus, onChangeText }} />
  );
  render(field(''));
  const input = screen.getByLabelText('Email');
  // The caller's handlers come in through `inputProps` and must be reached whatever the field
  // itself does on focus.
  fireEvent(input, 'focus');
  fireEvent.changeText(input, 'a@b.c');
  expect(onFocus).toHaveBeenCalled();
  expect(onChangeText).toHaveBeenCalledWith('a@b.c');
  expect(screen.queryByText('Not an address')).toBeNull();

  screen.rerender(field('Not an address'));
  const reason = screen.getByText('Not an address');
  expect(input).toHaveProp('aria-invalid', true);
  // The field has to point at the very text that shows the reason, by that text's `nativeID`.
  expect(input).toHaveProp('aria-describedby', reason.props.nativeID);
  expect(input).toHaveProp('accessibilityHint', 'Not an address');
});

// With `showsAsTyped` the font follows the text, so `abc123` is drawn in Inter; without it the
// same value stays in Vazir.
it.each([
  { showsAsTyped: true, value: 'abc123', font: 'Inter_400Regular' },
  { showsAsTyped: true, value: '', font: 'Vazir_400Regular' }, // the placeholder may be Persian
  { showsAsTyped: false, value: 'abc123', font: 'Vazir_400Regular' },
])('a field draws %p', ({ showsAsTyped, value, font }) => {
  render(<GlassInput label="Password" showsAsTyped={showsAsTyped} inputProps={{ value }} />);
  expect(screen.getByLabelText('Password')).toHaveStyle({ fontFamily: font });
});

it('what is written in a field grows with the type size of the phone as far as other texts do', () => {
  render(
    <>
      <AppText>Email</AppText>
      <GlassInput label="Address" />
      <SearchField value="" hint="Search" onChange={jest.fn()} />
    </>,
  );
  // The limit is read from an `AppText` and then demanded of both fields, so the shared figure may
  // change as long as it stays below 1.5.
  const { maxFontSizeMultiplier } = screen.getAllByText('Email')[0]!.props;
  expect(maxFontSizeMultiplier).toBeLessThan(1.5);
  for (const field of ['Address', 'Search'])
    expect(screen.getByLabelText(field)).toHaveProp('maxFontSizeMultiplier', maxFontSizeMultiplier);
});

it('a settings row is a switch, named by its title, as soon as it stands at on or off', () => {
  const onPress = jest.fn();
  // `isOn={false}` must give the switch role just as `true` does, so the row has to tell off from
  // not given.
  const row = (isOn: boolean) => <ListRow title="Reminder" isOn={isOn} onPress={onPress} />;
  render(row(false));
  expect(screen.getByRole('switch', { name: 'Reminder' })).not.toBeChecked();
  fireEvent.press(screen.getByRole('switch'));
  expect(onPress).toHaveBeenCalled();
  screen.rerender(row(true));
  expect(screen.getByRole('switch')).toBeChecked();
});
