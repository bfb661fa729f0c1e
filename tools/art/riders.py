"""Pieces that fall and swap like jewels but are something else, and what is fixed to the board beside them."""
import math

import jewels
import machines
from creatures import eye
from obstacles import fruit
from pen import RAMPS, Page, around, blob, box, disc, line, poly, soft, star, tinted

INK = '#1a1036'
COLOURS = ('blue', 'green', 'red', 'pink', 'yellow', 'white')
SIDES = ('', 'translate(128,0) scale(-1,1)')


def put_jewel(page, colour, x, y, scale):
    """With its middle there. Its shape tells the colour."""
    page.place(jewels.plain(colour), x - 64 * scale, y - 64 * scale, scale)


# Jewels with something on them


def shifting(colour):
    """Arrows of all colours chase each other round it."""
    page = Page()
    page.path(disc(64, 64, 53), '#fff8ec', INK, 17)
    rim = around(64, 64, 53, 50)
    for i, each in enumerate(COLOURS[:5]):
        page.path(line(*(rim + rim)[10 * i : 10 * i + 11]), stroke=RAMPS[each][1], sw=11, cap='butt')
    for i, each in enumerate(COLOURS[:5]):
        page.path(poly((62, 1), (77, 11), (62, 21)), RAMPS[each][1], INK, 2.5, t=f'rotate({72 * i + 72} 64 64)')
    put_jewel(page, colour, 64, 62 if colour == 'yellow' else 64, 0.72)
    return page


def butterfly(colour):
    page = Page()
    with tinted(colour):
        page.place(machines.butterfly(), -1, -1, 1.02)
    put_jewel(page, colour, 64, 68, 0.6)
    return page


def dart(colour):
    page = Page()
    put_jewel(page, colour, 68, 62, 0.95)
    page.place(machines.dart(), 3, 0, 0.98)
    return page


def countdown(colour):
    """Its moves left are written on the white face."""
    page = Page()
    light, middle, dark, edge = RAMPS[colour]
    page.stroke('M90 34 C96 18 104 20 112 14', '#ffe0a0', 6, INK)
    page.path(star(112, 14, 12, 6, 8), '#ffb03c', '#5c1606', 3)
    page.path(box(75, 22, 30, 20, 5), '#56668c', INK, 5, t='rotate(38 90 32)')
    page.shadow(disc(62, 70, 50))
    page.path(disc(62, 70, 50), page.rad(42, 46, 84, light, (0.35, middle), (0.7, middle), dark), edge, 6)
    page.path(disc(62, 71, 31), '#ffffff', edge, 4)
    page.shine(34, 38, 12, 7, -42)
    put_jewel(page, colour, 104, 106, 0.36)
    return page


# Lily pads


def leaf(page, ramp, d='M64 66 L104 32 A56 48 0 1 1 78 20 Z'):
    page.shadow(d, '#06323c', 6)
    page.path(d, page.ramp(ramp, 20, 16, 100, 116), RAMPS[ramp][3], 6)
    for x, y in around(0, 0, 1, 9, 0)[:7]:
        page.path(line((64, 68), (64 + 43 * x, 68 + 35 * y)), stroke=RAMPS[ramp][3], sw=3.5, so=0.4)


def lily_pad(frog=False):
    page = Page()
    leaf(page, 'leaf')
    if not frog:
        page.shine(38, 42, 15, 8)
        page.path('M88 74 Q100 92 88 96 Q76 92 88 74 Z', '#d8f8ff', '#1f5f9c', 3)
        return page
    for t in SIDES:
        page.solid(disc(34, 84, 15, 17), 'orange', (20, 66, 50, 100), 4, False, t=t)
        page.solid(disc(46, 100, 13, 7), 'orange', (30, 90, 60, 110), 4, False, t=t)
    page.solid(blob([(64, 28), (96, 40), (96, 68), (82, 96), (46, 96), (32, 68), (32, 40)]), 'orange', sw=5, shadow=False)
    page.path(disc(64, 80, 17, 14), '#fff2c8')
    for x in (44, 84):
        page.solid(disc(x, 27, 16), 'orange', (28, 10, 100, 60), 4, False)
        eye(page, x, 27, 11)
    page.path('M44 54 Q64 70 84 54', stroke='#6b1f04', sw=5)
    return page


