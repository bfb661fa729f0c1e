"""What flies, glows and bursts. White ones take a tint."""
import math
import random

from pen import Page, box, disc, poly, soft, star, star_points
from specials import glint, halo, mount, set_stone


def glow():
    page = Page()
    page.path(
        disc(64, 64, 64),
        page.rad(64, 64, 64, '#ffffff', (0.25, '#ffffff@0.7'), (0.6, '#ffffff@0.2'), '#ffffff@0'),
    )
    return page


def spark():
    page = Page()
    page.path(disc(64, 64, 40), page.rad(64, 64, 40, '#ffffff@0.8', (0.4, '#ffffff@0.25'), '#ffffff@0'))
    page.path(star(64, 64, 62, 7, 4), page.rad(64, 64, 62, '#ffffff', (0.5, '#ffffff@0.9'), '#ffffff@0.1'))
    return page


def shard(points):
    """A splinter of a jewel: white and grey, tinted with the jewel's colour."""
    page = Page()
    middle = (sum(x for x, _ in points) / len(points) - 6, sum(y for _, y in points) / len(points) - 6)
    page.path(poly(*points), '#404040', '#404040', 13)
    for i, a in enumerate(points):
        face = ('#ffffff', '#dcdcdc', '#b0b0b0', '#f0f0f0', '#ffffff')[i % 5]
        page.path(poly(a, points[(i + 1) % len(points)], middle), face, face, 1)
    return page


def ring():
    page = Page()
    page.path(disc(64, 64, 54), stroke='#ffffff', sw=18, so=0.18)
    page.path(disc(64, 64, 54), stroke='#ffffff', sw=10, so=0.4)
    page.path(disc(64, 64, 54), stroke='#ffffff', sw=4)
    return page


def smoke():
    page = Page()
    for x, y, r in ((64, 70, 46), (38, 62, 34), (90, 60, 36), (58, 40, 34), (76, 88, 34)):
        page.path(disc(x, y, r), page.rad(x, y, r, '#ffffff@0.5', (0.6, '#ffffff@0.3'), '#ffffff@0'))
    return page


def rays():
    """A slow wheel of light behind a treasure."""
    page = Page(512, 512)
    for i in range(12):
        page.path(
            'M256 256 L236 0 H276 Z' if i % 2 else 'M256 256 L220 0 H292 Z',
            page.rad(256, 256, 256, '#fff6c0@0.85', (0.55, '#ffe27a@0.4'), '#ffe27a@0'),
            t=f'rotate({i * 30} 256 256)',
        )
    page.path(disc(256, 256, 150), page.rad(256, 256, 150, '#fffbe0', (0.4, '#fff0a0@0.5'), '#fff0a0@0'))
    return page


def star_burst():
    page = Page()
    page.path(
        star(64, 64, 64, 30, 10),
        page.rad(64, 64, 64, '#ffffff', (0.4, '#fff6c0'), (0.75, '#ffc83c@0.7'), '#ff9a1f@0'),
    )
    page.path(star(64, 64, 40, 20, 10, -72), '#ffffff', o=0.9)
    return page


def streak():
    """Light as it is seen across a beam or a wave. It takes a tint."""
    page = Page()
    page.path(
        box(0, 0, 128, 128),
        page.lin(0, 0, 0, 128, '#ffffff@0', (0.36, '#ffffff@0.9'), (0.64, '#ffffff@0.9'), '#ffffff@0'),
    )
    return page


def bolts():
    """Lightning as it is seen across, in four colours side by side."""
    page = Page()
    for i, colour in enumerate(('#ff5ac8', '#38c8ff', '#ffb81f', '#a070ff')):
        stops = f'{colour}@0', (0.28, colour), (0.42, '#ffffff'), (0.58, '#ffffff'), (0.72, colour), f'{colour}@0'
        page.path(box(32 * i, 0, 32, 128), page.lin(0, 0, 0, 128, *stops))
    return page


