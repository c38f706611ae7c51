import { spawn } from 'node:child_process'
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
export async function install() {
  const isMissing = ([place, { version, optional }]) => place && !optional && read(`${place}/package.json`).version !== version
  const isWhole = existsSync(noted)
  if (isWhole && !Object.entries(read('package-lock.json').packages ?? {}).some(isMissing)) return
  // Where npm was cut off, half a package looks like a whole one. And what it has noted there may not be what is there.
  rmSync(isWhole ? noted : 'node_modules', { recursive: true, force: true })
  console.error('Installing packages ...')
  const [command, ...script] = process.env.npm_execpath ? [process.execPath, process.env.npm_execpath] : ['npm']
  const options = ['--no-save', '--include=dev', '--no-audit', '--no-fund', '--loglevel=error']
  const patience = ['--fetch-retries=1', '--fetch-retry-mintimeout=1000']
  const npm = spawn(command, [...script, 'install', ...options, ...patience], { stdio: ['ignore', 'ignore', 'pipe'] })
  let output = '',
    isStopped = false
  npm.stderr.setEncoding('utf8').on('data', text => {
    output += text
  })
  // npm then takes back what it has begun. The next command would find half of it.
  const wait = () => {
    if (!isStopped) console.error('Stopping: this takes a moment ...')
    isStopped = true
  }
  // The keyboard's reaches npm too.
  process.on('SIGINT', wait).on('SIGTERM', () => (wait(), npm.kill()))
  const status = await new Promise(done => npm.on('close', done).on('error', ({ message }) => done((output = message))))
  if (isStopped) process.exit(130)
  process.removeAllListeners('SIGINT').removeAllListeners('SIGTERM')
  if (status !== 0) stop(`The packages could not be installed: ${reason(output)}`)
}

function reason(output) {
  if (/ENOTFOUND|EAI_AGAIN|ECONNREFUSED|ECONNRESET|ETIMEDOUT|ENETUNREACH/.test(output))
    return 'the package registry does not answer. Is there a network?'
  if (/EACCES|EPERM|EROFS/.test(output)) return `no right to write in ${process.cwd()}.`
  if (/ENOSPC/.test(output)) return 'the disk is full.'
  return output.trim() || 'npm did not run.'
}
