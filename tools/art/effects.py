"""What flies, glows and bursts. Soft and light, to be drawn additively; white ones take a tint."""
import math
import random

from pen import Page, blob, box, disc, poly, soft, star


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
    page.path(poly(*points), '#dcdcdc', '#6a6a6a', 5)
    for i, a in enumerate(points):
        page.path(
            poly(a, points[(i + 1) % len(points)], middle),
            ('#ffffff', '#e4e4e4', '#b4b4b4', '#cccccc', '#f4f4f4')[i % 5],
        )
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


def line_rocket():
    """Flies to the right along its row; turned for the other three ways."""
    page = Page(256, 128)
    page.path(
        'M150 28 Q40 44 0 64 Q40 84 150 100 Z',
        page.lin(0, 0, 160, 0, '#ffb03c@0', (0.5, '#ffd86a@0.55'), '#ffffff@0.95'),
    )
    page.path('M150 46 Q80 56 40 64 Q80 72 150 82 Z', page.lin(40, 0, 160, 0, '#ffffff@0', '#ffffff'))
    d = soft([(140, 30), (180, 26), (248, 64), (180, 102), (140, 98), (158, 64)], 8)
    page.path(d, page.lin(0, 26, 0, 102, '#ffffff', (0.5, '#fff2b0'), '#ffb020'), '#8a3a06', 6)
    page.path(soft([(172, 44), (222, 62), (172, 62)], 4), '#ffffff')
    return page


def line_beam():
    """The lit row or column behind the rockets: stretched from end to end."""
    page = Page()
    page.path(
        box(0, 14, 128, 100),
        page.lin(
            0,
            14,
            0,
            114,
            '#ffd86a@0',
            (0.3, '#ffe9a0@0.5'),
            (0.5, '#ffffff'),
            (0.7, '#ffe9a0@0.5'),
            '#ffd86a@0',
        ),
    )
    return page


def blast_ring():
    page = Page(384, 384)
    page.path(
        disc(192, 192, 190),
        page.rad(
            192,
            192,
            190,
            '#ffffff@0',
            (0.55, '#ffb03c@0.08'),
            (0.8, '#ffc85a@0.7'),
            (0.9, '#ffffff'),
            '#ff7a1f@0',
        ),
    )
    for i in range(16):
        page.path(
            'M192 192 L186 30 L192 4 L198 30 Z',
            page.rad(192, 192, 190, '#ffffff@0', (0.5, '#fff0a0@0.1'), '#fff0a0@0.9'),
            t=f'rotate({i * 22.5} 192 192)',
        )
    return page


def blast():
    """The fire ball of a bomb's first moment."""
    page = Page(256, 256)
    dice = random.Random(4)
    for colour, r, k in (
        ('#ff5a1f', 122, 0.8),
        ('#ff9a1f', 100, 0.8),
        ('#ffd84a', 76, 0.82),
        ('#ffffff', 48, 0.85),
    ):
        pts = []
        for i in range(18):
            q = r * (1 if i % 2 else k) * dice.uniform(0.93, 1.03)
            pts.append((128 + q * math.cos(i * math.pi / 9), 128 + q * math.sin(i * math.pi / 9)))
        page.path(blob(pts), colour, o=0.95)
    return page


def orb_beam():
    """One segment of the lightning from an orb to its jewels: joined end to end, stretched along x."""
    page = Page()
    page.path(box(0, 34, 128, 60), page.lin(0, 34, 0, 94, '#c07aff@0', '#c07aff@0.6', '#c07aff@0'))
    bolt = 'M0 64 L18 54 L34 72 L54 50 L72 76 L92 56 L108 70 L128 64'
    page.path(bolt, stroke='#b070ff', sw=15, so=0.5, cap='butt')
    page.path(bolt, stroke='#ffd0ff', sw=8, so=0.9, cap='butt')
    page.path(bolt, stroke='#ffffff', sw=4, cap='butt')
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


def splinter():
    page = Page(64, 64)
    page.path(
        soft([(8, 20), (54, 10), (58, 24), (36, 32), (52, 40), (10, 46)], 3),
        page.lin(0, 10, 0, 48, '#f0b878', '#8a4f22'),
        '#4a260e',
        4,
    )
    page.path('M16 28 L40 22', stroke='#ffe0b0', sw=3)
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


def feather():
    page = Page(64, 64)
    page.path(
        'M10 58 C4 30 22 8 56 4 C56 34 40 54 16 52 Z',
        page.lin(10, 4, 54, 60, '#ffffff', '#dcdcec'),
        '#6a6a8a',
        4,
    )
    page.path('M8 60 C20 42 34 26 50 10', stroke='#6a6a8a', sw=3)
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
        'line_rocket': line_rocket(),
        'line_beam': line_beam(),
        'blast': blast(),
        'blast_ring': blast_ring(),
        'orb_beam': orb_beam(),
        'confetti_strip': confetti('strip'),
        'confetti_curl': confetti('curl'),
        'confetti_dot': confetti('dot'),
        'leaf': leaf_piece(),
        'splinter': splinter(),
        'stone': stone_piece(),
        'link': ring_link(),
        'drop': drop(),
        'feather': feather(),
    }
    for name, page in pages.items():
        page.save('effects/' + name)
