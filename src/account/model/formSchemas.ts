import { z } from 'zod';

// Messages are keys of the text tables. The service gets what was typed, but for blanks around the e-mail address: a
// keyboard's suggestion leaves one, which nobody sees.
const email = z.string().trim().pipe(z.email('auth.validation.emailInvalid'));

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
