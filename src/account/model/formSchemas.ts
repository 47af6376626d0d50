import { z } from 'zod';

// Messages are keys of the text tables. Nothing is trimmed: what was typed is what the service gets.
const email = z.email('auth.validation.emailInvalid');

export const loginSchema = z.object({
  email,
  password: z.string().min(1, 'auth.validation.passwordMinLogin'),
});

export const signUpSchema = z.object({
  fullname: z.string().min(1, 'auth.validation.fullnameRequired'),
  email,
  password: z.string().min(8, 'auth.validation.passwordMinRegister'),
});

export const forgotPasswordSchema = z.object({ email });

export type LoginForm = z.infer<typeof loginSchema>;
export type SignUpForm = z.infer<typeof signUpSchema>;
export type ForgotPasswordForm = z.infer<typeof forgotPasswordSchema>;