def spots(count):
    return {1: [(64, 64)], 2: [(42, 64), (86, 64)], 3: [(64, 42), (41, 80), (87, 80)]}.get(count) or around(64, 64, 31, 4, 45)


def hard_lily_pad(lives):
    """A thorny rim, and a bloom for each hit."""
    page = Page()
    page.solid(star(64, 63, 61, 49, 14, r=2), 'red', sw=5)
    page.path(disc(64, 63, 47), page.ramp('teal'), RAMPS['teal'][3], 5)
    page.path(disc(64, 64, 38), page.lin(30, 26, 96, 104, '#0e7d80', '#2fd0b8'))
    for x, y in spots(lives):
        size = 28 if lives == 1 else 22
        page.path(star(x, y, size + 2, size * 0.55, 6, r=6), '#ffffff', '#06424c', 4)
        page.path(disc(x, y, size * 0.32), '#ffc81f', '#7a4300', 3)
    return page


def strong_lily_pad(lives):
    """Turned to stone, with a crystal for each hit."""
    page = Page()
    leaf(page, 'stone', soft([(64, 70), (108, 40), (122, 70), (104, 106), (64, 118), (22, 106), (6, 68), (24, 32), (82, 22)], 5))
    for turn in {1: (0,), 2: (-24, 24), 3: (-46, 46, 0)}[lives]:
        t = f'rotate({turn} 64 90)'
        page.solid(poly((64, 94), (48, 74), (48, 34), (64, 12), (80, 34), (80, 74)), 'ice', (44, 14, 84, 94), 5, False, t=t)
        page.path(poly((64, 90), (64, 17), (78, 35), (78, 73)), '#2f9bff', o=0.5, t=t)
    return page


# Boxes


def gift(layers):
    """3 with its bow, 2 without, 1 with its lid ajar."""
    page = Page()
    page.solid(box(18, 52, 92, 66, 8), 'teal', (20, 40, 108, 122), 6)
    for x, y in ((34, 78), (94, 78), (46, 102), (82, 102), (64, 80)):
        page.path(disc(x, y, 6.5), '#ffffff', o=0.9)
    if layers == 1:
        page.path(poly((22, 54), (106, 54), (116, 8), (52, 22)), page.lin(0, 54, 0, 6, '#fff6b0', '#ffd24a@0'))
        page.path(box(22, 50, 84, 10, 4), '#fff6b0', RAMPS['teal'][3], 4)
        page.path(star(100, 30, 15, 6, 4), '#ffffff', '#c9811a', 3)
    page.solid(box(10, 34, 108, 26, 7), 'white', (10, 30, 110, 70), 6, False, t='rotate(-24 16 52) scale(0.9,1)' if layers == 1 else None)
    if layers == 2:
        page.path(box(56, 34, 16, 84, 2), page.ramp('gold', 40, 20, 90, 140), RAMPS['gold'][3], 4)
    if layers == 3:
        page.path(box(53, 34, 22, 84, 2), page.ramp('red', 40, 20, 90, 140), RAMPS['red'][3], 4)
        for t in SIDES:
            page.solid('M64 36 C36 40 18 26 28 8 C42 -2 60 14 64 36 Z', 'red', (24, 0, 64, 44), 5, False, t=t)
        page.solid(disc(64, 32, 9), 'red', (54, 22, 74, 42), 4, False)
    return page


