"""What meets a player first: crates, ice, gem boxes, fire, rocks. What an obstacle can still take shows."""

from pen import RAMPS, Page, around, blob, box, disc, line, poly, soft, star


def wooden_crate(ramp='wood', page=None):
    page = page or Page()
    light, middle, dark, edge = RAMPS[ramp]
    frame = box(8, 7, 112, 112, 15)
    page.shadow(frame, '#0b0628' if ramp == 'tint' else '#2a1206', o=0.6)
    page.path(frame, page.lin(0, 8, 0, 120, light, middle, dark), edge, 5)
    page.path(box(20, 19, 88, 88, 6), page.lin(0, 18, 0, 108, dark, middle), edge, 3)
    page.path('M22 41 H106 M22 63 H106 M22 85 H106', stroke=edge, sw=3, so=0.7)
    return page


def crate():
    page = wooden_crate()
    light, middle, _, edge = RAMPS['wood']
    for d in ('M27 26 L101 100', 'M101 26 L27 100'):
        page.path(d, stroke=edge, sw=20)
        page.path(d, stroke=page.lin(20, 20, 108, 108, light, middle), sw=13)
        page.path(d, stroke='#ffffff', sw=2.5, so=0.35, t='translate(1,-4)')
    nails(page, edge)
    return page


def nails(page, edge, fill='#fff0d0'):
    for x in (19, 109):
        for y in (18, 108):
            page.path(disc(x, y, 5), fill, edge, 2)


def colour_crate():
    """Greys, to be tinted with the jewel's colour; the jewel's own shape is laid on it as jewels/shape_*."""
    page = wooden_crate('tint')
    page.path(disc(64, 63, 39), '#4a4a4a', o=0.35)
    nails(page, '#4a4a4a', '#ffffff')
    return page


def leaf(page, x, y, size, turn, ramp, vein=True):
    light, middle, dark, edge = RAMPS[ramp]
    t = f'translate({x:.1f},{y:.1f}) rotate({turn:.0f}) scale({size / 40:.2f})'
    page.path(
        'M0 0 C-18 -10 -18 -34 0 -48 C18 -34 18 -10 0 0 Z',
        page.lin(-14, -40, 14, -4, light, middle, dark),
        edge,
        5,
        t=t,
    )
    if vein:
        page.path('M0 -6 V-36', stroke=edge, sw=3, so=0.55, t=t)


# The gem box: eight slots round a lid, in a box of two by two cells. The gems left are the picture.

GEM_SLOTS = [(x, y) for y in (194, 128, 62) for x in (62, 128, 194) if (x, y) != (128, 128)]


def gem_box():
    page = Page(256, 256)
    frame = box(10, 8, 236, 234, 34)
    page.shadow(frame, '#0b0628', 8, 0.6)
    page.path(frame, page.lin(20, 0, 236, 250, '#fff2b8', (0.45, '#ffc94a'), '#b06a10'), '#4a2606', 7)
    page.path(box(26, 24, 204, 202, 24), page.lin(0, 24, 0, 226, '#2b1054', '#5a2a94'), '#4a2606', 5)
    for x, y in GEM_SLOTS:
        page.path(disc(x, y, 29), page.lin(0, y - 29, 0, y + 29, '#160634', '#3a1a6c'), '#8a62d0', 3)
    page.path(
        soft(around(128, 128, 32, 4, 0), 4),
        page.lin(100, 100, 156, 156, '#fff2b8', '#ffc94a', '#b06a10'),
        '#4a2606',
        5,
    )
    page.path(disc(128, 123, 8) + ' ' + poly((124, 124), (132, 124), (135, 142), (121, 142)), '#4a2606')
    for x in (24, 232):
        for y in (22, 228):
            page.path(disc(x, y, 8), '#fffbe0', '#4a2606', 4)
    return page


def gem():
    """One gem of a gem box; 64 units fit its slot."""
    page = Page(64, 64)
    d = soft([(18, 6), (46, 6), (60, 24), (32, 60), (4, 24)], 3)
    page.shadow(d, '#06424c', 3)
    page.path(d, page.lin(8, 4, 52, 60, '#eafffb', (0.4, '#4fe8d0'), '#0e8d90'), '#06424c', 4)
    page.path(poly((18, 8), (32, 24), (8, 24)), '#ffffff', o=0.75)
    page.path(poly((20, 24), (44, 24), (32, 56)), '#ffffff', o=0.3)
    page.path('M5 24 H59 M18 7 L24 24 L32 57 L40 24 L46 7', stroke='#06424c', sw=2, so=0.5)
    return page


