"""The places of the races: a lake of lava, the snail's tower, the pirate king's bay; and the silver chest."""
import math
import random

from pen import Page, blob, box, disc, line, poly, soft, star
from lands.view import save_wide
import faces
import ui

INK = ui.INK


def stars(page, width, height, count, seed):
    dice = random.Random(seed)
    for _ in range(count):
        x, y, r = dice.randrange(width), dice.randrange(height), dice.uniform(3, 8)
        page.path(star(x, y, r, r * 0.35, 4), '#ffffff', o=dice.uniform(0.3, 0.8))


def glow(page, x, y, r, colour, strength=0.8):
    page.path(disc(x, y, r), page.rad(x, y, r, f'{colour}@{strength}', f'{colour}@0'))


def ripples(page, width, top, bottom, count, colour, seed):
    """They grow towards the viewer."""
    dice = random.Random(seed)
    for i in range(count):
        near = (i + 0.5) / count
        x, y, half = dice.randrange(width), int(top + (bottom - top) * near**1.4), int(24 + 80 * near)
        wave = f'M{x - half} {y} q{half // 2} {-half // 5} {half} 0 t{half} 0'
        page.path(wave, stroke=colour, sw=3 + 6 * near, so=0.5)


# The volcano


def mountain(page, x, top, base, half):
    lip, high = half * 0.2, base - top
    for dx, dy, r in ((-0.5, 0.12, 0.7), (0.45, 0.2, 0.85), (-0.2, 0.36, 1), (0.9, 0.46, 1.1)):
        glow(page, x + dx * lip, top - dy * high, r * lip * 1.5, '#a0608c', 0.7)
    glow(page, x, top, half * 0.7, '#ffa030')
    slope = (
        f'M{x - half} {base} Q{x - lip * 1.8} {base - high * 0.35} {x - lip} {top} Q{x} {top + 22} {x + lip} {top} '
        f'Q{x + lip * 1.8} {base - high * 0.35} {x + half} {base} Z'
    )
    page.path(slope, page.lin(x - half / 2, 0, x + half / 2, 0, '#6a3d8c', '#3a1c5c', '#24103f'), '#1a0a30', 6)
    for start, bend, end in ((-0.6, -0.9, -2.3), (0, 0.35, -0.2), (0.6, 1.2, 2.4)):
        way = [(x + start * lip, top + 14), (x + bend * lip, top + high * 0.45), (x + end * lip, base - 8)]
        page.stroke(blob(way, closed=False), '#ffc83a', lip * 0.1, '#e8481c', lip * 0.13)
    page.path(disc(x, top + 4, lip, lip * 0.2), page.rad(x, top, lip, '#fff6b0', '#ff8a1e'), '#c2300c', 5)


def lava(page, x, top, width, bottom):
    page.path(box(x, top, width, bottom - top), page.lin(0, top, 0, bottom, '#ffb030', (0.25, '#f2601a'), '#a01624'))


# Cooled plates drift between the islands, and show where those have sunk.
CRUSTS = (
    (300, 850, 0.45), (700, 880, 0.5), (130, 960, 0.6), (420, 1000, 0.6), (930, 1010, 0.65), (640, 1060, 0.55),
    (230, 1160, 0.85), (800, 1240, 0.9), (470, 1310, 0.8), (190, 1480, 1.1), (700, 1500, 0.9), (930, 1620, 1.1),
    (400, 1690, 1.2), (720, 1830, 1.3),
)


def crust(page, x, y, size):
    dice = random.Random(x)
    for dx, dy, r in ((-66, 4, 84), (62, -16, 66), (52, 26, 58)):
        corners = [
            (x + size * (dx + r * math.cos(a) * dice.uniform(0.8, 1.15)), y + size * (dy + 0.36 * r * math.sin(a)))
            for a in (math.tau * (i + dice.random() * 0.5) / 6 for i in range(6))
        ]
        page.path(soft(corners, 4), stroke='#ffd050', sw=12 * size, so=0.4)
        page.path(soft(corners, 4), page.lin(0, y - 30 * size, 0, y + 44 * size, '#b83418', '#781420'))


