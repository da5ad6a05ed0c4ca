import { createApp } from 'vue'
import '@/app/style.css'
import ReaderPage from './ReaderPage.vue'

/** A web page of its own, which shows the PDF at the address `file`. */
createApp(ReaderPage, { file: new URLSearchParams(location.search).get('file') ?? '' }).mount('#reader')
