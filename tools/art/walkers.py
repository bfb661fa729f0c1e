"""Golf, weeders and their grass, and the gluttonous snake. Paths lie: an end is open to the left, a bend also upwards."""
import math

from creatures import both, eye
from pen import RAMPS, Page, around, box, disc, poly, soft, star

FLAGS = ('red', 'blue', 'yellow', 'pink')
FORMS = {
    'straight': 'M-10 64 H138',
    'end': 'M-10 64 H68',
    'bend': 'M-10 64 H20 A44 44 0 0 0 64 20 V-10',
    'last': 'M60 64 H68',
}


def ball(ramp):
    page = Page()
    page.shadow(disc(64, 62, 46))
    page.path(disc(64, 62, 46), page.rad(48, 42, 72, '#ffffff', (0.5, '#eef2fc'), '#8c9cc8'))
    page.path('M19 52 Q64 72 109 52 L109 73 Q64 95 19 73 Z', page.ramp(ramp, 20, 40, 90, 110))
    for x, y in ((44, 34), (64, 28), (84, 34), (34, 47), (54, 47), (74, 47), (94, 47), (44, 91), (64, 96), (84, 91)):
        page.path(disc(x, y, 4.5), page.lin(0, y - 5, 0, y + 5, '#8c9cc8', '#dce4f8'))
    page.path(disc(64, 62, 46), stroke='#2c3560', sw=5)
    page.shine(44, 32, 14, 7)
    return page


def hole(ramp):
    page = Page()
    page.solid(disc(64, 88, 56, 30), 'leaf', (20, 50, 100, 130))
    page.path(disc(64, 89, 33, 17), page.lin(0, 72, 0, 106, '#6b4420', '#0c0604'), '#f4ffe0', 4)
    page.stroke('M56 92 V12', '#fff6d8', 6, '#2c2d4a')
    page.solid('M60 9 Q84 10 116 33 Q86 44 60 57 Z', ramp, (60, 0, 100, 64), 4.5, False)
    page.path('M66 17 Q80 19 93 27', stroke='#ffffff', sw=4, so=0.6)
    return page


def golf_icon():
    page = hole('red')
    page.place(ball('red'), 0, 54, 0.56)
    return page


def spots(form, count, aside=0):
    """Places along a path, so far to its side."""
    if form == 'bend':
        turns = [(i + 0.5) / count * math.pi / 2 for i in range(count)]
        return [((70 + aside) * math.sin(a), (70 + aside) * math.cos(a)) for a in turns]
    first, last = {'straight': (0, 128), 'end': (0, 90), 'last': (38, 90)}[form]
    places = [(i + 0.5) * 128 / count for i in range(count)]
    return [(x, 64 + aside) for x in places if first <= x <= last]


def fairway(form):
    """It lies under the jewels, and shows between them."""
    page = Page()
    for colour, sw in (('#12421c', 86), ('#d8f8a0', 78), ('#3c9c3c', 68), ('#58b848', 48), ('#6cc850', 24)):
        page.path(FORMS[form], stroke=colour, sw=sw)
    for x, y in spots(form, 4):
        page.path(disc(x, y, 4.5), '#ffffff', o=0.8)
    return page


def hedge(form, d=None):
    page = Page()
    for colour, sw in (('#0c3418', 106), ('#1f7030', 96), ('#34943a', 78), ('#4cb040', 50)):
        page.path(d or FORMS[form], stroke=colour, sw=sw)
    for aside, count in () if d else ((-30, 3 if form == 'bend' else 4), (0, 3), (30, 4)):
        for i, (x, y) in enumerate(spots(form, count, aside)):
            tuft = star(x, y, 17, 7, 6, 20 * i + aside, 1.5)
            page.path(tuft, page.rad(x, y, 17, '#4cb040', '#c8f478'), '#14582a', 2.5)
    return page


def flowers(*places):
    page = Page()
    for x, y, r in places:
        for at in around(x, y, r, 5):
            page.path(disc(*at, r * 0.72), '#ffffff', '#14582a', 2)
        page.path(disc(x, y, r * 0.62), '#ffc81f', '#7a4300', 2)
    return page