def iron_box(lives):
    """3 in chains, 2 shut, 1 with a window on what it holds."""
    page = Page()
    page.solid(box(8, 8, 112, 110, 14), 'iron', (20, 4, 108, 122), 6)
    for x in (20, 108):
        for y in (20, 106):
            page.path(disc(x, y, 5), '#e4ecff', '#232e4c', 3)
    if lives == 1:
        page.path(disc(64, 64, 41), page.rad(64, 64, 41, '#fff6d0', '#ffc94a'), '#232e4c', 6)
        return page
    page.path('M10 42 H118 M10 86 H118', stroke='#232e4c', sw=5)
    page.path(box(46, 10, 36, 106, 3), page.lin(46, 0, 82, 0, *RAMPS['gold'][:3]), '#4a2606', 5)
    if lives == 3:
        for turn in (45, -45):
            for x in (-8, 22, 78, 108):
                for colour, sw in ((INK, 12), ('#8d8fb0', 5)):
                    page.path(box(x, 55, 28, 18, 9), stroke=colour, sw=sw, t=f'rotate({turn} 64 64)')
    page.solid(disc(64, 64, 19), 'iron', (46, 46, 82, 82), 5, False)
    page.path(disc(64, 60, 5.5) + ' ' + poly((64, 60), (69, 74), (59, 74)), INK)
    return page


def fruit_in_basket():
    """The basket tells it from the yellow jewels."""
    page = Page()
    page.place(fruit(), 9, -1, 0.86)
    bowl = 'M8 88 H120 C118 112 102 122 64 122 C26 122 10 112 8 88 Z'
    page.solid(bowl, 'wood', (10, 80, 110, 126), 5)
    page.path('M30 94 L38 116 M52 94 L55 120 M76 94 L73 120 M98 94 L90 116 M18 106 Q64 114 110 106', stroke='#4a260e', sw=3, so=0.6)
    page.solid(box(4, 84, 120, 13, 6), 'white', (4, 80, 124, 104), 4, False)
    for x in range(14, 110, 22):
        page.path(box(x, 86, 11, 9), '#ff3b3b')
    return page


# Dirt


def dirt(sides):
    """It goes on above for 1, to the left for 2, to the right for 4 and below for 8."""
    page = Page()
    up, left, right, down = (bool(sides & bit) for bit in (1, 2, 4, 8))
    x0, y0, x1, y1 = -20 if left else 5, -20 if up else 5, 148 if right else 123, 148 if down else 123
    patch = soft([(x0, y0), (x1, y0), (x1, y1), (x0, y1)], 22)
    page.path(patch, '#a06a3c')
    page.path(soft([(x0 + 5, y0 + 5), (x1 - 5, y0 + 5), (x1 - 5, y1 - 5), (x0 + 5, y1 - 5)], 18), stroke='#d8a06c', sw=7)
    page.path(patch, stroke='#3a1c0a', sw=6)
    for x, y, r in ((34, 36, 10), (86, 30, 6), (96, 74, 11), (56, 96, 8), (30, 72, 5), (66, 58, 6)):
        page.path(disc(x, y + 3, r, r * 0.75), '#6a4020')
        page.path(disc(x, y, r, r * 0.75), '#e0b07c')
    return page


def crack():
    page = Page()
    d = 'M62 12 L52 36 L72 52 L58 78 L70 98 L62 116 M52 36 L20 48 M58 78 L24 92 M72 52 L108 44 M70 98 L102 100'
    page.path(d, stroke='#e8bc88', sw=9, t='translate(2,3)')
    page.path(d, stroke='#2a1206', sw=9)
    return page


# Creatures


def fossil_shell():
    page = Page()
    page.solid('M112 100 C84 128 16 116 14 64 C14 4 106 0 110 52 C111 66 104 74 96 78 Z', 'gold', sw=6)
    turns = [(i * 0.2 + 0.9, 3 + i * 0.72) for i in range(-2, 32)]
    page.path(line(*[(62 + r * 1.35 * math.cos(-a + 1.2), 56 + r * 1.2 * math.sin(-a + 1.2)) for a, r in turns], (96, 78)), stroke='#6b3a06', sw=5)
    for (x, y), (u, v) in zip(around(62, 61, 35, 12, 70)[:10], around(62, 62, 46, 12, 70)):
        page.path(line((x, y), (u, v)), stroke='#6b3a06', sw=3.5, so=0.55)
    page.shine(40, 30, 12, 6)
    return page


