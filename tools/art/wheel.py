"""The lucky wheel, the vault of the endless treasure, and the pictures of what videos pay."""
from pen import RAMPS, Page, around, box, disc, poly, soft, star
import machines
import riders
import shop
import specials
import ui

EDGE = shop.GOLD_EDGE
SECTORS = ['blue', 'pink', 'teal', 'violet', 'red', 'blue', 'green', 'violet']


def wedge(cx, cy, r, middle=0):
    """An eighth of a disc; `middle` counts degrees clockwise from the top."""
    (ax, ay), (bx, by) = around(cx, cy, r, 8, middle - 112.5)[:2]
    return f'M{cx} {cy} L{ax:.1f} {ay:.1f} A{r} {r} 0 0 1 {bx:.1f} {by:.1f} Z'


# The wheel


def face():
    page = Page(400, 400)
    for i, ramp in enumerate(SECTORS):
        light, middle, dark, outline = RAMPS[ramp]
        page.path(wedge(200, 200, 200, 45 * i), page.rad(200, 200, 200, (0.15, outline), (0.5, dark), (0.95, middle)))
        x, y = around(200, 200, 146, 8)[i]
        page.path(disc(x, y, 52), page.rad(x, y, 52, f'{light}@0.75', f'{light}@0'))
    return page


def spokes():
    page = Page(400, 400)
    for x, y in around(200, 200, 198, 8, -112.5):
        page.stroke(f'M200 200 L{x:.1f} {y:.1f}', '#ffd86a', 3, EDGE, 2.5)
    for x, y in around(200, 200, 184, 8, -112.5):
        page.path(disc(x, y, 6.5), page.rad(x, y, 7, '#ffffff', '#ffc94a'), EDGE, 2)
    return page


def jackpot():
    page = Page(160, 200)
    page.path(wedge(80, 200, 200), page.rad(80, 200, 200, (0.15, '#a84a00'), (0.5, '#ff9c14'), (0.95, '#ffe860')))
    page.path(disc(80, 54, 54), page.rad(80, 54, 54, '#ffffff@0.9', '#ffffff@0'))
    shop.twinkle(page, (30, 32, 7), (130, 34, 8), (80, 132, 7))
    return page


def chosen():
    page = Page(160, 200)
    page.path(wedge(80, 198, 190), stroke='#fff2a0', sw=13, so=0.45)
    page.path(wedge(80, 198, 190), stroke='#ffffff', sw=6)
    return page


def lamp_places():
    return around(235, 235, 211, 24, -82.5)


def rim():
    page = Page(470, 470)
    page.path(disc(235, 235, 194), page.rad(235, 235, 194, (0.88, '#0b0628@0'), '#0b0628@0.55'))
    gold = page.lin(80, 20, 390, 450, '#fff6c8', (0.3, '#ffc94a'), (0.6, '#c9811a'), (0.8, '#ffd870'), '#a05e10')
    page.path(disc(235, 235, 211), stroke=EDGE, sw=45)
    page.path(disc(235, 235, 211), stroke=gold, sw=40)
    page.path(disc(235, 235, 211), stroke='#320a44', sw=25)
    page.path(disc(235, 235, 211), stroke=page.lin(80, 20, 390, 450, '#d03cb8', '#6a1070'), sw=22)
    for x, y in lamp_places():
        page.path(disc(x, y, 7.5), page.rad(x - 2, y - 2, 9, '#ffe9a8', '#d98a1c'), EDGE, 1.5)
    return page


def lamps(first):
    page = Page(470, 470)
    for x, y in lamp_places()[first::2]:
        page.path(disc(x, y, 20), page.rad(x, y, 20, (0.3, '#fff2a0@0.9'), '#ffc860@0'))
        page.path(disc(x, y, 7.5), '#ffffff')
    return page


def hub():
    page = Page()
    page.solid(disc(64, 62, 56), 'gold', sw=3)
    page.path(disc(64, 62, 43), page.lin(30, 20, 100, 104, '#7a50e0', '#24125c'), EDGE, 3)
    page.solid(star(64, 64, 35, 17, r=4), 'yellow', (40, 30, 90, 100), 3, shadow=False)
    page.shine(44, 32, 16, 7, o=0.6)
    return page


