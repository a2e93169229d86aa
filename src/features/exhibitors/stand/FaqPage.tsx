/*
 * Draws one exhibitor's questions and answers below a search field. The answer is undefined while
 * it is being read, which draws the opening state, null when reading gave none, which offers to
 * ask again, and otherwise the rows. Typing changes only the local text, so the filter works on
 * rows already read and asks for nothing anew.
 */
import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { holds } from '../../../data/stores/search';
import { SearchField } from '../../../subjects/lists/SearchField';
import { NoAnswer, useAnswer } from '../../../subjects/lists/useAnswer';
import { Markup } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { readFaqs } from './faqs';
import './FaqPage.css';

/** What visitors ask an exhibitor again and again, with the answers. */
export function FaqPage({ title, exhibitorId }: { title: string; exhibitorId: string }) {
  const { answer: faqs, askAgain } = useAnswer('Reading the questions to an exhibitor', () => readFaqs(exhibitorId), {
    isRenewed: true,
  });
  const [text, setText] = useState('');
  // Just the question is searched, not its answer. It stays undefined while there are no rows to
  // filter, so the line about no matches appears for a list that was read, including an empty one.
  const found = faqs?.filter(({ Question }) => holds(Question, text));
  const additionalText = getMessage('FaqAdditionalText');
  return (
    <Page title={title}>
      {faqs === undefined && <div class="page__opening" />}
      <div class="faqPage">
        {additionalText && <Markup as="p" id="faqAdditionalTextLabel" class="greyFont" html={additionalText} />}
        <SearchField id="faqFilter" placeholder={getMessage('Search', 'Search')} onType={setText} onSearch={setText} />
        {faqs === null && <NoAnswer askAgain={askAgain} />}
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
