"""The notice board of the daily tasks, the beacons of the win streak with its boss, and the night of star-up."""
from pen import Page, blob, box, disc, line, poly, soft, star
import dragon
import jewels
import shop
import specials
import ui

WOOD_EDGE = '#2e1706'


# Daily tasks


def lantern(page, x, y):
    page.path(disc(x, y + 30, 24, 40), page.rad(x, y + 30, 28, '#ffe9a0@0.7', '#ffb040@0'))
    page.stroke(line((x, y - 14), (x, y + 8)), WOOD_EDGE, 3)
    page.path(soft([(x - 11, y + 12), (x + 11, y + 12), (x + 14, y + 48), (x - 14, y + 48)], 4), page.lin(0, y, 0, y + 48, '#fffbe0', '#ffb030'), WOOD_EDGE, 3)
    page.path(poly((x - 16, y + 14), (x, y + 2), (x + 16, y + 14)) + box(x - 15, y + 46, 30, 6, 2), '#57300f', WOOD_EDGE, 2)


def bush(page, x, y, r):
    for dx, dy, k in ((-0.7, 0.2, 0.7), (0.7, 0.25, 0.65), (0, -0.1, 0.9)):
        page.solid(disc(x + dx * r, y + dy * r, r * k), 'leaf', (x - r, y - r, x + r, y + r), 3, shadow=False)
    for dx, dy in ((-0.6, 0.1), (0.1, -0.4), (0.6, 0.3)):
        page.path(star(x + dx * r, y + dy * r, 6, 3.5, 5, r=2), '#ffd6ff', '#86159e', 1.5)


def roof(page):
    page.shadow(soft([(6, 124), (60, 18), (440, 18), (494, 124)], 12), drop=10)
    for row in range(3, -1, -1):
        y, half = 18 + row * 24, 196 + row * 15
        count = 9 + row % 2
        width = 2 * half / count
        for i in range(count):
            x = 250 - half + i * width
            tile = f'M{x:.1f} {y} h{width:.1f} v22 q0 14 {-width / 2:.1f} 14 q{-width / 2:.1f} 0 {-width / 2:.1f} -14 Z'
            page.path(tile, page.lin(0, y, 0, y + 36, '#0e7d80', '#4fe0c8'), '#06424c', 2.5)
    page.solid(box(44, 8, 412, 18, 9), 'wood', (0, 8, 0, 26), 3)


def board():
    page = Page(500, 800)
    meadow = blob([(8, 730), (30, 668), (250, 648), (470, 668), (492, 730), (440, 786), (250, 794), (60, 786)])
    page.solid(meadow, 'leaf', (0, 560, 0, 790), 4)
    page.path(disc(385, 772, 72, 12), '#12421c', o=0.45)
    for x in (22, 452):
        page.solid(box(x, 90, 26, 610, 6), 'darkwood', (x, 0, x + 26, 0), 3)
    for i in range(8):
        x = 42 + i * 52
        page.path(box(x, 100, 52, 540), page.lin(x, 0, x + 52, 0, ('#9a5e2e', '#8a5228')[i % 2], '#744220'), WOOD_EDGE, 2)
    page.path(box(42, 110, 416, 60), page.lin(0, 110, 0, 170, '#1a0a02@0.7', '#1a0a02@0'))
    page.solid(box(14, 630, 472, 26, 8), 'wood', (0, 630, 0, 656), 3)
    for x in (35, 465):
        page.path(disc(x, 643, 5), '#e4ecff', '#232e4c', 2)
    roof(page)
    for x in (24, 476):
        lantern(page, x, 134)
    bush(page, 32, 712, 22)
    bush(page, 470, 716, 20)
    return page


def note():
    page = Page(410, 98)
    paper = soft([(5, 6), (140, 4), (300, 7), (405, 4), (403, 48), (406, 78), (394, 91), (210, 89), (60, 92), (4, 90), (7, 46)], 4)
    page.shadow(paper, '#1a0a02', 4)
    page.path(paper, page.lin(0, 0, 0, 98, '#fff8e0', '#f2d8a0'), '#8a5a28', 2)
    page.path(poly((406, 78), (394, 91), (392, 79)), '#d8b070', '#8a5a28', 1.5)
    page.path(disc(44, 49, 36), page.rad(38, 40, 44, '#6a48c2', '#2a1a62'), '#c9811a', 3)
    for x in (14, 395):
        page.path(disc(x, 13, 5), page.rad(x - 2, 11, 7, '#ffc2b3', '#d81c30'), '#5c0616', 1.5)
    return page


