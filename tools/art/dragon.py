"""The mascot: a small dragon that looks over an edge. One body, five moods.

The picture's lower border is the edge it holds on to.
"""
from pen import Page, blob, disc, star

EDGE = '#06424c'


def mirrored(page, draw):
    for t in ('', 'translate(256,0) scale(-1,1)'):
        draw(t)


def wing(page, lift, size=1.0):
    def draw(t):
        t += f' translate(70,150) rotate({lift}) scale({size}) translate(-70,-150)'
        skin = 'M74 176 C40 150 20 110 6 62 C26 74 40 74 52 66 C58 84 72 90 86 86 C86 110 92 140 104 160 Z'
        page.path(skin, page.lin(10, 60, 100, 170, '#ffb0e8', (0.5, '#d860d0'), '#7a249c'), '#3e0c58', 6, t=t)
        page.path('M74 170 C50 140 32 108 10 66 M80 160 C70 130 60 100 52 70', stroke='#7a249c', sw=5, t=t)

    mirrored(page, draw)


def body(page):
    page.path(
        blob([(128, 140), (176, 168), (190, 220), (184, 262), (72, 262), (66, 220), (80, 168)]),
        page.lin(70, 150, 180, 260, '#7af0d4', (0.5, '#2fc4b0'), '#0e7d80'),
        EDGE,
        6,
    )
    page.path(
        blob([(128, 170), (158, 190), (164, 262), (92, 262), (98, 190)]),
        page.lin(0, 170, 0, 256, '#fff6cc', '#ffd890'),
    )
    for y in (206, 228, 248):
        page.path(f'M98 {y} Q128 {y + 9} 158 {y}', stroke='#e8a85c', sw=4)


def paw(page, x, y, turn=0):
    t = f'rotate({turn} {x} {y})'
    page.path(
        disc(x, y, 24, 19),
        page.lin(x - 20, y - 18, x + 16, y + 18, '#8af6dc', '#2fc4b0', '#13908c'),
        EDGE,
        6,
        t=t,
    )
    for dx in (-13, 0, 13):
        page.path(
            f'M{x + dx - 5} {y + 12} Q{x + dx} {y + 25} {x + dx + 5} {y + 12} Z', '#fff6dc', EDGE, 3, t=t
        )


def feet(page):
    """For the moods in which its paws are busy: it sits."""
    paw(page, 72, 234)
    paw(page, 184, 234)


def head(page, t=''):
    def horn(m):
        page.path(
            'M84 48 C70 36 62 18 66 0 C82 6 100 20 108 38 Z',
            page.lin(64, 0, 104, 44, '#fff6c8', '#ffc94a', '#c9811a'),
            '#6b3a06',
            6,
            t=t + m,
        )
        page.path('M72 18 L84 12 M78 32 L94 23', stroke='#c9811a', sw=4, t=t + m)
        page.path(
            'M50 92 C28 84 14 88 4 98 C14 104 12 116 18 122 C30 118 40 122 52 122 Z',
            page.lin(6, 84, 52, 124, '#ffb0e8', '#c850c4'),
            '#3e0c58',
            6,
            t=t + m,
        )

    mirrored(page, horn)
    skull = blob(
        [
            (128, 26),
            (182, 42),
            (210, 92),
            (204, 136),
            (172, 164),
            (128, 172),
            (84, 164),
            (52, 136),
            (46, 92),
            (74, 42),
        ]
    )
    page.path(skull, page.lin(70, 20, 190, 180, '#b4fff0', (0.4, '#3fd8c0'), '#12908e'), EDGE, 7, t=t)
    page.path(
        disc(96, 52, 34, 15), page.rad(96, 52, 34, '#ffffff@0.75', '#ffffff@0'), t=t + ' rotate(-22 96 52)'
    )
    for x, y in ((128, 38), (116, 50), (140, 50)):
        page.path(disc(x, y, 5), '#12908e', o=0.5, t=t)
    page.path(
        blob([(128, 118), (166, 124), (178, 144), (160, 164), (128, 170), (96, 164), (78, 144), (90, 124)]),
        page.lin(0, 116, 0, 172, '#fffbe4', '#ffe0a4'),
        t=t,
    )
    for x in (116, 140):
        page.path(disc(x, 129, 4, 3), '#a8683c', t=t)


def eye(page, x, t='', look=(0, 0), size=1.0):
    y = 94
    page.path(disc(x, y, 21 * size, 25 * size), '#ffffff', EDGE, 5, t=t)
    pupil(page, x + look[0], y + look[1], t, size)


def pupil(page, px, py, t='', size=1.0):
    page.path(disc(px, py, 14 * size, 18 * size), page.lin(0, py - 18, 0, py + 18, '#2a1560', '#7a4fe0'), t=t)
    page.path(disc(px - 5, py - 8, 6.5), '#ffffff', t=t)
    page.path(disc(px + 5, py + 8, 3.5), '#ffffff', o=0.8, t=t)


def blush(page, t='', o=0.85):
    for x in (66, 190):
        page.path(disc(x, 122, 16, 10), '#ff9db4', o=o, t=t)


def stroke(page, d, t='', sw=6, colour=EDGE):
    page.path(d, stroke=colour, sw=sw, t=t)


