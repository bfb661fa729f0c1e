"""The hard chapters: the haunted moor of their window, its ghosts, and the small pictures of the list of chapters."""
import math
import os

from lands import kit
from map import node
from pen import OUT, RAMPS, Page, blob, box, disc, line, poly, soft
from ui import INK

# The three levels and the chest, as src/map/hard/HardLevelWindow.cpp places them.
MOOR = (900, 1300)
STOPS = [(230, 1140), (670, 910), (230, 680), (670, 450)]
WISP = '#7cffd8'


def bend(a, b, count=40):
    """The road from one stop to the next."""
    shares = [i / count for i in range(count + 1)]
    return [(a[0] + (b[0] - a[0]) * k, a[1] + (b[1] - a[1]) * (k - 0.11 * math.sin(2 * math.pi * k))) for k in shares]


def save(name, wide, high):
    text = kit.page.text(high).replace(f'viewBox="0 0 {kit.WIDE} ', f'viewBox="0 0 {wide} ')
    with open(os.path.join(OUT, 'hard', name + '.svg'), 'w') as out:
        out.write(text)


# The moor


def dead_tree():
    page = kit.page
    page.path(kit.disc(16, 0, 60, 14), kit.SHADE, o=0.4)
    page.path('M-24 4Q-6-30-12-90Q-14-130 4-176Q0-126 12-92Q10-30 28 4Z', '#1a0f45')
    page.stroke('M-6-84Q-44-96-52-140M4-104Q40-112 50-156', '#1a0f45', 11)
    page.stroke('M-44-114Q-66-112-76-128M-52-140q-2-18 12-20M38-126Q62-124 72-140M50-156q0-16-14-18M0-146q-16-6-20-24', '#1a0f45', 6)
    page.stroke('M-14-6Q-4-40-9-84', '#8c6cd8', 3, 0.6)


def standing_stone():
    page = kit.page
    page.path(kit.disc(14, 0, 42, 10), kit.SHADE, o=0.4)
    page.path('M-26 2L-30-58-12-84 18-78 30-50 26 2Z', page.lin(-30, -80, 30, 0, '#b8a8e8', '#4c3c94'), INK)
    page.stroke('M0-42m0 0a4 4 0 0 1 6 4a9 9 0 0 1-16 2a15 15 0 0 1 24-16', WISP, 3.5)
    kit.glow(0, -40, 44, 44, WISP, 0.3)


def toadstools():
    page = kit.page
    kit.glow(0, -16, 70, 46, '#ff80ec', 0.45)
    for x, s in ((-20, 0.7), (22, 0.55), (0, 1)):
        with page.at(x, 0, s):
            page.path('M-6 2L-4-26H4L6 2Z', '#f0e4ff', INK, 3)
            page.path('M-24-24C-22-54 22-54 24-24Z', page.lin(-10, -50, 10, -24, *kit.ROSE[:3]), INK, 3)
            page.path(kit.disc(-8, -35, 4) + kit.disc(8, -32, 3), '#ffffff')


def ruin():
    page, fill = kit.page, kit.page.lin(-150, -300, 150, 0, '#7c64c0', '#2c1c68')
    page.path('M-160 0V-170L-140-190V-150H-112V-176H-90V0ZM90 0V-140H116V-116H138L160-96V0Z', fill, INK)
    page.path('M-100 0V-290H-70V-262H-42V-300H-12V-262H18L40-232 66-250 100-206V0Z', fill, INK)
    page.path(kit.arch(0, 0, 124, 170), page.rad(0, -40, 150, '#d8fff0', (0.4, '#38b49c'), '#170c44'), INK, 6)
    page.path(kit.arch(-44, -196, 22, 38) + kit.arch(-126, -80, 18, 32), WISP, INK, 3)
    page.stroke('M-92-150h24M56-180h30M-88-60h14M-10-226h34M112-60h30M74-110h18', '#b8a8e8', 4, 0.5)