def pair():
    page = Page()
    page.place(specials.line_piece(False), -2, -6, 0.72)
    page.place(specials.bomb(), 36, 37, 0.7)
    return page


# The win streak

W, H = 430, 340


def night(*sky):
    page = Page(W, H)
    page.path(box(3, 3, W - 6, H - 6, 22), page.lin(0, 0, 0, H, *sky))
    for x, y, r in ((30, 40, 4), (140, 26, 5), (196, 60, 3), (250, 24, 4), (404, 36, 5), (300, 52, 3), (24, 130, 3), (160, 104, 3), (410, 120, 3)):
        shop.twinkle(page, (x, y, r))
    return page


def land(page, ridge, *colours, edge=None):
    """From a line across the picture down to its round lower corners."""
    top = min(y for _, y in ridge)
    foot = f' V{H - 25} A22 22 0 0 1 {W - 25} {H - 3} H25 A22 22 0 0 1 3 {H - 25} Z'
    page.path(blob(ridge, closed=False, k=0.13) + foot, page.lin(0, top, 0, H, *colours), edge, 2.5)


def fir(page, x, y, size, colour):
    for i in range(3):
        half, top = size * (0.5 - 0.11 * i), y - size * (0.55 + 0.33 * i)
        page.path(soft([(x - half, top + size * 0.55), (x, top), (x + half, top + size * 0.55)], 2), colour)


def framed(page):
    page.path(box(3, 3, W - 6, H - 6, 22), stroke='#4a2606', sw=6)
    page.path(box(3, 3, W - 6, H - 6, 22), stroke='#ffc94a', sw=3)
    return page


def beacon(page, x, y):
    """Its bowl's rim lies at y."""
    page.path(disc(x, y + 100, 46, 9), '#06301c', o=0.5)
    page.solid(soft([(x - 24, y + 18), (x + 24, y + 18), (x + 31, y + 96), (x - 31, y + 96)], 3), 'stone', (x - 30, 0, x + 30, 0), 3, shadow=False)
    page.path(f'M{x - 25} {y + 34} h50 M{x - 29} {y + 76} h58 M{x - 8} {y + 20} v14 M{x + 10} {y + 76} v12', stroke='#5c5f80', sw=1.5)
    page.solid(box(x - 37, y + 88, 74, 12, 4), 'darkstone', (x - 37, 0, x + 37, 0), 3, shadow=False)
    page.stroke(f'M{x - 18} {y + 2} l26 -9 M{x + 18} {y + 2} l-26 -9', '#8a5228', 6, WOOD_EDGE, 4)
    page.solid(f'M{x - 38} {y} h76 q-4 24 -38 24 q-34 0 -38 -24 Z', 'gold', (x - 38, y, x + 30, y + 30), 3, shadow=False)


def hill():
    page = night('#1a0f55', (0.45, '#7a3aa8'), (0.75, '#ff9a70'), '#ffd090')
    land(page, [(3, 210), (50, 176), (110, 206), (170, 160), (260, 200), (427, 170)], '#6a3a9c', '#3a2280')
    for x, y, size in ((18, 262, 44), (158, 244, 40), (280, 214, 44), (408, 206, 52)):
        fir(page, x, y, size, '#1c4a5c')
    land(page, [(3, 288), (98, 272), (220, 238), (340, 196), (427, 204)], '#4cae58', '#14523c', edge='#0c3a2c')
    bush(page, 392, 306, 20)
    bush(page, 322, 318, 13)
    gifts = (specials.line_piece(False), specials.bomb(), specials.orb())
    for i, (x, y) in enumerate(((98.5, 197), (220, 162.5), (340, 119))):
        beacon(page, x, y)
        for k in range(i + 1):
            page.place(gifts[k], x - 22 + (k - i / 2) * 42, y + 92, 0.35)
    return framed(page)


