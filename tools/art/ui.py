"""Frames, buttons and signs of the windows. Frames are stretched: the README names their fixed margins."""
import math

from pen import RAMPS, Page, around, blob, box, disc, poly, soft, star, tinted
import jewels
import specials

INK = '#1d0f4a'


# Frames


def panel(light='#7450cc', dark='#3a2280', lip='#9d7cf0'):
    page = Page(192, 192)
    page.path(box(6, 12, 180, 176, 48), '#0b0628', o=0.5)
    page.path(box(6, 4, 180, 176, 48), page.lin(0, 4, 0, 180, *RAMPS['gold'][:3]), '#4a2606', 3)
    page.path(box(14, 12, 164, 160, 40), page.lin(0, 12, 0, 172, light, dark), '#2a1560', 3)
    page.path('M18 58 V52 A36 36 0 0 1 54 16 H138 A36 36 0 0 1 174 52 V58', stroke=lip, sw=3, so=0.7)
    return page


def well():
    page = Page(128, 128)
    page.path(
        box(2, 2, 124, 124, 36),
        page.lin(0, 2, 0, 126, '#150a38', (0.3, INK), '#25145c'),
        '#120834',
        3,
        o=0.8,
        so=0.8,
    )
    page.path('M12 92 A34 34 0 0 0 38 124 H90 A34 34 0 0 0 116 92', stroke='#8f6ce8', sw=2, so=0.4)
    return page


def button(ramp, rim='#fff6d0'):
    """A key with a thick lower edge: it looks pressable and gives way by scaling."""
    page = Page(192, 144)
    light, middle, dark, edge = RAMPS[ramp]
    page.path(box(6, 14, 180, 128, 46), '#0b0628', o=0.45)
    page.path(box(6, 4, 180, 130, 46), page.lin(0, 90, 0, 134, dark, edge), edge, 5)
    page.path(box(9, 6, 174, 114, 43), page.lin(0, 6, 0, 120, light, (0.5, middle), (0.51, middle), dark))
    page.path(box(18, 12, 156, 46, 23), page.lin(0, 12, 0, 58, '#ffffff@0.62', '#ffffff@0.08'))
    page.path(box(10.5, 7.5, 171, 111, 42), stroke=rim, sw=3, so=0.75)
    return page


def button_round(ramp='violet', rim=True):
    page = Page()
    light, middle, dark, edge = RAMPS[ramp]
    page.path(disc(64, 70, 56), '#0b0628', o=0.5)
    page.path(disc(64, 63, 57), page.lin(0, 6, 0, 120, *RAMPS['gold'][:3]), '#4a2606', 3)
    page.path(disc(64, 63, 48), page.lin(0, 15, 0, 111, light, (0.5, middle), dark), edge, 3)
    page.path(disc(64, 39, 34, 20), page.lin(0, 19, 0, 59, '#ffffff@0.5', '#ffffff@0.03'))
    return page


def slot(armed=False):
    page = Page(160, 160)
    if armed:
        page.path(box(0, 0, 160, 160, 48), '#ffe27a', o=0.35)
        page.path(box(3, 3, 154, 154, 45), '#ffe27a', o=0.45)
    else:
        page.path(box(8, 16, 144, 140, 38), '#0b0628', o=0.5)
    page.path(box(8, 8, 144, 140, 38), page.lin(0, 8, 0, 148, *RAMPS['gold'][:3]), '#4a2606', 3)
    top, low = ('#ffb84a', '#b0459c') if armed else ('#7a58d4', '#3a2280')
    page.path(box(15, 15, 130, 126, 32), page.lin(0, 15, 0, 141, top, low), '#2a1560', 3)
    page.path(disc(80, 66, 54), page.rad(80, 62, 54, '#ffffff@0.3', '#ffffff@0'))
    return page


def progress_frame():
    page = Page(96, 48)
    page.path(box(2, 4, 92, 42, 21), '#ffffff', o=0.18)
    page.path(box(2, 2, 92, 42, 21), page.lin(0, 2, 0, 44, '#c9811a', '#fff2b8'))
    page.path(box(6, 6, 84, 34, 17), page.lin(0, 6, 0, 40, '#0f0730', '#2a1762'))
    return page


def progress_fill():
    page = Page(64, 32)
    page.path(box(0, 0, 64, 32, 16), page.lin(0, 0, 0, 32, '#fff2a8', (0.4, '#ffd24a'), '#f08a1a'))
    page.path(box(8, 4, 48, 9, 4.5), '#ffffff', o=0.6)
    return page


