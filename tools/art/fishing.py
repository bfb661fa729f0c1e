"""The pond of the fishing contest: the dragon's boat on top, and fish at every depth."""
import dragon
from pen import RAMPS, Page, blob, box, disc, poly, star

INK = '#0b1c44'


def weed(page, x, height, lean, colour):
    sway = [(x, 1050), (x - lean, 1040 - height * 0.35), (x + lean, 1040 - height * 0.7), (x - lean / 2, 1040 - height)]
    page.stroke(blob(sway, closed=False), colour, 15, '#062f3c', 7)


def pond():
    page = Page(860, 1040)
    page.path(box(0, 0, 860, 1040), page.lin(0, 0, 0, 1040, '#2ea9cf', (0.35, '#1a6fb4'), '#141f66'))
    for x, width in ((180, 90), (420, 150), (700, 70)):
        ray = poly((x, 0), (x + width, 0), (x + width * 1.4 - 200, 820), (x - 260, 820))
        page.path(ray, page.lin(0, 0, 0, 820, '#d8fbff@0.22', '#d8fbff@0'))
    page.path('M0 930 Q150 860 330 940 T860 900 V1040 H0 Z', '#152a70')
    for x, height, lean, colour in ((40, 330, 22, '#1c9a78'), (82, 220, -18, '#35c08a'), (790, 260, 20, '#35c08a'), (830, 390, -22, '#1c9a78')):
        weed(page, x, height, lean, colour)
    page.path('M0 1000 Q200 950 430 995 T860 980 V1040 H0 Z', page.lin(0, 960, 0, 1040, '#7a6aa8', '#3c2f78'))
    for x, y, r in ((130, 1008, 34), (186, 1020, 22), (700, 1006, 28)):
        page.path(disc(x, y, r, r * 0.62), page.lin(x - r, y - r, x + r, y + r, '#9a9db8', '#383a5c'), '#1c1c36', 4)
    page.path(star(560, 1008, 26, 12, r=4), '#ff8a6b', '#7a1f2a', 4)
    for x, y, r in ((70, 560, 9), (92, 500, 13), (66, 430, 7), (806, 420, 11), (786, 350, 7)):
        page.path(disc(x, y, r), '#ffffff', '#d8fbff', 2, o=0.15, so=0.6)
    return page


def rim():
    page = Page(880, 1060)
    page.path(box(8, 8, 864, 1044, 18), stroke='#1d0f4a', sw=16)
    page.path(box(8, 8, 864, 1044, 18), stroke=page.lin(0, 0, 880, 1060, *RAMPS['gold'][:3]), sw=8)
    return page


def boat():
    """The line hangs at x = 180."""
    page = Page(860, 210)
    page.path(box(0, 0, 860, 160), page.lin(0, 0, 0, 160, '#3a2280', (0.6, '#b0569e'), '#ffb08a'))
    page.path(disc(730, 62, 34), '#fff4d6')
    for x, y in ((80, 30), (300, 22), (620, 26), (810, 100), (40, 90)):
        page.path(star(x, y, 6, 2, 4), '#ffffff', o=0.8)
    page.path('M0 160 V132 Q90 104 190 140 T420 146 Q640 108 860 136 V160 Z', '#4a2c88')
    page.place(dragon.cheer(), 396, 6, 0.52)
    page.stroke('M412 88 Q310 6 182 30', '#e0a05a', 7, '#4a260e', 5)
    page.path('M180 31 V160', stroke='#ffffff', sw=5)
    page.solid('M320 122 H610 Q592 184 540 188 H392 Q340 184 320 122 Z', 'wood', (320, 120, 420, 220), shadow=False)
    page.path('M334 146 H598', stroke='#6b3a16', sw=4)
    page.stroke('M318 121 H612', '#ffd24a', 8, '#4a260e', 6)
    waves = 'M0 162' + ''.join(f' q21.5 {-11 if i % 2 else 11} 43 0' for i in range(20))
    page.path(waves + ' V210 H0 Z', page.lin(0, 155, 0, 210, '#4fd0e8@0.9', '#2ea9cf@0'))
    page.path(waves, stroke='#e6fdff', sw=5)
    return page


def fish(ramp, crowned=False):
    """It looks to the left, at its bubble."""
    page = Page(270, 180)
    light, middle, dark, edge = RAMPS[ramp]
    for fin in ('M186 92 Q226 40 256 36 Q242 92 256 148 Q226 144 186 92 Z', 'M92 48 Q126 6 170 24 Q160 46 168 62 Z', 'M110 134 Q126 170 158 166 Q150 146 154 126 Z'):
        page.path(fin, page.lin(90, 20, 256, 160, middle, dark), edge, 6)
    page.solid('M18 96 C34 40 140 20 204 92 C140 162 40 148 18 96 Z', ramp, (50, 30, 130, 170), 6, shadow=False)
    for x in (122, 152):
        page.path(f'M{x} {56 + (x - 122) / 3} Q{x + 16} 92 {x} {130 - (x - 122) / 3}', stroke=light, sw=8, so=0.55)
    page.path('M92 96 Q122 92 124 116 Q104 122 92 96 Z', dark, edge, 4)
    page.shine(84, 58, 26, 9, -14, 0.7)
    page.path(disc(58, 82, 16), '#ffffff', edge, 4)
    page.path(disc(54, 83, 8), INK)
    page.path(disc(51, 79, 3), '#ffffff')
    page.path('M24 104 Q36 114 50 110', stroke=edge, sw=5)
    if crowned:
        page.solid(poly((50, 50), (40, 12), (62, 28), (74, 4), (86, 26), (106, 10), (100, 42)), 'gold', sw=5, shadow=False)
    return page


def bubble():
    page = Page()
    page.path(disc(64, 64, 60), page.rad(64, 64, 60, '#ffffff@0.08', (0.75, '#bff1ff@0.2'), '#e6fdff@0.6'), '#e6fdff', 2.5, so=0.85)
    page.path('M22 48 Q30 26 52 19', stroke='#ffffff', sw=5, so=0.85)
    return page


def cork(ramp):
    page = Page()
    page.solid(disc(64, 62, 54), ramp, sw=7)
    page.shine()
    return page


def fishing_line():
    page = Page(6, 114)
    page.path(box(0, 0, 6, 114), '#ffffff')
    return page


def hook():
    page = Page()
    for colour, width in ((INK, 20), ('#e4ecff', 10)):
        page.path('M47 12 V78 A24 24 0 0 0 95 78 V58 L80 72', stroke=colour, sw=width)
    return page


def make():
    pictures = {draw.__name__: draw() for draw in (pond, rim, boat, bubble, hook)}
    pictures.update(line=fishing_line(), float=cork('night'), float_lit=cork('orange'), fish_gold=fish('gold', True))
    pictures.update({f'fish_{i}': fish(ramp) for i, ramp in enumerate(('pink', 'orange', 'green', 'red'), 1)})
    for name, page in pictures.items():
        page.save('fishing/' + name)
