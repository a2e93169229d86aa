import { type Answer, type Area, answering } from './webServer';

/** Where the pages of the installed app come from: on Android and on iOS. */
const ORIGINS = ['https://localhost', 'capacitor://localhost'];

/** Browsers keep other pages from a platform. In development it takes requests from the installed app too. */
export function lettingPhonesIn(answer: Answer): Area {
  const area = answering(async (request, path) => {
    const reply = await answer(request, path);
    if (isFromPhone(request.headers.get('origin'))) letCookieThrough(reply);
    return reply;
  });
  return (path, request, response) => {
    const { origin = '', 'access-control-request-headers': asked = '' } = request.headers;
    if (!isFromPhone(origin)) return area(path, request, response);
    response.setHeader('access-control-allow-origin', origin);
    response.setHeader('access-control-allow-credentials', 'true');
    response.setHeader('access-control-allow-headers', asked);
    if (request.method === 'OPTIONS') return void response.writeHead(204).end();
    return area(path, request, response);
  };
}

const isFromPhone = (origin: string | null) => origin !== null && ORIGINS.includes(origin);

/** Web views keep cookies from elsewhere only apart, for the page that asked. */
function letCookieThrough({ headers }: Response) {
  const cookie = headers.get('set-cookie');
  if (cookie) headers.set('set-cookie', cookie.replace('SameSite=Strict', 'SameSite=None; Secure; Partitioned'));
}