def gem_top():
    """The large gem on the box's lid, drawn over its middle."""
    page = Page()
    d = soft([(36, 12), (92, 12), (120, 48), (64, 118), (8, 48)], 5)
    page.shadow(d, '#5c0616', 6)
    page.path(d, page.lin(16, 8, 104, 120, '#fff0c8', (0.4, '#ff9a3c'), '#d83a1a'), '#5c1606', 6)
    page.path(poly((38, 16), (64, 48), (16, 47)), '#ffffff', o=0.7)
    page.path(poly((40, 48), (88, 48), (64, 110)), '#ffffff', o=0.28)
    page.path('M9 48 H119 M37 13 L48 48 L64 114 L80 48 L91 13', stroke='#5c1606', sw=3, so=0.5)
    page.path(star(94, 34, 13, 3, 4), '#ffffff')
    return page


def fruit():
    """A moon pear: the fruit that has to leave the board at its lower edge."""
    page = Page()
    d = blob(
        [
            (62, 22),
            (84, 34),
            (90, 54),
            (110, 78),
            (104, 108),
            (64, 120),
            (24, 108),
            (18, 78),
            (38, 54),
            (42, 34),
        ]
    )
    page.shadow(d, '#3a1400')
    page.path('M63 30 C62 20 66 10 74 4', stroke='#3a1a08', sw=13)
    page.path('M63 30 C62 20 66 10 74 4', stroke='#a8683c', sw=6)
    page.path(
        'M66 24 C72 2 96 -2 116 8 C108 30 86 36 66 24 Z',
        page.lin(70, 2, 112, 30, *RAMPS['leaf'][:3]),
        RAMPS['leaf'][3],
        5,
    )
    page.path(
        d, page.rad(46, 58, 82, '#fffbc8', (0.4, '#ffe04a'), (0.75, '#ffa51f'), '#e8700f'), '#6b2c04', 6
    )
    page.path(disc(40, 62, 9, 16), '#ffffff', o=0.7, t='rotate(28 40 62)')
    for x in (48, 80):
        page.path(disc(x, 80, 6.5, 8.5), '#4a1c08')
        page.path(disc(x - 2, 77, 2.8), '#ffffff')
    for x in (37, 91):
        page.path(disc(x, 93, 8, 5), '#ff6a5c', o=0.6)
    page.path('M55 92 Q64 103 73 92', stroke='#4a1c08', sw=5)
    return page


# Fire

FLAME = 'M64 4 C70 30 108 46 108 82 C108 108 88 122 64 122 C40 122 20 108 20 82 C20 64 32 54 38 36 C44 44 48 50 50 56 C60 44 66 26 64 4 Z'


def fire(colours, edge, horns=0, face=True):
    page = Page()
    outer, inner, core = colours
    page.path(disc(64, 76, 64), page.rad(64, 76, 64, f'{outer[1]}@0.55', f'{outer[1]}@0'))
    if horns:
        for t in ('', 'translate(128,0) scale(-1,1)'):
            page.path(
                'M28 100 C6 88 4 62 12 40 C20 56 30 60 40 66 Z', page.lin(0, 40, 0, 100, *outer), edge, 5, t=t
            )
    if horns > 1:
        page.path(
            'M96 60 C112 44 110 26 104 12 C92 22 82 32 78 46 Z', page.lin(0, 10, 0, 60, *outer), edge, 5
        )
    page.path(FLAME, page.lin(0, 4, 0, 122, *outer), edge, 6)
    page.path(
        'M64 44 C70 62 92 70 92 92 C92 108 80 116 64 116 C48 116 36 108 36 92 C36 80 46 74 50 64 C56 70 58 74 60 78 C64 70 66 58 64 44 Z',
        page.lin(0, 44, 0, 116, *inner),
    )
    page.path(disc(64, 100, 17, 14), core, o=0.9)
    if face:
        for t in ('', 'translate(128,0) scale(-1,1)'):
            page.path('M38 78 L56 87', stroke=edge, sw=6, t=t)
            page.path(disc(49, 92, 5.5, 7), edge, t=t)
    return page


