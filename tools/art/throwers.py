"""Obstacles that throw things onto the board, and what they throw."""
import math

from creatures import both, eye
from machines import big_box, butterfly, cola, dart
from obstacles import leaf
from pen import RAMPS, Page, box, disc, soft, star, tinted

GOLD, GOLD_EDGE = RAMPS['gold'][:3], '#4a2606'
WINDOWS = (54, 116, 178)  # the middles of the lottery machine's reels


# The lottery machine


def lottery():
    page = Page(256, 256)
    page.path(box(212, 132, 30, 44, 8), page.lin(0, 132, 0, 176, *RAMPS['iron'][:3]), '#232e4c', 6)
    body = 'M10 240 V84 C10 -12 222 -12 222 84 V240 Z'
    page.shadow(body, '#0b0628', 8, 0.6)
    page.path(body, page.ramp('red', 20, 0, 220, 250), '#5c0616', 8)
    page.path(star(116, 36, 20, 9, r=3), page.lin(96, 16, 136, 56, *GOLD), GOLD_EDGE, 4)
    page.path(box(16, 96, 200, 92, 16), page.lin(0, 96, 0, 188, *GOLD), GOLD_EDGE, 6)
    for x in WINDOWS:
        page.path(box(x - 28, 105, 56, 74, 9), page.lin(0, 105, 0, 179, '#a898d8', (0.3, '#ffffff'), (0.7, '#ffffff'), '#a898d8'), GOLD_EDGE, 4)
    page.path(box(56, 200, 120, 28, 12), page.lin(0, 200, 0, 228, '#2a0810', '#6a1424'), '#ffc94a', 5)
    page.shine(52, 44, 20, 8, -38, 0.7)
    return page


def lever():
    """Turns about the middle of its page."""
    page = Page(64, 192)
    page.stroke('M32 96 V34', '#e4ecff', 8, '#232e4c')
    page.path(disc(32, 26, 16), page.rad(27, 20, 22, *GOLD), GOLD_EDGE, 5)
    return page


def lottery_glass(cracked):
    page = Page(256, 256)
    page.path(box(6, 58, 220, 140, 20), page.lin(10, 58, 220, 198, '#ffffff@0.3', '#8ad4ff@0.14'), '#1f5f9c', 12)
    page.path(box(6, 58, 220, 140, 20), stroke='#dff6ff', sw=6)
    if cracked:
        for d in ('M8 150 L58 138 L84 164 L80 196', 'M224 96 L170 112 L146 86 L152 60', 'M58 138 L110 122 L170 112 L176 160'):
            page.stroke(d, '#ffffff', 5, '#1f5f9c', 5)
    else:
        page.path('M24 104 L54 74 M176 186 L210 152', stroke='#ffffff', sw=9, so=0.7)
        for x in (14, 218):
            for y in (66, 190):
                page.path(disc(x, y, 12), page.rad(x - 3, y - 3, 16, *RAMPS['iron'][:3]), '#232e4c', 4)
    return page


def lamp(lit):
    page = Page(64, 64)
    if lit:
        page.path(disc(32, 32, 32), page.rad(32, 32, 32, '#fff6a0', (0.5, '#ffe27a@0.6'), '#ffe27a@0'))
    glass = ('#ffffff', '#ffe04a', '#f08a10') if lit else ('#9a8c94', '#4a3a44', '#24161c')
    page.path(disc(32, 32, 19), page.lin(14, 14, 50, 50, *GOLD), GOLD_EDGE, 3)
    page.path(disc(32, 32, 13), page.rad(28, 27, 18, *glass), GOLD_EDGE, 2)
    return page


# Trophies: each stands on the same plinth, whose three lamps count the hits


def plinth():
    page = Page()
    page.solid(soft([(16, 92), (112, 92), (120, 122), (8, 122)], 7), 'white', (20, 88, 100, 130), 5)
    for x in (34, 64, 94):
        page.path(disc(x, 107, 9), '#3a2a5c', '#1d0f4a', 3)
    return page


def cup():
    """Tinted."""
    page = Page()
    light, middle, dark, edge = RAMPS['tint']
    for colour, sw in ((edge, 17), (middle, 8)):
        both(lambda t: page.path('M32 20 C2 14 6 56 42 58', stroke=colour, sw=sw, t=t))
    page.path(soft([(56, 68), (72, 68), (84, 94), (44, 94)], 3), dark, edge, 5)
    page.path('M26 8 H102 C102 50 92 76 64 78 C36 76 26 50 26 8 Z', page.lin(26, 6, 102, 78, light, (0.45, middle), dark), edge, 6)
    return page


def butterfly_trophy():
    page = Page()
    page.stroke('M64 94 V70', '#ffc94a', 9, GOLD_EDGE)
    with tinted('orange'):
        page.place(butterfly(), 7, -8, 0.89)
    return page