def whole_pumpkin():
    page = Page()
    for x, wide in ((32, 24), (96, 24), (46, 24), (82, 24), (64, 21)):
        page.solid(disc(x, 72, wide, 42 - abs(x - 64) / 6), 'orange', (x - 30, 20, x + 30, 130), 5, x in (32, 96))
    page.solid('M58 34 C58 20 62 12 72 6 L80 16 C72 20 70 26 70 34 Z', 'leaf', sw=5, shadow=False)
    page.solid('M60 32 C46 10 24 14 14 28 C28 46 50 44 60 32 Z', 'leaf', (14, 10, 60, 46), 5, False)
    return page


def snowball(page, y, rx, ry):
    page.path(disc(64, y, rx, ry), page.rad(50, y - 14, rx * 1.8, '#ffffff', (0.5, '#e8f4ff'), '#8cb4e0'), '#1f4a84', 6)


def snowman(*parts):
    page = Page()
    if 'body' in parts:
        for t in SIDES:
            page.path('M30 84 L8 62 M16 70 L5 75', stroke='#2e1706', sw=11, t=t)
            page.path('M30 84 L8 62 M16 70 L5 75', stroke='#c9823f', sw=5, t=t)
        snowball(page, 89, 42, 34)
        for y in (92, 108):
            page.path(disc(64, y, 5), INK)
    if 'head' in parts:
        snowball(page, 45, 31, 27)
        page.solid('M36 28 C38 2 90 2 92 28 Z', 'blue', (36, 4, 92, 34), 5, False)
        page.solid(box(31, 22, 66, 11, 5), 'white', (30, 18, 96, 38), 4, False)
        for x in (52, 76):
            page.path(disc(x, 44, 4.5), INK)
        page.solid(soft([(60, 48), (94, 55), (60, 60)], 3), 'orange', (60, 46, 94, 62), 3, False)
    page.stroke('M38 68 Q64 82 90 68 M82 74 L88 94', '#ff4b5c', 9, '#5c0616')
    return page


def parrot_lid():
    page = Page()
    page.path(disc(80, 34, 11), '#ffffff')
    page.path('M71 34 Q80 42 89 34', stroke=INK, sw=4)
    return page


def crocodile():
    """Its open mouth, below the piece."""
    page = Page()
    page.solid(box(1, 8, 126, 118, 30), 'green', sw=4, shadow=False)
    page.path(box(10, 22, 108, 96, 26), page.rad(64, 76, 64, '#2a0410', '#b82848'), '#064a26', 3)
    return page


def crocodile_jaws():
    """Eyes and teeth, above it."""
    page = Page()
    for x in range(30, 99, 17):
        page.path(poly((x - 8, 116), (x, 98), (x + 8, 116)), '#ffffff', '#064a26', 3)
    page.solid(box(12, 112, 104, 14, 7), 'green', (10, 104, 110, 134), 4, False)
    for t in SIDES:
        page.path(poly((12, 28), (20, 48), (28, 26)), '#ffffff', '#064a26', 3, t=t)
        page.solid(disc(22, 18, 16), 'green', (6, 2, 40, 40), 4, False, t=t)
        eye(page, 22, 17, 10, (2, 2), t=t)
    return page


def explorer(talking):
    page = Page()
    page.solid(disc(64, 76, 44, 42), 'skin', (24, 34, 104, 130), 6)
    for x in (47, 81):
        eye(page, x, 66, 12, (1, 1))
    page.path(disc(64, 102, 11, 10 if talking else 3), '#7a1238', '#6b3a3a', 4)
    for t in SIDES:
        page.solid('M64 86 C48 78 40 94 24 86 C26 104 54 106 64 94 Z', 'white', (24, 78, 64, 108), 4, False, t=t)
    page.solid(disc(64, 83, 9, 8), 'orange', (50, 76, 84, 110), 4, False)
    page.solid('M28 44 C26 -6 102 -6 100 44 Z', 'gold', (30, 4, 98, 54), 6, False)
    page.path('M31 33 Q64 40 97 33', stroke='#a81c50', sw=8, cap='butt')
    page.solid(disc(64, 45, 58, 9), 'gold', (10, 30, 118, 64), 5, False)
    page.shine(48, 18, 11, 5)
    return page