# Rocks

# To many eyes brown and red are one colour, so a soft rock is a jagged crag: nothing of it is like the octagon.
CRAG = [(6, 112), (18, 82), (8, 58), (33, 46), (47, 7), (69, 32), (88, 17), (99, 50), (122, 60), (111, 86), (122, 112), (64, 121)]


def soft_rock(cracks=0, moss=False):
    page = Page()
    edge = RAMPS['brown'][3]
    page.solid(soft(CRAG, 3), 'brown', (24, 6, 100, 124), 6)
    page.path(poly((47, 7), (57, 62), (36, 94), (18, 82), (8, 58), (33, 46)), '#ffffff', o=0.34)
    page.path(poly((69, 32), (88, 17), (84, 64), (57, 62)), '#ffffff', o=0.26)
    page.path(poly((88, 17), (99, 50), (122, 60), (111, 86), (92, 96), (84, 64)), edge, o=0.36)
    page.path(poly((36, 94), (92, 96), (111, 86), (122, 112), (64, 121), (6, 112), (18, 82)), edge, o=0.2)
    if moss:
        cap = [(8, 58), (33, 46), (47, 7), (69, 32), (88, 17), (99, 50), (122, 60), (106, 70), (95, 60), (84, 50)]
        cap += [(72, 58), (60, 42), (48, 58), (36, 60), (24, 74)]
        page.path(soft(cap, 5), page.lin(0, 10, 0, 70, '#f4ffc8', '#b4ec60', '#5cae34'), RAMPS['leaf'][3], 4)
    for crack in ('M47 12 L54 40 L44 58 L60 76 L54 92 L68 118', 'M60 76 L82 70 L92 84 L114 82 M44 58 L26 66 L16 80')[:cracks]:
        page.path(crack, stroke=edge, sw=7)
        page.path(crack, stroke='#ffffff', sw=2, so=0.4, t='translate(3,2)')
    return page


def hard_rock(lives):
    """Banded with iron: only special pieces break it. One band for each hit it can take."""
    page = Page()
    edge = RAMPS['darkstone'][3]
    boulder = [(34, 14), (84, 10), (116, 40), (118, 86), (92, 116), (36, 118), (10, 90), (12, 44)]
    page.solid(soft(boulder, 9), 'darkstone', (24, 6, 100, 124), 6)
    page.path(poly((34, 18), (82, 14), (92, 42), (44, 50)), '#ffffff', o=0.38)
    page.path(poly((16, 46), (34, 18), (44, 50), (38, 86), (14, 86)), '#ffffff', o=0.16)
    page.path(poly((92, 42), (112, 42), (114, 84), (90, 110), (80, 88)), edge, o=0.3)
    page.path(poly((38, 86), (80, 88), (90, 112), (38, 114)), edge, o=0.2)
    cracks = ['M66 10 L58 34 L74 50 L62 72 L70 84', 'M12 66 L34 72 L44 62 L62 72 M74 50 L98 58 L118 54']
    for crack in cracks[: 3 - lives]:
        page.path(crack, stroke=edge, sw=7)
        page.path(crack, stroke='#ffffff', sw=2, so=0.4, t='translate(3,2)')
    for i in range(lives):
        y = {1: (64,), 2: (44, 84), 3: (34, 64, 94)}[lives][i]
        band = f'M9 {y} Q64 {y + 13} 119 {y}'
        page.path(band, stroke='#120c2c', sw=20)
        page.path(band, stroke=page.lin(8, 0, 120, 0, '#fff2b8', '#ffc94a', '#b06a10'), sw=11)
        for x, dy in ((30, 5), (64, 6.5), (98, 5)):
            page.path(disc(x, y + dy, 3.5), '#4a2606')
    return page


