"""Boxes, jars and contraptions. Large ones are frames of two or three cells; what they hold are pictures of their own."""
import math

from pen import RAMPS, Page, blob, box, disc, line, poly, soft, star

INK = '#1a1036'


def big_box(cells, ramp, inner=None, lid=False):
    """The shared case of everything that covers two by two or three by three cells."""
    size = cells * 128
    page = Page(size, size)
    light, middle, dark, edge = RAMPS[ramp]
    d = box(10, 8, size - 20, size - 22, 34)
    page.shadow(d, '#0b0628', 8, 0.6)
    page.path(d, page.lin(20, 0, size - 20, size, light, (0.45, middle), dark), edge, 8)
    page.path(f'M44 19 H{size - 44}', stroke='#ffffff', sw=7, so=0.55)
    if inner:
        page.path(box(28, 28, size - 56, size - 62, 22), page.lin(0, 28, 0, size - 34, *inner), edge, 5)
    return page


def bolts(page, size, fill='#fff2b8', edge='#4a2606', inset=25):
    for x in (inset, size - inset):
        for y in (inset - 2, size - inset - 6):
            page.path(disc(x, y, 8), fill, edge, 4)


# Jars


def jar_shelf():
    page = big_box(2, 'wood', ('#5c3018', '#8a5228'))
    page.path('M30 128 H226', stroke='#4a260e', sw=20)
    page.path('M30 127 H226', stroke='#f0b878', sw=11)
    bolts(page, 256)
    return page


def jar():
    """One jar of the shelf: glass in greys, tinted."""
    page = Page()
    light, middle, dark, edge = RAMPS['tint']
    d = 'M34 34 H94 C110 46 114 62 114 84 C114 108 104 118 92 118 H36 C24 118 14 108 14 84 C14 62 18 46 34 34 Z'
    page.shadow(d)
    page.path(d, page.lin(14, 30, 114, 118, light, middle, dark), edge, 6)
    page.path(box(30, 14, 68, 22, 8), '#ffffff', edge, 6)
    page.path('M30 60 C26 74 26 88 32 100', stroke='#ffffff', sw=9)
    page.path(star(68, 80, 20, 9, r=3), edge, o=0.35)
    return page


def lid_layer(number):
    """Two planks over a box of two by two cells, and a dark cross over those. What is in the box shows between them."""
    page = Page(256, 256)
    ramp = RAMPS['darkwood' if number == 2 else 'wood']
    for y, turn, reach in ((128, 45, 142), (128, -45, 142)) if number == 2 else ((84, -5, 120), (176, 4, 120)):
        t = f'rotate({turn} 128 128)'
        d = box(128 - reach, y - 23, 2 * reach, 46, 8)
        page.path(d, page.lin(0, y - 23, 0, y + 23, *ramp[:3]), ramp[3], 6, t=t)
        for x in (148 - reach, 108 + reach):
            page.path(disc(x, y, 6), '#fff0d0', ramp[3], 3, t=t)
    return page


def battery(*charges):
    """Tinted when full, or filled with several colours."""
    page = Page(64, 64)
    light, middle, dark, edge = RAMPS['tint']
    page.path(box(24, 3, 16, 10, 3), '#ffffff', edge, 4)
    page.path(box(12, 10, 40, 50, 8), page.lin(12, 0, 52, 0, light, middle, dark), edge, 5)
    for i, colour in enumerate(charges):
        y, high = 15 + 40 * i / len(charges), 40 / len(charges)
        page.path(box(16, y, 32, high, 2), page.ramp(colour, 16, y, 48, y + high))
    page.path(poly((36, 16), (20, 38), (31, 38), (27, 54), (44, 31), (33, 31)), '#ffffff', edge, 3)
    return page


