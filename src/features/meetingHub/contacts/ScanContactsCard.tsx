export { ContactsCard as ScanContactsCard } from './ContactsCard';
