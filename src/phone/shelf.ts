let opened: Promise<IDBDatabase> | undefined

function open(): Promise<IDBDatabase> {
  return new Promise((done, fail) => {
    const request = indexedDB.open('shelf', 1)
    request.onupgradeneeded = () => request.result.createObjectStore('files')
    request.onsuccess = () => done(request.result)
    request.onerror = () => fail(request.error!)
  })
}

async function ask<T>(mode: IDBTransactionMode, act: (files: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  const database = await (opened ??= open())
  return new Promise((done, fail) => {
    const transaction = database.transaction('files', mode)
    const request = act(transaction.objectStore('files'))
    transaction.oncomplete = () => done(request.result)
    transaction.onabort = () => fail(transaction.error!)
  })
}

/** Large files that stay on the phone until the app removes them: clearing its cache leaves them alone. */
export const shelf = {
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
}