def billow(x, y, r, steps, dice):
    """An outline of large and small swellings. steps: their shares of the way round."""
    pts, turn = [], dice.uniform(0, math.tau)
    for step in steps:
        turn += math.tau * step / sum(steps)
        far = r * dice.uniform(0.8, 1)
        pts.append((x + far * math.cos(turn), y + far * math.sin(turn)))
    d = f'M{pts[0][0]:.0f} {pts[0][1]:.0f}'
    for a, b in zip(pts, pts[1:] + pts[:1]):
        bulge = math.dist(a, b) * 0.54
        d += f' A{bulge:.0f} {bulge:.0f} 0 0 1 {b[0]:.0f} {b[1]:.0f}'
    return d + ' Z'


def blast():
    """The fire ball of a bomb. It is paint, not light: three of them are no brighter than one."""
    page = Page(256, 256)
    dice = random.Random(4)
    fire = page.rad(122, 120, 122, '#ffe23c', (0.5, '#ffa81f'), (0.8, '#ff5a24'), '#d82440')
    page.path(billow(128, 128, 100, (5, 2, 4, 3, 6, 2, 3, 5, 2), dice), fire, '#7c1038', 4)
    for x, y, r in ((78, 92, 34), (170, 84, 30), (176, 162, 34), (92, 176, 28)):
        page.path(disc(x, y, r), page.lin(x - r, y - r, x + r * 0.4, y + r * 0.4, '#fff2a0@0.9', '#ffc83c@0'))
    reach = [dice.uniform(0.65, 1) for _ in range(18)]
    core = [(124 + x * k, 124 + y * k) for (x, y), k in zip(star_points(0, 0, 84, 44, 9), reach)]
    page.path(poly(*core), page.rad(124, 124, 80, '#ffffff', (0.45, '#fffbe0'), '#ffe860'))
    return page


def blast_star():
    """The spikes behind a fire ball, in the bomb's colour."""
    page = Page(256, 256)
    dice = random.Random(2)
    reach = [dice.uniform(0.8, 1) for _ in range(24)]
    pts = [(128 + (x - 128) * k, 128 + (y - 128) * k) for (x, y), k in zip(star_points(128, 128, 124, 66, 12), reach)]
    page.path(poly(*pts), '#ffffff', '#8c8c8c', 4)
    return page


def puff():
    """Smoke that follows a blast."""
    page = Page()
    dice = random.Random(9)
    page.path(billow(64, 66, 42, (5, 3, 6, 2, 4), dice), page.lin(40, 20, 84, 120, '#e4d4fc', '#6c50a8'))
    page.path(disc(54, 50, 24), page.lin(38, 30, 62, 62, '#ffffff@0.7', '#ffffff@0'))
    return page


def praise():
    """Golden wings with jewels in them, behind a word of praise."""
    page = Page(1024, 448)
    halo(page, 512, 224, 512, 224, '#1a0f45', (0.72, '#1a0f45@0.85'), '#1a0f45@0')
    for t in ('', 'translate(1024,0) scale(-1,1)'):
        for turn, length in ((-72, 185), (-48, 225), (-29, 310), (26, 280), (-14, 420), (12, 400), (-1, 480)):
            ray = soft([(40, 0), (length * 0.72, -34), (length, 0), (length * 0.72, 34)], 10)
            fill = page.lin(length * 0.3, 0, length, 0, '#b8481c', (0.5, '#ffa81f'), '#fff2b8')
            page.path(ray, fill, '#5c2406', 5, t=f'{t} translate(512,240) rotate({turn})')
    for colour, x, y, size in (('blue', 412, 362, 72), ('green', 612, 362, 72), ('red', 512, 376, 100)):
        mount(page, set_stone(colour), colour, size / 128, x, y)
    for x, y, r in ((150, 96, 30), (880, 84, 24), (512, 44, 36), (130, 370, 18), (910, 372, 26)):
        glint(page, x, y, r, '#fff2b8')
    return page