def cloud(page):
    """Its seat, on a page that is 296 high."""
    places = ((40, 262, 30, 22), (82, 262, 36, 27), (134, 265, 40, 26), (184, 261, 34, 26), (220, 264, 26, 19))
    for puff in places:
        page.path(disc(*puff), '#1d0f4a', '#1d0f4a', 8)
    for puff in places:
        page.path(disc(*puff), page.lin(0, 236, 0, 292, '#ffffff', (0.5, '#f0e8ff'), '#b9a4f0'))


def idle():
    page = Page(256, 256)
    t = 'translate(0,9)'
    wing(page, 0)
    body(page)
    head(page, t)
    blush(page, t)
    eye(page, 92, t, look=(3, 2))
    eye(page, 164, t, look=(-3, 2))
    stroke(page, 'M108 143 Q128 160 148 143', t)
    paw(page, 66, 234)
    paw(page, 190, 234)
    return page


def doze():
    page = Page(256, 256)
    t = 'translate(0,38) rotate(6 128 130)'
    wing(page, -16, 0.78)
    body(page)
    head(page, t)
    blush(page, t)
    for x in (92, 164):
        stroke(page, f'M{x - 19} 96 Q{x} 112 {x + 19} 96', t, 7)
    stroke(page, 'M118 146 Q128 153 138 146', t)
    paw(page, 50, 238)
    paw(page, 206, 238)
    for x, y, s in ((196, 40, 1.0), (222, 14, 0.66)):
        d = 'M0 0 H22 L0 26 H22'
        page.path(d, stroke='#1d0f4a', sw=15, t=f'translate({x},{y}) scale({s})')
        page.path(d, stroke='#ffffff', sw=7, t=f'translate({x},{y}) scale({s})')
    return page


def cheer():
    page = Page(256, 256)
    t = 'translate(0,9)'
    wing(page, 14)
    body(page)

    def arm(m):
        page.path('M74 196 C50 190 34 172 30 150', stroke=EDGE, sw=38, t=m)
        page.path('M74 196 C50 190 34 172 30 150', stroke='#2fc4b0', sw=26, t=m)

    mirrored(page, arm)
    feet(page)
    head(page, t)
    blush(page, t)
    for x in (92, 164):
        stroke(page, f'M{x - 20} 104 Q{x} 72 {x + 20} 104', t, 8)
    page.path('M102 140 Q128 146 154 140 Q152 172 128 174 Q104 172 102 140 Z', '#7a1238', EDGE, 5, t=t)
    page.path('M112 164 Q128 150 144 164 Q136 173 128 173 Q120 173 112 164 Z', '#ff7a9a', t=t)
    paw(page, 28, 146, 160)
    paw(page, 228, 146, 200)
    for x, y, r in ((28, 34, 15), (232, 40, 13), (206, 12, 9)):
        page.path(star(x, y, r, r * 0.45, 5, r=2), '#ffd24a', '#7a4300', 4)
    return page


def fret():
    page = Page(256, 256)
    t = 'translate(0,9)'
    wing(page, -8, 0.88)
    body(page)
    head(page, t)
    eye(page, 92, t, look=(0, -5), size=1.08)
    eye(page, 164, t, look=(0, -5), size=1.08)
    stroke(page, 'M72 66 Q84 54 106 54', t, 7)
    stroke(page, 'M184 66 Q172 54 150 54', t, 7)
    stroke(page, 'M104 150 Q112 140 120 150 T136 150 T152 150', t)
    feet(page)
    paw(page, 98, 186, 20)
    paw(page, 158, 186, -20)
    page.path(
        'M206 30 C220 50 226 60 222 70 A16 16 0 0 1 192 66 C192 56 200 46 206 30 Z',
        page.lin(192, 30, 224, 80, '#ffffff', '#7ad8ff', '#2f9bff'),
        '#0a2f9c',
        5,
    )
    return page


def slump():
    page = Page(256, 256)
    t = 'translate(0,66)'
    wing(page, -30, 0.68)
    body(page)
    head(page, t)
    eye(page, 92, t, look=(2, 7))
    eye(page, 164, t, look=(-2, 7))
    skin = page.lin(
        70, 20, 190, 180, '#b4fff0', (0.4, '#3fd8c0'), '#12908e'
    )  # the skull's own, so that no lid shows
    page.path('M64 94 C66 62 100 52 118 74 Q94 80 64 94 Z', skin, t=t)
    page.path('M192 94 C190 62 156 52 138 74 Q162 80 192 94 Z', skin, t=t)
    stroke(page, 'M69 92 Q92 80 116 75', t)
    stroke(page, 'M187 92 Q164 80 140 75', t)
    stroke(page, 'M110 152 Q128 138 146 152', t)
    page.path(
        'M64 116 C72 128 74 134 71 139 A9 9 0 0 1 55 137 C55 131 60 125 64 116 Z',
        '#9ae4ff',
        '#0a5c9c',
        4,
        t=t,
    )
    paw(page, 34, 238)
    paw(page, 222, 238)
    return page


MOODS = (doze, idle, cheer, fret, slump)


def make():
    for mood in MOODS:
        mood().save(f'ui/dragon_{mood.__name__}')
