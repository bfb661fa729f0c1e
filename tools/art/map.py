"""The map: its three lands (see lands/), the level nodes, and what lies on its bars.

assets/sprites/map/places.json tells the game where things lie on each land, in the picture's units.
"""
import json
import math
import os

from lands import coast, kit, peaks, valley
from lands.view import PICTURE, WING, wings
from pen import OUT, RAMPS, Page, box, disc, poly, soft, star

LANDS = [valley, coast, peaks]


def node(state, hard=False, padlock=True):
    page = Page()
    rim = {
        'open': RAMPS['gold'],
        'current': ('#ffffff', '#fff2b8', '#ffc94a', '#6b3a06'),
        'locked': RAMPS['stone'],
    }[state]
    face = {
        'open': RAMPS['red'] if hard else RAMPS['violet'],
        'current': RAMPS['red'] if hard else RAMPS['pink'],
        'locked': ('#a05c78', '#74405c', '#4a2440', '#22101c')
        if hard
        else ('#8a80b0', '#635a8c', '#403868', '#1c1636'),
    }[state]
    if state == 'current':
        page.path(disc(64, 66, 64), page.rad(64, 66, 64, '#fff2a0', (0.75, '#ffe27a@0.7'), '#ffe27a@0'))
    if hard:  # horns say it before the colour does
        for t in ('', 'translate(128,0) scale(-1,1)'):
            page.path(
                'M34 40 C16 34 8 18 12 2 C24 14 40 14 54 24 Z',
                page.lin(10, 2, 50, 40, *rim[:3]),
                rim[3],
                5,
                t=t,
            )
    page.path(disc(64, 78, 50, 42), '#0b0628', o=0.45)
    page.path(disc(64, 74, 52, 46), page.lin(0, 40, 0, 120, rim[1], rim[2]), rim[3], 5)
    page.path(disc(64, 64, 52, 46), page.lin(20, 20, 100, 110, *rim[:3]), rim[3], 4)
    page.path(disc(64, 64, 41, 35), page.lin(0, 28, 0, 100, face[0], (0.4, face[1]), face[2]), face[3], 4)
    page.path(disc(64, 44, 27, 11), '#ffffff', o=0.4 if state != 'locked' else 0.2)
    if state == 'locked' and padlock:
        page.path('M54 64 V55 A10 10 0 0 1 74 55 V64', stroke='#1c1636', sw=14)
        page.path('M54 64 V55 A10 10 0 0 1 74 55 V64', stroke='#d9dbe8', sw=6)
        page.path(box(46, 61, 36, 27, 7), page.lin(0, 61, 0, 88, '#f0f0fa', '#9a9db8'), '#1c1636', 4)
        page.path(disc(64, 74, 4.5), '#1c1636')
    return page


def pin():
    """Holds the player's picture over the current level; its tip is at (64, 124)."""
    page = Page()
    d = 'M64 124 C52 104 14 88 14 54 A50 50 0 0 1 114 54 C114 88 76 104 64 124 Z'
    page.solid(d, 'gold', (20, 0, 100, 110), 6)
    page.path(disc(64, 54, 37), page.lin(0, 17, 0, 91, '#ffffff', '#d6c8ff'), '#6b3a06', 4)
    return page


def chest(open_chest=False):
    page = Page()
    low = soft([(12, 62), (116, 62), (110, 116), (18, 116)], 8)
    page.shadow(low)
    if open_chest:
        page.path(disc(64, 58, 62), page.rad(64, 58, 62, '#fff6b0', (0.5, '#ffe27a@0.6'), '#ffe27a@0'))
        page.path(
            'M14 44 C14 10 114 10 114 44 L106 60 H22 Z',
            page.lin(0, 14, 0, 60, '#6a3a1a', '#3a1c0a'),
            '#2e1706',
            5,
        )
        for x, y, s in ((42, 52, 18), (86, 52, 18), (64, 42, 24)):
            page.path(
                star(x, y, s, s * 0.48, 5, r=3),
                page.lin(0, y - s, 0, y + s, '#fff6b0', '#ffb020'),
                '#7a4300',
                4,
            )
    page.path(low, page.lin(12, 56, 116, 120, *RAMPS['wood'][:3]), RAMPS['wood'][3], 6)
    if not open_chest:
        page.path(
            'M10 66 V50 C10 12 118 12 118 50 V66 Z',
            page.lin(10, 16, 118, 70, *RAMPS['wood'][:3]),
            RAMPS['wood'][3],
            6,
        )
        for x in (28, 92):
            page.path(box(x - 4, 24, 16, 42, 2), page.lin(0, 24, 0, 66, *RAMPS['gold'][:3]), '#4a2606', 4)
    for x in (28, 92):
        page.path(box(x - 4, 66, 16, 49, 2), page.lin(0, 66, 0, 116, '#ffc94a', '#b06a10'), '#4a2606', 4)
    page.path(box(9, 58, 110, 13, 5), page.lin(0, 58, 0, 71, '#fff2b8', '#ffc94a', '#c9811a'), '#4a2606', 5)
    page.path(star(64, 70, 20, 10, 5, r=3), page.lin(0, 50, 0, 90, '#fffbe0', '#ffc02a'), '#4a2606', 5)
    return page