def token():
    """The bubble of light in which something flies to its counter."""
    page = Page()
    halo(page, 64, 64, 64, 64, '#fffbe0', (0.55, '#ffe27a'), (0.68, '#ffb83c@0.6'), '#ff9a1f@0')
    page.path(disc(64, 64, 40), stroke='#ffffff', sw=4)
    return page


def splinter():
    """A broken plank."""
    page = Page(64, 64)
    plank = [(3, 22), (52, 20), (47, 26), (61, 30), (49, 34), (56, 42), (3, 43)]
    page.path(soft(plank, 1.5), page.lin(0, 20, 0, 44, '#f8c890', '#c9823f', '#a05c28'), '#4a260e', 3)
    page.path('M18 28 H40 M22 36 H42', stroke='#8a4f22', sw=1.5)
    page.path(disc(10, 32, 2.6), '#fff0d0', '#4a260e', 1.2)
    return page


def confetti(kind):
    page = Page(64, 64)
    d = {
        'strip': soft([(20, 6), (40, 2), (44, 56), (24, 62)], 4),
        'curl': 'M16 8 C52 8 52 28 32 32 C12 36 14 56 50 56',
        'dot': disc(32, 32, 22),
    }[kind]
    if kind == 'curl':
        page.path(d, stroke='#8a8a8a', sw=15)
        page.path(d, stroke='#ffffff', sw=9)
    else:
        page.path(d, page.lin(10, 4, 54, 60, '#ffffff', '#c4c4c4'), '#8a8a8a', 4)
    return page


def leaf_piece():
    from obstacles import leaf

    page = Page(64, 64)
    leaf(page, 32, 58, 44, 0, 'tint')
    return page


def stone_piece():
    page = Page(64, 64)
    page.path(
        soft([(14, 14), (42, 6), (58, 30), (46, 56), (16, 52), (6, 32)], 4),
        page.lin(8, 6, 52, 58, '#ffffff', '#d0d0d0', '#8a8a8a'),
        '#4a4a4a',
        4,
    )
    page.path(poly((16, 17), (40, 11), (44, 26), (22, 30)), '#ffffff', o=0.8)
    return page


def ring_link():
    page = Page(64, 64)
    d = 'M14 40 A18 18 0 1 1 40 50'
    page.path(d, stroke='#161d36', sw=16)
    page.path(d, stroke='#a9b8d8', sw=9)
    page.path(d, stroke='#ffffff', sw=3, so=0.7)
    return page


def drop():
    page = Page(64, 64)
    page.path(
        'M32 4 C44 24 54 32 54 42 A22 20 0 0 1 10 42 C10 32 20 24 32 4 Z',
        page.lin(10, 4, 54, 62, '#ffffff', '#c8c8c8'),
        '#8a8a8a',
        4,
    )
    page.path(disc(24, 38, 5, 9), '#ffffff')
    return page


def make():
    pages = {
        'glow': glow(),
        'spark': spark(),
        'ring': ring(),
        'smoke': smoke(),
        'rays': rays(),
        'star_burst': star_burst(),
        'shard_1': shard([(20, 24), (96, 12), (114, 70), (58, 114)]),
        'shard_2': shard([(60, 8), (108, 96), (24, 108)]),
        'shard_3': shard([(30, 20), (84, 24), (110, 62), (72, 108), (18, 84)]),
        'streak': streak(),
        'blast': blast(),
        'blast_star': blast_star(),
        'token': token(),
        'bolts': bolts(),
        'puff': puff(),
        'praise': praise(),
        'confetti_strip': confetti('strip'),
        'confetti_curl': confetti('curl'),
        'confetti_dot': confetti('dot'),
        'leaf': leaf_piece(),
        'splinter': splinter(),
        'stone': stone_piece(),
        'link': ring_link(),
        'drop': drop(),
    }
    for name, page in pages.items():
        page.save('effects/' + name)
