"""Rockets, birds, arrow towers and forts. What turns to a direction is drawn pointing up."""
import jewels
from creatures import both, eye
from pen import RAMPS, Page, around, blob, box, disc, line, poly, soft

RAMPS['sand'] = ('#fff4d8', '#e8c48c', '#a87848', '#4a2c10')
COLOURS = ('blue', 'red', 'green', 'yellow', 'pink')


def gem(page, colour, x, y, size):
    """A jewel's shape, for those who can't tell its colour."""
    shape = 'M64 64 L100 18 A58 58 0 1 1 64 6 Z' if colour == 'leaf' else jewels.cut(colour)
    page.path(shape, RAMPS[colour][1], RAMPS[colour][3], 14, t=f'translate({x - size / 2},{y - size / 2}) scale({size / 128:.3f})')


# Rockets


def rocket_pad():
    page = Page()
    page.solid(disc(64, 63, 58), 'iron', sw=5)
    page.path(disc(64, 63, 45), '#3c486c', '#161d36', 14)
    return page


def rocket_fuel():
    page = Page()
    page.path(disc(64, 63, 45), stroke='#ffffff', sw=13)
    return page


def rocket(colour):
    page = Page()
    edge = '#161d36'
    paint = page.ramp(colour, 30, 0, 100, 128)
    both(lambda t: page.path('M46 70 C30 80 26 94 28 112 L50 98 Z', paint, edge, 5, t=t))
    page.path(soft([(52, 96), (76, 96), (80, 112), (48, 112)], 3), page.ramp('gold', 48, 90, 80, 120), edge, 5)
    hull = 'M64 3 C88 24 92 62 80 100 H48 C36 62 40 24 64 3 Z'
    page.path(hull, page.lin(38, 0, 92, 0, *RAMPS[colour][:3]), edge, 5)
    page.path('M64 3 C74 12 81 24 84 38 Q64 30 44 38 C47 24 54 12 64 3 Z', page.ramp('white', 44, 0, 84, 60), edge, 5)
    page.path(disc(64, 64, 17), '#ffffff', edge, 3)
    gem(page, colour, 64, 64, 24)
    return page


# Birds


def bird(colour, angry=False, badge=True):
    """A songbird that looks to the right. Its belly stays free for the number."""
    page = Page()
    _, middle, dark, edge = RAMPS[colour]
    for turn in (-8, 18, 44):
        page.path('M40 80 C24 70 8 62 4 50 C22 48 38 58 50 72 Z', middle if turn == 18 else dark, edge, 4, t=f'rotate({turn - 22} 44 80)')
    page.stroke('M54 110 V121 H64 M76 110 V121 H86', '#ffa51f', 4, '#6b3a06', 5)
    if angry:
        page.path(poly((44, 36), (36, 10), (56, 20), (62, 2), (74, 18), (92, 6), (90, 32)), dark, edge, 5)
    else:
        page.path('M66 26 C50 22 44 12 48 5 C58 6 66 12 70 20 C70 10 76 5 84 6 C84 14 80 22 76 26 Z', middle, edge, 4)
    d = blob([(74, 20), (100, 36), (106, 68), (94, 102), (62, 114), (30, 100), (26, 70), (44, 36)])
    page.solid(d, colour, (30, 10, 100, 124), 6)
    page.solid(poly((98, 44), (125, 52 if angry else 56), (100, 60 if angry else 68)), 'orange', (98, 40, 120, 70), 4, False)
    if angry:
        page.solid(poly((100, 62), (120, 72), (98, 74)), 'orange', (98, 56, 120, 80), 4, False)
    page.path(disc(60, 88, 27, 21), dark, o=0.75)
    eye(page, 82, 46, 13, (3, 1))
    if angry:
        page.path('M64 28 L98 43', stroke=edge, sw=8)
    if badge:
        page.path(disc(102, 102, 17), '#ffffff', edge, 4)
        gem(page, colour, 102, 102, 24)
    page.shine(54, 42, 10, 5, -45, 0.7)
    return page


def flock():
    """The objective: birds of every colour count."""
    page = Page()
    for colour, x, y in (('yellow', 26, -1), ('red', 49, 46), ('blue', 0, 48)):
        page.place(bird(colour, badge=False), x, y, 0.62)
    return page


# Arrow towers, seen from above


def arrow(page, x, tip, foot, t=None):
    page.path(line((x, tip + 14), (x, foot)), stroke='#432008', sw=12, t=t)
    page.path(line((x, tip + 14), (x, foot)), stroke='#ffe0a8', sw=5, t=t)
    page.path(soft([(x, tip), (x + 15, tip + 28), (x, tip + 22), (x - 15, tip + 28)], 2), page.ramp('red', x - 14, tip, x + 14, tip + 34), '#5c0616', 4, t=t)


