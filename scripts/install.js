import { spawnSync } from 'node:child_process'
import { readFileSync, rmSync } from 'node:fs'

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

/** Installs the packages, where one is missing or of another version than the list says. */
export function install() {
  const missing = Object.entries(read('package-lock.json').packages ?? {}).filter(
    ([place, { version, optional }]) => place && !optional && read(`${place}/package.json`).version !== version,
  )
  if (missing.length === 0) return
  // What npm has noted there may not be what is there.
  rmSync('node_modules/.package-lock.json', { force: true })
  console.error('Installing packages ...')
  const npm = process.env.npm_execpath ? [process.execPath, process.env.npm_execpath] : ['npm']
  const options = [
    'install',
    '--no-save',
    '--include=dev',
    '--no-audit',
    '--no-fund',
    '--loglevel=error',
    '--fetch-retries=1',
    '--fetch-retry-mintimeout=1000',
  ]
  const { status, stderr } = spawnSync(npm[0], [...npm.slice(1), ...options], { encoding: 'utf8' })
  if (status !== 0) stop(`The packages could not be installed: ${reason(stderr ?? '')}`)
}

function reason(output) {
  if (/ENOTFOUND|EAI_AGAIN|ECONNREFUSED|ECONNRESET|ETIMEDOUT|ENETUNREACH/.test(output))
    return 'the package registry does not answer. Is there a network?'
  if (/EACCES|EPERM|EROFS/.test(output)) return `no right to write in ${process.cwd()}.`
  if (/ENOSPC/.test(output)) return 'the disk is full.'
  return output.trim().split('\n').at(0) || 'npm did not run.'
}
