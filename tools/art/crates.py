"""What stands on a cell until it has been hit often enough. Each life has a silhouette of its own."""
import math

import jewels
from creatures import both, eye
from obstacles import soft_rock
from pen import RAMPS, Page, along, around, blob, box, disc, line, poly, soft, star

COLOURS = ('blue', 'green', 'red', 'pink', 'yellow')
BONE = '#33243c'
FLAMES = {
    'fire': (('#fff2a0', '#ff9a1f', '#f0401a'), '#5c1206'),
    'inferno': (('#ffd0f0', '#ff3c78', '#a8104c'), '#4a0424'),
    'blaze': (('#e0ffff', '#3cb4ff', '#2a3cd8'), '#0a1258'),
}


def bone(page, x1, y1, x2, y2, sw=12):
    dx, dy = (y1 - y2), (x2 - x1)
    k = sw * 0.45 / math.hypot(dx, dy)
    knobs = ' '.join(disc(x + s * dx * k, y + s * dy * k, sw * 0.3) for x, y in ((x1, y1), (x2, y2)) for s in (-1, 1))
    for colour, extra in ((BONE, 8), ('#f6efe0', 0)):
        page.path(line((x1, y1), (x2, y2)), stroke=colour, sw=sw + extra)
        page.path(knobs, colour, colour, sw * 0.6 + extra)


def bare_skull(lives, glow=None):
    page = Page()
    crown = (
        'M16 62 C16 32 34 14 64 14 C94 14 112 32 112 62'
        if lives == 2
        else 'M16 62 C16 36 30 18 54 15 L62 34 L76 26 L84 44 L98 36 L110 50 L112 62'
    )
    if lives == 2:
        page.path(box(36, 92, 56, 30, 12), page.lin(0, 92, 0, 122, '#efe8dc', '#b09c98'), BONE, 6)
    d = crown + ' C112 78 104 86 94 90 V102 Q94 106 88 106 H40 Q34 106 34 102 V90 C24 86 16 78 16 62 Z'
    page.shadow(d, BONE)
    page.path(d, page.lin(24, 12, 100, 110, '#ffffff', (0.45, '#f4eee2'), '#bca8a0'), BONE, 6)

    def socket(t):
        page.path(disc(43, 64, 14, 15), '#2a1a3c', t=t)
        page.path(disc(45, 65, 7 if glow else 4), glow or '#b8ff7a', t=t)

    both(socket)
    page.path(soft([(64, 74), (71, 87), (57, 87)], 3), '#2a1a3c')
    page.path('M49 95 V105 M64 95 V105 M79 95 V105', stroke=BONE, sw=5)
    return page


def skull(lives, flame=None):
    """Whole, it lies on crossed bones; hit, it has lost them, its jaw and half its crown."""
    page = Page()
    if flame:
        colours, edge = flame
        d = (
            'M64 124 C24 124 4 104 6 72 C7 58 12 50 10 32 C22 38 24 44 28 48 C28 32 34 20 46 8 C48 20 52 24 56 28 '
            'C60 18 68 10 80 3 C78 16 84 24 90 34 C96 30 100 24 102 18 C114 32 112 42 112 50 C116 48 119 44 121 40 '
            'C130 90 112 124 64 124 Z'
        )
        shrink = None if lives == 2 else 'translate(10,22) scale(0.84)'
        page.path(d, page.lin(0, 124, 0, 4, *colours), edge, 5, t=shrink)
    if lives == 2:
        low = 60 if flame else 22
        bone(page, 13, low, 115, 110)
        bone(page, 115, low, 13, 110)
    size = 0.7 if flame else 0.86 if lives == 2 else 0.96
    page.place(bare_skull(lives, flame and flame[0][1]), 64 - 64 * size, 38 if flame else 68 - 64 * size, size)
    return page


def canary():
    page = Page()
    light, middle, dark, edge = RAMPS['yellow']
    page.path('M40 84 L6 96 L14 80 L4 68 L38 68 Z', dark, edge, 5)
    page.path('M72 26 C62 10 72 4 78 16 C82 4 94 8 86 26 Z', middle, edge, 5)
    d = blob([(80, 22), (106, 42), (106, 78), (84, 108), (50, 108), (28, 80), (50, 58), (56, 34)])
    page.path(d, page.lin(50, 20, 90, 112, light, (0.4, middle), '#f09a10'), edge, 6)
    page.path('M72 70 C56 50 36 38 20 38 C22 66 40 90 62 90 Q76 86 72 70 Z', page.lin(20, 38, 70, 90, light, dark), edge, 5)
    page.path(soft([(102, 46), (125, 56), (102, 66)], 3), '#ff7a2b', edge, 5)
    eye(page, 86, 48, 10, (2, 0))
    return page


