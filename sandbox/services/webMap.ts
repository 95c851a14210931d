import { Hono } from 'hono'

/** As much of the map service's script as the map page uses: a grey ground, and a pin with the place's name. */
const script = `
window.BMap = {
  Map: function (id) {
    const ground = document.getElementById(id)
    ground.style.cssText = 'position:relative;background:#dfe6ef;background-image:linear-gradient(#fff 2px,transparent 0),linear-gradient(90deg,#fff 2px,transparent 0);background-size:64px 64px'
    this.centerAndZoom = (point, zoom) => (ground.dataset.view = [point.lng, point.lat, zoom].join())
    this.enableScrollWheelZoom = () => {}
    this.addOverlay = ({ point }) => {
      ground.innerHTML = '<b style="position:absolute;top:40%;width:100%;text-align:center"></b>'
      ground.firstChild.textContent = '● ' + point.name
    }
  },
  Point: function (lng, lat) { Object.assign(this, { lng, lat }) },
  Marker: function (point) { this.point = point },
  Geocoder: function () {
    this.getPoint = (name, answer, city) =>
      setTimeout(() => answer(/[省市区县路]/.test(name) ? { lng: 121.44, lat: 31.41, name, city } : null), 200)
  },
}`

/** The map for web pages, and the map site's search. */
export const webMap = () =>
  new Hono()
    .get('/api', (c) => c.body(script, 200, { 'Content-Type': 'text/javascript; charset=utf-8' }))
    .get('/mobile/*', (c) => c.text(`搜索：${decodeURIComponent(c.req.path).split('wd=')[1]}`))
