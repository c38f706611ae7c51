// Every command comes in here. Old syntax on purpose: whatever Node there is can read it, and say what is wrong.
var version = process.versions.node.split('.')
if (version[0] < 20 || (version[0] === '20' && version[1] < 19)) {
  console.error('Velmora needs Node 20.19 or newer, and this is Node ' + process.versions.node + '. https://nodejs.org has newer ones.')
  process.exit(1)
}
void import('./install.js')
  .then(function (module) {
    return module.install()
  })
  .then(function () {
    return import('./' + process.argv[2] + '.js')
  })