def boil(page, x, y, r):
    page.path(disc(x, y, r * 2, r * 0.6), stroke='#ffe070', sw=r / 6, so=0.6)
    dome = f'M{x - r} {y} a{r} {r} 0 0 1 {2 * r} 0 q{-r} {r * 0.5} {-2 * r} 0 Z'
    page.path(dome, page.rad(x - r * 0.3, y - r * 0.6, r * 1.4, '#fff6b0', '#ff8a1e'))


def spire(page, x, y, high):
    w = high * 0.42
    page.path(disc(x, y, w * 1.4, w * 0.36), '#ffe070', o=0.6)
    rock = [(x - w, y), (x - w * 0.5, y - high * 0.6), (x - w * 0.1, y - high), (x + w * 0.35, y - high * 0.5),
            (x + w * 0.65, y - high * 0.62), (x + w, y), (x, y + w * 0.2)]
    page.path(soft(rock, 6), page.lin(0, y - high, 0, y, '#4c3470', (0.6, '#38204e'), '#a03424'), '#1a0a28', 5)


def sky_beside(page, high, seed):
    for dice, x in page.beside(seed, 34):
        y, r = dice.randrange(high), dice.uniform(3, 8)
        page.path(star(x, y, r, r * 0.35, 4), '#ffffff', o=dice.uniform(0.3, 0.8))


def waves_beside(page, top, bottom, step, colour, seed):
    for dice, x in page.beside(seed, step, 110):
        near = dice.random()
        y, half = int(top + (bottom - top) * near**1.4), int(24 + 80 * near)
        page.path(f'M{x - half} {y} q{half // 2} {-half // 5} {half} 0 t{half} 0', stroke=colour, sw=3 + 6 * near, so=0.5)


def lake(page):
    page.path(page.view.span(0, 800), page.lin(0, 0, 0, 800, '#170a3c', (0.5, '#4a1c62'), '#d8503a'))
    stars(page, 1080, 420, 36, 1)
    sky_beside(page, 420, 1)
    for side, edge, high in ((-1, 0, 600), (1, 1080, 560)):
        tops = [(edge + side * x, 600 + 70 * math.sin(x / 190 + side) + 30 * math.sin(x / 61)) for x in range(110, 3000, 120)]
        far = soft([(edge - side * 3, 790), (edge - side * 3, high), *tops, (tops[-1][0], 790)], [0, 0] + [20] * len(tops) + [0])
        if page.view.is_wing:
            page.path(far, '#4a1f58')
    if page.view.is_wing:
        for x, top, half in ((-820, 590, 270), (1880, 620, 250), (-2050, 530, 340), (2900, 540, 330)):
            mountain(page, x, top, 790, half)
    ridge = [(0, 790), (0, 600), (90, 560), (210, 670), (330, 620), (520, 740), (960, 640), (1080, 560), (1080, 790)]
    page.path(soft(ridge, [0, 0] + [20] * 5 + [0, 0]), '#4a1f58')
    mountain(page, 830, 500, 790, 380)
    lava(page, page.left, 780, page.right - page.left, 1920)
    glow(page, 830, 800, 300, '#fff0a0', 0.45)
    for x, y, size in CRUSTS:
        crust(page, x, y, size)
    for row, (y, size) in enumerate(((870, 0.5), (980, 0.62), (1130, 0.8), (1300, 0.95), (1500, 1.1), (1720, 1.3))):
        for dice, x in page.beside(y, int(520 * size), 220 if row % 2 else 100):
            crust(page, x, y + dice.randint(-30, 30), size)
    ripples(page, 1080, 800, 1900, 44, '#ffe070', 2)
    waves_beside(page, 800, 1900, 26, '#ffe070', 2)
    for dice, x in page.beside('boil', 260, 40):
        near = dice.random()
        boil(page, x, int(880 + 900 * near), int(12 + 18 * near))
    for dice, x in page.beside('spire', 640, 200):
        near = dice.random()
        spire(page, x, int(830 + 560 * near), int(70 + 150 * near))
    for x, y, r in ((120, 900, 13), (730, 1130, 18), (110, 1330, 24), (990, 1440, 24), (520, 1430, 20), (560, 1700, 30)):
        boil(page, x, y, r)
    for x, y, high in ((50, 840, 120), (190, 812, 64), (1050, 1130, 170), (20, 1290, 200)):
        spire(page, x, y, high)
    slope = [(-20, 1600), (60, 1660), (90, 1770), (190, 1820), (270, 1940)]
    outside = [(-270, 1940), (-200, 1850), (-120, 1800), (-80, 1650)] if page.view.is_wing else [(-20, 1940)]
    for side in (None, 'translate(1080,0) scale(-1,1)'):
        page.path(soft(outside + slope, 14), page.lin(0, 1600, 200, 1920, '#4a2858', '#1a0a28'), '#ff9a3a', 5, t=side)
    page.veil('#1a0a30')


