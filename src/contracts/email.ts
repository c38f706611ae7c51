const name = String.raw`[^<>()[\]\\.,;:"@\s]+`
const address = new RegExp(String.raw`^(${name}(\.${name})*|"[^"\r\n]+")@(\[\d{1,3}(\.\d{1,3}){3}\]|([a-z\d-]+\.)+[a-z]{2,})$`, 'i')

/** One address, and nothing that could add another one or a line to the head of a letter. */
export const isEmail = (text: string) => address.test(text)