def weeder(ramp):
    """From above, driving to the right."""
    page = Page()
    page.solid(star(92, 64, 33, 23, 10, r=1.5), 'iron', (70, 30, 120, 100), 4, False)
    for x, y in ((14, 10), (14, 96), (56, 14), (56, 92)):
        page.solid(box(x, y, 32, 22, 8), 'darkstone', (x, y - 6, x + 10, y + 24), 4, False)
        page.path(f'M{x + 9} {y + 4} v14 M{x + 16} {y + 4} v14 M{x + 23} {y + 4} v14', stroke='#1c1c36', sw=2.5)
    page.solid(soft([(8, 24), (100, 28), (100, 100), (8, 104)], (16, 34, 34, 16)), ramp, (20, 16, 84, 116), 5, False)
    page.solid(box(17, 44, 28, 40, 9), 'iron', (16, 40, 44, 90), 3.5, False)
    page.path('M24 55 h14 M24 64 h14 M24 73 h14', stroke='#232e4c', sw=3.5)
    page.path('M22 34 H58', stroke='#ffffff', sw=5, so=0.6)
    for y in (50, 78):
        eye(page, 72, y, 13, (4, 0), edge=RAMPS[ramp][3])
    return page


def coil(page, x, r):
    for t in ('', 'translate(0,128) scale(1,-1)'):
        spike = poly((x - r * 0.4, 68 - r), (x + r * 0.3, 48 - r), (x + r * 0.45, 70 - r))
        page.path(spike, page.lin(0, 48 - r, 0, 70 - r, '#ffffff', '#8cd4f8'), '#1f5f9c', 3.5, t=t)
    page.path(disc(x, 64, min(r, 29), r), page.rad(x - 4, 58, r * 1.3, '#e8fffc', (0.4, '#4fe0d8'), '#0e7090'), '#06344c', 4.5)
    page.path(poly((x - 11, 64), (x, 64 - r * 0.4), (x + 11, 64), (x, 64 + r * 0.4)), '#ffffff', '#1f7fac', 3)


def glutton(tail):
    page = Page()
    page.stroke('M-10 64 H70' if tail else 'M-10 64 H138', '#18a0b0', 50, '#06344c', 9)
    if tail:
        page.solid(soft([(70, 40), (126, 64), (70, 88)], 3), 'ice', (70, 40, 90, 96), 4.5, False)
    for x, r in ((68, 28), (29, 35)) if tail else ((96, 38), (32, 38)):
        coil(page, x, r)
    return page


def glutton_head():
    page = Page()
    for x, y in ((30, 8), (98, 8), (64, 2)):
        foot = 64 + (x - 64) * 0.75
        page.solid(poly((foot - 14, 38), (x, y + 1), (foot + 14, 38)), 'ice', (x - 10, 0, x + 14, 40), 4, False)
    head = 'M64 22 C104 22 124 48 124 74 C124 104 98 120 64 120 C30 120 4 104 4 74 C4 48 24 22 64 22 Z'
    page.path(head, page.rad(48, 44, 92, '#d8fff8', (0.4, '#3cd8d0'), '#0c6488'), '#06344c', 5)
    page.path('M24 78 Q64 90 104 78 Q98 112 64 112 Q30 112 24 78 Z', '#701038', '#06344c', 4)
    page.path('M46 106 Q64 90 82 106 Q64 114 46 106 Z', '#ff7898')
    both(lambda t: page.path(poly((35, 81), (50, 84), (43, 101)), '#ffffff', '#06344c', 3, t=t))
    both(lambda t: page.path(disc(58, 73, 2.5), '#06344c', t=t))
    for x, look in ((41, 2), (87, -2)):
        eye(page, x, 53, 15, (look, 2), edge='#06344c')
    return page


def make():
    pages = {
        'golf_icon': golf_icon(),
        'grass_path_stub': hedge('end', 'M84 64 H138'),
        'grass_flower': flowers((64, 64, 10)),
        'grass_flowers_lying': flowers((42, 58, 7), (86, 70, 7)),
        'grass_flowers_standing': flowers((58, 42, 7), (70, 86, 7)),
        'weeder': weeder('red'),
        'weeder_end': weeder('yellow'),
        'glutton_head': glutton_head(),
        'glutton_body': glutton(False),
        'glutton_tail': glutton(True),
    }
    for number, ramp in enumerate(FLAGS, 1):
        pages[f'golf_ball_{number}'] = ball(ramp)
        pages[f'golf_hole_{number}'] = hole(ramp)
    for form in FORMS:
        pages[f'golf_path_{form}'] = fairway(form)
        pages[f'grass_path_{form}'] = hedge(form)
    for name, page in pages.items():
        page.save('obstacles/' + name)