def flier():
    """The dragon looks out of a cloud."""
    page = Page(256, 256)
    page.place(dragon.cheer(), 26, 0, 0.8)
    puffs = ((44, 214, 28), (86, 208, 34), (130, 214, 34), (172, 208, 34), (212, 214, 28))
    cloud = ' '.join(disc(*puff) for puff in puffs)
    page.path(cloud, stroke='#6a48c2', sw=8)
    page.path(cloud, page.lin(0, 176, 0, 250, '#ffffff', '#d8a8f0'))
    return page


def ember():
    page = Page()
    page.stroke('M24 108 L104 88 M104 108 L24 88', '#c9823f', 14, '#4a260e', 9)
    ui.flame(page, 64, 60, 0.7)
    return page


def offline():
    page = Page()
    page.place(ui.globe(), 0, 0)
    page.stroke('M22 106 L106 22', '#ff3b3b', 14, '#5c0616', 9)
    return page


def boss():
    """A goblin captain."""
    page = Page()
    for side in (-1, 1):
        page.solid(soft([(64 + side * 32, 66), (64 + side * 61, 58), (64 + side * 36, 94)], 4), 'leaf', sw=4)
    page.path(disc(19, 88, 6), stroke='#ffc94a', sw=3.5)
    page.solid(blob([(28, 60), (64, 44), (100, 60), (102, 96), (64, 120), (26, 96)]), 'leaf', (30, 40, 100, 128), 4)
    page.path('M40 94 Q64 104 88 94 Q84 113 64 113 Q44 113 40 94 Z', '#5c0616', '#12421c', 3)
    page.path(poly((46, 97), (56, 99), (51, 107)), '#ffffff')
    page.path(poly((72, 99), (82, 97), (77, 107)), '#ffc94a')
    page.path(disc(48, 76, 10), '#fff8c2', '#12421c', 3)
    page.path(disc(51, 77, 4.5), '#1d0f4a')
    page.stroke('M36 64 L59 72', '#12421c', 5)
    page.stroke('M62 58 L101 84', '#1c1c36', 3)
    page.path(disc(81, 76, 11, 10), '#1c1c36')
    page.path(disc(64, 87, 7, 5), '#6cc23c', '#12421c', 2.5)
    hat = 'M6 44 Q26 46 34 24 Q64 -6 94 24 Q102 46 122 44 Q112 66 64 56 Q16 66 6 44 Z'
    page.solid(hat, 'red', (20, 0, 100, 70), 4)
    page.stroke('M12 49 Q24 60 64 52 Q104 60 116 49', '#ffc94a', 3.5)
    page.place(jewels.jewel('white'), 49, 16, 0.24)
    return page


# Star-up


def star_up():
    page = Page()
    page.place(ui.star_full(), 0, 0, 0.92)
    page.solid(soft([(96, 60), (124, 94), (108, 94), (108, 120), (84, 120), (84, 94), (68, 94)], 3), 'green', (70, 60, 120, 124), 5, shadow=False)
    return page


def starfall():
    page = night('#0f0740', (0.6, '#2a3a9c'), '#5fb4ea')
    page.path('M424 8 Q380 40 300 100 L356 146 Q400 80 426 30 Z', page.lin(426, 8, 330, 120, '#fff2b0@0', '#fff2b0@0.7'))
    land(page, [(3, 250), (70, 206), (150, 244), (300, 226), (380, 196), (427, 222)], '#3a4aa8', '#1d1f6a')
    for x, y, size in ((26, 300, 62), (68, 292, 44), (370, 290, 46), (404, 298, 64)):
        fir(page, x, y, size, '#12385c')
    page.place(dragon.cheer(), 140, 158, 0.58)
    land(page, [(3, 306), (110, 298), (215, 288), (320, 298), (427, 306)], '#3c9e68', '#14523c', edge='#0c3a2c')
    page.place(ui.star_full(), 52, 68, 0.74, -12)
    page.place(ui.star_full(), 160, 36, 0.84)
    return framed(page)


def make():
    for picture in (board, note, pair):
        picture().save(f'tasks/{picture.__name__}')
    for picture in (hill, flier, ember, offline, boss, star_up, starfall):
        picture().save(f'streak/{picture.__name__}')
    ui.panel('#1f8a5c', '#0a3c34', '#6fe0a0').save('streak/boss_panel')
