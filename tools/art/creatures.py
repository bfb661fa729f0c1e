"""Everything on the board that has eyes."""

from pen import RAMPS, Page, blob, box, disc, soft

DARK = '#1a1036'
MIRROR = 'translate(128,0) scale(-1,1)'


def both(draw, width=128):
    """Once as it is, once mirrored."""
    draw('')
    draw(f'translate({width},0) scale(-1,1) ')


def eye(page, x, y, r=11, look=(0, 0), t='', edge=DARK, iris='#1a1036'):
    page.path(disc(x, y, r), '#ffffff', edge, max(3, r * 0.3), t=t)
    page.path(disc(x + look[0], y + look[1], r * 0.55), iris, t=t)
    page.path(disc(x + look[0] - r * 0.2, y + look[1] - r * 0.22, r * 0.22), '#ffffff', t=t)


def fill(page, ramp, x1=20, y1=0, x2=100, y2=128):
    return page.ramp(ramp, x1, y1, x2, y2)


# Penguins lie under other obstacles: one sits, one stands, one sleeps on its belly


def penguin(width, height):
    page = Page(width, height)
    lying = width > height
    w, h = width, height
    if lying:
        body = blob(
            [
                (70, 90),
                (130, 60),
                (230, 56),
                (320, 90),
                (352, 150),
                (320, 206),
                (200, 222),
                (90, 212),
                (44, 160),
            ]
        )
        page.shadow(body, DARK, 9)
        page.path(
            'M330 180 C372 190 380 214 352 222 C334 224 318 212 312 200 Z',
            fill(page, 'gold', 310, 180, 370, 222),
            RAMPS['gold'][3],
            7,
        )
        page.path(body, page.lin(60, 50, 330, 230, '#7a90e0', (0.4, '#34459c'), '#141c58'), '#0a0e34', 8)
        page.path(
            blob([(60, 150), (110, 120), (230, 150), (320, 180), (290, 206), (190, 214), (96, 206)]),
            page.lin(0, 120, 0, 214, '#ffffff', '#cfdcf8'),
        )
        page.path(
            'M190 96 C240 84 290 110 300 150 C260 160 210 140 190 96 Z',
            page.lin(190, 90, 300, 150, '#6a80d4', '#1c2668'),
            '#0a0e34',
            7,
        )
        page.path(
            blob([(40, 96), (70, 60), (120, 56), (150, 92), (140, 150), (96, 172), (50, 156), (32, 126)]),
            page.lin(34, 50, 150, 170, '#8aa0ec', (0.4, '#3a4ca8'), '#161f5c'),
            '#0a0e34',
            8,
        )
        page.path(
            blob([(50, 116), (74, 92), (94, 108), (116, 92), (132, 116), (122, 150), (92, 162), (58, 150)]),
            '#ffffff',
        )
        for x in (72, 112):
            page.path(f'M{x - 11} 118 Q{x} 128 {x + 11} 118', stroke=DARK, sw=6)
        page.path(soft([(80, 130), (104, 130), (92, 148)], 4), '#ffa51f', RAMPS['gold'][3], 5)
        return page
    k = h / w
    cx = w / 2
    feet = h - 26
    for dx in (-46, 46):
        page.path(
            disc(cx + dx, feet, 34, 16),
            fill(page, 'gold', cx - 60, feet - 16, cx + 60, feet + 16),
            RAMPS['gold'][3],
            7,
        )
    body = blob(
        [
            (cx, 16),
            (cx + 66, 38),
            (cx + 84, 100),
            (cx + 92, h * 0.62),
            (cx + 74, h - 44),
            (cx, h - 24),
            (cx - 74, h - 44),
            (cx - 92, h * 0.62),
            (cx - 84, 100),
            (cx - 66, 38),
        ]
    )
    page.shadow(body, DARK, 9)

    def wing(t):
        y = h * 0.46
        page.path(
            f'M{cx - 80} {y} C{cx - 124} {y + 30} {cx - 122} {y + 70} {cx - 108} {y + 96} C{cx - 86} {y + 80} {cx - 74} {y + 50} {cx - 76} {y + 20} Z',
            page.lin(cx - 120, y, cx - 70, y + 90, '#6a80d4', '#1c2668'),
            '#0a0e34',
            7,
            t=t,
        )

    both(wing, w)
    page.path(body, page.lin(cx - 80, 10, cx + 80, h, '#8aa0ec', (0.4, '#34459c'), '#141c58'), '#0a0e34', 8)
    page.path(
        blob(
            [
                (cx, 84),
                (cx + 30, 62),
                (cx + 58, 86),
                (cx + 54, 128),
                (cx + 66, h * 0.66),
                (cx + 50, h - 56),
                (cx, h - 40),
                (cx - 50, h - 56),
                (cx - 66, h * 0.66),
                (cx - 54, 128),
                (cx - 58, 86),
                (cx - 30, 62),
            ]
        ),
        page.lin(0, 60, 0, h - 40, '#ffffff', (0.6, '#ffffff'), '#c4d4f4'),
    )
    for dx in (-27, 27):
        eye(page, cx + dx, 94, 14, (2 if dx < 0 else -2, 2))
    page.path(soft([(cx - 17, 110), (cx + 17, 110), (cx, 134)], 6), '#ffa51f', RAMPS['gold'][3], 5)
    for dx in (-50, 50):
        page.path(disc(cx + dx, 120, 12, 8), '#ff9db4', o=0.8)
    if k > 1.2:
        page.path(f'M{cx - 66} 152 Q{cx} 186 {cx + 66} 152', stroke='#5c0616', sw=30)
        page.path(f'M{cx - 66} 152 Q{cx} 186 {cx + 66} 152', stroke='#ff4b5c', sw=19)
        page.path(
            soft([(cx + 26, 166), (cx + 52, 160), (cx + 58, 222), (cx + 34, 226)], 6), '#ff4b5c', '#5c0616', 6
        )
    return page