def island(ramp='stone'):
    page = Page(350, 250)
    page.path(disc(175, 190, 168, 50), '#ffe070', o=0.45)
    page.path(disc(175, 190, 146, 38), '#fff0a0', o=0.6)
    rock = soft([(14, 76), (336, 76), (322, 140), (292, 196), (200, 216), (110, 210), (52, 190), (26, 136)], 16)
    page.path(rock, page.lin(0, 90, 0, 216, '#4c3470', (0.6, '#38204e'), '#a03424'), '#1a0a28', 6)
    for x in (74, 122, 232, 280):
        page.path(line((x, 120), (x + 8, 156), (x + 2, 190)), stroke='#1a0a28', sw=4, so=0.5)
    top = blob([(12, 76), (60, 30), (175, 16), (290, 30), (338, 76), (286, 118), (175, 130), (62, 116)])
    page.solid(top, ramp, (100, -20, 220, 170), sw=6, shadow=False)
    return page


def view():
    page = Page(820, 600)
    page.path(box(8, 8, 804, 584, 30), page.lin(0, 0, 0, 400, '#170a3c', (0.5, '#4a1c62'), '#d8503a'))
    stars(page, 800, 200, 18, 3)
    mountain(page, 560, 190, 390, 240)
    mountain(page, 180, 280, 390, 160)
    lava(page, 8, 384, 804, 580)
    for x, y in ((60, 430), (690, 420), (90, 540), (660, 550)):
        page.path(f'M{x} {y} q20 -10 40 0 t40 0', stroke='#ffe070', sw=6, so=0.6)
    page.body.append('<g transform="translate(95,350) scale(1.8,1)">')
    page.place(island(), 0, 0)
    page.body.append('</g>')
    page.stroke(box(12, 12, 796, 576, 24), '#ffc94a', 12, '#6b3a06', 10)
    return page


def ring():
    page = Page()
    page.stroke(disc(64, 64, 58), '#ffffff', 5, INK, 6)
    return page


# The snail's tower


def sky(page):
    page.path(page.view.span(0, 1920), page.lin(0, 0, 0, 1920, '#2a2a8c', (0.45, '#6a6ad8'), (0.8, '#f0a8d0'), '#ffd8a8'))
    stars(page, 1080, 800, 40, 4)
    sky_beside(page, 800, 4)
    glow(page, 170, 520, 220, '#fff0d0', 0.5)
    page.path(disc(170, 520, 70), '#fff6dc')


def hills(page):
    for y, colour, phase in ((330, '#8c78cc', 0), (450, '#6480b8', 2), (570, '#3f9088', 4)):
        crest = [(x, y + 60 * math.sin(x / 150 + phase)) for x in range(page.left - 240, page.right + 241, 120)]
        page.path(blob(crest, closed=False) + f' V1000 H{crest[0][0]} Z', colour)


def meadow(page):
    rises = [(x, 50 + 9 * math.sin(x / 97)) for x in range(-3000, 4200, 240)]
    rises = [p for p in rises if page.view.is_wing and not -300 < p[0] < 1400]
    points = sorted([*rises, (-200, 48), (0, 60), (200, 44), (480, 56), (800, 40), (1080, 54), (1300, 46)])
    crest = blob(points, closed=False)
    page.path(crest + f' V440 H{points[0][0]} Z', page.lin(0, 40, 0, 440, '#8cd850', (0.3, '#4aa83c'), '#1c6030'))
    page.path(crest, stroke='#d2f58a', sw=10)
    page.path('M660 50 H800 C790 170 610 260 610 440 H330 C330 280 620 180 660 50 Z', page.lin(0, 50, 0, 440, '#f4dcac', '#c8985c'))
    for x, y, colour in ((60, 300, '#ffd6ff'), (180, 350, '#ffffff'), (470, 130, '#ffffff'), (880, 150, '#ffd6ff'), (1000, 110, '#ffffff')):
        page.path(star(x, y, 22, 11, 5, r=8), colour)
        page.path(disc(x, y, 7), '#ffc81f')
    for dice, x in page.beside('flowers', 190):
        y = dice.randrange(110, 400)
        page.path(star(x, y, 22, 11, 5, r=8), dice.choice(('#ffd6ff', '#ffffff')))
        page.path(disc(x, y, 7), '#ffc81f')


