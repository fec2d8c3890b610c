import { useState } from 'react';
import { TextInput } from 'react-native-paper';
import {
  endingDraft,
  type FieldCheck,
  MessageDialog,
  PasswordField,
  TextField,
  ThemedDropdown,
  useAppNavigation,
  useForm,
  useSending,
} from '../../ui';
import {
  buildPhoneNumber,
  dialDigitsOf,
  isInternational,
  phoneCountryOptions,
  phoneNumberError,
} from '../phoneNumber';
import { AuthenticationService } from '../session/AuthenticationService';
import { authStyles } from '../signedOut/authScreenStyles';
import { EMAIL_PROBLEM, EmailField } from '../signedOut/EmailField';
import { fieldIcon } from '../signedOut/fieldIcon';
import { FooterLink } from '../signedOut/links';
import { ResendConfirmationButton } from '../signedOut/ResendConfirmationButton';
import { SignedOutScreen } from '../signedOut/SignedOutScreen';
import { SubmitButton } from '../signedOut/SubmitButton';
import { refusalProblem, useMessage } from '../signedOut/useMessage';
import { useGoBack } from '../useGoBack';

const blank = { firstName: '', lastName: '', email: '', country: 'ZM', phone: '', password: '' };
type Form = typeof blank;
/** Whoever looks whether they can sign in after all, and can't, finds the form as it was. */
const DRAFT = 'register';

const isGoodPassword = (password: string) =>
  password.length >= 8 && /[0-9]/.test(password) && /[a-zA-Z]/.test(password);

/** In the order in which the form is checked; the first text that comes up ends the check. */
const checks: readonly FieldCheck<Form>[] = [
  { field: 'firstName', problem: ({ firstName }) => firstName === '' && 'First Name is required' },
  { field: 'lastName', problem: ({ lastName }) => lastName === '' && 'Last Name is required' },
  { field: 'email', problem: ({ email }) => !email.includes('@') && EMAIL_PROBLEM },
  { field: 'phone', problem: ({ phone }) => phoneNumberError(phone) },
  {
    field: 'password',
    problem: ({ password }) =>
      !isGoodPassword(password) &&
      'Password is required, should be at least 8 characters long, and should contain at least one letter and one number',
  },
];

export function RegisterScreen() {
  const navigation = useAppNavigation();
  const goBack = useGoBack();
  const form = useForm(blank, checks, {
    stopAtFirst: true,
    draft: { name: DRAFT, secrets: ['password'] },
  });
  const { values, field } = form;
  const [confirmation, setConfirmation] = useState<Confirmation | null>(null);
  const registration = useSending({ things: [`account:${values.email}`], inPlace: true });
  const message = useMessage();

  const registerUser = () => {
    if (!form.check()) return;
    const { firstName, lastName, email, password } = values;
    const phone = buildPhoneNumber(values.phone, dialDigitsOf(values.country));
    const send = () =>
      AuthenticationService.attemptRegister(firstName, lastName, email, password, phone);
    const endSent = endingDraft(DRAFT);
    void registration.run(send, {
      done: ({ data, message: text }) => {
        endSent();
        const needsConfirmation = data?.emailVerificationRequired !== false;
        setConfirmation({ email: data?.email || email, mayResend: needsConfirmation });
        message.tell(
          needsConfirmation ? 'Check your email' : 'Account created',
          text || 'Account created. Check your email to confirm it, then sign in.',
        );
      },
      showsSent: () => form.shows(values),
      refused: refusalProblem,
      lost: {
        happened: 'The account has been created',
        look: 'look for an email that confirms it',
      },
      log: 'Could not register',
    });
  };

  const toSignIn = () => {
    message.close();
    navigation.popTo('LoginScreen', { email: confirmation?.email });
  };

  return (
    <SignedOutScreen
      onBack={goBack}
      title="Join Pembra Stores"
      subtitle="Create your account to get started"
      footer={
        <FooterLink
          text="Already have an account? "
          link="Log In"
          onPress={() => navigation.popTo('LoginScreen')}
        />
      }
      sending={registration}
      dialogs={
        <MessageDialog
          {...message}
          icon="email-check-outline"
          closeLabel="Sign in"
          onClose={toSignIn}
          actions={
            confirmation?.mayResend ? (
              <ResendConfirmationButton
                email={confirmation.email}
                onSent={(text) => {
                  message.change({ text });
                  setConfirmation({ ...confirmation, mayResend: false });
                }}
                onFailure={(text) => message.change({ text })}
              />
            ) : null
          }
        />
      }
    >
      <TextField label="First Name" autoComplete="given-name" {...field('firstName')} />
      <TextField label="Last Name" autoComplete="family-name" {...field('lastName')} />
      <EmailField {...field('email')} />
      <ThemedDropdown
        data={phoneCountryOptions}
        labelField="label"
        valueField="value"
        value={values.country}
        onChange={({ value }) => form.change({ country: value })}
        placeholder="Phone number country"
        search
        searchPlaceholder="Search countries..."
        maxHeight={300}
        style={authStyles.dropdown}
      />
      <TextField
        label="Phone Number"
        keyboardType="phone-pad"
        autoComplete="tel"
        left={
          isInternational(values.phone) ? (
            fieldIcon('phone-outline')
          ) : (
            <TextInput.Affix text={`+${dialDigitsOf(values.country)}`} />
          )
        }
        {...field('phone')}
      />
      <PasswordField label="Password" autoComplete="new-password" {...field('password')} />
      <SubmitButton
        label="Create Account"
        busyLabel="Creating Account…"
        busy={registration.busy}
        onPress={registerUser}
      />
    </SignedOutScreen>
  );
}

/** An account that was created, and whether its confirmation e-mail may be asked for again. */
type Confirmation = { email: string; mayResend: boolean };