def tower(empty=False):
    page = Page()
    page.solid(disc(64, 64, 54), 'darkstone' if empty else 'stone')
    for turn in range(22, 382, 45):
        page.path(box(52, 4, 24, 19, 4), RAMPS['stone'][2 if empty else 0], '#2c2d4a', 4, t=f'rotate({turn} 64 64)')
    page.path(disc(64, 64, 39), '#23243c' if empty else '#4c4e70', '#2c2d4a', 4)
    if empty:
        page.path('M36 30 L54 52 L46 64 L68 74 L64 90 L84 104 M68 74 L90 58', stroke='#9a9db8', sw=4)
    return page


def bow():
    page = Page()
    page.path('M16 66 L64 100 L112 66', stroke='#ffffff', sw=4)
    page.solid(box(55, 44, 18, 70, 6), 'wood', (50, 40, 80, 120), 5, False)
    page.stroke('M14 68 C30 30 98 30 114 68', '#ffc94a', 10, '#4a260e', 8)
    arrow(page, 64, 2, 98)
    return page


def cover(layer):
    """The inner one is a plank across the bow; the outer one a shield over both."""
    page = Page()
    if layer == 1:
        page.solid(box(12, 60, 104, 30, 5), 'wood', (12, 50, 90, 110))
        page.path('M34 70 H70 M56 80 H94', stroke='#8a4f22', sw=3)
        nails = [(23, 75), (105, 75)]
    else:
        page.solid(disc(64, 74, 40), 'iron', (30, 36, 100, 116))
        page.solid(soft([(64, 52), (84, 80), (44, 80)], 4), 'gold', (44, 50, 84, 84), 4, False)
        nails = around(64, 74, 31, 6, 0)
    for x, y in nails:
        page.path(disc(x, y, 3.5), '#232e4c')
    return page


def tower_icon():
    page = tower()
    page.place(bow(), 0, 0)
    return page


# Forts


def fort(lives):
    """It shows more arrows with each hit. 0: it has no shots left."""
    page = Page()
    for x in {3: (), 2: (64,), 1: (24, 64, 104), 0: ()}[lives]:
        arrow(page, x, 2, 50)
    left = 'M8 36 H38 V48 H50 V36 H78 V48 H90 V36 H120' if lives else 'M8 52 L22 44 L36 60 L52 52 L62 66 L78 46 L90 56 V36 H120'
    page.solid(left + ' V64 L112 70 V120 H16 V70 L8 64 Z', 'sand' if lives else 'darkstone', (20, 26, 108, 124), 6)
    page.path('M18 72 H110 M18 88 H110 M18 104 H110 M30 72 V88 M98 72 V88 M34 104 V118 M94 104 V118', stroke='#4a2c10', sw=3, so=0.4)
    return page


def fort_shield(turns):
    page = Page()
    page.path(disc(64, 86, 31), '#8c1030', '#4a2c10', 4)
    for turn in turns:
        if len(turns) > 4:
            shape = poly((72, 81), (91, 86), (72, 91))
        else:
            shape = poly((62, 82), (76, 82), (76, 74), (92, 86), (76, 98), (76, 90), (62, 90))
        page.path(shape, '#fff2b8', t=f'rotate({turn} 64 86)')
    if len(turns) > 4:
        page.path(disc(64, 86, 12), '#ffc94a')
    return page


def flying_arrow():
    page = Page()
    turned = 'rotate(90 64 64)'
    page.path(poly((64, 92), (76, 104), (76, 120), (64, 110), (52, 120), (52, 104)), '#ffffff', '#432008', 4, t=turned)
    arrow(page, 64, 6, 108, turned)
    return page


def make():
    pages = {
        'birds': flock(),
        'rocket_pad': rocket_pad(),
        'rocket_fuel': rocket_fuel(),
        'rocket_gun_lilipad': rocket('leaf'),
        'arrow_tower': tower(),
        'arrow_tower_empty': tower(True),
        'arrow_tower_bow': bow(),
        'arrow_tower_cover_1': cover(1),
        'arrow_tower_cover_2': cover(2),
        'arrow_tower_icon': tower_icon(),
        'fort_empty': fort(0),
        'fort_across': fort_shield((0, 180)),
        'fort_upward': fort_shield((90, 270)),
        'fort_cross': fort_shield((0, 90, 180, 270)),
        'fort_area': fort_shield(range(0, 360, 45)),
    }
    pages |= {f'fort_{lives}': fort(lives) for lives in (1, 2, 3)}
    pages |= {f'rocket_gun_{colour}': rocket(colour) for colour in COLOURS}
    for colour in COLOURS + ('white',):
        pages |= {f'bird_{colour}': bird(colour), f'bird_{colour}_angry': bird(colour, True)}
    for name, page in pages.items():
        page.save('obstacles/' + name)
    flying_arrow().save('effects/arrow')