def arch(x, top, half, height):
    return f'M{x - half} {top + height} V{top + half} A{half} {half} 0 0 1 {x + half} {top + half} V{top + height} Z'


def wall(height, gate=False):
    page = Page(600, height)
    page.path(box(6, 0, 588, height), page.lin(0, 0, 600, 0, '#c8b4e0', (0.25, '#f4e8f0'), (0.7, '#b098d0'), '#6c54a0'))
    for row, y in enumerate(range(0, height, 80)):
        joints = ' '.join(f'M{x} {y} v80' for x in range(70 + 65 * (row % 2), 590, 130))
        page.path(f'M6 {y} H594 {joints}', stroke='#5a4490', sw=4, so=0.3)
    page.path(f'M6 0 V{height} M594 0 V{height}', stroke='#2c1c58', sw=10)
    top = 470 if gate else 330
    if gate:
        page.stroke(arch(300, top, 110, 340), '#e6d8f4', 26, '#2c1c58', 10)
        page.solid(arch(300, top, 98, 340), 'wood', (200, top, 400, 800))
        page.path('M250 490 V800 M300 470 V800 M350 490 V800', stroke='#4a260e', sw=5)
    else:
        glow(page, 300, top + 150, 260, '#ffe090', 0.5)
        page.stroke(arch(300, top, 92, 300), '#e6d8f4', 24, '#2c1c58', 10)
        page.solid(arch(300, top, 80, 290), 'yellow', (260, top, 340, top + 380), shadow=False)
        page.path(f'M300 {top} v290 M220 {top + 130} h160', stroke='#6b3a06', sw=10)
    vine = [(520 + 30 * math.sin(y / 90), y) for y in range(height, 150, -50)]
    page.stroke(blob(vine, closed=False), '#4aa83c', 7, '#12421c', 6)
    for i, (x, y) in enumerate(vine[1:]):
        side = 1 if i % 2 else -1
        page.path(f'M{x:.0f} {y} q{side * 6} -38 {side * 44} -30 q0 36 {-side * 44} 30 Z', '#6cc23c', '#12421c', 4)
    return page


def balcony():
    page = Page(700, 140)
    for x in range(70, 640, 104):
        page.solid(soft([(x, 50), (x + 44, 50), (x + 44, 100), (x + 22, 128), (x, 100)], 8), 'violet', (x, 40, x + 60, 130))
    page.solid(box(6, 12, 688, 56, 18), 'violet', (0, 0, 0, 80), sw=6)
    page.solid(box(6, 6, 688, 22, 10), 'gold', (0, 0, 0, 34), shadow=False)
    return page


def bar():
    page = Page(28, 400)
    page.path(box(0, 0, 28, 400), page.lin(0, 0, 28, 0, '#fff2b8', '#ffc94a', '#e08a1a'))
    return page


def snail():
    page = Page(250, 200)
    for x, tip in ((188, 178), (210, 224)):
        page.stroke(line((x, 90), (tip, 36)), '#d2f58a', 8, '#12421c', 8)
    body = 'M8 184 Q40 150 150 150 Q166 70 204 74 Q244 80 236 140 Q230 192 170 192 H24 Q6 192 8 184 Z'
    page.solid(body, 'leaf', (180, 70, 200, 280))
    for x in (178, 224):
        page.path(disc(x, 32, 19), '#ffffff', '#12421c', 5)
        page.path(disc(x + 4, 33, 9), INK)
    page.path('M194 122 q16 16 32 -2', stroke='#12421c', sw=5)
    page.path(disc(184, 116, 9, 6), '#ff8aa0')
    page.solid(disc(96, 104, 72), 'orange', (50, 30, 140, 190), sw=6)
    spiral = [(98 + (3 + 4.9 * t) * math.cos(t), 106 + (3 + 4.9 * t) * math.sin(t)) for t in (i / 2 for i in range(27))]
    page.path(blob(spiral, closed=False), stroke='#6b1f04', sw=6)
    page.shine(66, 60, 24, 11)
    return page


