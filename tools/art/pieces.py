"""Pieces that fall and swap like jewels but carry something else. White and grey ones take a jewel's colour."""

from pen import RAMPS, Page, around, blob, box, disc, poly, soft, star
from obstacles import lily_pad, fruit
import machines

INK = '#1a1036'


def countdown():
    """Tinted; its moves left are written on the white face."""
    page = Page()
    light, middle, dark, edge = RAMPS['tint']
    page.path('M86 34 C94 16 104 18 112 12', stroke=INK, sw=14)
    page.path('M86 34 C94 16 104 18 112 12', stroke='#ffe0a0', sw=6)
    page.path(star(113, 12, 13, 6, 8), '#ffb03c', '#5c1606', 3)
    page.path(box(70, 24, 30, 20, 5), dark, edge, 5, t='rotate(38 85 34)')
    page.shadow(disc(58, 70, 48))
    page.path(disc(58, 70, 48), page.rad(40, 48, 80, light, (0.45, middle), dark), edge, 6)
    page.path(disc(58, 72, 31), '#ffffff', edge, 5)
    page.shine(32, 40, 12, 7, -42)
    return page


def iron_box(lives):
    page = Page()
    page.solid(box(8, 8, 112, 110, 14), 'iron', (20, 4, 108, 122), 6)
    page.path('M10 44 H118 M10 84 H118', stroke='#232e4c', sw=5)
    page.path(box(46, 10, 36, 106, 3), page.lin(46, 0, 82, 0, *RAMPS['gold'][:3]), '#4a2606', 5)
    page.path(disc(64, 64, 18), page.lin(46, 46, 82, 82, '#ffffff', '#9fb0d0', '#56668c'), '#232e4c', 5)
    page.path(star(64, 65, 10, 5), '#ffc94a')
    for x in (20, 108):
        for y in (20, 106):
            page.path(disc(x, y, 5), '#e4ecff', '#232e4c', 3)
    if lives == 1:
        page.path('M10 26 L30 38 L24 54 L42 66 M118 74 L100 80 L104 98', stroke='#161d36', sw=7)
    return page


def gift_piece(layers):
    """3 wrapped, 2 ribbon off, 1 torn open."""
    page = Page()
    ramp = RAMPS['red']
    page.shadow(box(14, 26, 100, 92, 12))
    page.path(box(14, 26, 100, 92, 12), page.lin(20, 20, 108, 118, *ramp[:3]), ramp[3], 6)
    for x, y in ((34, 48), (94, 48), (34, 96), (94, 96), (64, 72)):
        if layers < 3 or x != 64:
            page.path(star(x, y, 9, 4.5, r=1), '#ffe27a', o=0.9)
    if layers == 3:
        for d in ('M64 28 V116', 'M16 72 H112'):
            page.path(d, stroke=ramp[3], sw=25, cap='butt')
            page.path(d, stroke='#ffd24a', sw=16, cap='butt')
        for t in ('', 'translate(128,0) scale(-1,1)'):
            page.path(
                'M64 34 C40 34 24 22 32 8 C44 0 60 14 64 34 Z',
                page.lin(28, 4, 64, 34, '#fff2b0', '#ffb020'),
                '#7a4300',
                5,
                t=t,
            )
    elif layers == 1:
        page.path(
            soft(
                [
                    (18, 30),
                    (40, 34),
                    (52, 24),
                    (66, 38),
                    (84, 26),
                    (110, 34),
                    (100, 54),
                    (84, 46),
                    (70, 60),
                    (54, 46),
                    (36, 58),
                    (22, 50),
                ],
                2,
            ),
            '#fff6d0',
            '#7a4300',
            5,
        )
    return page


def starfish():
    """Tinted."""
    page = Page()
    light, middle, dark, edge = RAMPS['tint']
    d = star(64, 68, 60, 28, r=14)
    page.shadow(d)
    page.path(d, page.lin(20, 10, 108, 120, light, middle, dark), edge, 6)
    for x, y in around(64, 68, 36, 5):
        page.path(disc(x, y, 5), '#ffffff', edge, 3)
    for x in (54, 74):
        page.path(disc(x, 62, 7), '#ffffff', edge, 3)
        page.path(disc(x, 63, 3.5), INK)
    page.path('M56 78 Q64 86 72 78', stroke=edge, sw=4)
    return page