def pointer():
    page = Page(100, 130)
    page.solid('M50 122 C38 98 10 76 10 45 A40 40 0 0 1 90 45 C90 76 62 98 50 122 Z', 'gold', sw=4)
    page.path('M50 100 C40 82 21 68 21 45 A29 29 0 0 1 79 45 C79 68 60 82 50 100 Z', page.ramp('red', 25, 15, 75, 95), EDGE, 3)
    page.shine(40, 33, 13, 8)
    return page


def stand():
    page = Page(340, 130)
    page.solid('M74 2 H266 C270 50 282 78 304 96 H36 C58 78 70 50 74 2 Z', 'violet', (20, 40, 420, 130), 3)
    page.path('M78 58 Q72 78 58 92 M262 58 Q268 78 282 92', stroke='#ffc94a', sw=4)
    page.solid(box(24, 92, 292, 26, 12), 'gold', (150, 88, 156, 122), 3)
    for x, colour in ((90, 'blue'), (170, 'red'), (250, 'green')):
        shop.gem(page, colour, x, 104, 32)
    return page


def halo():
    page = Page()
    page.path(disc(64, 64, 64), page.rad(64, 64, 64, (0.55, '#c060ff@0.6'), (0.75, '#8040e0@0.22'), '#6030c0@0'))
    return page


def clover():
    page = Page()
    page.stroke('M64 64 Q70 100 92 116', '#37a94a', 7, RAMPS['green'][3])
    leaf = 'M64 62 C44 46 34 34 40 20 C45 8 60 8 64 20 C68 8 83 8 88 20 C94 34 84 46 64 62 Z'
    for turn in (45, 135, 225, 315):
        spin = f'rotate({turn} 64 62)'
        page.path(leaf, page.rad(64, 62, 54, '#0b7a3c', (0.55, '#37c95a'), '#b8f890'), RAMPS['green'][3], 5, t=spin)
        page.path('M64 54 V30', stroke='#d7ffb8', sw=3, so=0.6, t=spin)
    return page


# Signs


def loading():
    page = Page()
    for i, (x, y) in enumerate(around(64, 64, 44, 8)):
        page.path(disc(x, y, 6 + i), '#ffffff', o=0.3 + i * 0.1)
    return page


def arrow():
    page = Page()
    page.solid(soft([(14, 44), (58, 44), (58, 14), (118, 64), (58, 114), (58, 84), (14, 84)], 7), 'gold', sw=6, shadow=False)
    return page


# What videos pay


def put(page, other, x, y, size, turn=0):
    page.place(other, x - size / 2, y - size / 2, size / other.width, turn)


def surprise():
    page = Page(360, 264)
    shop.ground(page, 180, 246, 100)
    for sign, x, y, size, turn in (
        (ui.hammer(), 44, 150, 70, -12), (ui.heart(), 66, 58, 62, -14), (ui.coin(), 58, 226, 48, 0),
        (specials.line_piece(True), 298, 58, 70, 0), (specials.bomb(), 318, 148, 66, 10), (ui.coin(), 304, 226, 48, 20),
    ):
        put(page, sign, x, y, size, turn)
    put(page, shop.gift_box(), 180, 140, 236)
    shop.twinkle(page, (120, 24, 8), (240, 20, 6), (16, 100, 6), (346, 100, 7))
    return page


def butterflies():
    page = Page(256, 256)
    put(page, riders.butterfly('blue'), 88, 164, 164, -18)
    put(page, riders.butterfly('yellow'), 172, 88, 156, 16)
    return page


def silver_to_gold():
    page = Page(400, 200)
    for x, y, size in ((48, 128, 72), (112, 132, 72), (80, 82, 92)):
        put(page, machines.silver_coin(), x, y, size)
    put(page, arrow(), 184, 106, 56)
    put(page, shop.coin_pack(2), 306, 98, 184)
    return page


# The vault


def arch(x, width, top, bottom):
    half = width / 2
    return f'M{x - half} {bottom} V{top + half} A{half} {half} 0 0 1 {x + half} {top + half} V{bottom} Z'


