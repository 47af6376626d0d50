/**
 * Holds the path of the academy stack as one constant.
 */
export const ACADEMY_STACK_HREF = '/academy';