def mystery():
    page = Page()
    frame = box(10, 9, 108, 108, 20)
    page.solid(frame, 'pink', (20, 0, 100, 124), 6)
    page.path(box(22, 21, 84, 84, 12), '#4b0a5e', o=0.35)
    page.path('M46 50 C46 24 84 26 82 50 C80 64 64 62 64 78', stroke='#4a1c00', sw=24)
    page.path(disc(64, 95, 12), '#4a1c00')
    page.path(
        'M46 50 C46 24 84 26 82 50 C80 64 64 62 64 78',
        stroke=page.lin(0, 30, 0, 90, '#fff6c0', '#ffc02a'),
        sw=13,
    )
    page.path(disc(64, 95, 7), '#ffc02a')
    for x, y in ((22, 21), (106, 21), (22, 105), (106, 105)):
        page.path(disc(x, y, 5), '#ffe27a', '#4b0a5e', 3)
    return page


def dropper(kind='fruit'):
    """The hatch above a column that lets fruits in."""
    page = Page()
    page.path('M18 28 H110 L98 76 H30 Z', '#0b0628', '#0b0628', 8, o=0.5, so=0.5, t='translate(0,6)')
    page.path(
        soft([(18, 26), (110, 26), (96, 78), (32, 78)], 8),
        page.lin(20, 20, 108, 84, '#9af8e0', (0.4, '#2fc4b0'), '#0e6a74'),
        '#06323c',
        6,
    )
    page.path(box(10, 12, 108, 24, 11), page.lin(0, 12, 0, 36, '#fff2b8', '#ffc94a', '#c9811a'), '#4a2606', 5)
    page.path(box(34, 68, 60, 18, 8), page.lin(0, 68, 0, 86, '#fff2b8', '#c9811a'), '#4a2606', 5)
    for y in (96, 110):
        page.path(line((50, y), (64, y + 10), (78, y)), stroke='#06323c', sw=13)
    for y in (96, 110):
        page.path(line((50, y), (64, y + 10), (78, y)), stroke='#c8fff0', sw=6)
    return page


def curtain():
    """Velvet over a rectangle of cells; stretched as a frame with margins of 48."""
    page = Page(192, 192)
    page.path(box(4, 8, 184, 180, 14), '#0b0628', o=0.5)
    page.path(
        box(4, 4, 184, 180, 14), page.lin(0, 0, 0, 190, '#e0406c', (0.5, '#a81c50'), '#6a0e3c'), '#3a0622', 5
    )
    for x in range(16, 184, 22):
        page.path(f'M{x} 20 V176', stroke='#5a0a34', sw=6, so=0.6)
        page.path(f'M{x + 8} 20 V174', stroke='#ff8aa8', sw=4, so=0.35)
    page.path(box(2, 2, 188, 26, 10), page.lin(0, 2, 0, 28, '#fff2b8', '#ffc94a', '#c9811a'), '#4a2606', 5)
    page.path('M8 176 H184', stroke='#4a2606', sw=14)
    page.path('M8 176 H184', stroke='#ffc94a', sw=8, dash='2 10')
    return page


def make():
    fires = {
        'fire': fire(
            (('#fff2a0', '#ff9a1f', '#f0401a'), ('#ffffff', '#ffe04a', '#ffb020'), '#ffffff'), '#5c1206'
        ),
        'inferno': fire(
            (('#ffd0f0', '#ff3c78', '#a8104c'), ('#fff2c0', '#ff9a3c', '#ff5a2c'), '#fff6d0'), '#4a0424', 1
        ),
        'blaze': fire(
            (('#e0ffff', '#3cb4ff', '#2a3cd8'), ('#ffffff', '#a8f0ff', '#5cc8ff'), '#ffffff'), '#0a1258', 2
        ),
    }
    pages = {
        'crate': crate(),
        'colour_crate': colour_crate(),
        'gem_box': gem_box(),
        'gem': gem(),
        'gem_top': gem_top(),
        **fires,
        'soft_rock_1': soft_rock(2),
        'soft_rock_2': soft_rock(),
        'soft_rock_3': soft_rock(moss=True),
        'hard_rock_1': hard_rock(1),
        'hard_rock_2': hard_rock(2),
        'hard_rock_3': hard_rock(3),
        'mystery': mystery(),
        'dropper': dropper(),
        'curtain': curtain(),
    }
    for name, page in pages.items():
        page.save('obstacles/' + name)