def title_plate():
    """The banner that lies on a window's upper rim. Stretched in its middle."""
    page = Page(288, 112)
    for side in (1, -1):
        t = None if side == 1 else 'translate(288,0) scale(-1,1)'
        page.path(
            soft([(4, 36), (60, 36), (60, 104), (4, 104), (22, 70)], 4),
            page.lin(0, 36, 0, 104, '#b03aa8', '#5c1470'),
            '#320a44',
            4,
            t=t,
        )
        page.path(poly((36, 88), (60, 88), (60, 104)), '#320a44', t=t)
    page.path(box(34, 10, 220, 84, 18), '#0b0628', o=0.4)
    page.path(box(34, 4, 220, 84, 18), page.lin(0, 4, 0, 88, *RAMPS['gold'][:3]), '#4a2606', 3)
    page.path(box(40, 10, 208, 72, 13), page.lin(0, 10, 0, 82, '#f07ae0', (0.5, '#c03cb8'), '#8a1f94'))
    page.path(box(46, 14, 196, 24, 10), page.lin(0, 14, 0, 38, '#ffffff@0.45', '#ffffff@0.05'))
    return page


def badge():
    page = Page(64, 64)
    page.path(disc(32, 35, 27), '#0b0628', o=0.5)
    page.path(disc(32, 31, 27), page.lin(0, 4, 0, 58, '#ff7a8c', (0.5, '#e2335c'), '#a8143c'), '#ffffff', 5)
    page.path(disc(32, 19, 15, 8), '#ffffff', o=0.3)
    return page


def bubble():
    page = Page(160, 160)
    page.path(box(8, 14, 144, 140, 40), '#0b0628', o=0.45)
    page.path(box(8, 6, 144, 140, 40), page.lin(0, 6, 0, 146, '#ffffff', '#e6dcff'), '#3a2280', 6)
    return page


def bubble_tail():
    page = Page(64, 64)
    page.path('M6 0 Q16 30 30 58 Q46 30 58 0 Z', '#e6dcff')
    page.path('M6 0 Q16 30 30 58 Q46 30 58 0', stroke='#3a2280', sw=6)
    return page


# Signs: white, with a dark outline, for any button


def sign(*parts, fill=('#ffffff', '#ffffff', '#d6c8ff'), rule=None, page=None):
    page = page or Page()
    for d in parts:
        page.path(d, INK, INK, 12, rule=rule)
    for d in parts:
        page.path(d, page.lin(0, 16, 0, 112, *fill), rule=rule)
    return page


def lines(*parts, sw=15, fill=('#ffffff', '#ffffff', '#d6c8ff'), page=None):
    page = page or Page()
    for d in parts:
        page.path(d, stroke=INK, sw=sw + 12)
    for d in parts:
        page.path(d, stroke=page.lin(0, 16, 0, 112, *fill), sw=sw)
    return page


def gear():
    pts = []
    for i in range(8):
        for turn, r in ((-15, 38), (-10, 52), (10, 52), (15, 38)):
            a = math.radians(45 * i + turn)
            pts.append((64 + r * math.cos(a), 64 + r * math.sin(a)))
    return sign(soft(pts, 3) + ' ' + disc(64, 64, 17), rule='evenodd')


def cross():
    return lines('M36 36 L92 92', 'M92 36 L36 92', sw=19)


def check():
    return lines('M28 68 L54 94 L102 38', sw=20, fill=('#d8ff8a', '#8ee83c', '#3aa82c'))


def plus():
    return lines('M64 28 V100', 'M28 64 H100', sw=20)


def triangle():
    return sign(soft([(38, 22), (106, 64), (38, 106)], 12))


def back():
    return lines('M76 28 L38 64 L76 100', sw=19)


def map_sign():
    """A folded map with a route."""
    page = Page()
    sheet = soft([(14, 32), (46, 20), (82, 32), (114, 20), (114, 96), (82, 108), (46, 96), (14, 108)], 4)
    page.path(sheet, INK, INK, 12)
    page.path(sheet, '#ffe9b8')
    page.path(poly((46, 20), (82, 32), (82, 108), (46, 96)), '#f2c98a')
    page.path('M28 84 Q44 58 62 74 T98 54', stroke='#e2335c', sw=7, dash='1 13')
    page.path('M90 34 L106 50 M106 34 L90 50', stroke='#e2335c', sw=7)
    return page


def speaker(on):
    cone = soft([(18, 48), (38, 48), (64, 26), (64, 102), (38, 80), (18, 80)], 5)
    waves = ['M80 48 Q90 64 80 80', 'M94 34 Q114 64 94 94'] if on else ['M84 50 L110 78', 'M110 50 L84 78']
    page = Page()
    for d in waves:
        page.path(d, stroke=INK, sw=22)
    page.path(cone, INK, INK, 12)
    tint = '#ffffff' if on else '#ff6a7c'
    for d in waves:
        page.path(d, stroke=tint, sw=10)
    page.path(cone, page.lin(0, 26, 0, 102, '#ffffff', '#d6c8ff'))
    return page