def dart_trophy():
    page = Page()
    page.stroke('M64 94 V70', '#ffc94a', 9, GOLD_EDGE)
    page.path(disc(60, 48, 42), '#ff3b3b', '#5c0616', 5)
    for r, colour in ((31, '#fffdf2'), (20, '#ff3b3b'), (9, '#fffdf2')):
        page.path(disc(60, 48, r), colour)
    with tinted('teal'):
        page.place(dart(), 50, -12, 0.6, 180)
    return page


def pufferfish():
    page = Page()
    edge = RAMPS['teal'][3]
    page.path(soft([(96, 64), (126, 38), (120, 64), (126, 90)], 4), '#ff9a2c', '#6b1f04', 5)
    page.path(star(56, 64, 56, 42, 14, r=2), '#fff2b8', edge, 4)
    page.path(disc(56, 64, 44), page.rad(42, 46, 74, *RAMPS['teal'][:3]), edge, 6)
    page.path('M18 80 Q56 70 95 78 C86 112 30 114 18 80 Z', '#fffdf2')
    page.path(soft([(62, 68), (86, 58), (84, 84)], 4), '#ff9a2c', '#6b1f04', 4)
    eye(page, 38, 52, 14, (-2, 0), edge=edge)
    page.path(disc(14, 72, 8, 9), '#ff7a8c', '#5c0616', 4)
    return page


def bubble():
    page = Page()
    page.path(disc(64, 64, 52), page.lin(20, 20, 108, 108, '#8af0ff@0.7', '#ffd6ff@0.4', '#fff8c2@0.7'), '#ffffff', 6)
    page.shine()
    return page


# The box of dolls


def blind_box():
    page = big_box(3, 'orange', ('#b8500c', '#e07c24'))
    for x in (84, 192, 300):
        for y in (84, 190, 296):
            arch = f'M{x - 48} {y + 48} V{y - 8} A48 42 0 0 1 {x + 48} {y - 8} V{y + 48} Z'
            page.path(arch, page.lin(0, y - 50, 0, y + 48, '#5c0c24', '#b82448'), '#ffe0a8', 5)
    return page


# The ice locker


def ice_locker(layers):
    """The ice stands a quarter lower with each hit."""
    page = big_box(2, 'iron', ('#dff6ff', '#9fc4e8'))
    page.path('M30 126 H226', stroke='#56668c', sw=7)
    for x in (88, 168):
        for y in (76, 176):
            page.place(cola(1), x - 48, y - 47, 0.75)
    top = (0, 182, 124, 66, 6)[layers]
    teeth = [] if layers == 4 else [(8 + 30 * i, top + (16, -12, 8, -18)[i % 4]) for i in range(1, 8)]
    ice = soft([(8, top), *teeth, (248, top), (248, 244), (8, 244)], [24 if layers == 4 else 4] + [3] * len(teeth) + [24] * 3)
    page.path(ice, page.lin(20, top, 200, 250, '#ffffff@0.85', (0.4, '#8ad4ff@0.72'), '#3c9cf0@0.8'), '#1f5f9c', 7)
    for x in (30, 70, 170):
        page.path(f'M{x} 226 l{min(50, 200 - top)} -{min(50, 200 - top)}', stroke='#ffffff', sw=9, so=0.8)
    if layers == 4:
        for turn in (0, 60, 120):
            page.path('M128 86 V166 M114 94 L128 106 L142 94 M114 158 L128 146 L142 158', stroke='#ffffff', sw=8, t=f'rotate({turn} 128 126)')
    return page


# The pillow


def plume(page, x, y, size, turn):
    t = f'translate({x},{y}) rotate({turn}) scale({size})'
    vane = 'M0 4 C-20 -8 -20 -34 -13 -46 L-7 -40 L-9 -54 C-4 -62 2 -68 6 -70 C18 -54 20 -40 17 -30 L10 -28 L16 -20 C14 -8 8 0 0 4 Z'
    page.path(vane, page.lin(-16, -60, 16, 0, '#ffffff', '#ffffff', '#cdd8f4'), '#55618a', 4, t=t)
    page.path('M-1 16 Q3 -20 4 -52', stroke='#7a86b0', sw=3.5, t=t)


