"""Pieces that fall and swap like jewels but carry something else. White and grey ones take a jewel's colour."""

from pen import RAMPS, Page, around, blob, box, disc, poly, soft, star
import machines

INK = '#1a1036'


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
        'starfish': starfish(),
        'butterfly': machines.butterfly(),
        'dart': machines.dart(),
    }
    for name, page in pieces.items():
        page.save('jewels/' + name)
    others = {}
    for part in ('head', 'body', 'tail'):
        others[f'glutton_{part}'] = glutton(part)
    for form in ('straight', 'end', 'bend', 'last'):
        others[f'grass_path_{form}'] = way('grass', form)
        others[f'golf_path_{form}'] = way('green', form)
    for name, page in others.items():
        page.save('obstacles/' + name)