def moor():
    kit.begin()
    page, (wide, high) = kit.page, MOOR
    page.path(kit.box(0, 0, wide, 620), page.lin(0, 0, 0, 520, '#150a38', (0.5, '#3c1c78'), '#b04890'))
    page.path(''.join(kit.disc(kit.dice.randrange(wide), kit.dice.randrange(330), 2) for _ in range(50)), '#ffffff', o=0.7)
    kit.glow(220, 210, 270, 270, '#d8fff0', 0.5)
    page.path(kit.disc(220, 210, 104), page.lin(150, 120, 290, 310, '#ffffff', '#b8f0e0'))
    page.path(kit.disc(254, 180, 20) + kit.disc(190, 250, 14) + kit.disc(262, 252, 9), '#78c0c0', o=0.4)
    for x, y, s in ((200, 190, 1), (340, 130, 0.7), (400, 240, 0.55)):
        with page.at(x, y, s):
            page.path('M0-6Q16-26 44-14Q30-10 28 4Q16-4 12 10Q4 4 0 14Q-4 4-12 10Q-16-4-28 4Q-30-10-44-14Q-16-26 0-6Z', '#150a38')
    page.path('M0 470Q120 390 260 450T520 430V700H0Z', '#50287c')
    for x, y, s in ((40, 470, 0.7), (100, 450, 0.55), (300, 480, 0.6), (355, 486, 0.75), (415, 470, 0.5)):
        with page.washed('#40206c', 0.8), page.at(x, y, s):
            kit.fir(kit.FROST)
    hills = (
        ('M0 570Q260 540 440 450T900 420V1300H0Z', 400, 760, '#4c7ca8', '#242868'),
        ('M0 610Q200 570 380 640T900 720V1300H0Z', 590, 960, '#3c709c', '#20205c'),
        ('M0 930Q240 900 460 850T900 830V1300H0Z', 820, 1160, '#34648c', '#1c1850'),
        ('M0 1060Q220 1020 440 1100T900 1150V1300H0Z', 1040, 1340, '#2c5880', '#170c44'),
    )
    for outline, top, bottom, far, near in hills:
        kit.glow(450, top + 70, 620, 90, '#c8a4e4', 0.3)
        page.path(outline, page.lin(0, top, 0, bottom, far, near), '#6ca8c8', 3)
    page.path(kit.disc(660, 1225, 170, 46), page.lin(0, 1180, 0, 1270, '#38b49c', '#1a4070'), INK, 5)
    kit.glow(660, 1215, 220, 80, WISP, 0.35)
    kit.ripples(660, 1225, 110, 22, 5)
    with page.at(670, 430):
        ruin()
    way = ''.join(line(*bend(a, b)) for a, b in zip([(150, 1340)] + STOPS, STOPS))
    for colour, width in ((INK, 78), ('#5c4c9c', 68), ('#7464b4', 50)):
        page.stroke(way, colour, width)
    for x, y in STOPS:
        page.path(kit.disc(x, y + 32, 122, 62), '#40307c', INK, 5)
        page.path(kit.disc(x, y + 18, 122, 58), page.lin(0, y - 40, 0, y + 76, '#9888d0', '#6454a8'), INK)
    things = (
        (dead_tree, 56, 590, 1.15), (standing_stone, 700, 650, 0.9), (standing_stone, 780, 630, 0.7),
        (standing_stone, 836, 680, 1), (toadstools, 620, 690, 0.8), (dead_tree, 852, 1060, 1.6),
        (standing_stone, 80, 930, 1.1), (toadstools, 170, 920, 1), (toadstools, 440, 1250, 1.2),
        (kit.reeds, 830, 1240, 1.2), (kit.reeds, 520, 1210, 1), (kit.lamp, 60, 1200, 1.5), (kit.lamp, 835, 480, 1.1),
    )  # fmt: skip
    for thing, x, y, s in things:
        with page.at(x, y, s):
            thing()
    kit.fireflies(450, 900, 430, 380, 34, WISP)
    save('moor', wide, high)


def road():
    """The lights that show a stretch to be free."""
    page = Page(520, 310)
    for x, y in bend((40.0, 270.0), (480.0, 40.0), 11):
        page.path(disc(x, y, 36), page.rad(x, y, 36, '#ffe27a@0.8', '#ffc94a@0'))
        page.path(disc(x, y, 14, 11), page.lin(x, y - 11, x, y + 11, '#ffffff', '#ffc94a'), '#6b3a06', 3)
    return page


# Ghosts and signs


def ghost(level):
    page = Page()
    light, middle, edge = (('#ffffff', '#a8e8ff', '#1f3f8c'), ('#f0fff0', '#78f0b8', '#06424c'), ('#fff0ff', '#e090f8', '#4b0a5e'))[level]
    page.path(disc(64, 66, 64), page.rad(64, 66, 64, f'{middle}@0.55', f'{middle}@0'))
    body = (
        'M64 16C88 16 98 36 98 58Q108 50 116 56Q116 72 100 80Q102 100 112 112Q98 118 90 108Q82 122 70 110Q58 122 48 108'
        'Q36 116 28 106Q32 94 29 80Q12 72 12 56Q20 50 30 58C30 36 40 16 64 16Z'
    )
    page.path(body, page.lin(40, 16, 90, 120, light, (0.3, light), middle), edge, 4)
    for x in (51, 77):
        page.path(disc(x, 53, 6.5, 9), INK)
        page.path(disc(x - 2, 50, 2.5), '#ffffff')
    page.path((disc(64, 74, 6, 8), 'M50 69Q64 74 78 69Q76 85 64 85T50 69Z', 'M46 68Q64 76 82 68Q78 88 64 88T46 68Z')[level], INK)
    if level == 1:
        page.path('M58 78H71V87A6.5 6.5 0 0 1 58 87Z', '#ff6c9c', INK, 2)
    if level > 0:
        page.path('M42 38L57 44M86 38L71 44', stroke=INK, sw=4)
    if level == 2:
        page.path(poly((52, 70), (56, 80), (60, 72)) + poly((76, 70), (72, 80), (68, 72)), '#ffffff')
        page.solid(soft([(46, 25), (42, 4), (55, 13), (64, 2), (73, 13), (86, 4), (82, 25)], 2), 'gold', (40, 0, 80, 34), 3, False)
    return page


