"""What hangs over the pieces and hides them, and what lies on the floor below them."""
import regions
from crates import COLOURS, mark, stacked
from machines import big_box
from pen import RAMPS, Page, around, box, disc, line, poly, soft, star
from plants import grass

# Clouds


def puffs(page, discs, colours, edge, sw=10):
    d = ' '.join(disc(*each) for each in discs)
    page.path(d, edge, edge, sw)
    for x, y, r in discs:
        page.path(disc(x, y, r), page.rad(x - r * 0.3, y - r * 0.45, r * 1.6, *colours))


def cloud(lives):
    """A white one; one that rains; a tall one that thunders."""
    page = Page()
    if lives == 1:
        discs = [(50, 44, 27), (84, 48, 24), (27, 72, 21), (102, 74, 20), (48, 86, 23), (80, 86, 24), (64, 66, 26)]
        puffs(page, discs, ('#ffffff', (0.55, '#ffffff'), '#c4d8f8'), '#5c74b8', 8)
        return page
    if lives == 2:
        for x, y in ((34, 108), (64, 114), (94, 108)):
            page.solid(f'M{x} {y - 16} Q{x + 15} {y + 9} {x} {y + 9} Q{x - 15} {y + 9} {x} {y - 16} Z', 'blue', (x, y - 16, x, y + 40), 3, False)
    discs = [(46, 34, 25), (82, 34, 26), (25, 60, 20), (104, 60, 19), (44, 76, 22), (84, 76, 22), (64, 58, 28)]
    colours = ('#e4f0ff', '#9cb8e0', '#6480b8') if lives == 2 else ('#98a4c0', '#4c5878', '#262c48')
    puffs(page, discs, colours, '#28346c' if lives == 2 else '#d8e4ff', 7)
    ink = '#1c2450' if lives == 2 else '#fff06a'
    page.path(disc(49, 62, 5, 6) + disc(79, 62, 5, 6), ink)
    page.path('M40 54 L55 49 M88 54 L73 49' if lives == 2 else 'M38 48 L57 56 M90 48 L71 56', stroke=ink, sw=5)
    if lives == 3:
        page.place(bolt(), 34, 66, 0.95)
    return page


def bolt():
    page = Page(64, 64)
    page.solid(poly((28, 4), (48, 4), (38, 24), (52, 24), (20, 61), (27, 35), (13, 35)), 'yellow', (20, 0, 40, 90), 4, False)
    return page


# Roofs, curtains and blinds


def shingles():
    page = Page()
    for y, xs in ((76, (28, 64, 100)), (44, (46, 82)), (14, (28, 64, 100))):
        for x in xs:
            d = f'M{x - 17} {y} H{x + 17} V{y + 22} A17 17 0 0 1 {x - 17} {y + 22} Z'
            page.path(d, page.lin(0, y, 0, y + 40, '#b8441c', (0.45, '#f08450'), '#ffb88a'), '#5c1c08', 4)
    return page


def fold():
    page = Page(64, 256)
    page.path(box(0, 0, 64, 256), page.lin(0, 0, 64, 0, '#5a0a2c', (0.3, '#f0507c'), (0.6, '#c42458'), '#5a0a2c'))
    page.path(box(0, 0, 64, 256), page.lin(0, 0, 0, 256, '#20020f@0.55', (0.3, '#20020f@0'), '#20020f@0.2'))
    page.path(box(0, 245, 64, 11), page.lin(0, 0, 64, 0, '#9c5c10', (0.3, '#ffe48a'), '#9c5c10'))
    return page


def valance():
    page = Page(128, 76)
    page.path('M0 10 H128 V30 Q64 96 0 30 Z', page.lin(0, 10, 0, 64, '#8a1240', '#f0507c'), '#3a0622', 3)
    page.path('M0 31 Q64 96 128 31', stroke='#ffd86a', sw=6)
    page.path('M12 22 Q64 62 116 22', stroke='#5a0a2c', sw=4, so=0.5)
    page.path(box(-6, 3, 140, 17), page.lin(0, 3, 0, 20, *RAMPS['gold'][:3]), '#4a2606', 4)
    return page