# The snake: coiled over two by three cells, shorter with every stage

def helmet():
    """The mole's: grey, tinted."""
    page = Page()
    d = 'M18 58 C18 26 38 8 64 8 C90 8 110 26 110 58 Z'
    light, middle, dark, edge = RAMPS['tint']
    page.path(d, page.lin(24, 8, 104, 58, light, middle, dark), edge, 6)
    page.path(box(10, 50, 108, 14, 7), page.lin(0, 50, 0, 64, light, dark), edge, 5)
    page.path(disc(64, 36, 13), '#ffffff', edge, 5)
    page.shine(40, 26, 12, 7, -40, 0.9)
    return page


def duck():
    page = Page()
    page.path('M20 100 Q64 116 108 100', stroke='#ffffff', sw=7, so=0.7)
    d = blob([(22, 66), (14, 46), (38, 58), (62, 58), (84, 58), (108, 70), (104, 94), (70, 106), (34, 100)])
    page.shadow(d, '#06323c')
    page.path(d, page.lin(16, 50, 108, 106, '#fff8b0', (0.4, '#ffd230'), '#f08a10'), '#6b3a06', 6)
    page.path(disc(80, 38, 27), page.rad(70, 28, 46, '#fffbc8', (0.45, '#ffd230'), '#f08a10'), '#6b3a06', 6)
    page.path(
        'M98 38 C116 32 124 42 120 50 C110 56 100 54 96 50 Z',
        page.lin(96, 34, 122, 54, '#ffb060', '#f0501a'),
        '#6b1f04',
        5,
    )
    eye(page, 84, 32, 8, (1, 0))
    page.path(
        'M40 72 C52 68 68 72 72 84 C60 94 44 90 40 72 Z',
        page.lin(40, 70, 72, 92, '#fff2a0', '#f0a020'),
        '#6b3a06',
        5,
    )
    return page


def parrot():
    page = Page()
    page.path(
        'M40 84 C30 104 34 120 42 126 C52 120 60 108 62 96 Z',
        page.lin(30, 84, 62, 126, '#5cc8ff', '#1450b0'),
        '#0a1e5c',
        5,
    )
    d = blob([(66, 8), (100, 26), (104, 60), (86, 96), (58, 106), (34, 86), (32, 44), (44, 18)])
    page.shadow(d, '#3a0410')
    page.path(d, page.lin(34, 8, 100, 106, '#ffc8b0', (0.4, '#f8403c'), '#a80c2c'), '#4a0616', 6)
    page.path(
        'M36 50 C20 64 22 90 44 100 C58 88 62 66 52 48 Z',
        page.lin(24, 50, 58, 100, '#ffe27a', (0.5, '#3cc85c'), '#1450b0'),
        '#0a2e3c',
        5,
    )
    page.path(disc(80, 36, 20, 19), '#ffffff')
    eye(page, 80, 34, 8, (1, 0))
    page.path(
        'M94 34 C116 34 122 52 108 68 C104 58 98 54 90 52 Z',
        page.lin(92, 34, 116, 66, '#fff2b8', '#c9811a'),
        '#4a2606',
        5,
    )
    return page


def glowworm():
    page = Page()
    page.path(disc(64, 72, 64), page.rad(64, 72, 64, '#eaff8a@0.85', (0.5, '#c8ff4a@0.4'), '#c8ff4a@0'))
    for x, r, c in ((94, 25, '#f4ff9a'), (72, 24, '#d4f060'), (50, 24, '#9ccc44')):
        page.path(
            disc(x, 82, r, r), page.rad(x - 8, 72, r * 1.7, '#ffffff', (0.4, c), '#5c9c24'), '#1c3c0c', 6
        )
    page.path('M26 44 Q18 26 26 16 M42 42 Q44 24 54 18', stroke='#1c3c0c', sw=6)
    for x, y in ((26, 14), (55, 17)):
        page.path(disc(x, y, 6), '#f4ff9a', '#1c3c0c', 4)
    page.path(disc(34, 66, 27), page.rad(26, 56, 46, '#ffffff', (0.4, '#b8e060'), '#4c8c24'), '#1c3c0c', 6)
    eye(page, 25, 64, 8, (1, 1))
    eye(page, 44, 64, 8, (-1, 1))
    page.path('M27 80 Q34 87 42 80', stroke='#1c3c0c', sw=4)
    return page


def fish():
    """Tinted."""
    page = Page()
    light, middle, dark, edge = RAMPS['tint']
    page.path('M86 64 L120 36 Q112 64 120 92 Z', page.lin(86, 36, 120, 92, middle, dark), edge, 6)
    page.path('M44 34 C54 12 78 12 84 34 Z', dark, edge, 5)
    d = disc(54, 64, 46, 35)
    page.shadow(d)
    page.path(d, page.lin(12, 30, 96, 98, light, middle, dark), edge, 6)
    page.path('M62 46 Q76 64 62 82 M78 50 Q90 64 78 78', stroke=edge, sw=4, so=0.5)
    eye(page, 30, 58, 11, (-1, 0))
    page.path('M16 78 Q26 84 36 78', stroke=edge, sw=4)
    return page


def make():
    pages = {
        'penguin': penguin(256, 256),
        'penguin_standing': penguin(256, 384),
        'penguin_lying': penguin(384, 256),
        'helmet': helmet(),
        'duck': duck(),
        'parrot': parrot(),
        'glowworm': glowworm(),
        'fish': fish(),
    }
    for name, page in pages.items():
        page.save('obstacles/' + name)
