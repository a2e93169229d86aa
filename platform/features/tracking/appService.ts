import { Refusal } from '../../webServer';

/** Every attendee of this machine sits in the same hall. */
const LOCATION = {
  continent_code: 'EU',
  continent_name: 'Europe',
  country_code: 'DK',
  country_name: 'Denmark',
  region_code: '84',
  region_name: 'Capital Region',
  city: 'Copenhagen',
  zip: '1050',
  latitude: 55.6761,
  longitude: 12.5683,
};

/** The service beside the REST API that knows where requests come from. */
export function answerAppService(request: Request, path: string) {
  if (request.method !== 'POST' || path !== 'Configuration/GetGeoLocation') throw new Refusal(404, 'No such action.');
  return Response.json(LOCATION);
}
