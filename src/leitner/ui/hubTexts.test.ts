/*
 * Checks that the English and Persian texts hold, for each moment in LEITNER_NOK_FACES, exactly as
 * many lines as there are faces.
 */
import en from '@/shell/i18n/en.json';
import fa from '@/shell/i18n/fa.json';
import { LEITNER_NOK_FACES, type NokMoment } from '../model/hub';

it("has one of Nok's faces for each of his lines, in both languages", () => {
  for (const moment of Object.keys(LEITNER_NOK_FACES) as NokMoment[]) {
    const faces = LEITNER_NOK_FACES[moment].length;
    // The moment stands in both arrays so that a failure names it.
    expect([moment, en.leitnerNok[moment].length, fa.leitnerNok[moment].length]).toEqual([moment, faces, faces]);
  }
});