def grille():
    page = Page()
    page.path(box(0, 0, 128, 128), '#141c38', o=0.55)
    for colour, sw in (('#0f0a2c', 16), ('#8094c0', 10), ('#d4e0fa', 3)):
        page.path('M-20 44 L84 148 M44 -20 L148 84 M84 -20 L-20 84 M148 44 L44 148', stroke=colour, sw=sw)
    for x, y in ((64, 0), (0, 64), (128, 64), (64, 128)):
        page.path(disc(x, y, 10), '#ffd24a', '#4a2606', 4)
    return page


def bar():
    """The frame of the iron curtain along the lower side of a cell."""
    page = Page()
    page.path(box(-4, 109, 136, 17), page.lin(0, 109, 0, 126, *RAMPS['gold'][:3]), '#4a2606', 4)
    return page


def slat(hem=False):
    """One cell of a blind of bamboo, strung on a cord. Its lowest one has a rod and a ring to pull."""
    page = Page()
    for y in range(0, 128, 32):
        page.path(box(0, y, 128, 32), page.lin(0, y, 0, y + 32, '#fff0b8', (0.3, '#e8c468'), (0.85, '#a87428'), '#4a2c0c'))
    page.path('M64 0 V128', stroke='#0c5c64', sw=8, cap='butt')
    for y in range(16, 128, 32):
        page.path(disc(64, y, 7), '#2fd0b8', '#06424c', 3)
    if hem:
        page.path(box(-4, 102, 136, 24), page.ramp('teal', 0, 102, 0, 126), '#06424c', 4)
        page.stroke(disc(64, 106, 13), '#ffd86a', 6, '#4a2606', 6)
    return page


def roller():
    page = Page()
    page.path(box(0, 80, 128, 16), page.lin(0, 80, 0, 96, '#0b0628@0.5', '#0b0628@0'))
    page.path(box(-4, 38, 136, 42), page.lin(0, 38, 0, 80, '#2fd0b8', (0.25, '#b8fff0'), (0.55, '#2fd0b8'), '#0e6870'), '#06424c', 5)
    return page


def blind():
    page = Page()
    page.place(slat(True), 14, 22, 0.78)
    page.solid(box(6, 8, 116, 26, 12), 'teal', (0, 8, 0, 36))
    return page


# Jam

JAM = ('#ffb0e8', '#e838b0', '#8c1070', '#48063c')


def berry(page, x, y, r):
    page.path(disc(x, y, r), page.rad(x - r * 0.35, y - r * 0.4, r * 1.5, '#a8c8ff', (0.4, '#3c54d8'), '#1a1c78'), '#140a48', 3)
    page.path(star(x + r * 0.15, y - r * 0.1, r * 0.4, r * 0.2), '#140a48')


def berries():
    page = Page()
    page.shine(46, 38, 22, 9, -24, 0.8)
    for x, y, r in ((84, 52, 15), (50, 78, 17), (80, 86, 12)):
        berry(page, x, y, r)
    return page


def jam_jar(lives):
    """Under its cloth; then open, and running over."""
    page = Page()
    d = 'M32 40 H96 C110 48 114 62 114 84 C114 108 104 118 90 118 H38 C24 118 14 108 14 84 C14 62 18 48 32 40 Z'
    page.shadow(d)
    page.path(d, page.lin(14, 30, 114, 118, *JAM[:3]), JAM[3], 6)
    page.path(box(34, 70, 60, 36, 10), '#fff6e4', JAM[3], 4)
    berry(page, 54, 88, 10)
    berry(page, 74, 88, 10)
    if lives == 2:
        d = soft([(8, 52), (26, 28), (26, 8), (102, 8), (102, 28), (120, 52), (92, 46), (80, 58), (64, 46), (48, 58), (36, 46)], 6)
        page.solid(d, 'white', (20, 4, 100, 90), shadow=False)
        page.stroke('M26 29 H102', '#2f9bff', 6, '#061a5c', 5)
        return page
    page.path(box(28, 30, 72, 14, 7), '#e4f6ff', JAM[3], 4)
    d = 'M34 34 C34 16 56 20 64 16 C80 12 96 22 98 34 C108 40 106 64 98 64 C90 64 92 46 84 44 C76 44 78 56 70 56 C60 56 64 42 52 42 Q34 46 34 34 Z'
    page.path(d, page.lin(40, 10, 100, 70, *JAM[:2]), JAM[3], 4)
    page.path('M22 60 L34 66 L24 80', stroke='#ffffff', sw=5)
    return page


