export { version as appVersion } from '../../package.json'

/**
 * Vite puts the value in while building, so it is fixed for the running app.
 */
export const buildNumber: string = import.meta.env.VITE_BUILD_NUMBER
