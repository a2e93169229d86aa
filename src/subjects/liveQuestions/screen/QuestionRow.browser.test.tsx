/*
 * Renders one named and one anonymous question in a real browser page and checks the names and
 * portraits that appear.
 */
import { render } from 'preact';
import { expect, it } from 'vitest';
import { storeComponentData } from '../../../data/ComponentDataHelper';
import { toQuestion } from '../data/questions';
import { LiveQuestionModel } from './LiveQuestionModel';
import { QuestionRow } from './QuestionRow';

const IDA = '0a1b2c3d-0000-4000-8000-0123456789ab';
const FACE = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==';

it('names the asker as the attendee list does, and nobody where the question is anonymous', async () => {
  // Stored under the id that both keys begin with, and with another first name than the question
  // carries: 'Ida' on the screen can come from here alone, not from 'Maren'.
  await storeComponentData('AttendeeData', JSON.stringify([{ ContactId: IDA, FirstName: 'Ida', PhotoUri: FACE }]));
  const model = new LiveQuestionModel({ id: 'session' });
  const details = [JSON.stringify({ FirstName: 'Maren', PhotoUri: 'https://photos.example/maren' }), ''];
  const questions = details.map((Details, n) => toQuestion({ RowKey: `${IDA}_${n}`, Details }, null));
  render(
    questions.map((item) => <QuestionRow key={item.RowKey} item={item} model={model} />),
    document.body,
  );
  const askers = () => [...document.querySelectorAll('.question__asker bdi')].map(({ textContent }) => textContent);
  await expect.poll(askers).toEqual(['Ida', 'Anonymous']);
  // A portrait without a picture has no `src`, so its text is compared instead: the 'A' of
  // 'Anonymous'.
  const faces = [...document.querySelectorAll('.avatarIcon')];
  expect(faces.map((face) => face.getAttribute('src') ?? face.textContent)).toEqual([FACE, 'A']);
  // The constructor has begun to open a hub connection, which ends here.
  model.dispose();
});