# The floor


def carpet(colour):
    """Told by its border and by the shapes in its corners, which no jewel covers."""
    page = Page()
    light, middle, dark, edge = RAMPS[colour]
    page.path('M8 4 H120 M8 124 H120', stroke='#fff0d0', sw=8, dash='5 5', cap='butt')
    page.path(box(3, 7, 122, 114, 5), middle, edge, 3)
    page.path(box(17, 20, 94, 88, 16), page.rad(64, 64, 66, '#241450', (0.55, edge), dark), light, 3)
    for x in (16, 112):
        for y in (20, 108):
            page.path(disc(x, y, 12), dark)
            mark(page, colour, x - 1, y - 1, 15)
    return page


def carpet_roll(colour):
    page = Page()
    light, middle, dark, edge = RAMPS[colour]
    page.path('M22 112 H106', stroke='#fff0d0', sw=16, dash='6 5', cap='butt')
    page.solid(box(18, 40, 92, 68, 4), colour, (0, -60, 0, 170), shadow=False)
    page.path(box(30, 50, 68, 47, 4), dark, light, 3)
    page.path(star(64, 78, 16, 8, 4), '#ffe48a')
    page.solid(box(10, 16, 106, 42, 20), colour, (0, 16, 0, 58))
    page.path(disc(100, 37, 17, 19), light, edge, 4)
    page.path('M100 37 A4 4 0 1 1 104 43 A10 11 0 1 1 108 28', stroke=edge, sw=3.5)
    return page


def ice(layers):
    """Over a penguin: a clear sheet with cracks; a block; a block under a cap of snow."""
    page = Page()
    thick = {1: 0.55, 2: 0.68, 3: 0.8}[layers]
    page.path(box(3, 3, 122, 122, 14), page.lin(0, 0, 128, 128, f'#d8f8ff@{thick}', f'#3cb4f0@{thick}'), '#c8f4ff', 3)
    if layers == 1:
        page.path('M3 88 L24 82 L32 102 L26 125 M125 36 L104 42 L94 22 L98 3 M104 42 L108 62', stroke='#ffffff', sw=3.5)
        return page
    page.path(poly((5, 5), (123, 5), (108, 20), (20, 20), (20, 108), (5, 123)), '#ffffff', o=0.8)
    page.path(poly((123, 123), (123, 5), (108, 20), (108, 108), (20, 108), (5, 123)), '#1f78d0', o=0.8)
    if layers == 3:
        page.path('M2 40 V14 Q2 2 14 2 H114 Q126 2 126 14 V44 L116 62 L108 30 L96 36 L88 22 H40 L30 36 L22 30 L12 60 Z', '#ffffff', '#5fa4e0', 3)
        page.path(poly((2, 126), (6, 96), (18, 110), (26, 102), (36, 126)) + poly((126, 126), (122, 94), (110, 108), (102, 102), (92, 126)), '#ffffff', '#5fa4e0', 3)
    return page


def bed(fill, rim):
    """Stretched over the cells of what sleeps in it."""
    page = Page()
    page.path(box(5, 5, 118, 118, 22), fill, rim, 6)
    return page


def sleeping_butterfly():
    page = Page()
    for t in ('', 'translate(128,0) scale(-1,1)'):
        page.path('M62 66 C40 66 22 78 28 98 C36 116 60 100 62 66 Z', page.ramp('teal', 24, 70, 60, 110), '#2c0a3c', 3, t=t)
        page.path('M62 64 C52 30 26 14 14 26 C4 44 26 72 62 64 Z', page.ramp('orange', 14, 16, 60, 76), '#2c0a3c', 3, t=t)
        page.path(disc(28, 38, 7) + disc(42, 52, 4) + disc(42, 90, 5), '#fff6e4', t=t)
        page.path('M62 38 Q58 22 48 18', stroke='#2c0a3c', sw=3, t=t)
    page.path(box(58, 36, 12, 58, 6), '#4b2a6e', '#2c0a3c', 3)
    return page


