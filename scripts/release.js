// Builds what goes live: the folder that it prints, and beside that the headers to serve it with, also as nginx takes them.
import { writeFileSync } from 'node:fs'
import { build } from './build.js'
import { stop } from './install.js'

/** What the app's files need inside a `server`: built ones, others, and the page at every address that is no file. */
function forNginx(headers) {
  const location = (place, files, sent, ...more) => {
    const lines = Object.entries(sent).map(header => `  add_header ${header[0]} "${header[1]}";`)
    return `location ${place} {\n${[...lines, ...more, `  try_files ${files} =404;`].join('\n')}\n}\n`
  }
  // nginx tells files apart by time and size. Where a deployment gives all of them one time, phones would never hear of a new version.
  const anew = ['  etag off;', '  if_modified_since off;']
  return [
    'gzip_static on;\n',
    location('^~ /assets/', '$uri', headers['/assets/*']),
    location('= /offline.js', '$uri', headers['/*'], ...anew),
    location('~ \\.\\w+$', '$uri', headers['/*']),
    location('/', '/index.html', headers['/*'], ...anew),
  ].join('\n')
}

process.env.NODE_ENV = 'production'
try {
  const folder = await build()
  const { appHeaders } = await import(`../${folder}/backend/headers.js`)
  const headers = appHeaders(`${folder}/app`)
  writeFileSync(`${folder}/headers.json`, JSON.stringify(headers, undefined, 2))
  writeFileSync(`${folder}/nginx.conf`, forNginx(headers))
  console.log(`${folder}/app`)
} catch ({ message }) {
  stop(`The app can't go live: ${message}`)
}
