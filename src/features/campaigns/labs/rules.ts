/** How long a code stays on the screen. A browser's timer holds no more than 31 bits, and fires at once beyond. */
export const shownFor = (QRCodeExpiresIn_Ms: number) => (QRCodeExpiresIn_Ms > 0 ? Math.min(QRCodeExpiresIn_Ms, 2 ** 31 - 1) : 1000)
