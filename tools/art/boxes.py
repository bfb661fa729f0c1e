"""Boxes and counters whose stages are pictures of their own. What takes a jewel's colour is drawn in greys."""

from creatures import both, eye
from machines import big_box
from obstacles import GEM_SLOTS
from pen import RAMPS, Page, around, blob, box, disc, line, poly, soft, star

INK = '#1a1036'
GOLD, GOLD_EDGE = RAMPS['gold'][:3], '#4a2606'


def badge():
    """The medallion on which a small jewel tells the colour of a jar, a fish or a helmet by its shape."""
    page = Page()
    page.path(disc(64, 64, 58), page.lin(20, 10, 108, 118, '#ffffff', '#ffeccb'), '#3a2408', 8)
    return page


# The windmill of batteries


def windmill():
    page = big_box(2, 'teal', ('#06323c', '#0e5c68'))
    for x, y in GEM_SLOTS:
        page.path(box(x - 26, y - 29, 52, 58, 12), page.lin(0, y - 29, 0, y + 29, '#031e26', '#0c4a56'), '#5cd8c8', 3)
    return page


def windmill_wheel():
    page = Page()
    for i in range(4):
        blade = soft([(64, 64), (64, 14), (94, 34)], 4)
        page.path(blade, page.lin(64, 14, 94, 64, '#ffffff', '#cfe4f4'), '#06323c', 6, t=f'rotate({i * 90} 64 64)')
    page.path(disc(64, 64, 10), page.rad(60, 60, 12, *GOLD), GOLD_EDGE, 4)
    return page


# Buttons


def black_button(lives):
    """Sewn onto a patch of felt. A bow, two stitches and one stitch hold it; the last stage is bare."""
    page = Page()
    patch = star(64, 62, 61, 51, 14, r=7)
    page.shadow(patch)
    page.path(patch, page.lin(16, 6, 112, 118, '#fffdf2', '#f4dcb0', '#c89c64'), '#5c3a14', 4)
    page.path(disc(64, 62, 43), page.rad(48, 42, 76, '#8c90a4', (0.4, '#34364a'), '#0c0c16'), '#05050c', 5)
    page.path(disc(64, 62, 31), page.lin(40, 34, 88, 90, '#101018', '#484a60'), '#05050c', 3)
    page.shine(42, 34, 11, 5, -42, 0.8)
    for x, y in around(64, 62, 17, 4, 45):
        page.path(disc(x, y, 6), '#f4dcb0', '#05050c', 3)
    if lives == 1:
        page.path('M88 26 L78 40 L86 46 L80 54 M34 92 L46 84 L42 76', stroke='#f4dcb0', sw=4)
    for d in ('M48 78 L80 46', 'M48 46 L80 78')[: min(lives - 1, 2)]:
        page.stroke(d, '#ff4a5c', 12, '#4a0616', 6)
    if lives == 4:

        def loop(t):
            page.stroke('M62 66 Q50 92 32 104', '#ff4a5c', 10, '#4a0616', 6)
            page.path(
                'M64 62 C40 22 4 26 6 54 C8 82 42 84 64 62 Z', page.lin(6, 30, 64, 80, *RAMPS['red'][:3]), '#4a0616', 5, t=t
            )

        page.stroke('M66 66 Q78 92 96 104', '#ff4a5c', 10, '#4a0616', 6)
        both(loop)
        page.path(disc(64, 62, 12), '#ff7a84', '#4a0616', 5)
    return page


def thread():
    """A twisted cord from the middle of a button to the right edge of its cell. Tinted."""
    page = Page(128, 48)
    page.path(box(0, 6, 128, 36), '#3c3c3c')
    for x in range(-16, 128, 16):
        strand = poly((x + 3, 37), (x + 16, 11), (x + 29, 11), (x + 16, 37))
        page.path(strand, page.lin(0, 11, 0, 37, '#ffffff', '#c4c4c4'))
    return page


# Eyes, moles and lock boxes


def mound(page):
    d = blob([(8, 108), (26, 94), (64, 100), (102, 94), (120, 108), (96, 121), (32, 121)])
    page.path(d, page.lin(0, 94, 0, 122, '#e0a874', '#6b3a1c'), '#2e1706', 5)


