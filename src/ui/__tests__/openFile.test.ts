import type { ApiEnvelope } from '../../server/envelope';
import type { ReportAnswer } from '../../server/services/payloads';
import { fileOutcomes } from '../feedback/openFile';

const outcomes = fileOutcomes('log', 'There is no file.', 'The line is bad.');

test.each<[Partial<ApiEnvelope<Partial<ReportAnswer>>>, string]>([
  [{ success: true, message: 'All went well', data: { reportUrl: '' } }, 'There is no file.'],
  [{ success: true, message: 'All went well' }, 'There is no file.'],
  [{ success: false, message: 'Too many items' }, 'Too many items'],
  [{ httpStatus: 500, message: 'Server Error' }, 'Server Error'],
])('the answer %j brings no file, and is no bad line either', (answer, text) => {
  expect(outcomes.judge(answer as ApiEnvelope<ReportAnswer>)).toBe('refused');
  expect(outcomes.refused(answer as ApiEnvelope<ReportAnswer>)).toBe(text);
});
