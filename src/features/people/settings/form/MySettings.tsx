/*
 * Stacks five sections of the settings form, all fed with the same props. The bio, the links and
 * the time zone show what is in `choices` and send each edit to the model as a partial change. Do
 * Not Disturb goes past the model, straight into the attendee's details. The profile questions
 * draw a form that the model holds.
 */
import { getMessage } from '../../../../core/app';
import { changeUserDetails } from '../../../../data/configuration';
import { NETWORKS } from '../../../../subjects/people/socialLinks';
import { SurveyFields } from '../../../../subjects/surveys/SurveyFields';
import { Icon } from '../../../../ui/Icon';
import { Markup } from '../../../../ui/Markup';
import type { SectionProps } from './SectionProps';

export const MySettings = (props: SectionProps) => (
  <div id="mySettings">
    <Bio {...props} />
    <DoNotDisturb {...props} />
    <ProfileQuestions {...props} />
    <OwnLinks {...props} />
    <TimeZone {...props} />
  </div>
);

/**
 * The text goes to the model on each input event, not when the field is left, so the model has the
 * latest letter at whatever moment it is asked. With `dir="auto"` the browser takes the writing
 * direction from the text itself.
 */
const Bio = ({ model, choices }: SectionProps) => (
  <section>
    <h3 id="bioTitle" class="sectionTitle">
      {getMessage('YourBio', 'Your Bio')}
    </h3>
    <textarea
      id="bio"
      rows={5}
      dir="auto"
      aria-labelledby="bioTitle"
      value={choices.bio}
      onInput={({ currentTarget }) => model.change({ bio: currentTarget.value })}
    />
  </section>
);

/** The device's own setting: it holds at once, and the platform never hears of it. */
const DoNotDisturb = ({ attendee }: SectionProps) => (
  <section>
    <label class="settings__row settings__row--switch">
      <strong id="dndLabel">{getMessage('DoNotDisturb', 'Do Not Disturb')}</strong>
      <input
        id="dndField"
        type="checkbox"
        role="switch"
        aria-checked={attendee.dnd === 1}
        aria-describedby="dndInfo"
        checked={attendee.dnd === 1}
        onChange={({ currentTarget }) => changeUserDetails({ dnd: currentTarget.checked ? 1 : 0 })}
      />
    </label>
    <p id="dndInfo" class="settings__note">
      {getMessage('DoNotDisturbInformation', 'You will not receive calls, chats or messages from other attendees')}
    </p>
  </section>
);

/**
 * Two values of the model decide what is drawn. `hasAnswers` rules the whole section, while
 * `profile` rules only the fields: as long as the form is missing, the heading and the note
 * already stand and the box below them is empty.
 */
function ProfileQuestions({ model }: SectionProps) {
  const form = model.profile.value;
  if (!model.hasAnswers.value) return null;
  return (
    <section>
      <h3 id="meetingHubTitle" class="sectionTitle">
        {getMessage('MeetingHub', 'Meeting Hub')}
      </h3>
      <Markup as="p" id="meetingHubInfo" class="settings__note" html={getMessage('MeetingHubInformation')} />
      <div id="questionDetails">{form && <SurveyFields form={form} />}</div>
    </section>
  );
}

/**
 * Here `word` is the list key, the id of the field and the key into `links`, so it must differ
 * from network to network. An edit sends the whole `links` object with one entry replaced, so that
 * the links of the other networks go along with it.
 */
const OwnLinks = ({ model, choices: { links } }: SectionProps) => (
  <section>
    <h3 id="socialMediaTitle" class="sectionTitle">
      {getMessage('SocialMedia', 'Social Media')}
    </h3>
    {NETWORKS.map(({ word, name, icon }) => (
      <label key={word} class="settings__link">
        <Icon css={`${icon} bodyIcon`} />
        <input
          id={word}
          type="text"
          inputMode="url"
          autocapitalize="off"
          spellcheck={false}
          aria-label={name}
          placeholder={name}
          value={links[word]}
          onInput={({ currentTarget }) => model.change({ links: { ...links, [word]: currentTarget.value } })}
        />
      </label>
    ))}
  </section>
);

/**
 * Offers a choice between two zones, the device's or the event's, and not a list of zones. The
 * value of the option goes to the model as it stands.
 */
const TimeZone = ({ model, choices }: SectionProps) => (
  <section>
    <h3 id="timeZoneTitle" class="sectionTitle">
      {getMessage('Timezone', 'Time Zone')}
    </h3>
    <p id="timeZoneInfo" class="settings__note">
      {getMessage('SetUserTimezone', 'Please let us know what time zone you are in and we will adjust your timeline')}
    </p>
    <select
      id="timezone"
      aria-labelledby="timeZoneTitle"
      value={choices.timezone}
      onChange={({ currentTarget }) => model.change({ timezone: currentTarget.value })}
    >
      <option value="">{getMessage('DeviceTimeZone', 'Device time zone')}</option>
      <option value="EventTimeZone">{getMessage('EventTimeZone', 'Event time zone')}</option>
    </select>
  </section>
);
