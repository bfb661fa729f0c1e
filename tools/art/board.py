"""The ground under the pieces, the rim round any board's outline, and the evening sky behind it all.

Rim pieces are one cell large and centred on the border: an edge on the middle of a cell's side, a corner on a cell's
corner. Each fills the half cell round its centre. Unturned they belong to the right side and the upper right corner.
"""
import math
import random

from lands.view import save_wide
from pen import Page, blob, box, disc, line, poly, star

PANEL = '#24115a'
RIM = 17.5  # from a cell's edge to the middle of the golden rim


def tile(colour, light):
    page = Page()
    page.path(box(0, 0, 128, 128), PANEL)
    page.path(box(4, 4, 120, 120, 24), page.lin(0, 4, 0, 124, light, (0.4, colour), colour))
    return page


def rim(page, shape):
    """shape(e): the line, e units longer at both ends. What lies above reaches further, so that no seam shows."""
    for longer, colour, wide in (
        (1.5, '#150a38', 17),
        (4.5, '#c9811a', 10),
        (7.5, '#ffc94a', 7),
        (10.5, '#fff2b8', 2.5),
    ):
        page.path(shape(longer), stroke=colour, sw=wide, cap='butt')


def edge():
    page = Page()
    page.path(box(62, 30, RIM + 2, 68), PANEL)
    rim(page, lambda e: f'M{64 + RIM} {32 - e} V{96 + e}')
    return page


def corner_outer():
    page = Page()
    far = 32 + RIM
    page.path(f'M30 66 V{96 - far} H32 A{far} {far} 0 0 1 {32 + far} 96 V98 H62 V66 Z', PANEL)
    rim(page, lambda e: f'M{32 - e} {96 - far} H32 A{far} {far} 0 0 1 {32 + far} 96 V{96 + e}')
    return page


def corner_inner():
    page = Page()
    near = 32 - RIM
    page.path(f'M98 66 V{32 + near} H96 A{near} {near} 0 0 1 {96 - near} 32 V30 H62 V66 Z', PANEL)
    rim(page, lambda e: f'M{96 + e} {32 + near} H96 A{near} {near} 0 0 1 {96 - near} 32 V{32 - e}')
    return page


def passage():
    """A gap that pieces fall through."""
    page = Page()
    page.path(box(10, 0, 108, 128), '#150a38', o=0.4)
    for y in (24, 88):  # evenly, from tile to tile
        page.path(line((44, y), (64, y + 16), (84, y)), stroke='#8f74e0', sw=8, so=0.55)
    return page


def exit_arrow():
    page = Page()
    for y, o in ((16, 1), (56, 1)):
        d = poly((20, y), (40, y), (64, y + 22), (88, y), (108, y), (64, y + 46))
        page.path(d, '#0f3d14', '#0f3d14', 12)
    for y in (16, 56):
        d = poly((20, y), (40, y), (64, y + 22), (88, y), (108, y), (64, y + 46))
        page.path(d, page.lin(0, y, 0, y + 46, '#f4ffc4', '#9ee83c', '#46b52c'))
    return page


def crystal(page, x, y, height, lean, colours, width=0.34):
    """A jewel that grows out of a hill."""
    light, middle, dark = colours
    w = height * width
    t = f'translate({x},{y}) rotate({lean})'
    page.path(poly((-w / 2, 0), (-w / 2, -height * 0.72), (0, -height), (0, 0)), light, t=t)
    page.path(poly((w / 2, 0), (w / 2, -height * 0.72), (0, -height), (0, 0)), dark, t=t)
    page.path(
        poly((-w * 0.14, 0), (-w * 0.14, -height * 0.7), (w * 0.2, -height * 0.76), (w * 0.2, 0)), middle, t=t
    )


JEWELS = (
    ('#b48cf0', '#8a5fd0', '#5a3aa4'),
    ('#ffb0f0', '#e070e0', '#9a3cb4'),
    ('#a8ecff', '#5cb8f0', '#2f6fc0'),
    ('#9ff0d8', '#38b8a4', '#12686c'),
    ('#ffd98a', '#f0a038', '#a85a14'),
)


def hills_beside(page, left, right, step, swing, fill):
    """They go on from where the picture's own hill meets its edges."""
    if not page.view.is_wing:
        return
    for side, edge, high in ((-1, 0, left), (1, 1080, right)):
        tops = [(edge + side * x, high + swing * math.sin(x / step)) for x in range(0, 3100, 60)]
        page.path(f'{blob(tops, closed=False)} V2400 H{edge - side * 3} V{high} Z', fill)


