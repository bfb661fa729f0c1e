"""What the switches show in place of the usual: a red dragon, polished and enamelled jewels. And the map's dragon."""
import dragon
import jewels
import specials
from pen import RAMPS, Page, disc, soft, star

EMBER = {
    dragon.EDGE: '#5c1606',
    '#b4fff0': '#ffe0b0',
    '#8af6dc': '#ffc890',
    '#7af0d4': '#ffb878',
    '#3fd8c0': '#ff8a48',
    '#2fc4b0': '#f4703a',
    '#13908c': '#c03c1c',
    '#12908e': '#c23a1a',
    '#0e7d80': '#a82e14',
    '#ffb0e8': '#fff0a0',
    '#d860d0': '#ffc030',
    '#c850c4': '#ffb020',
    '#7a249c': '#c87810',
    '#3e0c58': '#5a2c00',
}


def ember(page):
    """The same picture of the other dragon."""
    for teal, red in EMBER.items():
        page.defs = [each.replace(teal, red) for each in page.defs]
        page.body = [each.replace(teal, red) for each in page.body]
    return page


# The dragon of the map, in parts, so that it can look about and blink.


def watcher():
    page = Page(256, 296)
    t = 'translate(0,9)'
    dragon.wing(page, 6)
    dragon.body(page)
    dragon.head(page, t)
    dragon.blush(page, t)
    for x in (92, 164):
        page.path(disc(x, 94, 21, 25), '#ffffff', dragon.EDGE, 5, t=t)
    dragon.stroke(page, 'M108 143 Q128 160 148 143', t)
    dragon.cloud(page)
    dragon.paw(page, 70, 234)
    dragon.paw(page, 186, 234)
    return page


def pupil():
    page = Page(32, 40)
    dragon.pupil(page, 16, 20)
    return page


def lids():
    page = Page(128, 64)
    for x in (28, 100):
        page.path(disc(x, 32, 25, 29), '#3fd8c0')
        dragon.stroke(page, f'M{x - 19} 34 Q{x} 50 {x + 19} 34', sw=7)
    return page


# Jewels keep their shapes in every style: nobody needs to tell red from green.


def silhouette(colour, corner):
    return soft(jewels.CUTS[colour][0], corner)


def polished(colour):
    page = Page()
    light, middle, dark, edge = RAMPS[colour]
    body = silhouette(colour, 10)
    x, y = specials.heart_of(colour)
    page.shadow(body, edge, o=0.55)
    page.path(body, page.rad(x - 12, y - 16, 78, light, (0.4, middle), dark), edge, 5)
    specials.halo(page, x + 8, y + 24, 26, 13, f'{light}@0.7', f'{light}@0')
    page.shine(x - 13, y - 22, 16, 9, -40)
    return page


def enamelled(colour):
    page = Page()
    light, middle, _, edge = RAMPS[colour]
    body = silhouette(colour, 10)
    x, y = specials.heart_of(colour)
    page.shadow(body, edge, o=0.55)
    page.path(body, page.ramp(colour), edge, 5)
    page.path(soft(jewels.CUTS[colour][1], 8), middle, '#ffffff', 5, so=0.85)
    page.path(star(x, y, 19, 9, 5, r=3), page.lin(0, y - 19, 0, y + 19, '#ffffff', light))
    return page


def make():
    for mood in dragon.MOODS:
        ember(mood()).save(f'variants/ember_{mood.__name__}')
    for part in (watcher, pupil, lids):
        part().save(f'map/dragon_{part.__name__}')
    for part in (watcher, lids):
        ember(part()).save(f'variants/ember_{part.__name__}')
    for style in (polished, enamelled):
        for colour in ('blue', 'red', 'green', 'pink', 'yellow'):
            name = f'variants/{style.__name__}'
            jewels.plain(colour, style).save(f'{name}_{colour}')
            specials.line_special(colour, False, style).save(f'{name}_line_{colour}_lying')
            specials.line_special(colour, True, style).save(f'{name}_line_{colour}_standing')
            specials.bomb_special(colour, style).save(f'{name}_bomb_{colour}')
