import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { logFailure } from '../../../core/log';
import { isOnline } from '../../../core/offline/connection';
import { offlineText } from '../../../subjects/lists/ListCard';
import { SearchField } from '../../../subjects/lists/SearchField';
import { Markup } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { type Faq, readFaqs } from './faqs';
import './FaqPage.css';

/** What visitors ask an exhibitor again and again, with the answers. */
export function FaqPage({ title, exhibitorId }: { title: string; exhibitorId: string }) {
  const faqs = useFaqs(exhibitorId);
  const [text, setText] = useState('');
  const found = faqs?.filter(({ Question }) => Question?.toLowerCase().includes(text.toLowerCase()));
  const additionalText = getMessage('FaqAdditionalText');
  return (
    <Page title={title}>
      {faqs === undefined && <div class="page__opening" />}
      <div class="faqPage">
        {additionalText && <Markup as="p" id="faqAdditionalTextLabel" class="greyFont" html={additionalText} />}
        <SearchField id="faqFilter" placeholder={getMessage('Search', 'Search')} onType={setText} onSearch={setText} />
        {faqs === null && (
          <p class="list__empty">{offlineText() ?? getMessage('UnableToLoadData', 'Unable to load data')}</p>
        )}
        {found?.length === 0 && <p class="list__empty">No matching records found</p>}
        <dl id="faqList">
          {found?.map(({ RowKey, Question, Answer }) => (
            <div key={RowKey}>
              <dt dir="auto">{Question}</dt>
              <dd dir="auto">{Answer}</dd>
            </div>
          ))}
        </dl>
      </div>
    </Page>
  );
}

/** Undefined while they are on their way, null when they didn't come. Asks again when the network returns. */
function useFaqs(exhibitorId: string) {
  const [faqs, setFaqs] = useState<readonly Faq[] | null>();
  const online = isOnline();
  useEffect(() => {
    if (faqs) return;
    readFaqs(exhibitorId).then(setFaqs, (error) => {
      logFailure('Reading the questions to an exhibitor', error);
      setFaqs((known) => known ?? null);
    });
  }, [online]);
  return faqs;
}