def bird_cage(lives):
    """Under a cloth; behind bars; with the dome broken off."""
    page = Page()
    dome = 'M14 112 V58 A50 46 0 0 1 114 58 V112'
    if lives > 1:
        page.path(dome + ' Z', '#18506c', o=0.85)
    page.place(canary(), *((22, 32, 0.66) if lives > 1 else (14, 10, 0.8)))
    bars = dome + ' M38 112 V20 M64 112 V13 M90 112 V20' if lives > 1 else 'M14 112 V76 L6 62 M38 112 V88 M90 112 V92 M114 112 V72 L122 60'
    page.stroke(bars, '#ffc94a', 5, '#4a2606', 6)
    page.path(box(6, 105, 116, 17, 7), page.lin(0, 105, 0, 122, *RAMPS['gold'][:3]), '#4a2606', 5)
    if lives == 3:
        page.solid('M5 84 C2 34 26 6 64 6 C102 6 126 34 123 84 Q104 84 96 58 Q64 40 32 58 Q24 84 5 84 Z', 'teal', shadow=False)
        page.path('M64 10 Q38 24 24 66 M64 10 Q90 24 104 66 M64 10 V46', stroke='#06424c', sw=4, so=0.5)
    return page


def fox_face():
    page = Page()

    def ear(t):
        page.path('M22 56 L16 8 L58 30 Z', page.ramp('orange', 16, 8, 58, 56), '#5c1c04', 6, t=t)
        page.path('M28 40 L25 22 L42 31 Z', '#4a1808', t=t)

    both(ear)
    d = blob([(64, 24), (104, 40), (118, 74), (92, 100), (64, 118), (36, 100), (10, 74), (24, 40)])
    page.shadow(d, '#3a0f02')
    page.path(d, page.ramp('orange', 20, 20, 104, 118), '#5c1c04', 6)
    page.path('M14 74 C34 66 52 78 64 96 C76 78 94 66 114 74 C104 94 84 108 64 116 C44 108 24 94 14 74 Z', '#fff6e8')
    eye(page, 42, 62, 10, (2, 1))
    eye(page, 86, 62, 10, (-2, 1))
    page.path(disc(64, 99, 9, 7), '#3a1408')
    return page


def fox(lives):
    """It peeps out of a barrel, then over its last staves, then sits in the open."""
    page = Page()
    page.place(fox_face(), *{3: (22, -2, 0.66), 2: (12, -1, 0.81), 1: (0, 0, 1)}[lives])
    if lives == 1:
        return page
    top = 'M14 54 H114 Q126 88 112 120' if lives == 3 else 'M8 88 L24 74 L36 92 L54 86 L70 98 L88 82 L100 90 L120 76 Q120 104 112 120'
    d = top + (' H16 Q2 88 14 54 Z' if lives == 3 else ' H16 Q10 106 8 88 Z')
    page.solid(d, 'darkwood', (10, 40, 110, 130))
    y = 58 if lives == 3 else 98
    page.path(f'M38 {y} V118 M64 {y} V118 M90 {y} V118', stroke='#2e1706', sw=4, so=0.6)
    page.stroke('M13 107 H115' + (' M11 68 H117' if lives == 3 else ''), '#c4d0ea', 6, '#232e4c', 6)
    return page


def safe(lives):
    """Shut; then its door hangs open on the gold."""
    page = Page()
    page.solid(box(8, 8, 112, 108, 14), 'iron', (20, 4, 108, 120), 6)
    if lives == 2:
        page.path(box(20, 20, 88, 84, 8), page.lin(20, 20, 108, 104, '#7f90b8', '#46547c'), '#232e4c', 5)
        for i in range(3):
            page.path('M64 30 V94', stroke='#232e4c', sw=13, t=f'rotate({i * 60 + 15} 64 62)')
            page.path('M64 30 V94', stroke='#ffffff', sw=6, t=f'rotate({i * 60 + 15} 64 62)')
        page.solid(disc(64, 62, 17), 'gold', (48, 44, 80, 80), shadow=False)
        return page
    page.path(box(20, 20, 88, 84, 8), '#141a34', '#232e4c', 5)
    for x, y in ((36, 80), (72, 80), (54, 58), (70, 36)):
        page.solid(soft([(x + 5, y), (x + 29, y), (x + 34, y + 21), (x, y + 21)], 3), 'gold', (x, y, x + 20, y + 30), 4, False)
    page.path(soft([(30, 22), (30, 102), (3, 124), (3, 6)], 4), page.lin(3, 0, 30, 0, '#e4ecff', '#56668c'), '#232e4c', 5)
    return page