def sky(page):
    """1080 x 2400. The middle 1920 make a complete picture; taller windows see more sky and more ground."""
    dice = random.Random(7)
    page.path(
        page.view.span(0, 2400),
        page.lin(
            0,
            0,
            0,
            2400,
            '#120b36',
            (0.12, '#1b1446'),
            (0.48, '#4a2a86'),
            (0.68, '#a04f9c'),
            (0.79, '#f08aa0'),
            (0.86, '#ffb88a'),
            '#ffb88a',
        ),
    )
    for x, y, rx, ry, turn, colour, o in (
        (250, 520, 560, 190, -24, '#7c4fd8', 0.42),
        (860, 900, 520, 170, -24, '#c04fb8', 0.3),
        (500, 1250, 700, 150, -12, '#ff8fb0', 0.22),
        (900, 260, 420, 170, -30, '#3f5fd8', 0.3),
    ):
        page.path(
            disc(0, 0, rx, rx),
            page.rad(0, 0, rx, f'{colour}@{o}', (0.5, f'{colour}@{o * 0.4:.2f}'), f'{colour}@0'),
            t=f'translate({x},{y}) rotate({turn}) scale(1,{ry / rx:.2f})',
        )
    for _ in range(150):
        x, y = dice.randrange(1080), int(1500 * dice.random() ** 1.25)
        page.path(
            disc(x, y, dice.choice((1.3, 1.6, 2, 2.6, 3.2))),
            dice.choice(('#ffffff', '#ffffff', '#ffe9c4', '#cfdcff')),
            o=dice.uniform(0.3, 0.9) * (1 - y / 2100),
        )
    for own, x in page.beside('stars', 13):
        y = int(1500 * own.random() ** 1.25)
        page.path(disc(x, y, own.choice((1.3, 1.6, 2, 2.6, 3.2))), '#ffffff', o=own.uniform(0.3, 0.9) * (1 - y / 2100))
    for x, y, r in (
        (118, 470, 15),
        (968, 690, 17),
        (560, 640, 11),
        (60, 1010, 11),
        (820, 300, 12),
        (330, 120, 14),
    ):
        page.path(disc(x, y, r * 2), page.rad(x, y, r * 2, '#ffffff@0.4', '#ffffff@0'))
        page.path(star(x, y, r, r * 0.16, 4), '#ffffff', o=0.95)
    # the evening planet behind the hills
    page.path(
        disc(660, 1660, 620), page.rad(660, 1660, 620, '#ffd9a8@0.55', (0.5, '#ff9ab0@0.3'), '#ff9ab0@0')
    )
    page.path(disc(660, 1660, 270), page.lin(520, 1420, 800, 1930, '#ffe0b4', (0.4, '#ffa888'), '#d8608f'))
    for x, y, rx, ry in ((560, 1560, 60, 16), (760, 1610, 90, 20), (600, 1680, 120, 18), (800, 1740, 70, 15)):
        page.path(disc(x, y, rx, ry), '#f58a94', o=0.35, t=f'rotate(-14 {x} {y})')
    ring = 'M380 1752 C260 1830 330 1850 520 1800 C720 1745 930 1640 985 1580 C1040 1515 960 1520 905 1540'
    page.path(ring, stroke='#fff0d0', sw=13, so=0.85)
    page.path(ring, stroke='#ffc28c', sw=5, so=0.9, t='translate(2,12)')
    # clouds
    for x, y, s, o in ((180, 1500, 1.25, 0.34), (980, 1440, 1.0, 0.28), (470, 1390, 0.7, 0.22)):
        cloud = blob(
            [
                (-190, 20),
                (-130, -14),
                (-70, -12),
                (-20, -52),
                (50, -44),
                (80, -12),
                (150, -18),
                (200, 18),
                (0, 26),
            ]
        )
        page.path(cloud, '#ffd8e4', o=o, t=f'translate({x},{y}) scale({s})')
    # hills, far to near, with jewels growing on them
    hills_beside(page, 1800, 1740, 96, 52, page.lin(0, 1660, 0, 2000, '#8d4f9e', '#5a2f86'))
    for own, x in page.beside('far jewels', 700, 160):
        for dx, h, lean in ((-40, 130, -12), (0, 190, 2), (46, 120, 14)):
            crystal(page, x + dx, 1885, h, lean, JEWELS[0])
    page.path(
        'M0 1800 Q120 1690 260 1760 Q400 1640 560 1770 Q700 1700 820 1780 Q960 1660 1080 1740 V2400 H0 Z',
        page.lin(0, 1660, 0, 2000, '#8d4f9e', '#5a2f86'),
    )
    far = JEWELS[0]
    for x, y, h, lean in (
        (120, 1880, 130, -12),
        (160, 1890, 190, 2),
        (206, 1890, 120, 14),
        (900, 1880, 150, -8),
        (950, 1885, 210, 5),
        (1000, 1890, 120, 16),
    ):
        crystal(page, x, y, h, lean, far)
    hills_beside(page, 1890, 1850, 150, 34, page.lin(0, 1800, 0, 2120, '#54307f', '#351b66'))
    page.path(
        'M0 1890 Q190 1770 420 1870 T830 1860 T1080 1850 V2400 H0 Z',
        page.lin(0, 1800, 0, 2120, '#54307f', '#351b66'),
    )
    for x, y, h, lean, c in (
        (402, 1905, 74, -14, ('#ffb0f0', '#e070e0', '#9a3cb4')),
        (430, 1908, 116, 3, ('#ffb0f0', '#e070e0', '#9a3cb4')),
        (462, 1905, 66, 17, ('#ffb0f0', '#e070e0', '#9a3cb4')),
        (742, 1915, 60, -12, ('#a8ecff', '#5cb8f0', '#2f6fc0')),
        (766, 1916, 96, 6, ('#a8ecff', '#5cb8f0', '#2f6fc0')),
    ):
        page.path(disc(x, y - h * 0.4, h), page.rad(x, y - h * 0.4, h, f'{c[0]}@0.28', f'{c[0]}@0'))
        crystal(page, x, y, h, lean, c)
    for own, x in page.beside('near jewels', 420, 60):
        colours = own.choice(JEWELS[1:])
        for dx, h, lean in ((-28, 74, -14), (0, 112, 3), (32, 66, 17)):
            page.path(disc(x + dx, 1906 - h * 0.4, h), page.rad(x + dx, 1906 - h * 0.4, h, f'{colours[0]}@0.2', f'{colours[0]}@0'))
            crystal(page, x + dx, 1908, h, lean, colours)
    hills_beside(page, 2030, 1970, 190, 40, page.lin(0, 1920, 0, 2260, '#33195f', '#1c0e42'))
    page.path(
        'M0 2030 Q260 1890 540 2010 T1080 1970 V2400 H0 Z', page.lin(0, 1920, 0, 2260, '#33195f', '#1c0e42')
    )
    for x, y, h, lean, c in (
        (40, 2060, 120, -8, ('#9ff0d8', '#38b8a4', '#12686c')),
        (84, 2062, 78, 14, ('#9ff0d8', '#38b8a4', '#12686c')),
        (1020, 2040, 140, 8, ('#ffd98a', '#f0a038', '#a85a14')),
        (974, 2044, 84, -14, ('#ffd98a', '#f0a038', '#a85a14')),
    ):
        page.path(
            disc(x, y - h * 0.4, h * 1.1), page.rad(x, y - h * 0.4, h * 1.1, f'{c[0]}@0.3', f'{c[0]}@0')
        )
        crystal(page, x, y, h, lean, c)
    hills_beside(page, 2080, 2050, 210, 34, page.lin(0, 2020, 0, 2400, '#22114c', '#120830'))
    page.path(
        'M0 2080 Q300 2000 620 2072 T1080 2050 V2400 H0 Z', page.lin(0, 2020, 0, 2400, '#22114c', '#120830')
    )
    for _ in range(46):  # grass on the nearest crest, fireflies above it
        x, y = dice.randrange(1080), dice.randrange(1980, 2330)
        r = dice.choice((2, 2.5, 3.5))
        page.path(disc(x, y, r * 3), page.rad(x, y, r * 3, '#ffe9a0@0.5', '#ffe9a0@0'))
        page.path(disc(x, y, r), '#fff3c0', o=0.8)
    page.veil('#120b36', 0.3)


def make():
    tile('#34207a', '#3d2789').save('board/cell_dark')
    tile('#3f2688', '#492f97').save('board/cell_light')
    edge().save('board/edge')
    corner_outer().save('board/corner_outer')
    corner_inner().save('board/corner_inner')
    passage().save('board/passage')
    exit_arrow().save('board/exit_arrow')
    save_wide('board/sky', 2400, sky)
