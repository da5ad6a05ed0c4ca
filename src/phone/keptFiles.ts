let opened: Promise<IDBDatabase> | undefined

/** Whoever asks next opens it anew: there may be room by then. An iPhone also closes it while the app isn't seen. */
const forget = () => (opened = undefined)

function open(): Promise<IDBDatabase> {
  return new Promise((done, fail) => {
    const request = indexedDB.open('shelf', 1)
    request.onupgradeneeded = () => request.result.createObjectStore('files')
    request.onsuccess = () => {
      request.result.onclose = forget
      done(request.result)
    }
    request.onerror = () => fail(request.error!)
  })
}

async function ask<T>(mode: IDBTransactionMode, act: (files: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  opened ??= open()
  opened.catch(forget)
  const database = await opened
  return new Promise((done, fail) => {
    const transaction = database.transaction('files', mode)
    const request = act(transaction.objectStore('files'))
    transaction.oncomplete = () => done(request.result)
    transaction.onabort = () => fail(transaction.error!)
  })
}

/** Large files that stay on the phone until the app removes them: clearing its cache leaves them alone. */
export const keptFiles = {
  async get(name: string): Promise<Blob | undefined> {
    const kept = await ask<Blob | ArrayBuffer | undefined>('readonly', files => files.get(name))
    return kept instanceof ArrayBuffer ? new Blob([kept]) : kept
  },
  async put(name: string, file: Blob): Promise<void> {
    const put = (what: Blob | ArrayBuffer) => ask('readwrite', files => files.put(what, name))
    // In a private tab iPhones keep bytes, but no files.
    await put(file).catch(async (error: unknown) => {
      if ((error as Error).name === 'QuotaExceededError') throw error
      await put(await file.arrayBuffer())
    })
  },
  remove: (name: string) => ask('readwrite', files => files.delete(name)),
  names: () => ask('readonly', files => files.getAllKeys()),
}
