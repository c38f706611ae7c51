// The wallet of a phone's native shell, in small: it takes a card in after the bank's code 4821, and pays when a terminal would.
// Cards that end in 0000 are refused. It keeps what a wallet shows of a card, never its number.
{
  const after = seconds => new Promise(done => setTimeout(done, seconds * 1000))
  // Who listens last is told, once.
  const listening = {}
  // Each call gives a new promise, for the next telling alone. A promise settles once, so whoever
  // wants to hear the event again has to register again. A second registration before that takes
  // the place of the first, whose promise then stays open.
  const listen = event => () =>
    new Promise(tell => {
      listening[event] = tell
    })
  // Without a listener the event is lost: nothing is kept for one who registers later.
  const tell = (event, data) => listening[event]?.(data)
  const kept = JSON.parse(localStorage.getItem('development-wallet') ?? '{"cards":[],"preferred":""}')
  // Merges into `kept` itself, so later reads see the change at once, and keys left out stay as
  // they are: `{ preferred }` leaves the cards alone.
  const keep = change => {
    localStorage.setItem('development-wallet', JSON.stringify(Object.assign(kept, change)))
  }
  const done = async () => {
    await after(0.2)
    return { state: 'OK' }
  }
  const terms = '<h3>Condições de utilização</h3><p>O cartão fica neste telemóvel, só para si. Se o perder, ligue ao seu banco.</p>'
  // The card between its number and the right code. It lives in memory alone, so a reload loses it
  // and a new number replaces it.
  let coming

  const activate = () => {
    const card = { ...coming, state: 'ACTIVE' }
    // Leaving out the same id first keeps one entry for a card, also when the right code comes
    // twice.
    keep({ cards: [...kept.cards.filter(({ id }) => id !== card.id), card] })
    setTimeout(tell, 800, 'replenished', card)
  }

  const operations = {
    initialize: done,
    register: done,
    updateDeviceInfo: done,
    async initializeDigitizationWithPan(pan, month, year) {
      await after(0.5)
      if (pan.endsWith('0000')) throw new Error('Card not eligible')
      // Month 09 and year 27 give `09-2027`. Of the number, only the last four digits go into the
      // card.
      coming = {
        id: `wallet-${Date.now()}`,
        state: 'INACTIVE',
        productConfig: { productName: 'NFC' },
        tokenInfo: { accountPanSuffix: pan.slice(-4), tokenExpiry: `${month}-20${year}` },
      }
      return {
        state: 'OK',
        data: {
          eligibilityReceipt: { value: 'receipt', validForMinutes: 10 },
          isSecurityCodeApplicable: true,
          termsAndConditionsAssetId: 'terms',
        },
      }
    },
    // `btoa` takes one byte per character, so the text is turned into UTF-8 first: õ becomes the
    // two bytes 195 and 181, and the reader has to decode them as UTF-8.
    getAsset: async () => ({ state: 'OK', data: [{ data: btoa(String.fromCharCode(...new TextEncoder().encode(terms))) }] }),
    // Needs the card from `initializeDigitizationWithPan`: without it, reading `coming.id` throws
    // and the caller's failure is called.
    async completeDigitization() {
      await after(0.5)
      tell('cardStateChanged', { decision: 'REQUIRE_ADDITIONAL_AUTHENTICATION', cardId: coming.id, authenticationMethodId: 'text' })
      return {
        state: 'OK',
        data: { id: coming.id, digitizationAuthenticationMethods: [{ id: 'text', type: 'TEXT_TO_CARDHOLDER_NUMBER', value: '•••' }] },
      }
    },
    initializeAdditionalAuthenticationForDigitization: done,
    async completeAdditionalAuthenticationForDigitization(_, code) {
      await after(0.3)
      if (code !== '4821') throw new Error('Wrong code')
      activate()
    },
    getCards: async () => ({ state: 'OK', data: kept.cards }),
    // A preferred id whose card was deleted finds nothing and gives way to the first card. With no
    // cards at all, `data` is undefined.
    getDefaultCardForContactlessPayments: async () => ({
      state: 'OK',
      data: kept.cards.find(({ id }) => id === kept.preferred) ?? kept.cards[0],
    }),
    setAsDefaultForContactlessPayments: async preferred => keep({ preferred }),
    deleteMeaCard: async card => keep({ cards: kept.cards.filter(({ id }) => id !== card) }),
    deleteAllData: async () => keep({ cards: [], preferred: '' }),
    replenishPaymentTokens: done,
    async selectForContactlessPayment(cardId) {
      setTimeout(tell, 3000, 'transaction', { cardId, isApproved: true })
    },
    requestCardholderAuthentication: done,
    authenticateWithDeviceUnlock: done,
    RnsOnMessageReceived: done,
    RnsParseTransactionMessage: done,
    setCardReplenishListener: listen('replenished'),
    setCardProvisionListener: listen('provisioned'),
    setDigitizedCardStateChangeListener: listen('cardStateChanged'),
    setAuthenticationListener: listen('authentication'),
    registerTransactionReceiver: listen('transaction'),
  }

  // Callers of the wallet pass success and failure first and get no promise back: the error `Wrong
  // code`, for one, arrives as the argument of failure.
  globalThis.velmoraShell = {
    device: { Manufacturer: 'Velmora', Model: 'Development', Platform: 'Android', Version: '15', DeviceId: 'development' },
    onPushReceived: () => () => {},
    wallet: Object.fromEntries(
      Object.entries(operations).map(([name, operate]) => [
        name,
        (success, failure, ...given) => void operate(...given).then(success, failure),
      ]),
    ),
  }
}
