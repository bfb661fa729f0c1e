"""Rewards and the shop: piles of coins that grow with the pack, boxes, chests, bundles, tags."""
import math

from lands.view import PICTURE, save_wide
from pen import RAMPS, Page, around, blob, box, disc, poly, soft, star
import jewels
import specials
import ui

INK = ui.INK
GOLD_EDGE = '#6b3a06'
MIRROR = 'translate(256,0) scale(-1,1)'


# Light


def rays():
    page = Page(256, 256)
    fill = page.rad(128, 128, 128, '#fff2b0@0.6', (0.4, '#ffc860@0.26'), '#ff9ad0@0')
    wedges = zip(around(128, 128, 128, 12, -7), around(128, 128, 128, 12, 7))
    page.path(' '.join(poly((128, 128), a, b) for a, b in wedges), fill)
    page.path(disc(128, 128, 100), page.rad(128, 128, 100, '#ffd8a0@0.45', '#c060ff@0'))
    return page


def glow():
    page = Page()
    page.path(disc(64, 64, 64), page.rad(64, 64, 64, '#fff6c8@0.7', (0.5, '#ffc860@0.3'), '#ffc860@0'))
    return page


def twinkle(page, *stars):
    for x, y, r in stars:
        page.path(star(x, y, r, r * 0.24, 4), '#ffffff')


def ground(page, cx=128, y=232, rx=108):
    page.path(disc(cx, y, rx, 14), '#0b0628', o=0.4)


# Coins


def flat_coin(page, x, y, r=30):
    """Lying, seen from a little above."""
    ry, thick = r * 0.42, r * 0.36
    rim = f'M{x - r:.1f} {y:.1f} v{thick:.1f} a{r} {ry:.1f} 0 0 0 {2 * r} 0 v{-thick:.1f} Z'
    page.path(rim, page.lin(x - r, 0, x + r, 0, '#ffd24a', (0.3, '#ffe68a'), '#c86a08'), GOLD_EDGE, 3)
    page.path(disc(x, y, r, ry), page.lin(x - r, 0, x + r, 0, '#fff4b0', '#ffc02a'), GOLD_EDGE, 3)
    page.path(disc(x, y, r * 0.66, ry * 0.6), '#f0a01c', o=0.75)


def stack(page, x, y, count, r=30):
    for i in range(count):
        flat_coin(page, x + (0, 2, -2, 1, -1)[i % 5], y - i * r * 0.38, r)


def standing(page, x, y, size, turn=0):
    page.place(ui.coin(), x - size / 2, y - size / 2, size / 128, turn)


def heap(page, cx, base, half, height):
    """A mound of loose coins."""
    edge = [(cx - half, base), (cx - half * 0.55, base - height * 0.62), (cx, base - height)]
    edge += [(cx + half * 0.55, base - height * 0.62), (cx + half, base)]
    page.path(blob(edge, closed=False) + ' Z', page.lin(0, base - height, 0, base, '#ffd24a', '#c86a08'), GOLD_EDGE, 4)
    rows = max(2, round(height / 15))
    for row in range(rows):
        share = (row + 0.7) / rows
        count = max(1, round(half * share / 17))
        for i in range(count):
            x = cx + (i - (count - 1) / 2) * 31 + 4 * math.sin(i * 5 + row * 2)
            y = base - height + 6 + row * (height - 12) / rows + 3 * math.cos(i * 3 + row)
            if (i + 2 * row) % 5 == 3:
                standing(page, x, y, 32, i * 37 % 50 - 25)
            else:
                flat_coin(page, x, y, 17)


def gem(page, colour, x, y, size, turn=0):
    page.place(jewels.jewel(colour), x - size / 2, y - size / 2, size / 128, turn)


