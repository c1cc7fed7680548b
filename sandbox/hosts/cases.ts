/** How each host can behave (`answer` in the client's address), and what the user then sees. */
export const cases: Record<string, Record<string, string>> = {
  plv: {
    member: 'signed in, the newer home page',
    refused: 'no authorize code: message and notice page',
    nobody: 'the backend does not know the code: message and notice page',
    stranger: 'no account for the telephone number: message and notice page',
    broken: 'a user record without a user: only a message',
    offline: 'no answer from the backend: only a message',
    nokit: 'the kit can\'t be loaded: message and notice page',
  },
  dvr: {
    member: 'signed in through the identity kit',
    'member&accessToken=member': 'signed in with a token from the address',
    'trial&accessToken=trial': 'signed in with the trial token',
    setup: 'a kit can\'t be set up: reported, then signed in all the same',
    login: 'the identity kit can\'t sign in: reported on the login page',
    nobody: 'the backend does not know the token: only a message',
    'nobody&accessToken=nobody': 'the same with a token from the address: reported on the login page',
    'stranger&accessToken=stranger': 'no account: reported on the login page',
    'offline&accessToken=member': 'no answer from the backend: reported on the login page',
    nokit: 'a kit can\'t be loaded: login page',
  },
  snv: {
    member: 'signed in with the shared account',
    stranger: 'the shared account is refused: reported on the login page',
    offline: 'no answer from the backend: only a message',
    nokit: 'the kit can\'t be loaded: login page',
  },
  mrc: {
    member: 'signed in',
    refused: 'no token: reported on the login page',
    nobody: 'the backend does not know the token: reported on the login page',
    stranger: 'no account: reported on the login page',
    offline: 'no answer from the backend: only a message',
    nokit: 'the kit can\'t be loaded: login page',
  },
}
