/*
 * Ties together the simulated phones, their registrations for pushes and the sign-in with an
 * organisation's token. The native area fills the registrations, Phones looks them up for each
 * push, and the organiser's page lists them. Phones can connect only once start has attached them
 * to the server.
 */
import type { PhoneCommand } from '../../../src/shell/simulated/PhoneCommand';
import type { Feature } from '../../Feature';
import { signIn } from '../signIn/signedInAttendee';
import { answerNativeApp } from './nativeApi';
import { accountOfToken, answerPhones } from './organisationAccounts';
import { Phones } from './Phones';
import { PhonesSection } from './PhonesSection';
import { PushSection } from './PushSection';

/** The installed app: its phones, their pushes, and the sign-in through an organisation. */
export const phonesFeature: Feature<Phones> = (event) => {
  // Everything below has to share this one map. With a copy, a new registration would not be seen
  // by a push.
  const { registrations } = event.memory.keep('phones', { registrations: new Map<string, string[]>() });
  const phones = new Phones(registrations);
  const title = event.content.configuration.MobileAppPreferences.ApplicationName;
  return {
    state: phones,
    openRest: {
      'POST Login/ValidateAdToken': ({ parameters, replyHeaders }) =>
        signIn(event, accountOfToken(event, parameters.get('token')), replyHeaders, 'Invalid token'),
    },
    areas: {
      native: (request, path) => answerNativeApp(event, registrations, request, path),
      phones: (request, path) => answerPhones(event, request, path),
    },
    attendeeStorage: event.tokens.ownQueue('Notifications', 'notifications'),
    // A function, so each call reads the phones that are connected at that moment.
    section: () => (
      <>
        <PhonesSection eventSlug={event.content.eventSlug} phones={phones} />
        <PushSection event={event} registrations={registrations} />
      </>
    ),
    forms: {
      pushToPhones(form) {
        const text = (name: string) => form.get(name) ?? '';
        const push = { title, message: text('message'), componentId: text('componentId'), itemId: text('itemId') };
        phones.push(text('tag'), push);
      },
      // A phone that has gone since the page was loaded is passed over, as tell does nothing for
      // an unknown id.
      tellPhone: (form) => phones.tell(form.get('phone') ?? '', commandOf(form)),
    },
    start(server) {
      phones.listen(server);
      // Ends the open phone connections when called.
      return () => phones.close();
    },
  };
};

/** The organiser's form for one phone: a button that names the command, or a code for its scanner. */
function commandOf(form: URLSearchParams): PhoneCommand {
  // Without a command, JSON.parse throws on the empty text and no phone is told anything.
  const command: PhoneCommand = JSON.parse(form.get('command') ?? '');
  // The button's scan command has an empty code: with 'A1' in the field it becomes { type: 'scan',
  // code: 'A1' }. Other commands ignore the field, though the form sends it along.
  return command.type === 'scan' ? { ...command, code: form.get('code') ?? '' } : command;
}