def sack(page, ramp='red', t=None):
    body = 'M92 96 C50 120 34 160 40 196 C46 236 210 236 216 196 C222 160 206 120 164 96 Z'
    page.solid(body, ramp, (50, 80, 200, 250), 6, t=t)
    page.path('M96 112 Q72 140 70 172 M160 112 Q178 132 184 156', stroke=RAMPS[ramp][3], sw=4, so=0.35, t=t)
    page.path(blob([(66, 62), (128, 48), (190, 62), (166, 100), (128, 106), (90, 100)]),
              page.ramp(ramp, 70, 20, 180, 130), RAMPS[ramp][3], 6, t=t)
    page.path('M88 100 Q128 116 168 100', stroke=GOLD_EDGE, sw=17, t=t)
    page.path('M88 100 Q128 116 168 100', stroke='#ffd24a', sw=10, t=t)


def coin_pack(size):
    page = Page(256, 256)
    ground(page, rx=(96, 116, 112, 112, 122, 126)[size - 1])
    if size == 1:
        stack(page, 88, 192, 5, 54)
        standing(page, 168, 168, 128, 10)
    elif size == 2:
        stack(page, 128, 168, 8, 44)
        stack(page, 58, 202, 5, 44)
        stack(page, 198, 202, 6, 44)
        standing(page, 128, 190, 100, -8)
    elif size == 3:
        sack(page)
        heap(page, 128, 72, 52, 40)
        standing(page, 128, 168, 76)
        stack(page, 44, 218, 3, 30)
        stack(page, 214, 218, 4, 30)
    elif size == 4:
        pot(page)
    else:
        page.place(chest(2 if size == 5 else 3, True, hoard=True), *((8, 0, 0.94) if size == 5 else (8, -12, 0.94)))
        stack(page, 32, 220, size - 2, 27)
        stack(page, 224, 220, size - 1, 27)
    if size == 6:
        heap(page, 128, 240, 84, 42)
        page.place(ui.crown(), 88, 10, 0.62, -8)
        gem(page, 'blue', 72, 222, 44, -14)
        gem(page, 'red', 188, 224, 42, 12)
    twinkle(page, *((206, 84, 16), (40, 110, 12), (200, 30, 11), (30, 50, 15))[: (size + 3) // 2])
    return page


def pot(page):
    heap(page, 128, 108, 84, 76)
    for x in (78, 178):
        page.path(box(x - 15, 204, 30, 32, 12), '#2a1a62', INK, 5)
    page.solid('M48 116 C10 170 50 226 128 226 C206 226 246 170 208 116 Z', 'teal', (40, 90, 200, 240), 6)
    page.path(box(30, 100, 196, 28, 14), page.lin(0, 100, 0, 128, *RAMPS['gold'][:3]), GOLD_EDGE, 5)
    page.shine(72, 156, 20, 12, -60, 0.7)
    standing(page, 128, 174, 66)
    gem(page, 'pink', 164, 80, 42, 14)
    stack(page, 30, 222, 3, 25)
    stack(page, 226, 222, 2, 25)


# Boxes


def chest(kind, is_open=False, hoard=False):
    """1 is of wood, 2 is blue, 3 is royal."""
    page = Page(256, 256)
    ramp = ('wood', 'blue', 'pink')[kind - 1]
    metal = RAMPS['iron' if kind == 1 else 'gold']
    edge = RAMPS[ramp][3]
    ground(page, y=230, rx=112)

    def band(d):
        page.path(d, page.lin(20, 30, 200, 240, *metal[:3]), metal[3], 4)

    if is_open:
        band('M30 134 L42 52 Q46 26 72 26 H184 Q210 26 214 52 L226 134 Z')
        page.path('M46 130 L56 56 Q58 40 76 40 H180 Q198 40 200 56 L210 130 Z',
                  page.lin(0, 40, 0, 130, edge, RAMPS[ramp][2], '#ffd88a'), edge, 3)
        if hoard:
            heap(page, 128, 142, 96, 74)
            gem(page, 'green', 82, 116, 40, -16)
            gem(page, 'pink', 170, 108, 44, 14)
        else:
            page.path(disc(128, 126, 104, 76), page.rad(128, 130, 96, '#ffffff', (0.4, '#fff2a0@0.8'), '#ffd24a@0'))
    else:
        page.solid('M28 136 V108 Q28 56 80 56 H176 Q228 56 228 108 V136 Z', ramp, (60, 20, 160, 170), 6, shadow=False)
        page.path('M36 96 H220', stroke=edge, sw=3, so=0.4)
        page.path(box(88, 66, 80, 12, 6), '#ffffff', o=0.45)
        for x in (54, 178):
            band(box(x, 54, 24, 82, 6))
    page.solid(soft([(28, 136), (228, 136), (220, 228), (36, 228)], 10), ramp, (60, 90, 170, 250), 6, shadow=False)
    page.path('M34 174 H222 M36 200 H220', stroke=edge, sw=3, so=0.4)
    for x in (54, 178):
        band(box(x, 138, 24, 92, 6))
        for y in (170, 210):
            page.path(disc(x + 12, y, 4), metal[0], metal[3], 2)
    band(box(22, 128, 212, 20, 8))
    band(soft([(102, 124), (154, 124), (154, 170), (128, 192), (102, 170)], 8))
    if kind == 1:
        page.path(disc(128, 150, 8) + poly((124, 152), (132, 152), (135, 172), (121, 172)), metal[3])
    else:
        gem(page, 'red' if kind == 2 else 'blue', 128, 154, 40)
    return page


def gift_box(ramp='pink', is_open=False, ribbon='gold'):
    page = Page(256, 256)
    light, middle, dark, edge = RAMPS[ramp]
    tie = RAMPS[ribbon]
    ground(page, y=232, rx=100)
    if is_open:
        page.path(poly((46, 124), (8, 84), (62, 84), (84, 106)), light, edge, 5)
        page.path(poly((46, 124), (8, 84), (62, 84), (84, 106)), middle, edge, 5, t=MIRROR)
        page.path(poly((44, 126), (70, 100), (186, 100), (212, 126)), '#fff6c0', edge, 5)
        page.path(poly((56, 124), (30, 0), (226, 0), (200, 124)), page.lin(0, 124, 0, 0, '#fff6c0@0.95', '#fff2a0@0'))
    page.solid(soft([(44, 122), (212, 122), (206, 230), (50, 230)], 10), ramp, (40, 70, 190, 250), 6, shadow=False)
    for x, y in ((74, 166), (88, 206), (182, 166), (168, 206)):
        page.path(star(x, y, 13, 6, r=2), '#ffffff', o=0.4)
    page.path(box(110, 123, 36, 106), page.lin(110, 0, 146, 0, *tie[:3]), tie[3], 4)
    if is_open:
        twinkle(page, (84, 60, 14), (170, 40, 18), (132, 84, 10))
        return page
    page.path(box(47, 124, 162, 22), edge, o=0.35)
    page.path(box(30, 88, 196, 46, 12), page.lin(30, 60, 160, 170, light, (0.5, middle), dark), edge, 6)
    page.path(box(42, 95, 58, 10, 5), '#ffffff', o=0.55)
    page.path(box(107, 88, 42, 46), page.lin(107, 0, 149, 0, *tie[:3]), tie[3], 4)
    for side in (None, MIRROR):
        page.path('M128 86 C92 94 52 80 56 46 C62 14 112 28 128 86 Z', page.lin(56, 24, 128, 96, *tie[:3]), tie[3], 5, t=side)
        page.path('M116 76 C96 74 80 66 80 52 C94 48 108 60 116 76 Z', tie[2], t=side)
    page.path(box(112, 66, 32, 28, 11), page.lin(112, 66, 144, 96, *tie[:3]), tie[3], 5)
    return page


def bundle(size):
    """What a gift pack comes in: ever more of it."""
    page = Page(256, 256)
    if size <= 2:
        page.place(ui.hammer(), 140, 30, 0.85, 4)
        if size == 2:
            page.place(specials.line_piece(True), 6, 0, 0.8, -32)
        page.place(gift_box(('green', 'blue')[size - 1]), 18, 30, 0.86)
    elif size == 3:
        page.place(specials.line_piece(True), 120, 0, 0.8, -20)
        page.place(ui.hammer(), 40, 0, 0.8, -60)
        page.place(bag(), 18, 34, 0.86)
    else:
        inside = chest(size - 3, True, hoard=True)
        page.place(inside, 0, 0)
        page.place(specials.line_piece(True), 136, 34, 0.74, -16)
        page.place(ui.hammer(), 26, 38, 0.7, -64)
        page.place(ui.crown() if size == 6 else specials.bomb(), 88, 30, 0.62)
    stack(page, 34, 222, 1 + size // 2, 27)
    standing(page, 218, 210, 62, 10)
    twinkle(page, (232, 132, 13), (22, 140, 10))
    return page


def bag():
    page = Page(256, 256)
    sack(page, 'brown')
    page.path(disc(128, 64, 46, 10), '#432008')
    page.path(star(128, 170, 38, 18, r=6), page.lin(0, 130, 0, 206, '#fff6b0', '#ffb020'), '#7a4300', 5)
    return page


def holiday():
    """A heap of presents."""
    page = Page(384, 256)
    page.place(gift_box('teal', ribbon='white'), 14, 84, 0.64, -6)
    page.place(gift_box('blue'), 208, 76, 0.68, 5)
    page.place(gift_box('red'), 72, 6, 0.94)
    stack(page, 84, 226, 3, 26)
    standing(page, 296, 218, 58, 12)
    twinkle(page, (56, 70, 16), (330, 52, 20), (282, 24, 10))
    return page


# Lives


def endless():
    page = Page()
    loop = 'M64 64 C50 40 20 42 20 64 C20 86 50 88 64 64 C78 40 108 42 108 64 C108 86 78 88 64 64 Z'
    page.path(loop, stroke=INK, sw=23)
    page.path(loop, stroke=page.lin(0, 42, 0, 86, '#ffffff', '#fff2b8'), sw=12)
    return page


def hearts():
    page = Page(256, 256)
    for x, y, s, turn in ((20, 24, 0.85, -18), (128, 24, 0.85, 18), (0, 110, 0.85, -26), (148, 110, 0.85, 26), (45, 66, 1.3, 0)):
        page.place(ui.heart(), x, y, s, turn)
    return page


def winged_heart():
    page = Page(256, 256)
    wing = 'M84 120 C70 70 36 56 6 56 C4 78 14 92 28 98 C18 104 22 124 42 128 C40 146 62 158 88 150 Z'
    for side in (None, MIRROR):
        page.path(wing, page.lin(0, 56, 60, 160, *RAMPS['gold'][:3]), GOLD_EDGE, 5, t=side)
    page.place(ui.heart(), 45, 54, 1.3)
    page.place(endless(), 67, 66, 0.95)
    return page


# Signs


def no_adverts():
    page = Page(256, 256)
    page.path(disc(128, 128, 104), page.lin(0, 24, 0, 232, '#ffffff', '#d6c8ff'))
    page.place(ui.video(), 38, 38, 1.4)
    page.stroke(disc(128, 128, 104) + ' M55 55 L201 201', '#ff3b4b', 22, '#5c0616', 11)
    return page


def portrait():
    page = Page()
    page.solid(box(14, 14, 100, 100, 24), 'teal')
    page.path('M32 111 C32 76 96 76 96 111 Z', '#ffffff', '#06424c', 4)
    page.path(disc(64, 56, 21), '#ffffff', '#06424c', 4)
    return page


def frame():
    page = Page()
    page.stroke(box(18, 20, 92, 92, 22), page.lin(10, 10, 110, 120, *RAMPS['gold'][:3]), 13, GOLD_EDGE, 8)
    gem(page, 'red', 64, 20, 38)
    return page


def rosette(ramp):
    page = Page()
    page.solid(star(64, 62, 59, 49, 14, r=4), ramp, (20, -30, 100, 128), 4)
    page.path(disc(64, 62, 43), stroke='#ffffff', sw=2, so=0.6)
    return page


def tag(ramp):
    page = Page(96, 48)
    light, middle, dark, edge = RAMPS[ramp]
    page.path(box(2, 2, 92, 44, 16), page.lin(0, -20, 0, 48, light, middle, dark), '#ffffff', 3)
    return page


def card(light, dark):
    """The ground of an offer. Stretched."""
    page = Page(144, 144)
    page.path(box(4, 10, 136, 132, 32), '#0b0628', o=0.5)
    page.path(box(4, 3, 136, 132, 32), page.lin(0, 3, 0, 135, *RAMPS['gold'][:3]), '#4a2606', 3)
    page.path(box(10, 9, 124, 120, 27), page.lin(0, 9, 0, 129, light, dark), '#2a1560', 2)
    page.path('M14 40 V36 A23 23 0 0 1 37 13 H107 A23 23 0 0 1 130 36 V40', stroke='#ffffff', sw=3, so=0.35)
    return page


def wall(page):
    """Behind the shelves of the shop. Beside the picture there are more of them."""
    page.path(page.view.span(0, 1920), '#241358')
    for y in range(0, 1921, 240):
        for x in range(page.left // 180 * 180, page.right + 180, 180):
            page.path(poly((x, y - 34), (x + 22, y), (x, y + 34), (x - 22, y)), '#3a2080', o=0.5)
            page.path(poly((x + 90, y + 100), (x + 102, y + 120), (x + 90, y + 140), (x + 78, y + 120)), '#3a2080', o=0.5)
    goods = coin_pack(3), gift_box(), chest(1), bag(), coin_pack(5), gift_box('teal', ribbon='red'), chest(2), coin_pack(4)
    for row, y in enumerate((700, 1130, 1560)) if page.view.is_wing else ():
        for side in (-1, 1):
            first, last = sorted((side * 130 + (PICTURE if side > 0 else 0), side * 1310 + (PICTURE if side > 0 else 0)))
            if not page.left <= first < page.right:
                continue
            for i in range(5):
                page.place(goods[(i * 3 + row * 2 + (side > 0)) % len(goods)], first + 30 + 236 * i, y - 236)
            page.solid(box(first, y - 8, last - first, 34, 10), 'darkwood', (0, y - 8, 0, y + 30), sw=5)
            for x in (first + 120, last - 120):
                page.solid(poly((x - 14, y + 28), (x + 14, y + 28), (x, y + 84)), 'gold', (x - 14, y, x + 14, y + 90), sw=4, shadow=False)
    page.veil('#170a40', 0.7)


def awning(page):
    first = page.left // 120
    for shadow in (True, False):
        for i in range(first, first + page.width // 120 + 1):
            d = f'M{i * 120} 0 h120 V150 a60 52 0 0 1 -120 0 Z'
            colours = ('#7a1470', '#e24bc8', '#b02a9c') if i % 2 == 0 else ('#b9a0d8', '#fff6e8', '#f0d8c8')
            if shadow:
                page.shadow(d, drop=16)
            else:
                page.path(d, page.lin(0, 0, 0, 204, colours[0], (0.7, colours[1]), colours[2]), '#320a44', 4)
                if page.view.is_wing:
                    page.path(d, '#170a40', o=min(0.45, max(-i, i - 8) / 18))
    page.path(box(page.left - 9, 140, page.width + 18, 12), page.lin(0, 140, 0, 152, *RAMPS['gold'][:3]), '#4a2606', 3)


def make():
    save_wide('shop/wall', 1920, wall)
    save_wide('shop/awning', 220, awning)
    pages = {
        'rays': rays(),
        'glow': glow(),
        'box': gift_box(),
        'box_open': gift_box(is_open=True),
        'bag': bag(),
        'holiday': holiday(),
        'endless': endless(),
        'hearts': hearts(),
        'winged_heart': winged_heart(),
        'no_adverts': no_adverts(),
        'portrait': portrait(),
        'frame': frame(),
        'rosette_red': rosette('red'),
        'rosette_green': rosette('green'),
        'tag_red': tag('red'),
        'tag_blue': tag('blue'),
        'card_violet': card('#8660e0', '#46289a'),
        'card_rose': card('#e060c0', '#7a1c84'),
        'card_teal': card('#30b8c8', '#145c90'),
        'card_gold': card('#ffcf4a', '#d0700c'),
    }
    for size in range(1, 7):
        pages[f'coins_{size}'] = coin_pack(size)
        pages[f'bundle_{size}'] = bundle(size)
    for kind in (1, 2, 3):
        pages[f'chest_{kind}'] = chest(kind)
        pages[f'chest_{kind}_open'] = chest(kind, True)
    for name, page in pages.items():
        page.save('shop/' + name)