def pillow(layers):
    """A quilted cover with tassels, a striped case, and the torn inlet."""
    page = Page(256, 256)
    pad = (0, 46, 34, 24)[layers]
    a, b, sag = pad, 256 - pad, (0, 26, 24, 12)[layers]
    d = f'M{a} {a} Q128 {a + sag} {b} {a} Q{b - sag} 128 {b} {b - 4} Q128 {b - 4 - sag} {a} {b - 4} Q{a + sag} 128 {a} {a} Z'
    if layers == 1:
        for x, y, turn in ((84, 70, -28), (150, 64, 14), (196, 130, 70), (62, 170, -104)):
            plume(page, x, y, 0.85, turn)
    page.solid(d, (None, 'white', 'pink', 'blue')[layers], (30, 20, 226, 250), 8)
    if layers == 3:
        for t in ('', 'translate(256,0) scale(-1,1)'):
            page.path('M44 44 L212 208 M128 40 L216 126 M40 126 L128 212', stroke='#0a2f9c', sw=4, so=0.55, t=t)
        page.path(star(128, 126, 36, 17, r=6), page.lin(96, 94, 160, 158, *GOLD), GOLD_EDGE, 5)
        for x in (a, b):
            for y in (a, b - 4):
                page.path(star(x, y, 21, 12, 8, r=3), page.rad(x - 4, y - 4, 24, *GOLD), GOLD_EDGE, 5)
    elif layers == 2:
        for x in (74, 110, 146, 182):
            page.path(f'M{x} 56 V196', stroke='#ffffff', sw=15, so=0.7)
    else:
        page.path(soft([(80, 134), (108, 110), (124, 122), (150, 100), (180, 118), (152, 150), (130, 140), (108, 156)], 3), '#7a86b0', '#55618a', 5)
        plume(page, 118, 138, 0.7, -16)
        plume(page, 144, 134, 0.62, 36)
    page.shine(80, 74, 26, 10, -24, 0.7)
    return page


def feather(count):
    """Over a jewel: the first feather lies across it, the second makes a nest."""
    page = Page()
    if count == 1:
        plume(page, 36, 104, 1.3, 40)
    else:
        plume(page, 60, 112, 1.25, -36)
    return page


def flying_feather():
    page = Page()
    plume(page, 40, 100, 1.4, 30)
    return page


# The grass ball


def grass_ball(stage):
    """It grows, and sprouts a leaf with each hit. Stage 0: spent."""
    page = Page()
    r = (32, 30, 34, 38, 42)[stage]
    y, ramp = 114 - r, 'leaf' if stage else 'wood'
    page.path(disc(64, 114, r + 8, 9), '#0b0628', o=0.5)
    for turn in ((), (), (0,), (-26, 26), (-48, 0, 48))[stage]:
        a = math.radians(turn)
        leaf(page, 64 + (r - 6) * math.sin(a), y - (r - 6) * math.cos(a), 36, turn, 'orange')
    page.solid(star(64, y, r + 9, r - 2, 13, r=3), ramp, (64 - r, y - r, 64 + r, y + r), 5, False)
    page.shine(64 - r * 0.42, y - r * 0.5, r * 0.3, r * 0.15, -35, 0.7)
    page.path('M56 97 Q64 104 72 97', stroke=RAMPS[ramp][3], sw=4)
    if not stage:
        page.path('M42 82 Q50 89 58 82 M70 82 Q78 89 86 82', stroke=RAMPS[ramp][3], sw=4)
    return page


def grass_ball_eyes():
    page = Page(64, 32)
    for x in (18, 46):
        eye(page, x, 16, 10, (0, 1), edge='#12421c')
    return page


def ripples():
    """Where a duck is under water."""
    page = Page()
    page.path(disc(64, 72, 26, 15), '#0a3c6c', o=0.35)
    page.path(disc(64, 72, 36, 21), stroke='#d8f8ff', sw=4, so=0.7)
    for x, y, r in ((58, 62, 7), (74, 48, 5), (62, 36, 4)):
        page.path(disc(x, y, r), '#ffffff', '#ffffff', 3, o=0.3, so=0.9)
    return page


def make():
    pages = {
        'lottery': lottery(),
        'lottery_lever': lever(),
        'lottery_glass': lottery_glass(False),
        'lottery_glass_cracked': lottery_glass(True),
        'lamp_on': lamp(True),
        'lamp_off': lamp(False),
        'trophy_plinth': plinth(),
        'trophy': cup(),
        'trophy_butterfly': butterfly_trophy(),
        'trophy_dart': dart_trophy(),
        'trophy_pufferfish': pufferfish(),
        'bubble': bubble(),
        'blind_box': blind_box(),
        'feather_1': feather(1),
        'feather_2': feather(2),
        'feather': flying_feather(),
        'grass_ball_eyes': grass_ball_eyes(),
        'grass_ball_spent': grass_ball(0),
        'duck_ripples': ripples(),
    }
    for i in (1, 2, 3):
        pages[f'pillow_{i}'] = pillow(i)
    for i in (1, 2, 3, 4):
        pages |= {f'grass_ball_{i}': grass_ball(i), f'ice_locker_{i}': ice_locker(i)}
    for name, page in pages.items():
        page.save('obstacles/' + name)
    flying_feather().save('effects/feather')