# Fixtures


def portal(way_in):
    """A glowing slot in the edge of its cell: below for the way in, above for the way out."""
    page = Page()
    ramp = 'gold' if way_in else 'teal'
    light, middle, _, edge = RAMPS[ramp]
    y, far = (118, 62) if way_in else (10, 66)
    page.path(box(8, min(y, far), 112, 56), page.lin(0, y, 0, far, f'{middle}@0.6', f'{middle}@0'))
    page.path(box(3, y - 8, 122, 16, 8), page.lin(0, y - 8, 0, y + 8, light, middle), edge, 4)
    page.path(box(14, y - 2.5, 100, 5, 2.5), INK)
    tip = y + 7 if way_in else y + 16
    page.path(soft([(49, tip - 22), (79, tip - 22), (64, tip)], 3), '#ffffff', edge, 4)
    return page


def rope():
    page = Page()
    page.path('M0 69 H128', stroke='#0b0628', sw=18, so=0.5, cap='butt')
    for colour, sw in (('#3a1a08', 19), ('#e8b46c', 12)):
        page.path('M0 64 H128', stroke=colour, sw=sw, cap='butt')
    for x in range(8, 128, 14):
        page.path(line((x - 4, 69), (x + 4, 59)), stroke='#8a5228', sw=3.5)
    return page


def rope_end(peg):
    page = Page(48, 48)
    page.solid(disc(24, 24, 15 if peg else 12), 'iron' if peg else 'wood', (8, 8, 40, 40), 4, False)
    if peg:
        page.path(disc(24, 24, 5), '#232e4c')
    else:
        page.path('M17 30 L25 15 M23 33 L31 18', stroke='#4a260e', sw=3)
    return page


def target():
    page = Page()
    d = disc(64, 64, 44) + ' M64 8 V34 M64 94 V120 M8 64 H34 M94 64 H120'
    page.stroke(d, '#ffffff', 12, INK, 6)
    page.stroke(d, '#ff3b3b', 6)
    return page


def make():
    pieces = {'lily_pad': lily_pad(), 'lily_pad_frog': lily_pad(True), 'fruit': fruit_in_basket()}
    for kind in (shifting, butterfly, dart, countdown):
        pieces |= {f'{kind.__name__}_{colour}': kind(colour) for colour in COLOURS if (kind, colour) != (dart, 'white')}
    for name, kind in (('lily_pad_hard', hard_lily_pad), ('lily_pad_strong', strong_lily_pad), ('gift', gift), ('iron_box', iron_box)):
        for lives in (1, 2, 3):
            kind(lives).save(f'obstacles/{name}_{lives}')
    for name, page in pieces.items():
        page.save('jewels/' + name)
    for name, page in {
        'lily_pad_hard_4': hard_lily_pad(4),
        'dirt_crack': crack(),
        'fossil_bare': fossil_shell(),
        'pumpkin_whole': whole_pumpkin(),
        'snowman': snowman('body', 'head'),
        'snowman_body': snowman('body'),
        'snowman_head': snowman('head'),
        'parrot_lid': parrot_lid(),
        'crocodile': crocodile(),
        'crocodile_jaws': crocodile_jaws(),
        'explorer': explorer(False),
        'explorer_talking': explorer(True),
        'portal_in': portal(True),
        'portal_out': portal(False),
        'rope': rope(),
        'rope_peg': rope_end(True),
        'rope_knot': rope_end(False),
    }.items():
        page.save('obstacles/' + name)
    for sides in range(16):
        dirt(sides).save(f'regions/dirt_{sides}')
    target().save('effects/target')