def peeper(lives):
    """A one-eyed burrower. With two lives it wears a horned cap of iron."""
    page = Page()
    page.path(disc(64, 112, 58, 14), '#0b0628', o=0.5)
    if lives == 1:
        for d in ('M64 26 Q62 12 52 8', 'M64 26 Q68 12 80 10'):
            page.stroke(d, '#ff8a2b', 6, '#6b1f04', 6)
    page.solid('M22 108 C16 56 34 22 64 22 C94 22 112 56 106 108 Z', 'orange', (28, 20, 104, 112), 6, False)
    page.path(disc(64, 66, 27), page.rad(58, 58, 40, '#ffffff', (0.7, '#ffffff'), '#d8d0f0'), '#6b1f04', 5)
    page.path(disc(64, 68, 15), page.rad(64, 74, 18, '#8af0ff', '#1c78d8'), '#0a2f6c', 3)
    page.path(disc(64, 68, 7), INK)
    page.path(disc(58, 61, 5), '#ffffff')
    if lives == 2:
        both(lambda t: page.path('M30 38 C8 38 2 20 8 4 C14 18 24 20 38 20 Z', '#fff6dc', '#4a260e', 5, t=t))
        page.solid('M22 46 C24 18 42 8 64 8 C86 8 104 18 106 46 Q64 32 22 46 Z', 'iron', (30, 4, 100, 50), 5, False)
        page.shine(48, 20, 11, 5, -20)
    mound(page)
    return page


def peeper_hidden():
    page = Page()
    page.path(disc(64, 112, 58, 14), '#0b0628', o=0.5)
    hill = blob([(10, 110), (24, 76), (64, 54), (104, 76), (118, 110), (64, 121)])
    page.path(hill, page.lin(30, 54, 96, 122, '#e0a874', (0.5, '#a86838'), '#5c3018'), '#2e1706', 6)
    for d in ('M64 56 Q62 42 52 38', 'M64 56 Q68 42 80 40'):
        page.stroke(d, '#ff8a2b', 6, '#6b1f04', 6)
    page.path('M44 86 Q64 102 84 86 M48 92 L43 100 M64 96 V105 M80 92 L85 100', stroke='#2e1706', sw=6)
    return page


def mole():
    """Without its hill, into which it dives, and its helmet."""
    page = Page()
    page.solid('M24 124 C16 70 30 36 64 36 C98 36 112 70 104 124 Z', 'brown', (28, 34, 100, 130), 6, False)
    page.path(disc(64, 92, 22, 14), '#ffe8c8')
    for x in (46, 82):
        eye(page, x, 73, 9, (0, 1))
    page.path(soft([(57, 92), (71, 92), (70, 103), (58, 103)], 2), '#ffffff', '#432008', 3)
    page.path(disc(64, 85, 10, 8), '#ff8aa4', '#432008', 4)
    return page


def mole_hill():
    page = Page()
    d = blob([(6, 112), (22, 100), (64, 108), (106, 100), (122, 112), (96, 123), (32, 123)])
    page.path(d, page.lin(0, 98, 0, 124, '#a86838', '#4a260e'), '#2e1706', 5)
    return page


def mole_burrow():
    """Shut: the mole won't come up again."""
    page = Page()
    page.path(disc(64, 114, 59, 11), '#0b0628', o=0.5)
    hill = blob([(6, 112), (16, 70), (42, 36), (86, 36), (112, 70), (122, 112), (64, 123)])
    page.path(hill, page.lin(30, 30, 96, 124, '#b8804c', (0.5, '#8a5830'), '#4a260e'), '#2e1706', 6)
    door = 'M34 113 V84 A30 30 0 0 1 94 84 V113 Z'
    page.path(door, page.lin(0, 54, 0, 113, '#d8a86c', '#8c5c30'), '#2e1706', 6)
    page.path('M54 57 V112 M74 57 V112', stroke='#5c3418', sw=4)
    page.stroke('M38 84 L90 100', '#c08c50', 9, '#2e1706', 5)
    page.shine(36, 50, 9, 4, -42, 0.5)
    return page


def padlock(page, x, y, size):
    t = f'translate({x},{y}) scale({size})'
    for colour, sw in (('#232e4c', 12), ('#f0f6ff', 5)):
        page.path('M-10 -8 V-16 A10 10 0 0 1 10 -16 V-8', stroke=colour, sw=sw, t=t)
    page.path(box(-18, -10, 36, 30, 7), page.lin(-18, -10, 18, 20, *GOLD), GOLD_EDGE, 4, t=t)
    page.path(disc(0, 2, 4.5) + ' ' + box(-2, 3, 4, 10), GOLD_EDGE, t=t)


