/*
 * Starts what the command line asks for, then greets with the result.
 */
import { greet, startAsAsked } from './commandLine';

greet(await startAsAsked());