def stone(page, x, y, r, ramp, turn):
    d = soft(around(x, y, r, 7, turn), r * 0.2)
    page.solid(d, ramp, (x - r, y - r, x + r * 0.7, y + r), 7)
    a, b, c = around(x, y, r * 0.86, 7, turn)[:3]
    page.path(poly(a, b, c, (x, y)), '#ffffff', o=0.26)


def boulder(hard, lives):
    """Four rocks tied into one: across with rope, or in hoops of gold. A hit tears half of that."""
    page = Page(256, 256)
    ramp = 'darkstone' if hard else 'brown'
    if hard:
        page.solid(box(22, 22, 212, 208, 50), ramp, (256, 256, 0, 0), 7)
    else:
        page.path(box(34, 70, 188, 150, 20), RAMPS[ramp][3])
    for x, y, turn in ((70, 70, -200), (186, 70, -180), (70, 182, -190), (186, 182, -170)):
        if hard:
            stone(page, x, y, 64, ramp, turn)
        else:
            page.place(soft_rock(), x - 64, y - 64)
    bands = 'M12 122 Q128 146 244 122' + (' M128 12 Q140 128 128 242' if lives == 2 else '')
    if hard:
        bands = ' '.join(f'M12 {y} Q128 {y + 24} 244 {y}' for y in ((58, 122, 186) if lives == 2 else (122,)))
    page.stroke(bands, '#ffc94a' if hard else '#fff0c8', 20, '#3a2006', 12)
    page.path(bands, stroke='#4a2606' if hard else '#b08850', sw=8 if hard else 20, dash='0.1 34' if hard else '4 13', cap='round' if hard else 'butt')
    if lives == 2 and not hard:
        page.solid(disc(133, 133, 28), 'skin', (110, 105, 150, 165), 7)
    if lives == 1:
        page.path('M60 12 L76 46 L56 72 M200 240 L182 208 L204 180 M216 26 L190 58 L200 84', stroke=RAMPS[ramp][3], sw=8)
    return page


def angry(wall, lives):
    """Slate with a temper. The rock loses its horns one by one; the wall, its upper bricks."""
    page = Page()
    ramp = 'teal' if not wall else 'stone'
    edge = RAMPS[ramp][3]
    if wall:
        top = [(6, 8), (36, 8), (36, 24), (50, 24), (50, 8), (78, 8), (78, 24), (92, 24), (92, 8), (122, 8)]
        d = soft((top if lives == 2 else [(6, 46), (30, 46), (36, 30), (70, 26), (78, 38), (122, 34)]) + [(122, 118), (6, 118)], 4)
    else:
        for t in ('', 'translate(128,0) scale(-1,1)')[: lives - 1]:
            page.path('M20 56 C2 42 2 18 12 4 C18 22 30 28 46 30 Z', page.lin(4, 4, 40, 50, '#ffffff', '#d8c49c'), BONE, 5, t=t)
        d = soft([(30, 28), (62, 20), (100, 30), (120, 76), (110, 118), (18, 118), (8, 76)], 9)
    page.shadow(d, edge)
    page.path(d, page.lin(20, 10, 104, 118, *(('#c8d8d4', '#6c9490', '#2c4a54') if not wall else ('#f0d8b8', '#b89478', '#6c4c48'))), edge, 6)
    if wall:
        page.path('M8 102 H120 M34 102 V116 M94 102 V116 M8 76 H22 M106 76 H120', stroke=edge, sw=4, so=0.7)
    if lives == 1:
        page.path('M66 26 L58 42 L68 52 M10 92 L26 96 L24 114', stroke=edge, sw=5)

    def brow(t):
        page.path(disc(42, 70, 12), '#ffe04a', edge, 5, t=t)
        page.path(disc(46, 72, 5), edge, t=t)
        page.path('M24 52 L56 65', stroke=edge, sw=11, t=t)

    both(brow)
    page.path('M40 104 L48 92 L56 101 L64 92 L72 101 L80 92 L88 104 Z', '#ffffff', edge, 5)
    return page


# Flowers: a petal of each colour, in its own place around the middle