def lock_box(lives):
    """One padlock for each hit that it takes."""
    page = Page()
    page.solid(box(10, 14, 108, 100, 16), 'teal', (20, 8, 104, 120), 6)
    page.path(box(21, 25, 86, 78, 9), page.lin(0, 25, 0, 103, '#06424c', '#128c8c'), '#06424c', 3)
    places = {1: [(64, 68, 1.6)], 2: [(38, 70, 1.3), (90, 70, 1.3)], 3: [(64, 40, 1.2), (32, 96, 1.2), (96, 96, 1.2)]}
    for x, y, size in places[lives]:
        padlock(page, x, y, size)
    return page


def lock_box_shutter():
    """A barred pane, behind which the padlocks can still be counted."""
    page = Page()
    page.path(box(10, 10, 108, 106, 14), '#14162a', o=0.2)
    page.path('M14 14 L114 112 M114 14 L14 112', stroke='#f0f6ff', sw=6, so=0.85)
    page.stroke(box(10, 10, 108, 106, 14), '#b4c2dc', 9, '#232e4c', 6)
    return page


# The mine


def crystal(page, x, y, length, wide, turn=0, sw=5):
    """A six-sided column that stands on (x, y)."""
    t, h = f'translate({x},{y}) rotate({turn})', wide / 2
    top = -length + h * 1.1
    d = poly((-h, 0), (-h, top), (0, -length), (h, top), (h, 0), (0, h * 0.5))
    page.path(d, page.lin(-h, -length, h, 0, '#fbffd0', (0.45, '#c4f03c'), '#4c9c14'), '#244a06', sw, t=t)
    page.path(poly((-h * 0.35, 0), (-h * 0.35, top + 2), (0, -length + sw), (h * 0.3, top + 2), (h * 0.3, 0)), '#ffffff', o=0.5, t=t)


def beryl():
    page = Page()
    crystal(page, 48, 106, 68, 30, -30)
    crystal(page, 80, 106, 62, 28, 32)
    crystal(page, 64, 108, 102, 42)
    return page


def mine(stage):
    """A crag that splits wider over its beryl from stage 1 to 3, and is hollow in stage 4."""
    page = Page(256, 256)
    d = soft([(54, 30), (112, 10), (196, 22), (240, 92), (244, 214), (220, 240), (34, 240), (12, 212), (18, 92)], 16)
    page.solid(d, 'stone', (40, 10, 210, 246), 8)
    page.path(poly((58, 38), (112, 20), (150, 26), (96, 66), (34, 92)), '#ffffff', o=0.35)
    r = (0, 30, 54, 76, 76)[stage]
    cracks = 'M128 104 L78 62 L60 68 M128 104 L190 66 L200 44', 'M128 104 L56 132 L26 124 M128 104 L206 140 L236 130'
    for crack in cracks[: stage - 1]:
        page.path(crack, stroke='#2c2d4a', sw=7)
    page.path(soft(around(128, 102, r, 9, 10), 5), page.rad(128, 110, r, '#3c3458', '#0b0628'), '#2c2d4a', 7)
    if stage < 4:
        size = (0, 0.36, 0.72, 1.2)[stage]
        page.place(beryl(), 128 - 64 * size, 100 - 64 * size, size)
    page.path(box(30, 184, 196, 48, 12), page.lin(0, 184, 0, 232, *RAMPS['darkwood'][1:3]), '#2e1706', 6)
    return page


# Macarons


def macaron_box():
    page = big_box(3, 'pink', ('#fffaf0', '#f4dcc0'))
    for x in (88, 192, 296):
        for y in (122, 252):
            page.path(star(x, y, 50, 44, 16, r=4), '#c89868', '#8a5c34', 3, o=0.5)
    return page


def macaron_lid():
    page = Page(384, 384)
    page.path(box(12, 10, 360, 356, 34), page.lin(20, 20, 360, 360, '#fff0fa', (0.4, '#ffb0dc'), '#e060b0'), '#5c1450', 8)
    for x in range(52, 340, 56):
        page.path(box(x, 16, 24, 344), '#ffffff', o=0.35)
    page.path(star(192, 188, 112, 100, 20, r=8), '#fffaf0', '#b84c98', 6)
    for y, ramp in ((196, 'green'), (150, 'pink')):
        light, middle, dark, edge = RAMPS[ramp]
        page.path(box(132, y + 24, 120, 28, 14), dark, edge, 5)
        page.path(box(138, y + 14, 108, 16, 8), '#ffffff', edge, 4)
        page.path(f'M130 {y + 18} C130 {y - 30} 254 {y - 30} 254 {y + 18} Z', page.lin(140, y - 20, 240, y + 20, light, middle), edge, 5)
    return page