def music(on):
    page = Page()
    stem, heads = 'M48 90 V36 L98 24 V78', (disc(36, 92, 15, 12), disc(86, 80, 15, 12))
    page.path(stem, stroke=INK, sw=23)
    for d in heads:
        page.path(d, INK, INK, 12)
    page.path(stem, stroke='#ffffff', sw=11)
    page.path('M48 40 L98 28', stroke='#ffffff', sw=17)
    for d in heads:
        page.path(d, page.lin(0, 70, 0, 104, '#ffffff', '#d6c8ff'))
    if not on:
        page.path('M24 24 L104 106', stroke=INK, sw=22)
        page.path('M24 24 L104 106', stroke='#ff6a7c', sw=11)
    return page


def eye():
    page = sign('M8 64 Q64 6 120 64 Q64 122 8 64 Z')
    page.path(disc(64, 64, 25), page.rad(58, 56, 34, '#b49aff', '#6a48c2', '#2f1a78'), INK, 3)
    page.path(disc(64, 64, 11), '#140a36')
    page.path(disc(55, 54, 8), '#ffffff')
    return page


def video():
    page = sign(box(14, 28, 100, 72, 16), fill=('#8fe0ff', '#3aa0f0', '#1a5cc0'))
    page.path(soft([(50, 44), (84, 64), (50, 84)], 6), '#ffffff')
    for x in (25, 103):
        for y in (42, 57, 72, 86):
            page.path(box(x - 4, y - 4, 8, 8, 2), '#ffffff', o=0.85)
    return page


def globe():
    page = Page()
    page.path(disc(64, 64, 46), INK, INK, 12)
    page.path(disc(64, 64, 46), page.rad(48, 44, 74, '#c2f4ff', (0.5, '#3aa8f0'), '#1450b0'))
    page.path(disc(64, 64, 20, 46) + ' M18 64 H110 M26 42 H102 M26 86 H102', stroke='#ffffff', sw=5, so=0.9)
    page.path(disc(64, 64, 46), stroke='#ffffff', sw=5)
    return page


def lock():
    page = Page()
    page.shadow(box(24, 54, 80, 62, 15))
    page.path('M42 60 V42 A22 22 0 0 1 86 42 V60', stroke='#232e4c', sw=24)
    page.path(
        'M42 60 V42 A22 22 0 0 1 86 42 V60',
        stroke=page.lin(36, 0, 92, 0, '#f4f8ff', '#9fb0d0', '#6a7ca4'),
        sw=13,
    )
    page.solid(box(24, 54, 80, 62, 15), 'gold', (24, 50, 100, 124), shadow=False)
    page.path(box(32, 60, 64, 12, 6), '#ffffff', o=0.5)
    page.path(disc(64, 82, 9) + ' ' + poly((59, 84), (69, 84), (73, 104), (55, 104)), '#4a2606')
    return page


# Treasures


def star_full():
    page = Page()
    d = star(64, 68, 60, 30, r=11)
    page.shadow(d, '#2a1000')
    page.path(d, page.lin(30, 8, 90, 124, '#fff8c0', (0.45, '#ffd030'), '#f08a10'), '#7a4300', 6)
    for a, b in zip(around(64, 68, 52, 5), around(64, 68, 26, 5, -54)):
        page.path(poly((64, 68), a, b), '#c25a00', o=0.22)
    page.shine(50, 44, 15, 9, -35, 0.9)
    return page


def star_empty():
    page = Page()
    d = star(64, 68, 60, 30, r=11)
    page.path(d, page.lin(0, 8, 0, 120, '#150a38', '#3b2888'), '#7c5fd0', 6)
    page.path(star(64, 71, 46, 23, r=8), '#0f0730', o=0.45)
    return page


def coin():
    page = Page()
    page.shadow(disc(64, 62, 54), '#2a1000')
    page.path(
        disc(64, 62, 54), page.lin(20, 8, 100, 118, '#fff4b0', (0.5, '#ffc02a'), '#c86a08'), '#6b3a06', 5
    )
    page.path(
        disc(64, 62, 40), page.lin(30, 22, 96, 104, '#e08a14', (0.5, '#ffb624'), '#ffe68a'), '#b8640a', 3
    )
    page.path(star(64, 66, 28, 13, r=4), '#8a4606', o=0.5, t='translate(0,3)')
    page.path(star(64, 64, 28, 13, r=4), page.lin(40, 36, 86, 92, '#ffffff', '#ffe27a'))
    page.shine(38, 28, 17, 7, -42, 0.95)
    return page


def coins():
    page = Page()
    for x, y, s in ((4, 56, 0.5), (58, 58, 0.5), (30, 38, 0.56), (32, 4, 0.5)):
        page.place(coin(), x, y, s)
    return page


def heart():
    page = Page()
    d = 'M64 116 C20 86 8 62 10 42 C12 20 30 10 46 14 C56 16 62 24 64 30 C66 24 72 16 82 14 C98 10 116 20 118 42 C120 62 108 86 64 116 Z'
    page.solid(d, 'red')
    page.shine(38, 38, 17, 11, -38)
    page.path(disc(94, 44, 6, 10), '#ffffff', o=0.35, t='rotate(35 94 44)')
    return page