def key():
    page = Page()
    t = 'rotate(-40 64 64)'
    d = disc(32, 64, 26) + ' ' + disc(32, 64, 11)
    bar = soft(
        [
            (54, 56),
            (120, 56),
            (120, 88),
            (106, 88),
            (106, 74),
            (94, 74),
            (94, 84),
            (80, 84),
            (80, 72),
            (54, 72),
        ],
        3,
    )
    for part in (d, bar):
        page.path(part, '#4a2606', '#4a2606', 12, t=t, rule='evenodd')
    for part in (bar, d):
        page.path(part, page.lin(10, 40, 110, 90, *RAMPS['gold'][:3]), t=t, rule='evenodd')
    page.path('M14 56 A20 20 0 0 1 34 44', stroke='#ffffff', sw=5, so=0.8, t=t)
    return page


def plate(rim):
    """Carries a time or a number."""
    page = Page(96, 48)
    page.path(box(3, 3, 90, 42, 21), page.lin(0, 3, 0, 45, '#2a1a62', '#150a38'), '#0f0730', 6)
    page.path(box(3, 3, 90, 42, 21), stroke=rim, sw=3)
    return page


def add():
    page = Page()
    page.solid(disc(64, 62, 56), 'green', sw=7)
    page.path(disc(64, 34, 32, 14), '#ffffff', o=0.35)
    page.stroke('M64 36 V88 M38 62 H90', '#ffffff', 15, under=RAMPS['green'][3])
    return page


def wheel():
    page = Page()
    page.solid(disc(64, 66, 56), 'gold', sw=6)
    rim = [(64 + 46 * math.cos(a), 66 + 46 * math.sin(a)) for a in (math.tau * (i + 0.5) / 8 for i in range(9))]
    for i, ((ax, ay), (bx, by)) in enumerate(zip(rim, rim[1:])):
        colour = RAMPS[('blue', 'pink', 'green', 'red')[i % 4]][1]
        page.path(f'M64 66 L{ax:.1f} {ay:.1f} A46 46 0 0 1 {bx:.1f} {by:.1f} Z', colour, '#fff6d8', 3)
    page.solid(disc(64, 66, 11), 'gold', (54, 56, 74, 76), 4, shadow=False)
    page.solid(poly((50, 4), (78, 4), (64, 32)), 'white', (50, 4, 78, 32), 5, shadow=False)
    return page


def cloud():
    page = Page(400, 150)
    d = 'M6 96 A44 40 0 0 1 62 60 A62 56 0 0 1 166 36 A60 54 0 0 1 272 50 A46 42 0 0 1 346 76 A38 34 0 0 1 394 106 Q384 146 200 146 T6 96 Z'
    page.path(d, page.lin(0, 6, 0, 146, '#fff0f0', (0.4, '#e8c0ec'), (0.7, '#c09ce4@0.75'), '#a888dc@0'))
    return page


def write(name, text):
    with open(os.path.join(OUT, 'map', name), 'w') as out:
        out.write(text)


def make():
    for wing, left in (('', 0), *wings()):
        kit.view.look(left, WING if wing else PICTURE)
        for number, land in enumerate(LANDS, 1):
            write(f'land_{number}{wing}.svg', land.land())
        if not wing.endswith('2'):
            write(f'clouds_below{wing}.svg', kit.sea_of_clouds(960, 120))
            write(f'clouds_above{wing}.svg', kit.sea_of_clouds(800, 680))
    kit.view.look()
    places = [{'nodes': land.LEVELS, 'hard': land.HARD_LEVELS, 'clouds': land.CLOUDS} for land in LANDS]
    write('places.json', '[' + ',\n '.join(map(json.dumps, places)) + ']\n')
    for state in ('open', 'current', 'locked'):
        node(state).save(f'map/node_{state}')
        node(state, True).save(f'map/node_{state}_hard')
    plate('#ffc94a').save('map/plate')
    plate('#8a80b0').save('map/plate_dim')
    chest().save('map/star_chest')
    chest(True).save('map/star_chest_open')
    for draw in (pin, key, add, wheel, cloud):
        draw().save(f'map/{draw.__name__}')
