/*
 * Draws a page whose own scripts do their work in the browser: the first takes the address from
 * the query and sets the link, the next loads the map library, and the last looks the address up
 * and puts a marker on it. Hosts and key are written into the markup when the page is drawn.
 */
import { staticPages } from './staticPages.ts'

/** A map with one address on it, which comes as `addr`. The link to the way there works before the map has come. */
export const mapPage = (settings: { [name: string]: string }) =>
  staticPages('map-page', { '/static/map': () => draw(settings) })

/**
 * The inline scripts run in order and share the top-level `address`, so the one that reads it has
 * to stay first. Without the library `window.BMap` is undefined, and the note changes.
 */
const draw = (settings: { [name: string]: string }) => ({
  title: '地图',
  style: `
html, body, #map { height: 100%; }
#note { position: absolute; top: 30vh; width: 100%; color: var(--text-soft); text-align: center; }
#way { position: fixed; bottom: calc(16px + var(--safe-bottom)); left: 10%; z-index: 1; width: 80%;
  border-radius: var(--round-control); color: #fff; background: var(--primary); line-height: 48px; text-align: center;
  text-decoration: none; }`,
  body: `
<p id="note">正在打开地图…</p>
<div id="map"></div>
<a id="way" target="_blank" rel="noopener">查看路线</a>
<script>
  const [, address = ''] = [...new URLSearchParams(location.search)].find(([name]) => /^addr$/i.test(name)) || []
  const way = 'mobile/webapp/search/search/qt=s&wd=' + encodeURIComponent(address) + '/?third_party=uri_api'
  document.getElementById('way').href = '${settings.APP_WEB_MAP_HOST}' + way
</script>
<script src="${settings.APP_WEB_MAP_SCRIPT}?v=2.0&ak=${settings.APP_WEB_MAP_KEY}"></script>
<script>
  function draw() {
    const map = new BMap.Map('map')
    map.centerAndZoom(new BMap.Point(116.331398, 39.897445), 12)
    map.enableScrollWheelZoom(true)
    const show = (point) => {
      if (!point) return alert('您选择地址没有解析到结果!')
      map.centerAndZoom(point, 30)
      map.addOverlay(new BMap.Marker(point))
    }
    new BMap.Geocoder().getPoint(address, show, '上海市')
  }
  if (window.BMap) draw()
  else document.getElementById('note').textContent = '地图没有打开，请检查网络'
</script>`,
})