def rock():
    """Carries the chest on the map, in water or on land."""
    page = Page(256, 128)
    page.path(disc(128, 84, 126, 42), page.lin(0, 42, 0, 126, f'{WISP}@0.15', f'{WISP}@0.5'))
    page.path(soft([(34, 44), (222, 44), (228, 88), (190, 110), (118, 116), (56, 108), (26, 86)], 8), page.lin(30, 50, 200, 120, '#8c5cbc', '#38246e'), INK, 4)
    page.path('M62 70V104M120 76V112M186 70V106', stroke=INK, sw=3, so=0.5)
    page.path(blob([(34, 46), (76, 18), (180, 18), (222, 46), (180, 74), (76, 74)]), page.lin(0, 16, 0, 76, '#4c7ca8', '#38b49c'), INK, 4)
    return page


def frame():
    """Round a picture; it is stretched."""
    page = Page()
    page.path(box(14, 14, 100, 100, 14), stroke='#4a2606', sw=17)
    page.path(box(14, 14, 100, 100, 14), stroke=page.lin(0, 0, 0, 128, *RAMPS['gold'][:3]), sw=11)
    return page


def slot():
    """Lies on a booster's slot in a hard level."""
    page = Page(160, 160)
    page.path(box(15, 13, 130, 128, 32), page.rad(80, 50, 100, '#e05078', '#6c1238'), '#3c0820', 2)
    for t in (None, 'translate(160,0) scale(-1,1)'):
        page.path('M14 40Q0 24 4 2Q18 14 40 12Z', page.lin(4, 2, 30, 40, *RAMPS['gold'][:3]), '#4a2606', 3, t=t)
    return page


# The list of chapters

SKIES = [('#5c3098', '#ffc8a0'), ('#2c58c0', '#b8f0ff'), ('#2a1a62', '#c05ca8'), ('#d05890', '#ffe8a0')]
LAWNS = [('#58c8a8', '#2c7898'), ('#88d078', '#2c8878'), ('#b8a8f0', '#5848b0'), ('#e8a868', '#a05068')]


def thumbnail(number):
    """One of four skies over one of eight landmarks; the last picture is the pirate king's."""
    kit.begin()
    page, mood = kit.page, (number + number // 8) % 4
    page.path(kit.box(0, 0, 400, 300), page.lin(0, 0, 0, 200, *SKIES[mood]))
    page.path(kit.disc(70 + 260 * (number % 2), 60, 28), '#fff6d8')
    kit.mountains([(60, 100, 130), (330, 110, 140)], 215, '#7c5cc0')
    landmark, y, size, wet = (
        (lambda: kit.house(kit.CORAL), 250, 1.35, False), (kit.windmill, 262, 1.0, False),
        (lambda: kit.lighthouse(False), 262, 0.78, True), (lambda: kit.crystals(kit.ROSE), 250, 1.7, False),
        (kit.fountain, 240, 1.9, False), (kit.boat, 250, 1.5, True), (kit.cave, 250, 0.85, False), (kit.castle, 262, 0.5, False),
    )[(number + number // 4) % 8 if number < 16 else 5]  # fmt: skip
    page.path(kit.box(0, 190, 400, 110) if wet else 'M0 205Q200 160 400 205V300H0Z', page.lin(0, 180, 0, 300, *(('#68b4f0', '#34389c') if wet else LAWNS[mood])))
    leaves = (kit.BLOSSOM, kit.JADE, kit.FROST, kit.AMBER)[mood]
    for x, foot, s in () if wet else ((50, 240, 0.8), (356, 250, 0.9), (14, 296, 1)):
        with page.at(x, foot, s):
            (kit.fir if mood == 2 else kit.tree)(leaves)
    with page.at(200, y, size):
        landmark()
    if number == 16:
        page.path('M200 110V24H290L274 52 290 80H200', '#1c1636', INK, 6)
        page.path(kit.disc(238, 48, 14) + kit.box(230, 56, 16, 14), '#ffffff')
        page.path(kit.disc(232, 48, 4) + kit.disc(244, 48, 4), '#1c1636')
    save(f'chapter_{number}', 400, 300)


def make():
    for level in range(3):
        ghost(level).save(f'hard/ghost_{level + 1}')
    for draw in (road, rock, frame, slot):
        draw().save(f'hard/{draw.__name__}')
    node('locked', True, padlock=False).save('hard/node_closed')
    moor()
    for number in range(17):
        thumbnail(number)
