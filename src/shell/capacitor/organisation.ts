import { GenericOAuth2 } from '@capacitor-community/generic-oauth2';
import type { OrganisationAccounts } from '../Device';

/** iOS tells how long a token holds, Android when it ends. */
interface TokenReply {
  access_token: string;
  expires_in?: number;
  expires_at?: number;
}

/**
 * Signs in on a page of the phone's browser. Who is signed in there already comes back without being
 * asked, so nothing of the account has to be kept in the app.
 */
export const organisation: OrganisationAccounts = {
  async acquireToken({ authority, applicationId, redirectUri }) {
    const service = `${authority.replace(/\/$/, '')}/oauth2/v2.0`;
    const reply = await GenericOAuth2.authenticate({
      appId: applicationId,
      authorizationBaseUrl: `${service}/authorize`,
      accessTokenEndpoint: `${service}/token`,
      scope: 'https://graph.microsoft.com/User.Read',
      responseType: 'code',
      pkceEnabled: true,
      redirectUrl: redirectUri,
    });
    const { access_token, expires_in = 0, expires_at }: TokenReply = reply.access_token_response;
    return { accessToken: access_token, expires: new Date(expires_at ?? Date.now() + expires_in * 1000) };
  },
};
