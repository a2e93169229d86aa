/*
 * Connects the attendees' profiles and photos of one event to its requests and to what it
 * publishes. Both actions that change something take the same path: read the parameters, change
 * the profile, publish, then answer. Current details come from profiles.detailsOf, while
 * account.details serves only for the id.
 */
import { textOf } from '../../../src/core/outsideData';
import type { Feature } from '../../Feature';
import type { SignedInAction } from '../../rest/actions';
import { answersFrom, changesFrom, consentOf, readJson } from './contactSettings';
import { Photos } from './Photos';
import { Profiles } from './Profiles';
import { presenceAccess, simulatePresence } from './presence';

/** How attendees appear: their consent and settings, their photos, and what is published of them. */
export const peopleFeature: Feature<Profiles> = (event) => {
  const { origin, content, memory, publication } = event;
  const profiles = new Profiles(content.accounts, memory);
  const photos = new Photos(memory);

  simulatePresence(event);
  publication.people = profiles;

  const updateContactSettings: SignedInAction = ({ account, parameters }) => {
    const settings = readJson(parameters, 'json');
    const surveyId = textOf(settings.surveyConfigurationId);
    // Runs before the settings change, so answers that can't be read refuse the request while the
    // profile is still as it was. Without a survey id, answersJson isn't read at all.
    if (surveyId) profiles.answer(account.details.Id, surveyId, answersFrom(readJson(parameters, 'answersJson')));
    // The current details go along because new social links are worked into those that are already
    // there.
    profiles.change(account, changesFrom(settings, profiles.detailsOf(account)));
    publication.publishQuietly();
    return { Success: true };
  };

  return {
    state: profiles,
    attendeeStorage: { StayOnlineConfiguration: presenceAccess(event) },
    detailsOf: (account) => profiles.changesOf(account),
    areas: { photos: (request, name) => photos.answer(request, name) },
    rest: {
      'GET Component/GetAttendeeAppConsent': ({ account }) => consentOf(profiles.detailsOf(account)),
      'POST Component/UpdateContactSettings': updateContactSettings,
      'GET Component/UpdateContactSettings': updateContactSettings,
      'GET Component/GetProfileAnswers'({ account, parameters }) {
        const answers = profiles.answersOf(account.details.Id, parameters.get('surveyId') ?? '');
        // The answers leave as JSON text, not as an object like the consent above.
        return JSON.stringify({ response: { answers } });
      },
      async 'POST Component/UpdatePhoto'({ account, parameters }) {
        // Awaited before the profile changes: a picture that is refused throws here and leaves the
        // old photo in place.
        const name = await photos.add(
          parameters.get('dataUri') ?? '',
          readJson(parameters, 'cropData').CropImageParams,
        );
        const PhotoUri = `${origin}/photos/${name}`;
        // Who had no photo was never asked whether to share it, and sends this one to be seen.
        const isFirst = !profiles.detailsOf(account).PhotoUri;
        // Spreading false adds nothing, so a later photo leaves the attendee's choice about
        // sharing as it is. isFirst has to be worked out before this call, which fills PhotoUri.
        profiles.change(account, { PhotoUri, ...(isFirst && { SharePhoto: true }) });
        publication.publishQuietly();
        return PhotoUri;
      },
    },
  };
};
