"""Everything on the board that has eyes."""
import math

from pen import RAMPS, Page, around, blob, box, disc, line, poly, soft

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


# Tortoises: the shell is grey and gets its group's tint, the tortoise stays green


def tortoise(front=False):
    page = Page()
    skin = ('#d8f5a0', '#7cc850', '#3a7d38', '#16401c')
    g = page.lin(20, 0, 100, 128, *skin[:3])
    for x, y, turn in ((22, 34, -40), (106, 34, 40), (22, 98, -140), (106, 98, 140)):
        page.path(disc(x, y, 13, 19), g, skin[3], 5, t=f'rotate({turn} {x} {y})')
    if front:
        return page
    page.path(disc(64, 16, 17, 15), g, skin[3], 5)
    for x in (57, 71):
        page.path(disc(x, 11, 3), DARK)
    page.path(soft([(58, 112), (70, 112), (64, 126)], 3), g, skin[3], 5)
    return page


def tortoise_shell():
    page = Page()
    light, middle, dark, edge = RAMPS['tint']
    d = disc(64, 66, 46, 45)
    page.shadow(d)
    page.path(d, page.lin(24, 20, 100, 112, light, middle, dark), edge, 6)
    page.path(soft(around(64, 64, 22, 6, 0), 3), '#ffffff', edge, 5)
    for x, y in around(64, 64, 22, 6, 0):
        dx, dy = x - 64, y - 64
        page.path(line((x, y), (64 + dx * 1.95, 66 + dy * 1.95)), stroke=edge, sw=5)
    page.shine(46, 38, 14, 8, -35, 0.8)
    return page


def tortoise_face():
    """Turned to the player, ready to be collected with its group. Drawn over the shell."""
    page = Page()
    skin = ('#e4fbb0', '#8cd45c', '#3f8a3c', '#16401c')
    d = disc(64, 72, 33, 31)
    page.shadow(d, skin[3], 4)
    page.path(d, page.lin(34, 40, 92, 104, *skin[:3]), skin[3], 5)
    eye(page, 52, 66, 10, (1, 1))
    eye(page, 76, 66, 10, (-1, 1))
    page.path('M52 84 Q64 96 76 84', stroke=skin[3], sw=5)
    for x in (40, 88):
        page.path(disc(x, 80, 6, 4), '#ff9db4', o=0.9)
    return page


# The snake: coiled over two by three cells, shorter with every stage

def hair_ball(lives):
    page = Page()
    pts = []
    for i in range(44):
        r = 56 if i % 2 else 46
        a = 2 * math.pi * i / 44
        pts.append((64 + r * math.cos(a + (0.06 if i % 2 else 0)), 66 + r * math.sin(a)))
    d = poly(*pts)
    page.shadow(d)
    page.path(d, page.rad(48, 46, 84, '#ffc8f4', (0.4, '#c868e0'), '#5c2290'), '#320a5c', 5)
    for a in range(0, 360, 40):
        x, y = 64 + 36 * math.cos(math.radians(a)), 66 + 34 * math.sin(math.radians(a))
        page.path(
            line((x, y), (x + 9 * math.cos(math.radians(a + 24)), y + 9 * math.sin(math.radians(a + 24)))),
            stroke='#5c2290',
            sw=4,
            so=0.6,
        )
    eye(page, 48, 66, 13, (2, 2))
    eye(page, 80, 66, 13, (-2, 2))
    page.path('M54 88 Q64 96 74 88', stroke='#320a5c', sw=5)
    if lives == 2:
        page.path(
            'M18 48 C20 18 42 6 64 6 C86 6 108 18 110 48 Q64 36 18 48 Z',
            page.lin(20, 6, 104, 48, '#ffffff', (0.4, '#a9b8d8'), '#56668c'),
            '#161d36',
            6,
        )
        page.path('M64 8 V38', stroke='#161d36', sw=5)
        for x in (38, 90):
            page.path(disc(x, 31, 4.5), '#ffd24a', '#161d36', 3)
    return page


