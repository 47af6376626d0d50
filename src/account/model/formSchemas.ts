import { removeUnseenMarks } from '@/core/text/script';
import { z } from '@/core/zod';

// Messages are keys of the text tables. The service gets what was typed, but for what nobody sees in an e-mail address:
// a keyboard's suggestion leaves a blank behind it, and a copied one may bring marks of direction.
const email = z.string().overwrite(removeUnseenMarks).trim().pipe(z.email('auth.validation.emailInvalid'));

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

export const changePasswordSchema = z
  .object({
    currentPassword: z.string().min(1, 'profile.changePassword.validation.currentRequired'),
    newPassword: z
      .string()
      .min(9, 'profile.changePassword.validation.newMin')
      .max(32, 'profile.changePassword.validation.newMax'),
    confirmPassword: z.string().min(1, 'profile.changePassword.validation.confirmRequired'),
  })
  .refine(({ newPassword, confirmPassword }) => newPassword === confirmPassword, {
    path: ['confirmPassword'],
    error: 'profile.changePassword.validation.mismatch',
    when: () => true, // also while another field is refused
  });

export const profileSchema = z.object({
  fullName: z.string().min(1, 'auth.validation.fullnameRequired'),
  /** An object key, the address that the account has had, or empty for no picture. */
  avatarUrl: z.string(),
});

export type LoginForm = z.infer<typeof loginSchema>;
export type SignUpForm = z.infer<typeof signUpSchema>;
export type ForgotPasswordForm = z.infer<typeof forgotPasswordSchema>;
export type ChangePasswordForm = z.infer<typeof changePasswordSchema>;
export type ProfileForm = z.infer<typeof profileSchema>;
