"""Pieces that fall and swap like jewels but carry something else. White and grey ones take a jewel's colour."""

from pen import RAMPS, Page, around, disc, star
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


def make():
    pieces = {
        'starfish': starfish(),
        'butterfly': machines.butterfly(),
        'dart': machines.dart(),
    }
    for name, page in pieces.items():
        page.save('jewels/' + name)