def bulb(on):
    page = Page()
    if on:
        page.path(disc(64, 52, 62), page.rad(64, 52, 62, '#fff2a0@0.7', '#fff2a0@0'))
    light = ('#ffffff', (0.35, '#fff2a0'), '#ffb020') if on else ('#f4f0ff', (0.35, '#c3b6e6'), '#8674b8')
    rim, wire = ('#6b3a06', '#d06a08') if on else (INK, '#5a4696')
    glass = 'M44 86 C44 74 26 68 26 46 A38 38 0 0 1 102 46 C102 68 84 74 84 86 Z'
    page.path(glass, page.rad(54, 38, 60, *light), rim, 5)
    page.path('M54 84 V58 L64 66 L74 58 V84', stroke=wire, sw=5)
    page.path(box(44, 84, 40, 28, 9), page.lin(44, 0, 84, 0, '#f4f8ff', '#9fb0d0', '#56668c'), '#232e4c', 5)
    page.path('M48 98 H80', stroke='#232e4c', sw=4)
    page.shine(46, 32, 13, 8, -40)
    if not on:
        page.path('M24 24 L104 106', stroke=INK, sw=22)
        page.path('M24 24 L104 106', stroke='#ff6a7c', sw=11)
    return page


def hammer():
    page = Page()
    t = 'translate(0,7.5) rotate(38 64 64)'
    page.solid(box(55, 40, 18, 84, 9), 'wood', (50, 40, 76, 60), t=t)
    page.path('M60 60 V114', stroke='#ffe0b0', sw=4, so=0.6, t=t)
    page.solid(
        soft([(18, 16), (84, 16), (106, 30), (106, 42), (84, 56), (18, 56)], 8),
        'ice',
        (20, 10, 60, 70),
        t=t,
    )
    for x in (18, 78):
        page.path(box(x, 12, 14, 48, 5), page.lin(0, 12, 0, 60, *RAMPS['gold'][:3]), '#6b3a06', 4, t=t)
    page.path(box(36, 21, 38, 8, 4), '#ffffff', o=0.6, t=t)
    return page


def shuffle():
    page = Page()
    routes = (
        ('M12 92 H34 C58 92 66 38 90 38 H96', (116, 38), ('#8fe8ff', '#2fa0f0', '#1460c0')),
        ('M12 38 H34 C58 38 66 92 90 92 H96', (116, 92), ('#fff2a0', '#ffc02a', '#f07a10')),
    )
    for d, (x, y), fill in routes:
        head = soft([(x, y), (x - 26, y - 22), (x - 26, y + 22)], 4)
        page.path(d, stroke=INK, sw=28)
        page.path(head, INK, INK, 12)
        page.path(d, stroke=page.lin(0, 30, 0, 100, *fill), sw=15)
        page.path(head, page.lin(0, y - 22, 0, y + 22, *fill))
    return page


FIGURES = {
    '0': 'M14 0 C-4 0 -4 36 14 36 C32 36 32 0 14 0 Z',
    '1': 'M5 9 L16 0 V36',
    '+': 'M0 15 H24 M12 3 V27',
    '3': 'M2 0 H24 L12 12 C32 12 30 36 12 35 Q5 35 0 30',
    '5': 'M24 0 H6 L4 15 C30 8 32 36 12 35 Q5 35 0 30',
}


def more_moves(figure):
    """Plus so many moves: the figure stands on a swirl of two arrows."""
    page = Page()
    for turn in (0, 180):
        t = f'rotate({turn} 64 64)'
        d, head = 'M18 60 A46 46 0 0 1 94 29', soft([(112, 44), (104, 12), (82, 34)], 3)
        page.path(d, stroke='#06424c', sw=24, t=t)
        page.path(head, '#06424c', '#06424c', 10, t=t)
        page.path(d, stroke='#2fd0b8', sw=13, t=t)
        page.path(head, '#2fd0b8', t=t)
        page.path(d, stroke='#c8fff4', sw=4, so=0.8, t=t + ' translate(1,-3)')
    for colour, sw in ((INK, 23), ('#ffffff', 10.5)):
        if len(figure) == 1:
            page.path(FIGURES['+'], stroke=colour, sw=sw, t='translate(28,50)')
            page.path(FIGURES[figure], stroke=colour, sw=sw * 1.05, t='translate(64,43) scale(1.12)')
        else:
            page.path(FIGURES['+'], stroke=colour, sw=sw * 1.3, t='translate(17,53) scale(0.75)')
            page.path(FIGURES[figure[0]], stroke=colour, sw=sw, t='translate(46,45)')
            page.path(FIGURES[figure[1]], stroke=colour, sw=sw, t='translate(83,45)')
    return page


