/**
 * Whether what only a phone or another company can do is played: by `npm start` and for the journeys. Any other build is for
 * phones, whatever it calls its mode.
 */
export const isPlayed = import.meta.env.DEV || import.meta.env.MODE === 'test'