def cola(lives=2):
    page = Page()
    d = 'M50 6 H78 V28 C78 40 96 46 96 64 V106 Q96 120 82 120 H46 Q32 120 32 106 V64 C32 46 50 40 50 28 Z'
    page.shadow(d)
    page.path(d, page.lin(32, 0, 96, 0, '#e08a6a', (0.3, '#8a2c1c'), '#3a0c08'), '#1c0404', 6)
    page.path(box(32, 64, 64, 32, 2), page.lin(32, 0, 96, 0, '#ff8a94', '#e2233c', '#98102c'), '#1c0404', 4)
    page.path(star(64, 80, 13, 6, r=2), '#ffffff')
    page.path(box(46, 2, 36, 13, 5), '#ffd24a', '#4a2606', 5)
    page.path('M42 50 V60 M42 102 V108', stroke='#ffffff', sw=7, so=0.8)
    if lives > 1:
        page.path(
            'M20 70 C10 84 14 120 34 122 H96 C116 120 118 84 108 70 C100 86 92 76 84 92 C74 78 62 96 50 82 C40 94 28 84 20 70 Z',
            page.lin(0, 70, 0, 122, '#ffffff@0.95', '#9adcff@0.9'),
            '#1f5f9c',
            5,
        )
    return page


def coffer(state):
    """locked, closed, open: six bars of gold stand in the open one."""
    page = Page(256, 256)
    low = box(18, 116, 220, 122, 18)
    page.shadow(low, '#0b0628', 8)
    if state == 'open':
        page.path(
            'M22 96 C22 10 234 10 234 96 V122 H22 Z',
            page.lin(0, 20, 0, 122, '#5c2c14', '#2a1208'),
            '#2e1706',
            8,
        )
    page.path(low, page.lin(20, 100, 236, 240, *RAMPS['wood'][:3]), RAMPS['wood'][3], 8)
    if state != 'open':
        page.path(
            'M18 124 V88 C18 4 238 4 238 88 V124 Z',
            page.lin(20, 20, 236, 124, *RAMPS['wood'][:3]),
            RAMPS['wood'][3],
            8,
        )
    for x in (56, 176):
        if state != 'open':
            page.path(box(x, 28, 24, 96, 3), page.lin(0, 28, 0, 124, *RAMPS['gold'][:3]), '#4a2606', 5)
        page.path(box(x, 124, 24, 113, 3), page.lin(0, 124, 0, 238, '#ffc94a', '#b06a10'), '#4a2606', 5)
    page.path(box(12, 110, 232, 20, 8), page.lin(0, 110, 0, 130, *RAMPS['gold'][:3]), '#4a2606', 6)
    if state == 'locked':
        from ui import lock

        page.place(lock(), 64, 74, 1.0)
    elif state == 'closed':
        page.path(disc(128, 124, 20), '#fff2b8', '#4a2606', 6)
    return page


def gold_bar():
    page = Page()
    page.shadow(soft([(30, 40), (98, 40), (120, 94), (8, 94)], 6), '#3a1800', 6)
    page.path(
        soft([(30, 40), (98, 40), (120, 94), (8, 94)], 6),
        page.lin(10, 36, 110, 96, '#fff6c0', (0.4, '#ffc92e'), '#d07a0c'),
        '#5c2c04',
        6,
    )
    page.path(soft([(40, 30), (88, 30), (98, 46), (30, 46)], 4), '#fffbe0', '#5c2c04', 5)
    page.path(star(64, 74, 15, 7, r=2), '#a85c08', o=0.7)
    return page


def macaron():
    page = Page()
    light, middle, dark, edge = RAMPS['tint']
    page.shadow(box(12, 70, 104, 40, 18))
    page.path(box(12, 70, 104, 40, 18), page.lin(0, 70, 0, 110, middle, dark), edge, 6)
    page.path(box(16, 54, 96, 24, 12), '#ffffff', edge, 5)
    page.path(
        'M10 62 C10 32 34 18 64 18 C94 18 118 32 118 62 Q64 72 10 62 Z',
        page.lin(20, 18, 108, 66, light, middle, dark),
        edge,
        6,
    )
    page.shine(44, 34, 16, 7, -20, 0.95)
    return page