def start_line():
    """The three line pieces with which a level begins."""
    page = Page()
    for standing, x, y in ((True, 35, 39), (True, 93, 39), (False, 64, 98)):
        page.place(specials.line_piece(standing), x - 39, y - 39, 0.61)
    return page


def gift(open_box=False, ramp=RAMPS['pink'], lid=RAMPS['pink']):
    page = Page()
    if open_box:
        for a in (-52, -26, 0, 26, 52):
            page.path(
                poly((58, 74), (50, -16), (78, -16), (70, 74)),
                page.lin(0, 74, 0, -10, '#fff6b0@0.95', '#fff6b0@0'),
                t=f'rotate({a} 64 76)',
            )
    body = box(20, 58, 88, 60, 9)
    page.shadow(body)
    page.path(body, page.lin(20, 50, 108, 124, ramp[0], (0.5, ramp[1]), ramp[2]), ramp[3], 5)
    page.path(box(54, 60, 20, 56), page.lin(54, 0, 74, 0, '#fff2b0', '#ffc02a'), '#8a4a06', 3)
    t = ''
    if open_box:  # the lid flies off
        page.path(disc(64, 61, 42, 9), '#fffbd8', '#ffd24a', 4)
        for x, y, s in ((30, 50, 10), (96, 48, 12), (62, 52, 15)):
            page.path(star(x, y, s, s * 0.45, 5, r=2), '#ffd24a', '#7a4300', 4)
        t = 'translate(17,-5) rotate(-12 64 40) scale(0.74) '
    page.path(
        box(12, 40, 104, 26, 8),
        page.lin(12, 36, 116, 70, lid[0], (0.5, lid[1]), lid[2]),
        lid[3],
        5,
        t=t,
    )
    page.path(box(53, 41, 22, 24), page.lin(53, 0, 75, 0, '#fff2b0', '#ffc02a'), '#8a4a06', 3, t=t)
    for side in ('', 'translate(128,0) scale(-1,1)'):
        page.path(
            'M64 40 C44 42 24 36 26 20 C28 4 54 10 64 40 Z',
            page.lin(26, 6, 64, 40, '#fff2b0', '#ffc02a', '#d87a10'),
            '#7a4300',
            5,
            t=t + side,
        )
        page.path('M56 32 Q42 30 38 22', stroke='#b8640a', sw=4, t=t + side)
    page.path(disc(64, 38, 9), '#ffe27a', '#7a4300', 5, t=t)
    return page


def oven():
    page = Page()
    page.solid(box(12, 10, 104, 108, 16), 'red', (20, 4, 108, 120), 6)
    page.path(box(26, 46, 76, 58, 12), page.lin(0, 46, 0, 104, '#3a0c14', '#ff8a2b'), RAMPS['red'][3], 5)
    page.path('M64 58 C68 70 82 74 80 88 C78 98 50 98 48 88 C47 78 60 74 64 58 Z', '#ffe27a', '#c2410c', 4)
    for x in (36, 64, 92):
        page.path(disc(x, 28, 7), '#ffffff', RAMPS['red'][3], 4)
    return page


def card(kind):
    """One card of an album; any card; points for the album."""
    page = Page()
    ramp = {'plain': 'blue', 'any': 'pink', 'points': 'violet'}[kind]
    light, middle, dark, edge = RAMPS[ramp]
    for turn in (-14, 0) if kind == 'points' else (0,):
        t = f'rotate({turn + 5} 64 64)'
        page.path(box(26, 10, 76, 108, 12), '#0b0628', o=0.5, t='translate(0,5) ' + t)
        page.path(box(26, 10, 76, 108, 12), '#ffffff', edge, 5, t=t)
        page.path(
            box(35, 19, 58, 90, 7), page.lin(30, 16, 98, 112, light, (0.45, middle), dark), edge, 3, t=t
        )
    t = 'rotate(5 64 64)'
    if kind == 'any':
        page.path('M50 52 C50 34 78 34 78 52 C78 62 64 62 64 74', stroke=edge, sw=17, t=t)
        page.path('M50 52 C50 34 78 34 78 52 C78 62 64 62 64 74', stroke='#ffffff', sw=9, t=t)
        page.path(disc(64, 90, 7), '#ffffff', edge, 4, t=t)
    else:
        page.path(star(64, 66, 27, 13, r=4), page.lin(0, 40, 0, 92, '#fff6b0', '#ffb020'), '#7a4300', 5, t=t)
    return page


def festival():
    """A paper lantern."""
    page = Page()
    page.path(disc(64, 62, 62), page.rad(64, 62, 62, '#ffd07a@0.8', '#ffd07a@0'))
    page.path('M64 2 V20 M64 100 V124 M54 104 V118 M74 104 V118', stroke='#8a1c0c', sw=5)
    page.path(
        disc(64, 60, 46, 38), page.rad(56, 50, 62, '#fff2a0', (0.4, '#ff7a3c'), '#b81c2c'), '#5c0616', 6
    )
    page.path('M64 22 V98 M46 26 Q26 60 46 94 M82 26 Q102 60 82 94', stroke='#5c0616', sw=4, so=0.55)
    for y in (14, 94):
        page.path(box(44, y, 40, 12, 4), '#ffc94a', '#4a2606', 5)
    return page


