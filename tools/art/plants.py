"""What grows on the board."""
import math

from pen import Page, around, blob, disc, line, soft
from obstacles import leaf


def sunflower():
    page = Page()
    for i in range(12):
        leaf(
            page,
            64 + 22 * math.sin(i * math.pi / 6),
            62 - 22 * math.cos(i * math.pi / 6),
            34,
            i * 30,
            'yellow',
            False,
        )
    page.path(disc(64, 62, 29), page.rad(56, 52, 40, '#b8743c', '#6b3410', '#3a1a08'), '#3a1a08', 5)
    for x in (54, 74):
        page.path(disc(x, 58, 5, 6.5), '#fff6d8')
        page.path(disc(x, 59, 2.6, 3.6), '#1a0a04')
    page.path('M52 71 Q64 82 76 71', stroke='#fff6d8', sw=4)
    return page


def sunflower_bud():
    page = Page()
    page.path('M64 118 V74', stroke='#12421c', sw=15)
    page.path('M64 118 V74', stroke='#6cc23c', sw=7)
    leaf(page, 62, 108, 36, -62, 'leaf')
    leaf(page, 66, 108, 36, 62, 'leaf')
    for turn in (-34, 34, 0):
        leaf(page, 64, 84, 54, turn, 'yellow' if turn == 0 else 'leaf')
    return page


def bush():
    page = Page()
    d = blob(
        [
            (16, 92),
            (14, 62),
            (34, 48),
            (42, 24),
            (70, 16),
            (92, 30),
            (98, 50),
            (116, 66),
            (112, 94),
            (86, 110),
            (40, 110),
        ]
    )
    page.shadow(d, '#06240c')
    page.path(d, page.lin(20, 16, 108, 110, '#c8f08a', (0.4, '#4cae40'), '#14602c'), '#0c3418', 6)
    for x, y in ((44, 46), (76, 40), (34, 76), (66, 70), (94, 78)):
        page.path(f'M{x - 10} {y + 5} Q{x} {y - 8} {x + 10} {y + 5}', stroke='#0c5428', sw=4, so=0.7)
    for x, y in ((54, 30), (90, 58), (50, 92), (26, 62), (76, 92)):
        page.path(disc(x, y, 7), page.rad(x - 2, y - 3, 9, '#ffd0d8', '#ff3c5c', '#a80c34'), '#4a0416', 3)
    return page


def succulent():
    page = Page()
    for count, far, size, ramp in ((8, 22, 36, 'teal'), (7, 13, 30, 'green'), (5, 5, 22, 'leaf')):
        for i in range(count):
            a = 2 * math.pi * (i + 0.5 * (count % 2)) / count
            leaf(page, 64 + far * math.sin(a), 64 - far * math.cos(a), size, math.degrees(a), ramp, False)
    page.path(disc(64, 64, 7), '#ffb0d8', '#6a1450', 4)
    return page


def grass():
    page = Page()
    page.path(disc(64, 104, 52, 14), '#0b0628', o=0.35)
    for x, turn, size in ((30, -34, 74), (98, 34, 74), (42, -16, 96), (86, 16, 96), (64, 0, 112)):
        page.path(
            'M-9 0 C-9 -20 -5 -36 0 -48 C5 -36 9 -20 9 0 Z',
            page.lin(-8, -48, 8, 0, '#e4ff94', '#6ccc3c', '#1f7a34'),
            '#0c3c1c',
            4,
            t=f'translate({x},110) rotate({turn}) scale({size / 48:.2f})',
        )
    return page


def thorn_web():
    """A spider's web over a piece."""
    page = Page()
    spokes = around(64, 64, 60, 8, 22)
    for colour, sw in (('#3a3460', 8), ('#ffffff', 3.5)):
        for x, y in spokes:
            page.path(line((64, 64), (x, y)), stroke=colour, sw=sw)
        for r in (20, 38, 55):
            pts = around(64, 64, r, 8, 22)
            d = f'M{pts[0][0]:.1f} {pts[0][1]:.1f}'
            for i in range(8):
                (ax, ay), (bx, by) = pts[i], pts[(i + 1) % 8]
                d += f' Q{64 + ((ax + bx) / 2 - 64) * 0.78:.1f} {64 + ((ay + by) / 2 - 64) * 0.78:.1f} {bx:.1f} {by:.1f}'
            page.path(d, stroke=colour, sw=sw)
    return page


def pumpkin():
    page = Page()
    d = blob([(64, 28), (98, 28), (120, 62), (106, 102), (64, 114), (22, 102), (8, 62), (30, 28)])
    page.shadow(d, '#3a1000')
    page.path(d, page.lin(16, 26, 108, 114, '#ffd890', (0.4, '#ff8a1f'), '#b8400c'), '#5c1c04', 6)
    page.path('M40 32 Q22 66 42 108 M88 32 Q106 66 86 108', stroke='#5c1c04', sw=4, so=0.5)
    page.path('M58 30 C58 18 64 10 76 8 L82 18 C72 20 70 24 70 30 Z', '#5c9c34', '#12421c', 5)
    for t in ('', 'translate(128,0) scale(-1,1)'):
        page.path(soft([(30, 66), (44, 50), (54, 66)], 3), '#fff08a', '#5c1c04', 4, t=t)
    page.path(
        'M28 78 L42 84 L50 76 L58 86 L70 86 L78 76 L86 84 L100 78 C92 100 76 102 64 102 C52 102 36 100 28 78 Z',
        '#fff08a',
        '#5c1c04',
        4,
    )
    return page


def make():
    pages = {
        'sunflower': sunflower(),
        'sunflower_bud': sunflower_bud(),
        'bush': bush(),
        'succulent': succulent(),
        'web': thorn_web(),
        'pumpkin': pumpkin(),
    }
    for name, page in pages.items():
        page.save('obstacles/' + name)
