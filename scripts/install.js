import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync, rmSync } from 'node:fs'

/** Ends with one line for the person at the keyboard. */
export function stop(line) {
  console.error(line)
  process.exit(1)
}

const read = file => {
  try {
    return JSON.parse(readFileSync(file, 'utf8'))
  } catch {
    return {}
  }
}

/** What npm writes once everything is there. */
const noted = 'node_modules/.package-lock.json'

/** Installs the packages, where one is missing or of another version than the list says. */
export function install() {
  const isMissing = ([place, { version, optional }]) => place && !optional && read(`${place}/package.json`).version !== version
  const isWhole = existsSync(noted)
  if (isWhole && !Object.entries(read('package-lock.json').packages ?? {}).some(isMissing)) return
  // Where npm was cut off, half a package looks like a whole one. And what it has noted there may not be what is there.
  rmSync(isWhole ? noted : 'node_modules', { recursive: true, force: true })
  console.error('Installing packages ...')
  const [command, ...script] = process.env.npm_execpath ? [process.execPath, process.env.npm_execpath] : ['npm']
  const options = ['--no-save', '--include=dev', '--no-audit', '--no-fund', '--loglevel=error', '--fetch-retries=1']
  const { status } = spawnSync(command, [...script, 'install', ...options], { stdio: ['ignore', 'ignore', 'inherit'] })
  if (status !== 0) stop('The packages could not be installed.')
}