def drink():
    page = Page()
    page.path('M76 2 L70 40', stroke='#5c0616', sw=13)
    page.path('M76 2 L70 40', stroke='#ffffff', sw=6)
    d = soft([(26, 30), (102, 30), (92, 120), (36, 120)], 8)
    page.shadow(d)
    page.path(d, page.lin(26, 0, 102, 0, '#fff2b0', (0.4, '#ff9a2c'), '#d8480c'), '#5c1c04', 6)
    page.path(box(20, 24, 88, 16, 7), '#ffffff', '#5c1c04', 5)
    page.path(disc(64, 76, 18), '#fff2b0', '#5c1c04', 4)
    page.path('M64 58 V94 M46 76 H82 M51 63 L77 89 M77 63 L51 89', stroke='#ff9a2c', sw=4)
    return page


def doll(ramp):
    page = Page()
    light, middle, dark, edge = RAMPS[ramp]
    d = blob(
        [
            (64, 8),
            (92, 22),
            (96, 50),
            (108, 80),
            (98, 112),
            (64, 120),
            (30, 112),
            (20, 80),
            (32, 50),
            (36, 22),
        ]
    )
    page.shadow(d)
    page.path(d, page.lin(24, 8, 104, 120, light, (0.45, middle), dark), edge, 6)
    page.path(disc(64, 42, 22), '#fff0e0', edge, 4)
    for x in (56, 72):
        page.path(disc(x, 42, 3), INK)
    page.path('M58 50 Q64 55 70 50', stroke=INK, sw=3)
    page.path(star(64, 90, 16, 8, 6, r=3), '#ffffff', edge, 3)
    page.shine(40, 24, 9, 5, -40, 0.9)
    return page


def fish_tank():
    """Three by three cells of water; the fish are drawn into it."""
    page = big_box(3, 'gold', None)
    page.path(
        box(28, 60, 328, 282, 26),
        page.lin(0, 60, 0, 342, '#c8f8ff', (0.3, '#4cb8f0'), '#1450b0'),
        '#4a2606',
        6,
    )
    page.path('M32 84 Q72 70 112 84 T192 84 T272 84 T352 84', stroke='#ffffff', sw=9, so=0.8)
    page.path(
        'M32 318 Q90 286 150 312 T270 306 T352 318 V322 Q352 338 334 338 H50 Q32 338 32 322 Z', '#ffe0a0'
    )
    for x, h in ((66, 90), (90, 60), (316, 100)):
        page.path(
            f'M{x} 318 C{x - 18} {318 - h * .4:.0f} {x + 18} {318 - h * .7:.0f} {x} {318 - h}',
            stroke='#0e6a54',
            sw=15,
        )
        page.path(
            f'M{x} 318 C{x - 18} {318 - h * .4:.0f} {x + 18} {318 - h * .7:.0f} {x} {318 - h}',
            stroke='#3cd08c',
            sw=7,
        )
    for x, y, r in ((250, 130, 9), (268, 160, 6), (244, 182, 5)):
        page.path(disc(x, y, r), '#ffffff', '#ffffff', 3, o=0.25, so=0.9)
    page.path('M50 110 V230', stroke='#ffffff', sw=12, so=0.5)
    return page


def butterfly():
    """Tinted: the wings take the colour, the body stays dark."""
    page = Page()
    light, middle, dark, edge = RAMPS['tint']
    for t in ('', 'translate(128,0) scale(-1,1)'):
        page.path(
            'M62 58 C50 20 18 6 8 22 C0 44 24 68 62 66 Z',
            page.lin(8, 14, 62, 66, light, middle, dark),
            edge,
            6,
            t=t,
        )
        page.path(
            'M62 66 C36 66 16 82 22 104 C34 122 58 104 62 76 Z',
            page.lin(20, 66, 62, 114, middle, dark),
            edge,
            6,
            t=t,
        )
        page.path(disc(28, 34, 8), '#ffffff', edge, 3, t=t)
        page.path('M62 42 C56 26 50 18 42 16', stroke='#1a1036', sw=5, t=t)
    page.path(box(56, 40, 16, 64, 8), '#2a2048', '#120a24', 4)
    return page


