import { spawnSync } from 'node:child_process'
import { readFileSync, writeFileSync } from 'node:fs'

/** Ends with one line for the person at the keyboard. */
export function stop(line) {
  console.error(line)
  process.exit(1)
}

const read = file => { try { return readFileSync(file, 'utf8') } catch { return '' } }

/** Installs the packages, unless they were installed from this very list. */
export function install() {
  const list = read('package-lock.json')
  const installed = 'node_modules/.installed-list'
  if (read(installed) === list) return
  console.error('Installing packages ...')
  const npm = process.env.npm_execpath ? [process.execPath, process.env.npm_execpath] : ['npm']
  const options = ['install', '--no-save', '--include=dev', '--no-audit', '--no-fund', '--loglevel=error', '--fetch-retry-mintimeout=1000', '--fetch-retry-maxtimeout=3000']
  const { status, stderr } = spawnSync(npm[0], [...npm.slice(1), ...options], { encoding: 'utf8' })
  if (status !== 0) stop(`The packages could not be installed: ${reason(stderr ?? '')}`)
  writeFileSync(installed, list)
}

function reason(output) {
  if (/ENOTFOUND|EAI_AGAIN|ECONNREFUSED|ECONNRESET|ETIMEDOUT|ENETUNREACH/.test(output)) return 'the package registry does not answer. Is there a network?'
  if (/EACCES|EPERM|EROFS/.test(output)) return `no right to write in ${process.cwd()}.`
  if (/ENOSPC/.test(output)) return 'the disk is full.'
  return output.trim().split('\n').at(0) || 'npm did not run.'
}
