import { useForm } from 'react-hook-form';
import {
  forgotPasswordSchema,
  loginSchema,
  signUpSchema,
  type ForgotPasswordForm,
  type LoginForm,
  type SignUpForm,
} from '../model/formSchemas';
import { schemaResolver } from './schemaResolver';

/** One form for each mode of the sign-in screen. They keep what was typed while another one shows. */
export const useAuthForms = () => ({
  login: useForm<LoginForm>({
    mode: 'onChange',
    resolver: schemaResolver(loginSchema),
    defaultValues: { email: '', password: '' },
  }),
  register: useForm<SignUpForm>({
    mode: 'onChange',
    resolver: schemaResolver(signUpSchema),
    defaultValues: { fullname: '', email: '', password: '' },
  }),
  forgot: useForm<ForgotPasswordForm>({
    mode: 'onChange',
    resolver: schemaResolver(forgotPasswordSchema),
    defaultValues: { email: '' },
  }),
});
