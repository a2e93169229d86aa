/*
 * Runs filter values against three exhibitors and checks who passes, which pins down how the
 * criteria combine.
 */
import { expect, it } from 'vitest';
import type { Exhibitor } from '../../../data/records/exhibitors';
import type { FilterValues } from '../../../subjects/filters/fields';
import { matching } from './matching';

/**
 * The last one has null where the others have lists or a name, so the criteria must cope with
 * missing data.
 */
const EXHIBITORS: Exhibitor[] = [
  {
    Id: 'rootline',
    Organization: 'Rootline (soil)',
    Country: 'Niger',
    Profile: '<p>Boxes for <b>ro</b>ots</p><p>R&amp;D&nbsp;lab</p>',
    Contacts: [
      { Id: 'j', FirstName: 'Joost' },
      { Id: 's', FirstName: 'Sanne', LastName: 'Visser' },
    ],
    MarketingIds: ['planting', 'paving'],
  },
  { Id: 'murmur', Organization: 'Murmur', Country: 'Nigeria', State: 'Kano', MarketingIds: ['planting'] },
  { Id: 'empty', Organization: null, Contacts: null, MarketingIds: null },
];

// One matching field is enough, so "murmur" and "visser" let two different companies in. Tags must
// all be present, yet a company that lacks one still passes by its state. Texts match in part, so
// Niger finds Nigeria too, and the profile is searched without its tags.
it.each<[FilterValues, string[]]>([
  [{ organization: 'ROOT' }, ['rootline']],
  [{ organization: '(SOIL)' }, ['rootline']],
  [{ organization: 'murmur', representativeLastName: 'visser' }, ['rootline', 'murmur']],
  [{ representativeFirstName: 'joost', representativeLastName: 'nobody' }, ['rootline']],
  [{ aboutExhibitor: 'for roots' }, ['rootline']],
  [{ aboutExhibitor: 'roots r&d lab' }, ['rootline']],
  [{ aboutExhibitor: '<p>' }, []],
  [{ country: 'Niger' }, ['rootline', 'murmur']],
  [{ planting: 'on', paving: 'on' }, ['rootline']],
  [{ planting: 'on', paving: 'on', state: 'Kano' }, ['rootline', 'murmur']],
  [{ planting: 'on', paving: '', country: '' }, ['rootline', 'murmur']],
  [{ unknown: 'on' }, []],
])('%j lets %j pass', (values, expected) => {
  // If the test were null, nobody would pass here, so a row that expects names also proves that
  // there is a test.
  const test = matching(values);
  expect(EXHIBITORS.filter((exhibitor) => test?.(exhibitor)).map(({ Id }) => Id)).toEqual(expected);
});

it('asks for nothing while its fields are empty', () => {
  // Null, and not a test that lets everybody pass, is what tells the filter that it isn't applied.
  expect([matching({}), matching({ country: '', planting: '' })]).toEqual([null, null]);
});