def crystal(page, x, y, height, turn, ramp):
    w, spin = height * 0.2, f'rotate({turn} {x} {y})'
    tip = (x, y - height)
    page.path(poly((x - w, y), (x - w, y - height * 0.72), tip, (x + w, y - height * 0.72), (x + w, y)),
              page.ramp(ramp, x - w, y - height, x + w, y), RAMPS[ramp][3], 2, t=spin)
    page.path(poly((x, y), tip, (x + w, y - height * 0.72), (x + w, y)), RAMPS[ramp][2], o=0.5, t=spin)


def vault_beside(side):
    """The vault goes on as a dark cave: crystals, and a little gold."""
    page = Page(720, 270)
    page.path(box(0, 0, 720, 270), page.lin(0, 0, 0, 270, '#1a0c48', '#34187a'))

    def at(way):  # from the picture's edge
        return way if side > 0 else 720 - way

    for way, height, turn, ramp in (
        (-16, 130, 6, 0), (-44, 96, 18, 0), (96, 74, -8, 1), (124, 108, 6, 1), (150, 60, 20, 1), (318, 90, -10, 2), (342, 130, 4, 2),
        (372, 76, 16, 2), (560, 70, -12, 0), (586, 104, 5, 0),
    ):  # fmt: skip
        colour = (('pink', 'blue', 'teal') if side > 0 else ('teal', 'pink', 'blue'))[ramp]
        crystal(page, at(way), 226, height, -turn * side if way < 0 else turn, colour)
    for way, half, height in ((-50, 70, 52), (60, 60, 34), (236, 84, 46), (470, 70, 34), (660, 60, 30)):
        shop.heap(page, at(way), 232, half, height)
    page.path(box(0, 196, 720, 74), page.lin(0, 196, 0, 250, '#241358@0', '#241358'))
    page.path(box(0, 0, 720, 270), page.lin(at(0), 0, at(500), 0, '#170a40@0', '#170a40@0.6'))
    return page


def vault():
    """Arch behind arch, each brighter than the last, and gold all the way."""
    page = Page(540, 270)
    page.path(box(0, 0, 540, 270), page.lin(0, 0, 0, 270, '#1a0c48', '#34187a'))
    for width, top, colour in ((500, -70, '#3e1e8c'), (400, -26, '#5c28a4'), (310, 6, '#9038b4'), (230, 30, '#e060b0'), (160, 50, '#ffc880')):
        page.path(arch(270, width, top, 250), colour, '#1a0c48', 3, so=0.35)
        for x, y in around(270, top + width / 2, width / 2 - 9, 24)[-6:] + around(270, top + width / 2, width / 2 - 9, 24)[:7]:
            page.path(disc(x, y, 2.2), '#ffe9a8', o=0.55)
    page.path(disc(270, 130, 130), page.rad(270, 130, 130, '#fff6c8@0.85', (0.5, '#ffc860@0.3'), '#ffc860@0'))
    for side, ramp in ((1, 'teal'), (-1, 'pink')):
        for x, height, turn in ((16, 130, 6), (44, 96, 18), (66, 62, 30)):
            crystal(page, 270 - side * (270 - x), 226, height, side * turn, ramp)
    for x, half, height in ((150, 100, 92), (390, 100, 92), (50, 70, 52), (490, 70, 52)):
        shop.heap(page, x, 232, half, height)
    put(page, shop.coin_pack(3), 132, 140, 96, -6)
    put(page, shop.coin_pack(4), 410, 142, 96, 5)
    put(page, shop.coin_pack(6), 270, 112, 176)
    for colour, x, y in (('green', 62, 190), ('blue', 480, 192)):
        shop.gem(page, colour, x, y, 28, x % 30 - 15)
    page.path(box(0, 196, 540, 74), page.lin(0, 196, 0, 250, '#241358@0', '#241358'))
    shop.twinkle(page, (182, 62, 7), (362, 54, 8), (92, 92, 5), (452, 96, 5))
    return page


def make():
    pages = {
        'disc': face(),
        'lamps_odd': lamps(0),
        'lamps_even': lamps(1),
    }
    for draw in (spokes, jackpot, chosen, rim, hub, pointer, stand, halo, clover, loading, arrow, surprise,
                 butterflies, silver_to_gold, vault):
        pages[draw.__name__] = draw()
    pages['vault_west_1'], pages['vault_east_1'] = vault_beside(-1), vault_beside(1)
    for name, page in pages.items():
        page.save('wheel/' + name)