def spider(lives):
    page = Page()

    def legs(t):
        for d in (
            'M48 56 C34 34 20 32 12 44',
            'M46 66 C28 56 14 60 6 74',
            'M46 78 C28 76 18 86 14 104',
            'M50 88 C38 96 32 106 34 120',
        ):
            page.path(d, stroke=DARK, sw=11, t=t)
            page.path(d, stroke='#5c4a94', sw=5, t=t)

    both(legs)
    page.path('M64 4 V34', stroke='#ffffff', sw=4, so=0.8)
    d = disc(64, 72, 35, 36)
    page.shadow(d)
    page.path(d, page.rad(50, 54, 62, '#b49af0', (0.4, '#5c3cb0'), '#24104f'), DARK, 6)
    if lives == 2:
        page.path(
            'M33 56 A35 36 0 0 1 95 56 L88 62 H40 Z',
            page.lin(33, 36, 95, 62, '#fff2b8', '#ffc94a', '#b06a10'),
            '#4a2606',
            5,
        )
    eye(page, 51, 70, 12, (2, 2))
    eye(page, 77, 70, 12, (-2, 2))
    page.path('M56 92 L60 100 L64 92 L68 100 L72 92', '#ffffff', DARK, 3)
    return page


def bat():
    page = Page()

    def wing(t):
        page.path(
            'M54 66 C42 40 26 28 4 26 C10 40 8 48 2 60 C14 58 20 64 22 76 C30 70 38 74 42 88 Z',
            page.lin(4, 26, 54, 88, '#b070e8', (0.5, '#6a34a8'), '#34145c'),
            '#1c0834',
            5,
            t=t,
        )
        page.path('M42 44 L36 16 L58 34 Z', '#6a34a8', '#1c0834', 5, t=t)

    both(wing)
    d = disc(64, 66, 28, 32)
    page.path(d, page.lin(40, 34, 88, 98, '#c48af4', (0.5, '#7c40c0'), '#3c1a6c'), '#1c0834', 6)
    eye(page, 54, 60, 9, (1, 2))
    eye(page, 74, 60, 9, (-1, 2))
    page.path('M50 78 Q64 90 78 78 Z', '#34081c', '#1c0834', 3)
    page.path('M55 79 L58 88 L61 80 M67 80 L70 88 L73 79', '#ffffff')
    return page


def crab():
    page = Page()

    def side(t):
        for d in ('M34 84 L14 92', 'M36 94 L18 108', 'M44 100 L34 118'):
            page.path(d, stroke='#5c0c06', sw=13, t=t)
            page.path(d, stroke='#ff7a4a', sw=6, t=t)
        page.path('M32 70 C18 64 14 52 16 42', stroke='#5c0c06', sw=17, t=t)
        page.path('M32 70 C18 64 14 52 16 42', stroke='#ff6a3c', sw=9, t=t)
        page.path(
            'M20 46 C2 42 0 20 12 8 C12 18 16 22 22 24 C24 16 30 10 36 10 C42 26 36 44 20 46 Z',
            page.lin(2, 8, 38, 46, '#ffd0a8', '#ff6a3c', '#c4281c'),
            '#5c0c06',
            5,
            t=t,
        )
        page.path('M52 58 V40', stroke='#5c0c06', sw=11, t=t)

    both(side)
    d = blob([(64, 52), (96, 60), (104, 82), (88, 106), (64, 110), (40, 106), (24, 82), (32, 60)])
    page.shadow(d, '#3a0804')
    page.path(d, page.lin(30, 50, 96, 112, '#ffd0a8', (0.4, '#ff6a3c'), '#b4201c'), '#5c0c06', 6)
    eye(page, 52, 36, 11, (1, 2))
    eye(page, 76, 36, 11, (-1, 2))
    page.path('M50 82 Q64 94 78 82', stroke='#5c0c06', sw=5)
    return page


def ghost(kind):
    page = Page()
    light, middle, dark, edge = {
        'black': ('#a8a0d8', '#4a4280', '#1c1640', '#080418'),
        'purple': ('#f4d0ff', '#b45cf0', '#5c1ea0', '#2a0854'),
    }[kind]
    d = 'M64 8 C98 8 110 38 110 66 V112 Q104 124 94 112 Q86 102 78 114 Q64 128 50 114 Q42 102 34 112 Q24 124 18 112 V66 C18 38 30 8 64 8 Z'
    page.path(disc(64, 66, 64), page.rad(64, 66, 64, f'{middle}@0.5', f'{middle}@0'))
    page.path(d, page.lin(24, 8, 100, 124, light, (0.4, middle), dark), edge, 6)
    if kind == 'black':
        page.path(blob([(64, 30), (92, 44), (92, 78), (64, 90), (36, 78), (36, 44)]), '#0c0620')
        for x in (51, 77):
            page.path(disc(x, 58, 9), '#ff4b6c')
            page.path(disc(x, 58, 4), '#ffffff')
    else:
        for x in (46, 82):
            eye(page, x, 54, 13, (0, 3))
        page.path(disc(64, 82, 10, 12), '#2a0854')
        page.path('M30 40 L54 48 M98 40 L74 48', stroke=edge, sw=6)
    page.shine(42, 26, 13, 7, -35, 0.7)
    return page