def balloon(ramp):
    page = Page(130, 260)
    page.path('M65 146 q-8 50 0 114', stroke='#fff6dc', sw=4)
    page.solid(poly((65, 134), (76, 152), (54, 152)), ramp, shadow=False, sw=4)
    page.solid('M65 140 C-14 104 -2 6 65 6 C132 6 144 104 65 140 Z', ramp, (30, 0, 100, 150), shadow=False)
    page.shine(44, 40, 20, 11, -50)
    return page


def life():
    page = Page()
    page.solid('M64 114 C-14 62 14 -6 64 34 C114 -6 142 62 64 114 Z', 'teal', sw=6)
    page.shine(38, 42, 15, 9)
    return page


# The pirate king


def bay(page):
    page.path(page.view.span(0, 1000), page.lin(0, 0, 0, 980, '#1c1458', (0.5, '#7a3c9c'), (0.85, '#ff8a78'), '#ffd08a'))
    stars(page, 1080, 480, 36, 5)
    sky_beside(page, 480, 5)
    glow(page, 880, 940, 380, '#fff0b0')
    page.path(disc(880, 950, 100), '#fff4c8')
    page.path('M0 980 V760 Q60 700 110 800 Q150 880 220 900 Q290 930 330 980 Z', '#4a2c80')
    page.path('M940 980 Q1000 900 1030 820 Q1060 780 1080 800 V980 Z', '#4a2c80')
    if page.view.is_wing:  # the same rocks, and more of them
        page.path('M2 980 V758 Q-40 800 -90 780 Q-190 690 -260 800 Q-320 900 -430 920 Q-500 940 -540 980 Z', '#4a2c80')
        page.path('M1078 980 V798 Q1110 830 1150 770 Q1220 660 1300 790 Q1350 880 1450 900 Q1530 930 1570 980 Z', '#4a2c80')
        rock = 'M-260 0 Q-170 -40 -140 -130 Q-90 -240 -20 -170 Q40 -90 110 -110 Q190 -70 250 0 Z'
        for x, size in ((-1150, 0.8), (2050, 0.7), (-1900, 1.1), (2900, 1.2), (-2600, 0.7), (3600, 0.8)):
            page.path(rock, '#5c3488', t=f'translate({x},980) scale({size if x > 0 else -size},{size})')
    page.path(page.view.span(975, 945), page.lin(0, 975, 0, 1920, '#7a9ccc', (0.15, '#2496b8'), (0.6, '#14649c'), '#0c2c68'))
    ripples(page, 1080, 990, 1900, 70, '#b8fff0', 6)
    waves_beside(page, 990, 1900, 16, '#b8fff0', 6)
    page.veil('#140a40')


def skull(page, x, y, s):
    move = f'translate({x},{y}) scale({s})'
    page.path('M-34 -8 L34 34 M34 -8 L-34 34', stroke='#fff6e0', sw=8, t=move)
    page.path(disc(0, -4, 22, 20) + box(-12, 8, 24, 18, 5), '#ffffff', t=move)
    page.path(disc(-9, -3, 6) + disc(9, -3, 6) + poly((0, 5), (4, 12), (-4, 12)), INK, t=move)


def hat():
    page = Page(170, 120)
    brim = 'M8 84 Q30 72 42 38 Q85 -12 128 38 Q140 72 162 84 Q150 112 85 102 Q20 112 8 84 Z'
    page.solid(brim, 'red', (20, -90, 110, 100), sw=9)
    page.path(brim, stroke='#ffc94a', sw=5)
    skull(page, 85, 54, 0.85)
    return page


