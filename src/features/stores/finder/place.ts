/** The street and the town: nobody looks for a store by its postal code. */
export const withoutPostalCode = (address: string) => address.replace(/\d{4}-\d{3} /, '')