def macaron_ribbon():
    page = Page(384, 384)
    for d in ('M192 8 V368', 'M10 186 H374'):
        page.path(d, stroke='#7a4300', sw=54, cap='butt')
        page.path(d, stroke='#ffd24a', sw=42, cap='butt')
    loop = 'M192 186 C122 206 62 170 72 116 C86 66 168 94 192 186 Z'
    both(lambda t: page.path(loop, page.lin(70, 90, 192, 190, '#fff2b0', '#ffc02a', '#d87a10'), '#7a4300', 8, t=t), 384)
    page.path(disc(192, 182, 28), '#ffe27a', '#7a4300', 8)
    return page


# Drinks


def drinks_machine():
    """The marks of its dial stand around (192, 168), the cup under the tap at the lower left."""
    page = big_box(3, 'red')
    page.path('M56 180 V168 A136 136 0 0 1 328 168 V180 Z', page.lin(0, 30, 0, 180, '#fffdf2', '#ffe4a8'), '#5c0616', 7)
    page.path(box(56, 198, 170, 152, 20), page.lin(0, 198, 0, 350, '#2a0810', '#6a1424'), '#5c0616', 6)
    page.path(box(116, 194, 50, 30, 8), page.lin(116, 0, 166, 0, *RAMPS['iron'][:3]), '#232e4c', 6)
    page.path(box(68, 336, 146, 16, 7), page.lin(0, 336, 0, 352, '#f4f8ff', '#7f90b8'), '#232e4c', 5)
    page.path(disc(292, 270, 48), '#ff9a2c', '#5c1c04', 6)
    page.path(disc(292, 270, 37), '#fff2b0')
    for x, y in around(292, 270, 36, 8):
        page.path(line((292, 270), (x, y)), stroke='#ff9a2c', sw=6)
    return page


def drinks_pointer():
    """Points up from its middle."""
    page = Page(192, 192)
    page.path(soft([(96, 14), (108, 96), (84, 96)], 3), '#3a4a74', '#161d36', 5)
    page.path(disc(96, 96, 16), page.rad(90, 90, 20, *GOLD), GOLD_EDGE, 5)
    return page


def empty_cup():
    page = Page()
    page.path(soft([(26, 30), (102, 30), (92, 120), (36, 120)], 8), '#ffffff', '#ffffff', 5, o=0.2, so=0.85)
    page.path('M40 44 L46 104', stroke='#ffffff', sw=6, so=0.6)
    return page


def bomb_belt():
    """One cell of the bomb machine's tail, with the machine to its left."""
    page = Page()
    page.path(box(0, 26, 128, 76), page.lin(0, 26, 0, 102, '#c8d4f0', '#56668c'))
    page.path('M0 26 H128 M0 102 H128', stroke='#161d36', sw=7, cap='butt')
    for x in (26, 54, 82):
        page.path(box(x - 4, 12, 28, 102, 8), page.lin(x - 4, 0, x + 24, 0, *RAMPS['red'][:3]), '#5c0616', 5)
    page.path(box(18, 48, 92, 30, 5), page.lin(0, 48, 0, 78, *GOLD), GOLD_EDGE, 5)
    for x in (46, 72):
        page.path(line((x + 10, 55), (x, 63), (x + 10, 71)), stroke=GOLD_EDGE, sw=5)
    return page


def make():
    pages = {
        'badge': badge(),
        'windmill': windmill(),
        'windmill_wheel': windmill_wheel(),
        'button_thread': thread(),
        'eye_1': peeper(1),
        'eye_2': peeper(2),
        'eye_closed': peeper_hidden(),
        'mole': mole(),
        'mole_hill': mole_hill(),
        'mole_burrow': mole_burrow(),
        'lock_box_shutter': lock_box_shutter(),
        'beryl': beryl(),
        'macaron_box': macaron_box(),
        'macaron_lid': macaron_lid(),
        'macaron_ribbon': macaron_ribbon(),
        'drinks_machine': drinks_machine(),
        'drinks_pointer': drinks_pointer(),
        'drink_empty': empty_cup(),
        'bomb_machine_belt': bomb_belt(),
    }
    for i in (1, 2, 3, 4):
        pages |= {f'black_button_{i}': black_button(i), f'mine_{i}': mine(i)}
    for i in (1, 2, 3):
        pages[f'lock_box_{i}'] = lock_box(i)
    for name, page in pages.items():
        page.save('obstacles/' + name)