def lawn(left):
    """A tuft for each hit. Untouched, it blooms."""
    page = big_box(2, 'wood', ('#4a2c14', '#7a4c28'))
    for x, y in sorted([(64, 56), (16, 104), (112, 4), (16, 4), (112, 104)][:left], key=lambda place: place[1]):
        page.place(grass(), x, y)
    for x, y in ((62, 62), (196, 56), (128, 116), (58, 176), (194, 178)) if left == 5 else ():
        page.path(' '.join(disc(*at, 10) for at in around(x, y, 13, 5)), '#ffffff', '#86159e', 3)
        page.path(disc(x, y, 8), '#ffc81f', '#7a4300', 3)
    return page


def flake(page, x, y, r, colour, sw):
    for a, b in zip(around(x, y, r, 6)[:3], around(x, y, r, 6)[3:]):
        page.path(line(a, b), stroke=colour, sw=sw)
    page.path(star(x, y, r * 0.62, r * 0.36, 6), stroke=colour, sw=sw * 0.6)


def meadow():
    page = regions.whole('meadow')
    page.place(grass(), 26, 22, 0.6)
    return page


def bits():
    pages = {name: Page(64, 64) for name in ('cloudlet', 'raindrop', 'shingle', 'jam', 'ice', 'flake', 'blade', 'clod')}
    puffs(pages['cloudlet'], [(32, 26, 14), (19, 38, 11), (44, 38, 12)], ('#ffffff', '#d4e4ff'), '#8ca0d8', 4)
    drop = 'M32 8 C44 28 50 34 50 42 A18 16 0 0 1 14 42 C14 34 20 28 32 8 Z'
    pages['raindrop'].solid(drop, 'blue', (20, 10, 44, 80), 4, False)
    pages['jam'].path(drop, pages['jam'].lin(20, 10, 44, 70, *JAM[:3]), JAM[3], 4)
    pages['shingle'].solid('M14 14 L28 20 L36 10 L50 16 V36 A18 18 0 0 1 14 36 Z', 'orange', (14, 10, 50, 56), 4, False)
    pages['ice'].solid(poly((30, 6), (52, 26), (38, 58), (14, 36)), 'ice', (16, 8, 48, 56), 3, False)
    flake(pages['flake'], 32, 32, 24, '#ffffff', 6)
    pages['blade'].solid('M14 56 C14 30 30 14 54 8 C44 26 36 46 14 56 Z', 'leaf', (50, 8, 14, 70), 3, False)
    pages['clod'].solid(soft(around(32, 32, 20, 5, 10), 7), 'wood', (16, 12, 48, 54), 4, False)
    return pages | {'bolt': bolt()}


def make():
    pages = {
        'tile_shingles': shingles(),
        'tile': stacked(regions.whole('clay'), shingles()),
        'curtain_fold': fold(),
        'curtain_valance': valance(),
        'curtain_grille': grille(),
        'curtain_bar': bar(),
        'blind_slat': slat(),
        'blind_hem': slat(True),
        'blind_roller': roller(),
        'blind': blind(),
        'jam_berries': berries(),
        'penguin_bed': bed('#0e7c94', '#58e8d8'),
        'butterfly_bed': bed('#f8c8ec', '#fff2b8'),
        'butterfly_asleep': sleeping_butterfly(),
        'meadow': meadow(),
        'succulent_land': stacked(regions.whole('succulent'), regions.seedling()),
    }
    for colour in COLOURS:
        pages |= {f'carpet_{colour}': carpet(colour), f'carpet_roll_{colour}': carpet_roll(colour)}
    for i in (1, 2, 3):
        pages |= {f'cloud_{i}': cloud(i), f'ice_{i}': ice(i)}
    pages |= {f'jam_jar_{lives}': jam_jar(lives) for lives in (1, 2)}
    pages |= {f'lawn_{left}': lawn(left) for left in range(1, 6)}
    for name, page in pages.items():
        page.save('obstacles/' + name)
    for name, page in bits().items():
        page.save('effects/' + name)