def glutton(part):
    """A snake that swallows itself: head, middle and tail, looking left; turned for the other ways."""
    page = Page()
    tube = {'head': 'M64 64 H140', 'body': 'M-10 64 H140', 'tail': 'M-10 64 H60'}[part]
    for colour, sw in (('#3a0a4a', 84), ('#c850d8', 70), ('#f4a8ff', 16)):
        page.path(tube, stroke=colour, sw=sw, t='translate(0,-20)' if sw == 16 else None)
    for x in {'head': (112,), 'body': (22, 64, 106), 'tail': (14, 50)}[part]:
        page.path(disc(x, 70, 9), '#ffe27a', '#3a0a4a', 4)
    if part == 'head':
        d = blob([(6, 64), (20, 26), (62, 12), (100, 36), (104, 92), (62, 116), (20, 102)])
        page.path(d, page.lin(10, 10, 100, 116, '#ffc8ff', (0.4, '#d05ae0'), '#7a1a94'), '#3a0a4a', 6)
        page.path(disc(34, 78, 22, 19), '#4a0820', '#3a0a4a', 5)
        page.path(poly((20, 62), (28, 76), (36, 60)) + ' ' + poly((36, 96), (44, 82), (50, 94)), '#ffffff')
        for x in (42, 74):
            page.path(disc(x, 38, 14), '#ffffff', '#3a0a4a', 5)
            page.path(disc(x - 4, 39, 7), INK)
    return page


def explorer(talking):
    page = Page()
    page.path(disc(64, 74, 38, 42), page.lin(30, 32, 98, 116, '#fff0e0', '#ffd2ac', '#e09a74'), '#6b3a3a', 6)
    page.path(
        'M28 82 C30 122 98 122 100 82 C88 96 76 84 64 90 C52 84 40 96 28 82 Z',
        page.lin(0, 80, 0, 116, '#ffffff', '#c8b8c8'),
        '#6b3a3a',
        5,
    )
    for x in (50, 78):
        page.path(disc(x, 66, 5.5, 7), INK)
        page.path(f'M{x - 9} 54 Q{x} 48 {x + 9} 54', stroke='#8a7a8a', sw=5)
    page.path(disc(64, 78, 8, 7), '#f0a07c', '#6b3a3a', 4)
    page.path(disc(64, 96, 9, 7 if talking else 2.5), '#7a1238', '#6b3a3a', 4)
    page.path(
        'M32 46 C32 10 96 10 96 46 Z', page.lin(32, 16, 96, 46, '#ffe9b8', '#d8a05c', '#8a5228'), '#4a260e', 6
    )
    page.path(disc(64, 46, 56, 11), page.lin(0, 36, 0, 58, '#ffe9b8', '#b87c3c'), '#4a260e', 6)
    page.path('M34 38 Q64 46 94 38', stroke='#a81c50', sw=8)
    return page


def way(kind, form):
    """A path over cells, lying. bend joins the left and the lower side; last is the single cell between two walkers."""
    page = Page()
    fill, rim, edge = {
        'grass': ('#4cae40', '#b8f080', '#12421c'),
        'green': ('#8ad860', '#e4ffb0', '#2a6a2c'),
    }[kind]
    d = {
        'straight': 'M-10 64 H138',
        'end': 'M-10 64 H76',
        'bend': 'M-10 64 H0 A64 64 0 0 1 64 128 V138',
        'last': 'M50 64 H78',
    }[form]
    for colour, sw in ((edge, 92), (rim, 80), (fill, 66)):
        page.path(d, stroke=colour, sw=sw)
    spots = {'straight': (16, 64, 112), 'end': (16, 62), 'last': (64,)}.get(form)
    for x, y in [(x, 64) for x in spots] if spots else [(12, 66), (46, 84), (62, 116)]:
        page.path(
            f'M{x - 11} {y + 9} L{x - 7} {y - 6} M{x} {y + 9} V{y - 11} M{x + 11} {y + 9} L{x + 7} {y - 6}',
            stroke=edge,
            sw=5,
            so=0.55,
        )
    return page


def make():
    pieces = {
        'countdown_bomb': countdown(),
        'iron_box_1': iron_box(1),
        'iron_box_2': iron_box(2),
        'starfish': starfish(),
        'lily_pad': lily_pad(1),
        'lily_pad_hard': lily_pad(2),
        'lily_pad_strong': lily_pad(3),
        'fruit': fruit(),
        'butterfly': machines.butterfly(),
        'dart': machines.dart(),
    }
    for layers in (1, 2, 3):
        pieces[f'gift_{layers}'] = gift_piece(layers)
    for name, page in pieces.items():
        page.save('jewels/' + name)
    others = {'explorer': explorer(False), 'explorer_talking': explorer(True)}
    for part in ('head', 'body', 'tail'):
        others[f'glutton_{part}'] = glutton(part)
    for form in ('straight', 'end', 'bend', 'last'):
        others[f'grass_path_{form}'] = way('grass', form)
        others[f'golf_path_{form}'] = way('green', form)
    for name, page in others.items():
        page.save('obstacles/' + name)