def mark(page, colour, x, y, size):
    page.path(jewels.cut(colour), '#ffffff', o=0.92, t=f'translate({x - size / 2:.1f},{y - size / 2:.1f}) scale({size / 110:.3f})')


def petal(colour):
    page = Page()
    i = COLOURS.index(colour)
    light, middle, dark, edge = RAMPS[colour]
    d = 'M64 66 C36 52 30 5 64 5 C98 5 92 52 64 66 Z'
    page.path(d, page.lin(50, 4, 70, 66, light, (0.3, middle), dark), edge, 4.5, t=f'rotate({i * 72} 64 66)')
    mark(page, colour, *around(63, 65, 40, 5)[i], 16)
    return page


def flower_bare():
    page = Page()
    for turn in range(36, 360, 72):
        page.path('M64 66 C44 52 48 24 64 12 C80 24 84 52 64 66 Z', page.ramp('leaf', 50, 10, 76, 60), RAMPS['leaf'][3], 4, t=f'rotate({turn} 64 66)')
    return page


def flower_face():
    page = Page()
    page.path(disc(64, 66, 21), page.rad(58, 58, 32, '#ffffff', '#ffe2b0'), '#6b3a06', 4)
    page.path(disc(56, 62, 3.5) + disc(72, 62, 3.5), '#4a2606')
    page.path('M55 72 Q64 81 73 72', stroke='#4a2606', sw=4)
    return page


def stacked(*pages):
    page = Page(pages[0].width, pages[0].height)
    for each in pages:
        page.place(each, 0, 0)
    return page


def mill_tower():
    page = Page(256, 256)
    page.solid(box(10, 10, 236, 232, 36), 'ice', (0, 0, 0, 420), 7)
    page.path('M14 196 Q128 150 242 196 V208 Q242 238 210 238 H46 Q14 238 14 208 Z', page.ramp('leaf', 0, 160, 0, 250))
    page.solid(soft([(98, 100), (158, 100), (182, 236), (74, 236)], 8), 'wood', (80, 100, 190, 240), 6, False)
    page.path('M112 236 V212 A16 16 0 0 1 144 212 V236 Z', '#4a260e')
    return page


SAIL = soft([(128, 108), (104, 84), (94, 18), (162, 18), (152, 84)], 9)


def mill_wheel():
    page = Page(256, 256)
    for i in range(5):
        t = f'rotate({i * 72} 128 128)'
        page.path(SAIL + ' M128 128 V20 M100 42 H156 M104 66 H152', stroke='#4a260e', sw=9, t=t)
        page.path(SAIL + ' M128 128 V20 M100 42 H156 M104 66 H152', stroke='#f0b878', sw=3.5, t=t)
    page.solid(disc(128, 128, 19), 'gold', (112, 108, 144, 148), 6, False)
    return page


def mill_sail(colour):
    page = Page(256, 256)
    i = COLOURS.index(colour)
    page.solid(SAIL, colour, (100, 0, 150, 130), 8, False, t=f'rotate({i * 72} 128 128)')
    mark(page, colour, *around(126, 126, 76, 5)[i], 30)
    return page


# The snake: its head lies in the lower left cell, and it fills exactly the cells that it holds

COIL = [(40, 346), (110, 350), (190, 350), (218, 316), (186, 286), (120, 268), (52, 232), (44, 184), (84, 162),
        (140, 196), (196, 214), (220, 168), (206, 104), (212, 52), (160, 40), (104, 84), (50, 80), (40, 36)]
ENDS = {1: 0.95, 2: 1, 3: 1.8, 4: 2.6, 5: 3.8, 6: 6.2, 7: 7.8, 8: 9.4, 9: 10.1, 10: 10.9, 11: 16, 12: 17}
SCALES = '#123c14'


def on_coil(u):
    i = min(int(u), len(COIL) - 2)
    u -= i
    a, b, c, d = (COIL[max(0, min(len(COIL) - 1, i + k))] for k in (-1, 0, 1, 2))
    return tuple(
        0.5 * (2 * b[k] + (c[k] - a[k]) * u + (2 * a[k] - 5 * b[k] + 4 * c[k] - d[k]) * u * u + (3 * b[k] - a[k] - 3 * c[k] + d[k]) * u**3)
        for k in (0, 1)
    )