def objectives():
    """Objectives whose pictures on the board are grey until they get their tint, or too large to read small."""
    import covers
    import creatures
    import groups
    import guns
    import machines
    import obstacles
    import regions

    def one(colour, draw, *words):
        with tinted(colour):
            return draw(*words)

    def colour_crate(colour):
        page = one(colour, obstacles.colour_crate)
        page.place(jewels.shape(colour), 25, 25, 0.6)
        return page

    def three(draw, scale=0.56):
        """Where one would ask for its own colour: those of every colour count."""
        page = Page()
        for colour, x, y in (('yellow', 64, 36), ('blue', 36, 92), ('red', 92, 92)):
            one_of_them = draw(colour)
            left, top = x - one_of_them.width / 2 * scale, y - one_of_them.height / 2 * scale
            page.place(one_of_them, left, top, scale)
        return page

    pages = {
        'helmet': Page(),
        'fish': one('orange', creatures.fish),
        'butterfly': one('blue', machines.butterfly),
        'dart': one('red', machines.dart),
        'battery': one('white', machines.battery, 'yellow', 'red', 'blue'),
        'colour_crate': three(colour_crate),
        'carpet': three(covers.carpet_roll),
        'colour_jar': three(lambda colour: one(colour, machines.jar)),
        'macaron': three(lambda colour: one(colour, machines.macaron)),
        'helmets': three(lambda colour: one(colour, creatures.helmet), 0.62),
        'butterflies': three(lambda colour: one(colour, machines.butterfly)),
        'darts': three(lambda colour: one(colour, machines.dart), 0.68),
        'rocket_gun': three(guns.rocket),
        'tortoise': three(lambda colour: groups.awake(groups.GROUPS.index(colour))),
    }
    pages['helmet'].place(one('yellow', creatures.helmet), -6, 22, 1.1)
    curtain = Page()
    curtain.path(box(12, 12, 104, 104, 14), '#1c1440')
    for colour, sw in (('#0f0a2c', 17), ('#6a7ca4', 10), ('#b8c6e4', 3)):
        for d in ('M18 64 L64 110 L110 64 L64 18 Z', 'M24 24 L104 104', 'M104 24 L24 104'):
            curtain.path(d, stroke=colour, sw=sw)
    curtain.path(box(12, 12, 104, 104, 14), stroke='#4a2606', sw=17)
    curtain.path(box(12, 12, 104, 104, 14), stroke='#ffc94a', sw=9)
    pages['curtain'] = curtain
    pages['snow'] = regions.whole('snow')
    for turn in (0, 60, 120):
        pages['snow'].path(
            'M64 30 V98 M52 38 L64 50 L76 38 M52 90 L64 78 L76 90',
            stroke='#4c9cf0',
            sw=8,
            t=f'rotate({turn} 64 64)',
        )
    pages['jam'] = regions.whole('jam')
    for x, y in ((46, 56), (82, 56), (64, 82)):
        pages['jam'].path(
            disc(x, y, 19), pages['jam'].rad(x - 6, y - 6, 26, '#c8b4ff', '#6a4ff0', '#2a1290'), '#140650', 5
        )
        pages['jam'].path(star(x, y - 3, 8, 3.5, 5), '#140650', o=0.6)
    return {'objective_' + name: page for name, page in pages.items()}


def app_icon():
    """For the window and the desktop."""
    page = Page(256, 256)
    page.path(box(8, 8, 240, 240, 60), page.lin(0, 8, 0, 248, *RAMPS['gold'][:3]), '#4a2606', 5)
    page.path(
        box(22, 22, 212, 212, 48), page.lin(0, 22, 0, 234, '#2a1a62', '#7a3f9c', '#ff9a9a'), '#2a1560', 4
    )
    page.path(disc(128, 132, 104), page.rad(128, 132, 104, '#ffd0f8@0.9', '#ff9af0@0'))
    page.place(jewels.jewel('yellow'), 30, 116, 0.72, -14)
    page.place(jewels.jewel('blue'), 136, 116, 0.72, 12)
    page.place(jewels.jewel('pink'), 50, 30, 1.22)
    page.path(star(196, 62, 26, 5, 4), '#ffffff')
    return page