def ship():
    page = Page(800, 720)
    page.path('M400 40 L60 430 M400 40 L700 400 M400 40 L790 430', stroke='#2e1706', sw=3)
    for x, top, half, foot in ((590, 170, 90, 410), (400, 40, 150, 420)):
        page.solid(box(x - 9, top - 20, 18, 560 - top, 8), 'darkwood', (x - 10, 0, x + 10, 0))
        y = top + 70
        sail = f'M{x - half} {y} H{x + half} Q{x + half + 50} {(y + foot) / 2} {x + half} {foot} Q{x} {foot - 50} {x - half} {foot} Q{x - half + 30} {(y + foot) / 2} {x - half} {y} Z'
        page.solid(sail, 'red' if half < 100 else 'night', (x - half, y, x + half, foot + 150), sw=6)
        page.stroke(line((x - half - 14, y), (x + half + 14, y)), '#b9804a', 10, '#2e1706')
        page.solid(f'M{x + 8} {top - 18} q50 -14 100 22 q-50 4 -100 30 Z', 'red', (x, top - 30, x + 60, top + 60), sw=4)
    skull(page, 416, 240, 2.5)
    page.solid(soft([(104, 470), (114, 380), (206, 380), (216, 470)], 24), 'red', (100, 370, 220, 480))
    king = faces.pirate()
    del king.body[0]  # the ground of his portrait
    page.place(king, 70, 240, 1.4)
    page.place(ui.crown(), 116, 200, 0.7)
    page.stroke(line((690, 500), (788, 432)), '#b9804a', 12, '#2e1706')
    hull = 'M40 440 H250 L270 500 H600 L620 470 H730 Q710 620 620 680 H150 Q60 600 40 440 Z'
    page.solid(hull, 'darkwood', (300, 420, 360, 720), sw=7)
    page.path('M70 550 H708 M94 600 H686 M124 645 H656', stroke='#2e1706', sw=4, so=0.5)
    page.stroke('M40 440 H250 L270 500 H600 L620 470 H730', '#ffc94a', 14, '#6b3a06')
    for x in (210, 330, 450, 570):
        page.path(disc(x, 574, 26), '#1a0f2a', '#ffc94a', 8)
    foam = 'M70 690 q40 -44 82 -16 t82 0 t82 0 t82 0 t82 0 t82 0 t82 0 q40 -10 70 16 Q400 736 70 690 Z'
    page.path(foam, page.lin(0, 650, 0, 716, '#ffffff', '#7adce8@0.3'))
    return page


def islet():
    page = Page(270, 190)
    page.path(disc(135, 116, 133, 68), '#b8fff0', o=0.45)
    sand = blob([(18, 110), (56, 60), (135, 44), (216, 60), (252, 110), (212, 160), (135, 170), (56, 158)])
    page.path(sand, page.lin(0, 44, 0, 170, '#fff4cc', (0.6, '#f4cc84'), '#c8904c'), '#7f4218', 5)
    for x, side in ((46, -1), (224, 1)):
        for dx, dy in ((0, -46), (26, -34), (-20, -32)):
            page.path(f'M{x} 92 q{side * dx - 14} {dy // 2} {side * dx} {dy} q14 {-dy // 2} {-side * dx} {-dy} Z', '#6cc23c', '#12421c', 3)
    return page


def planks():
    page = Page(170, 70)
    for x in range(6, 160, 27):
        page.solid(box(x, 8, 23, 50, 4), 'wood', (x, 0, x + 20, 70), sw=3)
    return page


def mast():
    """One rank's length of it, between the shrouds."""
    page = Page(1080, 250)
    for x in (44, 1036):
        page.path(f'M{x - 38} 0 V250 M{x + 38} 0 V250 M{x} 0 V250', stroke='#2e1706', sw=6)
        page.path(' '.join(f'M{x - 38} {y} q38 14 76 0' for y in range(20, 250, 50)), stroke='#57300f', sw=5)
    page.path(box(505, -10, 70, 270), page.lin(505, 0, 575, 0, '#8a5228', (0.3, '#d09a5c'), '#57300f'), '#2e1706', 6)
    page.solid(box(499, 226, 82, 16, 5), 'iron', (499, 220, 581, 250), sw=3, shadow=False)
    return page


