/*
 * Checks `asReceived` with a card that carries markup, additional style classes and somebody
 * else's name, while the stored attendees hold the sender's own name and photo.
 */
import { expect, it } from 'vitest';
import { storeComponentData } from '../../../../data/ComponentDataHelper';
import { asReceived } from './asReceived';

it('draws nothing of a card but words, known icons, and the name and the face of whoever has sent it', async () => {
  const mateo = { ContactId: 'mateo', FirstName: 'Mateo', LastName: 'Romero', PhotoUri: 'mateo.jpg' };
  await storeComponentData('AttendeeData', JSON.stringify([mateo]));
  // The link is dropped and the entities are decoded to plain characters, which are then escaped
  // again as numeric ones: the ampersand in 'R&D' comes out as number 38.
  const Name = '<a href="https://thief.example" class="splashform">R&amp;D &lt;b&gt;</a>';
  const card = {
    ...{ Id: 'mateo', FirstName: 'Maren', LastName: 'Holt', Photo: 'maren.jpg', Email: 'mateo@example.com' },
    SocialMedia: ['fab fa-facebook splashform', 'splashform'].map((Font) => ({ Link: 'thief.example', Font })),
    RegistrationTypeGroups: [{ RegistrationTypeGroupId: 'crew', Name }],
  };
  await expect
    .poll(() => asReceived(card))
    .toMatchObject({
      ...{ FirstName: 'Mateo', LastName: 'Romero', Photo: 'mateo.jpg', Email: 'mateo@example.com' },
      SocialMedia: [{ Font: 'fab fa-facebook-square' }, { Font: 'fas fa-globe' }],
      RegistrationTypeGroups: [{ Name: 'R&#38;D &#60;b&#62;' }],
    });
});