def clock():
    page = Page()
    for t in ('', 'translate(128,0) scale(-1,1)'):
        page.path('M20 34 A20 20 0 0 1 46 14 Z', '#ffc94a', '#6b3a06', 6, t=t)
    page.shadow(disc(64, 68, 48))
    page.path(disc(64, 68, 48), page.lin(20, 16, 108, 116, *RAMPS['red'][:3]), RAMPS['red'][3], 6)
    page.path(disc(64, 68, 34), page.lin(0, 34, 0, 102, '#ffffff', '#e6dcff'), RAMPS['red'][3], 4)
    page.path('M64 48 V68 L78 78', stroke=INK, sw=8)
    return page


def shop():
    page = Page()
    page.solid(box(18, 50, 92, 66, 8), 'wood', (18, 40, 110, 120), 6)
    page.path(box(30, 68, 30, 48, 4), '#5c3018', '#4a260e', 4)
    page.path(box(70, 68, 30, 26, 4), '#bff1ff', '#4a260e', 4)
    for i in range(5):
        x = 8 + i * 22.4
        page.path(
            f'M{x:.1f} 18 H{x + 22.4:.1f} V50 A11.2 11.2 0 0 1 {x:.1f} 50 Z',
            page.lin(0, 18, 0, 60, *(('#ff9aa8', '#e2335c') if i % 2 == 0 else ('#ffffff', '#e6dcff'))),
            '#5c0616',
            5,
        )
    page.path(box(6, 10, 116, 14, 6), '#ffc94a', '#4a2606', 5)
    return page


def calendar():
    page = Page()
    page.solid(box(14, 20, 100, 96, 14), 'white', (14, 10, 114, 116), 6)
    page.path(
        'M14 52 V34 Q14 20 28 20 H100 Q114 20 114 34 V52 Z',
        page.lin(0, 20, 0, 52, '#ff8a9c', '#d8244c'),
        '#5c0616',
        6,
    )
    for x in (40, 88):
        page.path(box(x - 5, 8, 10, 24, 5), '#ffd24a', '#4a2606', 5)
    page.path(star(64, 86, 25, 12, r=4), page.lin(0, 60, 0, 110, '#fff2a0', '#ffa51f'), '#7a4300', 5)
    return page


def crown():
    page = Page()
    d = soft([(14, 34), (42, 58), (64, 18), (86, 58), (114, 34), (104, 106), (24, 106)], 5)
    page.solid(d, 'gold', (20, 10, 104, 110), 6)
    page.path(box(22, 88, 84, 16, 5), '#c9811a', '#6b3a06', 4)
    for x, c in ((40, 'red'), (64, 'blue'), (88, 'red')):
        page.path(disc(x, 96, 7), RAMPS[c][1], RAMPS[c][3], 4)
    for x, y in ((14, 32), (64, 16), (114, 32)):
        page.path(disc(x, y, 9), '#fff2b8', '#6b3a06', 5)
    return page


def unknown_token():
    page = Page()
    page.path(disc(64, 64, 50), page.lin(20, 14, 108, 114, '#b8a8e8', '#5c48a0'), INK, 6)
    page.path(star(64, 66, 32, 15, r=5), '#ffffff', o=0.9)
    return page


def hand(t='rotate(-28 64 64)'):
    """A white glove that points to the upper left; its finger tip is at (22, 14)."""
    page = Page()
    parts = [
        box(46, 2, 24, 72, 12),
        box(68, 44, 20, 40, 10),
        box(85, 50, 19, 38, 9.5),
        box(46, 56, 58, 54, 20),
        blob([(50, 96), (30, 78), (24, 62), (34, 58), (48, 70), (60, 80)]),
    ]
    cuff = box(48, 104, 54, 20, 8)
    for d in parts + [cuff]:
        page.path(d, '#0b0628', '#0b0628', 12, o=0.4, so=0.4, t='translate(0,6) ' + t)
    for d in parts + [cuff]:
        page.path(d, INK, INK, 11, t=t)
    fill = page.lin(30, 0, 104, 110, '#ffffff', (0.6, '#ffffff'), '#cfc2f4')
    for d in parts:
        page.path(d, fill, t=t)
    page.path('M69 58 V76 M86.5 60 V78', stroke='#a493d8', sw=4, t=t)
    page.path(cuff, page.lin(0, 104, 0, 124, '#ffd24a', '#d8861a'), INK, 4, t=t)
    return page


def flame(page, x, y, s):
    """Of a win streak: the longer it is, the more of them burn."""
    outer = 'M0 -44 C8 -22 32 -12 32 16 C32 36 17 46 0 46 C-17 46 -32 36 -32 16 C-32 2 -20 -2 -20 -18 C-10 -14 -2 -26 0 -44 Z'
    inner = 'M2 -8 C6 4 17 10 17 24 C17 34 10 40 0 40 C-10 40 -17 34 -17 24 C-17 12 -2 8 2 -8 Z'
    t = f'translate({x} {y}) scale({s})'
    page.path(outer, page.lin(0, -44, 0, 46, '#ffd24a', (0.5, '#ff8a2a'), '#e03a3a'), '#5c0c1c', 6, t=t)
    page.path(inner, page.lin(0, -8, 0, 40, '#ffffff', '#ffe27a'), t=t)


