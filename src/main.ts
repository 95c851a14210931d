import './builtIns'
import { createApp } from 'vue'
import App from './App.vue'
import { start } from './start'
import './pages/home/home.vue' // part of the first download: the entry page needs no second one
import './styles/theme.css'

// The frame drawn by index.html stays until the entry page can take its place.
void start().then(() => createApp(App).mount('#app'))