def scythe():
    page = Page()
    page.path('M100 20 L74 124', stroke='#24104f', sw=14)
    page.path('M100 20 L74 124', stroke='#a8683c', sw=7)
    page.path(
        'M108 22 C70 -6 28 6 8 44 C40 26 74 28 100 38 Z',
        page.lin(8, 4, 100, 40, '#ffffff', '#b8c6e4', '#6a7ca4'),
        '#161d36',
        6,
    )
    return page


def bird(colour):
    """Round and in the colour that it collects; its belly stays free for the number."""
    page = Page()
    light, middle, dark, edge = RAMPS[colour]

    def wing(t):
        page.path(
            'M26 62 C6 60 0 78 6 96 C20 98 30 92 36 82 Z', page.lin(4, 60, 36, 98, middle, dark), edge, 5, t=t
        )
        page.path('M52 112 V122 M44 122 H58', stroke='#6b3a06', sw=6, t=t)

    both(wing)
    page.path('M58 18 C50 4 58 0 64 10 C66 -2 78 0 72 18 Z', middle, edge, 5)
    d = blob([(64, 14), (98, 30), (108, 68), (96, 104), (64, 116), (32, 104), (20, 68), (30, 30)])
    page.shadow(d, edge)
    page.path(d, page.lin(24, 10, 104, 118, light, (0.4, middle), dark), edge, 6)
    page.path(disc(64, 88, 30, 24), '#ffffff', o=0.9)
    eye(page, 46, 46, 13, (2, 1))
    eye(page, 82, 46, 13, (-2, 1))
    page.path(soft([(52, 54), (76, 54), (64, 70)], 4), '#ffa51f', '#6b3a06', 5)
    return page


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


def crocodile():
    page = Page()
    d = blob([(8, 54), (30, 34), (74, 34), (112, 48), (122, 70), (110, 92), (70, 104), (26, 98), (8, 78)])
    page.shadow(d, '#06240c')
    page.path(d, page.lin(10, 30, 110, 104, '#d4f59a', (0.4, '#5cb848'), '#1c6a34'), '#0c3418', 6)
    page.path(
        'M30 76 L38 88 L46 76 L54 88 L62 76 L70 88 L78 76 L86 88 L94 76 L102 88 L110 74 Z',
        '#ffffff',
        '#0c3418',
        4,
    )
    page.path('M24 76 H114', stroke='#0c3418', sw=6)
    for x in (40, 70):
        page.path(disc(x, 34, 16), '#7ccc58', '#0c3418', 5)
        eye(page, x, 32, 10, (3, 1))
    for x in (104, 114):
        page.path(disc(x, 56, 3), '#0c3418')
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


def snowman():
    page = Page()
    for y, r in ((88, 34), (44, 26)):
        page.path(
            disc(64, y, r), page.rad(52, y - 14, r * 2, '#ffffff', (0.5, '#e8f4ff'), '#8cb4e0'), '#1f4a84', 6
        )
    page.path(soft([(42, 4), (86, 4), (86, 26), (42, 26)], 5), '#3a2280', '#140a36', 5)
    page.path(box(30, 20, 68, 10, 5), '#5a3ab0', '#140a36', 5)
    for x in (54, 74):
        page.path(disc(x, 42, 4.5), DARK)
    page.path(soft([(62, 48), (92, 54), (62, 58)], 3), '#ff8a2b', '#6b1f04', 4)
    page.path('M42 66 Q64 78 86 66', stroke='#5c0616', sw=15)
    page.path('M42 66 Q64 78 86 66', stroke='#ff4b5c', sw=8)
    for y in (88, 102):
        page.path(disc(64, y, 4), DARK)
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
        'tortoise': tortoise(),
        'tortoise_shell': tortoise_shell(),
        'tortoise_face': tortoise_face(),
        'spider_1': spider(1),
        'spider_2': spider(2),
        'hair_ball_1': hair_ball(1),
        'hair_ball_2': hair_ball(2),
        'bat': bat(),
        'crab': crab(),
        'ghost_black': ghost('black'),
        'ghost_purple': ghost('purple'),
        'scythe': scythe(),
        'helmet': helmet(),
        'duck': duck(),
        'crocodile': crocodile(),
        'parrot': parrot(),
        'glowworm': glowworm(),
        'snowman': snowman(),
        'fish': fish(),
    }
    for colour in ('blue', 'red', 'green', 'yellow', 'pink', 'white'):
        pages[f'bird_{colour}'] = bird(colour)
    for name, page in pages.items():
        page.save('obstacles/' + name)