def streak(length):
    page = Page()
    if length > 1:
        flame(page, 36, 76, 0.8)
    if length > 2:
        flame(page, 92, 76, 0.8)
    flame(page, (64, 76, 64)[length - 1], 64, 1.15)
    return page


def volcano():
    page = Page()
    for x, y, r in ((44, 22, 9), (86, 16, 7), (66, 10, 10)):
        page.path(disc(x, y, r), '#ffb84a', '#7a2310', 5)
    mountain = soft([(6, 116), (44, 42), (84, 42), (122, 116)], 8)
    page.shadow(mountain)
    page.path(mountain, page.lin(20, 40, 110, 116, '#a87ad8', (0.5, '#6f46a8'), '#3f2270'), '#1d0f4a', 6)
    lava = 'M42 44 H86 L96 64 C92 74 84 70 82 64 C78 90 68 88 66 66 C62 78 54 76 52 66 C48 72 38 68 34 62 Z'
    page.path(lava, page.lin(0, 40, 0, 88, '#ffe27a', '#ff6a2a'), '#7a2310', 5)
    return page


def balloons(count):
    page = Page()
    for x, y, ramp in ((64, 48, 'blue'), (34, 54, 'red'), (94, 54, 'yellow'))[:count][::-1]:
        page.path(f'M{x} {y + 32} Q64 104 64 122', stroke=INK, sw=4)
        page.solid(disc(x, y, 27, 33), ramp, (x - 26, y - 30, x + 26, y + 34), 5)
        page.path(disc(x - 9, y - 14, 7, 10), '#ffffff', o=0.8)
    return page


def pirate_flag():
    page = Page()
    page.path(box(12, 8, 10, 114, 5), page.lin(12, 0, 22, 0, '#ffd24a', '#a8641a'), '#4a2606', 4)
    flag = 'M22 16 C50 4 74 30 118 14 V84 C76 102 52 74 22 88 Z'
    page.shadow(flag)
    page.path(flag, page.lin(22, 10, 110, 94, '#4a3a7a', '#1d0f4a'), '#0b0628', 5)
    page.path(disc(70, 44, 20, 18), '#ffffff')
    page.path(box(59, 54, 22, 16, 5), '#ffffff')
    for x in (62, 78):
        page.path(disc(x, 46, 5, 6), INK)
    return page


def make():
    frames = {
        'window_panel': panel(),
        'window_panel_hard': panel('#c8446c', '#6a1446', '#ff9ab0'),
        'well': well(),
        'button_gold': button('gold'),
        'button_violet': button('violet', '#cbb6ff'),
        'button_red': button('red', '#ffd0d0'),
        'button_green': button('green', '#e8ffd0'),
        'button_round': button_round(),
        'button_round_red': button_round('red'),
        'booster_slot': slot(),
        'booster_slot_armed': slot(True),
        'progress_frame': progress_frame(),
        'progress_fill': progress_fill(),
        'title_plate': title_plate(),
        'badge': badge(),
        'speech_bubble': bubble(),
        'speech_tail': bubble_tail(),
    }
    signs = {
        'gear': gear(),
        'cross': cross(),
        'check': check(),
        'plus': plus(),
        'play': triangle(),
        'back': back(),
        'map': map_sign(),
        'sound_on': speaker(True),
        'sound_off': speaker(False),
        'music_on': music(True),
        'music_off': music(False),
        'eye': eye(),
        'video': video(),
        'globe': globe(),
        'lock': lock(),
    }
    treasures = {
        'star_full': star_full(),
        'star_empty': star_empty(),
        'coin': coin(),
        'coins': coins(),
        'heart': heart(),
        'bulb': bulb(True),
        'bulb_off': bulb(False),
        'hammer': hammer(),
        'shuffle': shuffle(),
        'five_moves': more_moves('5'),
        'three_moves': more_moves('3'),
        'ten_moves': more_moves('10'),
        'fifteen_moves': more_moves('15'),
        'thirty_moves': more_moves('30'),
        'oven': oven(),
        'card': card('plain'),
        'card_any': card('any'),
        'card_points': card('points'),
        'festival': festival(),
        'start_line': start_line(),
        'gift_closed': gift(),
        'gift_open': gift(True),
        'hand': hand(),
        'app_icon': app_icon(),
        'clock': clock(),
        'shop': shop(),
        'calendar': calendar(),
        'crown': crown(),
        'streak_1': streak(1),
        'streak_2': streak(2),
        'streak_3': streak(3),
        'volcano': volcano(),
        'balloons_1': balloons(1),
        'balloons_2': balloons(2),
        'balloons_3': balloons(3),
        'pirate_flag': pirate_flag(),
        'objective_unknown': unknown_token(),
    }
    for name, page in (frames | signs | treasures | objectives()).items():
        page.save('ui/' + name)