def snake_head():
    page = Page()
    page.stroke('M64 92 V112 M64 111 L55 121 M64 111 L73 121', '#ff4b5c', 5, '#5c0616', 5)
    d = blob([(14, 52), (26, 18), (64, 12), (102, 18), (114, 52), (96, 86), (64, 100), (32, 86)])
    page.shadow(d)
    page.path(d, page.lin(24, 10, 104, 100, '#d4ff94', (0.45, '#6ccc44'), '#2a7a2c'), SCALES, 6)
    page.path(poly((64, 16), (73, 28), (64, 40), (55, 28)), '#ffb02b', SCALES, 3)

    def half(t):
        page.path(disc(38, 48, 15), '#fff6a0', SCALES, 4, t=t)
        page.path(disc(40, 49, 4.5, 11), '#1a1036', t=t)
        page.path(poly((44, 79), (49, 95), (55, 82)), '#ffffff', SCALES, 3, t=t)

    both(half)
    page.path('M36 74 Q64 90 92 74', stroke=SCALES, sw=5)
    return page


def snake(left):
    page = Page(256, 384)
    if left > 2:
        fine = [on_coil(ENDS[left] * i / 120) for i in range(121)]
    else:  # curled up around its head
        fine = [(60 + 44 * math.cos(a), 330 + 30 * math.sin(a)) for a in (math.radians(190 - i * (0.3 + 0.8 * left)) for i in range(121))]
    wide = 52 if left > 2 else 26
    body = line(*fine)
    page.path(body, stroke='#0b0628', sw=wide + 12, so=0.4, t='translate(0,7)')
    page.stroke(body, '#4cac34', wide, SCALES, 12)
    page.path(body, stroke='#b4f068', sw=wide * 0.3, so=0.85, t=f'translate(-3,{-wide * 0.22:.0f})')
    if left > 2:
        for x, y in along(fine, left + 1)[1:-1]:
            page.path(star(x, y, 19, 13, 4, -90, 2), '#ffb02b', SCALES, 4)
    for (x, y), r in zip((fine[-1], (fine[-1][0] + 2, fine[-1][1] - wide * 0.42)), (0.42, 0.28)):
        page.solid(disc(x, y, wide * r), 'gold', (x - 15, y - 20, x + 15, y + 20), 5, False)
    page.place(snake_head(), *((0, 254, 1) if left > 2 else (8, 258, 0.8)))
    return page


def bits():
    """What flies when they break."""
    pages = {name: Page(64, 64) for name in ('bone', 'thread', 'gold_bar', 'petal', 'scale')}
    bone(pages['bone'], 18, 44, 46, 20, 9)
    pages['thread'].stroke('M10 40 Q22 16 32 32 T54 22', '#ffffff', 4, '#3a2a64', 4)
    pages['gold_bar'].solid(soft([(10, 42), (46, 12), (55, 22), (19, 52)], 4), 'gold', (10, 10, 50, 50), 4, False)
    pages['petal'].solid('M14 52 C6 26 22 8 50 12 C56 38 40 56 14 52 Z', 'pink', (50, 0, 0, 90), 4, False)
    pages['scale'].solid('M32 54 C8 40 10 12 32 12 C54 12 56 40 32 54 Z', 'leaf', (14, 8, 50, 56), 4, False)
    return pages


def make():
    pages = {
        'canary': canary(),
        'flower_bare': flower_bare(),
        'flower_face': flower_face(),
        'flower': stacked(flower_bare(), *map(petal, COLOURS), flower_face()),
        'flower_mill': mill_tower(),
        'mill_wheel': mill_wheel(),
        'flower_mill_whole': stacked(mill_tower(), mill_wheel(), *map(mill_sail, COLOURS)),
        'snake_head': snake_head(),
    }
    for colour in COLOURS:
        pages |= {f'petal_{colour}': petal(colour), f'mill_sail_{colour}': mill_sail(colour)}
    for lives in (1, 2):
        pages |= {f'skull_{name}_{lives}': skull(lives, flame) for name, flame in FLAMES.items()}
        pages |= {
            f'skull_{lives}': skull(lives),
            f'safe_{lives}': safe(lives),
            f'angry_wall_{lives}': angry(True, lives),
            f'boulder_soft_{lives}': boulder(False, lives),
            f'boulder_hard_{lives}': boulder(True, lives),
        }
    for lives in (1, 2, 3):
        pages |= {f'fox_{lives}': fox(lives), f'bird_cage_{lives}': bird_cage(lives), f'angry_rock_{lives}': angry(False, lives)}
    pages |= {f'snake_{left:02}': snake(left) for left in range(1, 13)}
    for name, page in pages.items():
        page.save('obstacles/' + name)
    for name, page in bits().items():
        page.save('effects/' + name)