def sail(*cloth):
    page = Page(960, 250)
    belly = 'M40 22 H920 Q950 120 926 232 Q480 186 34 232 Q10 120 40 22 Z'
    page.shadow(belly, drop=8, o=0.35)
    page.path(belly, page.lin(0, 20, 0, 230, cloth[2], (0.2, cloth[1]), (0.55, cloth[0]), cloth[1]), cloth[3], 5)
    for x in (222, 668):
        page.path(f'M{x} 26 q{(x - 480) // 14} 90 0 180', stroke=cloth[3], sw=3, so=0.3)
    page.solid(box(6, 6, 948, 26, 13), 'darkwood', (0, 4, 0, 36), sw=5)
    for x in range(60, 920, 120):
        page.stroke(line((x, 7), (x + 4, 40)), '#f4dca8', 5, '#57300f', 4)
    return page


def rail():
    page = Page(1080, 110)
    for x in range(30, 1080, 85):
        page.solid(box(x - 13, 30, 26, 90, 6), 'wood', (x - 14, 0, x + 14, 0), sw=4, shadow=False)
    page.solid(box(-10, 86, 1100, 40), 'darkwood', (0, 80, 0, 120), shadow=False)
    page.solid(box(-10, 12, 1100, 28), 'darkwood', (0, 10, 0, 44))
    page.path('M0 18 H1080', stroke='#ffc94a', sw=5)
    return page


def rank(number, ramp):
    page = Page()
    page.solid(star(64, 62, 58, 46, 5 + number, r=4), 'gold' if number > 3 else 'iron', sw=4)
    page.solid(disc(64, 62, 40), ramp, shadow=False, sw=4)
    skull(page, 64, 56, 0.8)
    return page


def silver_chest_open():
    page = Page()
    page.solid('M14 62 L22 22 Q24 12 36 12 H92 Q104 12 106 22 L114 62 Z', 'white', (30, 10, 80, 90), shadow=False)
    page.path('M24 58 L30 26 Q31 21 37 21 H91 Q97 21 98 26 L104 58 Z', page.lin(0, 20, 0, 60, '#56668c', '#232e4c'))
    page.solid(box(12, 60, 104, 54, 8), 'iron', (20, 40, 90, 140))
    page.path(box(18, 56, 92, 14, 6), '#141a30', '#55618a', 4)
    for x in (26, 88):
        page.solid(box(x, 72, 14, 42, 3), 'blue', sw=3, shadow=False)
    page.solid(disc(64, 88, 12), 'white', sw=4)
    return page


def silver_chest():
    page = Page()
    page.solid(box(12, 60, 104, 54, 8), 'iron', (20, 40, 90, 140))
    page.solid('M12 62 V50 Q12 20 44 20 H84 Q116 20 116 50 V62 Z', 'white', (30, 10, 80, 90), shadow=False)
    for x in (26, 88):
        page.solid(box(x, 21, 14, 93, 3), 'blue', sw=3, shadow=False)
    page.solid(disc(64, 66, 17), 'white', sw=4)
    page.path(star(64, 66, 11, 5), '#56668c')
    page.path(star(108, 22, 16, 4, 4), '#ffffff')
    return page


def make():
    for folder, sprites in (
        ('volcano', (island, view, ring)),
        ('snail', (balcony, bar, snail, life)),
        ('pirate', (hat, ship, islet, planks, mast, rail)),
    ):
        for draw in sprites:
            draw().save(f'{folder}/{draw.__name__}')
    for name, high, draw in (
        ('volcano/lake', 1920, lake), ('snail/sky', 1920, sky), ('snail/hills', 1000, hills),
        ('snail/meadow', 440, meadow), ('pirate/bay', 1920, bay),
    ):  # fmt: skip
        save_wide(name, high, draw)
    island('gold').save('volcano/island_goal')
    wall(1160).save('snail/wall')
    wall(800, gate=True).save('snail/gate')
    for ramp in ('blue', 'red', 'yellow'):
        balloon(ramp).save(f'snail/balloon_{ramp}')
    for number, ramp in enumerate(('brown', 'green', 'teal', 'blue', 'violet', 'pink', 'red'), 1):
        rank(number, ramp).save(f'pirate/rank_{number}')
    sail('#fff8e4', '#f4dfb0', '#c8a468', '#6b4418').save('pirate/sail')
    sail('#5a4a9c', '#43347e', '#2a1a62', '#0f0730').save('pirate/sail_dark')
    silver_chest().save('map/silver_chest')
    silver_chest_open().save('map/silver_chest_open')