def dart():
    """Tinted."""
    page = Page()
    light, middle, dark, edge = RAMPS['tint']
    t = 'rotate(45 64 64) translate(64,60) scale(0.9) translate(-64,-64)'
    page.path(poly((64, -12), (70, 20), (58, 20)), '#e4ecff', '#232e4c', 5, t=t)
    page.path(box(54, 18, 20, 62, 7), page.lin(54, 0, 74, 0, '#fff2b8', '#c9811a'), '#4a2606', 5, t=t)
    for side in ('', ' translate(128,0) scale(-1,1)'):
        page.path(
            soft([(64, 70), (96, 92), (96, 126), (64, 112)], 4),
            page.lin(64, 70, 96, 126, light, middle, dark),
            edge,
            6,
            t=t + side,
        )
    return page


def bomb_machine():
    page = Page()
    page.solid(box(8, 14, 112, 104, 18), 'red', (20, 8, 108, 120), 6)
    page.path(disc(64, 68, 38), page.rad(50, 52, 62, '#8d86e0', (0.4, '#3b3080'), '#0f0a2c'), '#0a0624', 6)
    page.path('M64 34 C64 20 76 16 84 6', stroke='#4a2606', sw=13)
    page.path('M64 34 C64 20 76 16 84 6', stroke='#ffe0a0', sw=6)
    page.path(star(86, 8, 14, 6, 8), '#ffd24a', '#5c1606', 3)
    for t in ('', 'translate(128,0) scale(-1,1)'):
        page.path(disc(50, 66, 8), '#ffe27a', t=t)
        page.path('M38 52 L56 60', stroke='#ff5a3c', sw=6, t=t)
    page.path('M48 86 Q64 80 80 86', stroke='#ffe27a', sw=5)
    return page


def curtain_plate():
    """Carries the picture and the number of what still has to be brought."""
    page = Page(256, 144)
    page.path(box(8, 14, 240, 122, 40), '#0b0628', o=0.55)
    page.path(box(8, 6, 240, 122, 40), page.lin(0, 6, 0, 128, *RAMPS['gold'][:3]), '#4a2606', 5)
    page.path(box(20, 18, 216, 98, 30), page.lin(0, 18, 0, 116, '#7a58d4', '#34207a'), '#1d0f4a', 5)
    return page


def fossil():
    page = Page()
    page.solid(
        soft([(24, 12), (96, 8), (120, 50), (108, 112), (30, 118), (8, 66)], 12),
        'stone',
        (16, 8, 110, 120),
        6,
    )
    spiral = []
    for i in range(60):
        a, r = i * 0.24, 4 + i * 0.62
        spiral.append((62 + r * math.cos(a), 66 + r * math.sin(a)))
    page.path(line(*spiral), stroke='#2c2d4a', sw=14)
    page.path(line(*spiral), stroke='#fff0d0', sw=7)
    return page


def silver_coin():
    page = Page()
    page.shadow(disc(64, 62, 52))
    page.path(
        disc(64, 62, 52), page.lin(20, 8, 108, 116, '#ffffff', (0.5, '#b8c6e4'), '#5a6a92'), '#232e4c', 6
    )
    page.path(disc(64, 62, 38), page.lin(30, 22, 96, 104, '#8a9cc4', '#e4ecff'), '#56668c', 4)
    page.path('M70 42 A22 22 0 1 0 84 74 A18 18 0 0 1 70 42 Z', '#ffffff', '#34446c', 4)
    return page


def make():
    pages = {
        'colour_jar_shelf': jar_shelf(),
        'colour_jar': jar(),
        'lid_1': lid_layer(1),
        'lid_2': lid_layer(2),
        'battery': battery(),
        'cola': cola(1),
        'cola_cold': cola(2),
        'coffer_locked': coffer('locked'),
        'coffer_closed': coffer('closed'),
        'coffer_open': coffer('open'),
        'gold_bar': gold_bar(),
        'macaron': macaron(),
        'drink': drink(),
        'doll_silver': doll('iron'),
        'doll_gold': doll('gold'),
        'fish_tank': fish_tank(),
        'bomb_machine': bomb_machine(),
        'curtain_plate': curtain_plate(),
        'fossil': fossil(),
        'silver_coin': silver_coin(),
    }
    for name, page in pages.items():
        page.save('obstacles/' + name)
