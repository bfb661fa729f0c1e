"""The second land: from the beach over the pier into the harbour town, and from rock to rock to the great lighthouse.

Its story is the way of a ship: one lies at the quay, one is on its way in, and one came before the light was lit.
"""
from .kit import *

LEVELS = [
    (520, 3690), (345, 3585), (275, 3405), (400, 3275), (600, 3205),
    (770, 3085), (815, 2900), (745, 2565), (540, 2545), (335, 2500),
    (255, 2325), (330, 2135), (500, 1790), (800, 1690), (770, 1345),
    (570, 1305), (375, 1235), (440, 915), (655, 865), (610, 700),
]  # fmt: skip
BENDS = {
    0: [(540, 3900), (540, 3800)],
    4: [(470, 3244)],
    7: [(820, 2790), (820, 2745), (820, 2630)],
    12: [(375, 2045), (460, 1850)],
    13: [(570, 1772), (730, 1712)],
    14: [(825, 1650), (830, 1560), (830, 1410)],
    17: [(320, 1160), (320, 990), (355, 935)],
    19: [(690, 780)],
    20: [(690, 672), (780, 640)],
}
SKY_ROAD = [(778, 642), (860, 560), (895, 430), (835, 290), (700, 180), (580, 95), (543, 20), (540, -50)]
HARD_LEVELS = (290, 1620)
CLOUDS = [(930, 330), (110, 1060)]

HORIZON = 600
MOLES = -540, 1620  # where the quay ends
CHALK = ('#e4e0fc', '#8c90d4', '#34388c', '#181a54')
PALM = ('#a0f4d0', '#2cb098', '#146078', '#0a2848')
FOAM, SAIL = '#d8f8ff', ('#ffffff', '#e8dcf4', '#a498d4')


# Sky and sea


def night():
    page.path(view.span(0, HORIZON + 4), page.lin(0, 0, 0, HORIZON, '#120e48', (0.45, '#22308c'), (0.8, '#3c74bc'), '#8cd4e4'))
    stars(80, 480, ((660, 300, 13), (1000, 170, 15), (80, 190, 11), (740, 450, 8)))
    glow(230, 380, 440, 420, '#c8ecff', 0.6)
    page.path(disc(230, 380, 170), page.lin(120, 230, 350, 530, '#ffffff', (0.5, '#fff4d4'), '#d4d8f0'))
    craters = ((160, 320, 30), (215, 440, 22), (130, 400, 13), (245, 270, 16), (310, 400, 20))
    page.path(''.join(disc(*crater) for crater in craters), '#b8b8e4', o=0.38)
    beside = [(x, 470 + 50 * k, 110 + 110 * k) for x, k in range_beside('clouds', step=380, reach=320)]
    for x, y, w in (*beside, (120, 480, 190), (60, 505, 130), (930, 500, 200), (1010, 470, 120)):
        page.path(disc(x, y, w, 11), page.lin(0, y - 11, 0, y + 11, '#c8dcfc', '#5878c8'), o=0.75)


def sea():
    deep = page.lin(0, HORIZON, 0, HIGH, '#5cb4dc', (0.05, '#2c68bc'), (0.25, '#2044a0'), (0.6, '#1c4ca4'), (0.8, '#1c74b4'), '#24a0bc')
    page.path(view.span(HORIZON, HIGH - HORIZON), deep)
    page.path('M860 602Q900 566 950 580Q1000 540 1080 560Q1190 524 1280 574Q1350 562 1400 602Z', '#28489c')
    glow(170, 720, 230, 330, '#c8ecff', 0.5)
    sparkles = [(y, dice.gauss(175 - (y - 600) * 0.16, 26 + (y - 600) * 0.07)) for y in range(610, 1130, 5)]
    page.path(''.join(disc(x, y, max(5, dice.uniform(14, 62) - (y - 600) * 0.07), 3) for y, x in sparkles), '#fff8e0', o=0.72)
    for x, y, rx, ry in ((330, 1800, 330, 190), (400, 2960, 380, 200), (900, 3380, 300, 240)):
        glow(x, y, rx, ry, '#48d8e8', 0.3)
    reseed('waves')
    for y in range(700, 3560, 62):
        size = 0.5 + 0.5 * min(1, (y - 600) / 1400)
        crests = [(dice.uniform(0, WIDE), y + dice.uniform(-20, 20)) for _ in range(4)]
        w, h = round(20 * size), round(11 * size)
        if view.is_wing:
            with farther_out(y, view.left):
                crests += [(view.left + dice.uniform(20, view.width - 60), y + dice.uniform(-20, 20)) for _ in range(5)]
        page.stroke(''.join(line(p) + f'q{w // 2} {h} {w} 0q{w // 2} {h} {w} 0' for p in crests), '#a8e4ff', 3, 0.42)


def surf(outline):
    """Where rock stands in the water: shallows, and a line of foam."""
    d = blob(outline)
    page.path(d, '#48d0e0', '#48d0e0', 90, o=0.16)
    page.path(d, edge=FOAM, sw=3, o=0.4, t='translate(0 20)')
    page.path(d, '#7cdcf0', FOAM, 9, o=0.75)


def island(edge, height, lawn, back, keep_clear=()):
    surf(moved(edge, 0, height + 26) + moved(back[1:-1], 0, height))
    cliff(edge, height, lawn, walk(back, 14), keep_clear)


def stack(x, y, rx, height):
    """A small island, about as broad as the road needs."""
    ry = rx * 0.55
    edge = [(x - rx, y), (x - rx * 0.7, y + ry * 0.7), (x, y + ry), (x + rx * 0.7, y + ry * 0.7), (x + rx, y)]
    back = [(x + rx, y), (x + rx * 0.65, y - ry * 0.75), (x, y - ry), (x - rx * 0.65, y - ry * 0.75), (x - rx, y)]
    island(edge, height, (y - ry, '#4ca8b4', '#348c9c'), back, [(0, WIDE)])


def skerry():
    page.path(disc(4, 8, 74, 21), '#7cdcf0', FOAM, 5, o=0.7)
    buttress(-14, 0, 36, 54)
    buttress(32, 12, 24, 16)


# Ships


def ship():
    """Seen from the side, its bow to the left."""
    page.path(disc(0, 6, 200, 22), '#101c68', o=0.4)
    masts = ((-78, 250), (22, 310), (112, 220))
    page.stroke('M-236-122L-78-300 22-360 112-270 168-140', '#e8dcf4', 2, 0.8)
    page.path('M-228-120L-88-280Q-112-200-100-118Z', page.lin(-200, -200, -90, -130, *SAIL), INK, 3)
    for x, height in masts:
        page.stroke(f'M{x} -60v{-height}', WOOD[1], 6, under=WOOD[3])
        for top, w, h in ((height + 34, 36, 0.3 * height), (0.67 * height + 26, 50, 0.36 * height)):
            cloth = f'M{x - w} {-top:.0f}h{2 * w}q-14 {h / 2:.0f} 4 {h:.0f}q{-w - 10} -22 {-2 * w - 8} 0q-22 {-h / 2:.0f} 4 {-h:.0f}Z'
            page.path(cloth, page.lin(x - w, 0, x + w, 0, *SAIL), INK, 3)
            page.stroke(f'M{x - w - 8} {-top:.0f}h{2 * w + 16}', WOOD[1], 4, under=WOOD[3])
        page.path(f'M{x} {-height - 62}q22-8 50 6q-28 4-50 14Z', CORAL[1], CORAL[3], 3)
    page.path(spark(18, -186, 26), COBALT[1])
    page.stroke('M-160-84L-240-124', WOOD[1], 6, under=WOOD[3])
    hull = 'M-186-98Q-120-66-20-68H84V-96H124V-124H186Q184-30 140 4H-110Q-168-26-186-98Z'
    page.path(hull, page.lin(0, -120, 0, 8, WOOD[0], (0.4, WOOD[1]), WOOD[2]), WOOD[3])
    page.path('M-176-68Q-110-42-20-44H176L167-24H-20Q-110-22-160-42Z', COBALT[2], WOOD[3], 2)
    page.stroke('M-186-98Q-120-66-20-68H84V-96H124V-124H186', GOLD[1], 5, under=GOLD[3])
    page.path(''.join(disc(x, -34, 6) for x in range(-80, 150, 44)), '#ffe45c', GOLD[3], 2)
    for x in (142, 166):
        window(x, -78, 13, 24)
    glow(192, -144, 44, 44, LAMP, 0.9)
    page.path(disc(192, -144, 8, 11), '#fff0a0', GOLD[3], 3)
    page.stroke('M-140 4q20 10 40 0t40 0 40 0 40 0 40 0 40 0 40 0', FOAM, 5, 0.85)


def wreck():
    page.path(disc(10, 8, 150, 26), '#7cdcf0', FOAM, 5, o=0.6)
    old = ('#b89cb0', '#7c5c8c', '#40306c', '#20164c')
    page.stroke('M-20-40L40-220M-22-190L86-150', old[1], 7, under=old[3])
    page.path('M-14-184L78-150Q56-120 62-84L44-104 30-78 14-112-10-100Q-22-140-14-184Z', page.lin(-14, -180, 60, -80, '#e0e4fc', '#8890d0'), old[3], 3)
    page.stroke('M50 0Q62-40 52-66M82 2Q94-26 88-48M110 4Q118-12 116-26', old[1], 8, under=old[3])
    page.path('M-128-124Q-70-70 30-62L14-44 36-30 20-14 34 4H-70Q-122-40-128-124Z', page.lin(0, -110, 0, 8, *old[:3]), old[3])
    page.stroke('M-120-88Q-66-46 14-42M-104-50Q-50-20 20-18', old[3], 3, 0.6)
    page.path(disc(-52, -54, 9), '#7cffe0', old[3], 3)
    glow(-52, -54, 46, 46, '#7cffe0', 0.6)
    buttress(-96, 16, 34, 22)


def whale():
    page.path(disc(0, 4, 70, 17), edge=FOAM, o=0.7)
    fluke = 'M-24 6Q-12-30-14-58Q-62-60-78-106Q-34-110-2-84Q30-114 76-104Q60-58 12-58Q14-24 30 6Z'
    page.path(fluke, page.lin(-50, -110, 30, 0, '#8ca8f0', '#3c4cb0', '#20287c'), INK)
    page.stroke('M-66-98Q-34-98-10-78', '#e0f0ff', 4, 0.7)
    page.path(puffs(lump(2, 6, 40, 7, 8)), FOAM)
    page.path(''.join(disc(x, y, 3, 5) for x, y in ((-66, -70), (-50, -44), (62, -64), (50, -36))), FOAM)


def buoy():
    page.path(disc(0, 2, 26, 8), edge=FOAM, sw=3, o=0.7)
    glow(0, -46, 36, 36, LAMP, 0.9)
    page.path('M-16 2L-8-38H8L16 2Q0 9-16 2Z', page.lin(-16, 0, 16, 0, *CORAL[:3]), INK, 3)
    page.path('M-12-12L-10-24H10L12-12Z', '#ffffff')
    page.path(disc(0, -45, 7), '#fff0a0', INK, 3)


def gull():
    page.stroke('M-24-6Q-10-16 0 0Q12-18 26-10', '#ffffff', 4)


# The town


def tall_house(wall, roof, storeys, stepped=False):
    """Narrow, its gable to the quay."""
    h = 22 + 50 * storeys
    page.path('M-46 0H80L110-20H40Z', SHADE, o=0.26)
    glow(0, 14, 90, 40, LAMP, 0.6)
    page.path(f'M46 0L68-16V{-h - 16}L46 {-h}Z', tone(wall, 0.95), wall[3])
    page.path(f'M0 {-h - 58}L24 {-h - 72} 74 {-h - 14} 50 {-h + 2}Z', tone(roof, 0.6), roof[3])
    gable = 'v-18h15v-20h16v-22h30v22h16v20h15v18' if stepped else 'l46-56 46 56'
    page.path(f'M-46 0V{-h}{gable}V0Z', page.lin(-46, -h, 46, 0, tone(wall, 0.05), tone(wall, 0.5)), wall[3])
    if not stepped:
        page.stroke(f'M-52 {-h + 4}L0 {-h - 58} 52 {-h + 4}', tone(roof, 0.3), 8, under=roof[3])
    page.path(disc(0, -h - 14, 8), '#ffe45c', wall[3], 3)
    for storey in range(1, storeys):
        for x in (-20, 20):
            window(x, -16 - 50 * storey, 18, 28)
    page.path(arch(-18, 0, 24, 38), WOOD[2], wall[3], 3)
    window(20, -12, 20, 24)
    page.path('M-40-54H40L48-38H-48Z', '#fff4ec', wall[3], 3)
    page.path('M-24-53h16l-2 14h-19ZM8-53h16l5 14h-19Z', roof[1])


def clock_tower():
    page.path('M-40 0H80L120-24H40Z', SHADE, o=0.26)
    page.path('M40 0L62-14V-264L40-250Z', STONE[2], STONE[3])
    page.path(box(-40, -250, 80, 250), page.lin(-40, -250, 40, 0, STONE[0], STONE[1]), STONE[3])
    page.path('M-50-248L10-356 72-264 46-246Z', page.lin(-40, 0, 70, 0, *JADE[:3]), JADE[3])
    page.path(disc(10, -358, 7), GOLD[1], GOLD[3], 3)
    glow(0, -204, 70, 70, LAMP, 0.7)
    page.path(disc(0, -204, 27), '#fff4c0', GOLD[2], 6)
    page.stroke('M0-222V-204L12-196', INK, 4)
    window(0, -120, 18, 36)


def quay(top, height):
    """A wall of hewn stone across the picture, with arches where boats lie."""
    left, right = MOLES
    page.path(box(left, top + height, right - left, 70), page.lin(0, top + height, 0, top + height + 70, '#101c68@0.7', '#101c68@0'))
    page.path(box(left, top, right - left, height), page.lin(0, top, 0, top + height, '#b4a8e0', '#7868b8', '#3c4494'), STONE[3])
    joints = ''.join(f'M{left} {y}H{right}' + ''.join(f'M{x + i % 2 * 27} {y}v23' for x in range(left, right, 54)) for i, y in enumerate(range(top, top + height - 20, 23)))
    page.stroke(joints, STONE[3], 2, 0.35)
    for x in (-250, 110, 660, 990, 1300):
        page.path(arch(x, top + height, 70, 66), page.lin(0, top + 30, 0, top + height, '#100c40', '#2c3c9c'), STONE[0], 6)
    page.stroke(f'M{left} {top}H{right}', STONE[0], 12, under=STONE[3])
    page.stroke(f'M{left} {top + height}' + 'q15 9 30 0' * ((right - left) // 30), FOAM, 5, 0.8)


def cargo():
    for x, y in ((-24, 0), (18, 4), (-4, -34)):
        page.path(box(x - 20, y - 36, 40, 36), page.lin(x - 20, y - 36, x + 20, y, *WOOD[:2]), WOOD[3], 3)
        page.stroke(f'M{x - 15} {y - 31}l30 26m0-26l-30 26', WOOD[2], 3)
    page.path('M48 8Q40-12 48-32H72Q80-12 72 8Z', page.lin(44, 0, 78, 0, *WOOD[:3]), WOOD[3], 3)
    page.stroke('M45-20H75M45-4H75', INK, 3)


# The beach


def palm(lean):
    page.path(disc(26, 0, 50, 12), SHADE, o=0.22)
    x, y = lean * 34, -138
    page.stroke(f'M0 0Q{lean * 2} -80 {x} {y}', '#b88478', 12, under=PALM[3])
    page.stroke(''.join(f'M{lean * 34 * k * k - 5:.0f} {y * k:.0f}h10' for k in (0.2, 0.4, 0.6, 0.78)), '#6c405c', 3)
    for turn, side, size in ((-52, 1, 0.85), (-56, -1, 0.8), (22, 1, 0.9), (24, -1, 0.9), (-14, 1, 1), (-12, -1, 1)):
        fill = page.lin(0, -30, 0, 20, *(PALM[:2] if side < 0 else PALM[1:3]))
        t = f'translate({x} {y}) scale({side * size} {size}) rotate({turn})'
        page.path('M0 0Q44-46 88 18L70 6 66 14 50 0 44 9 30-3 22 6Z', fill, PALM[3], 3, t=t)
    page.path(disc(x - 6, y + 9, 7) + disc(x + 7, y + 11, 7), WOOD[2], WOOD[3], 2)


def hut(stripe):
    page.path('M-36 0H60L84-16H30Z', SHADE, o=0.24)
    page.path('M34 0L54-12V-78L34-66Z', stripe[2], stripe[3], 3)
    page.path('M-34 0V-66L0-98 34-66V0Z', '#fff4f0', stripe[3], 3)
    page.path('M-32-2V-66L-20-78V-2ZM-7-2V-90L0-96 7-90V-2ZM20-2V-78L32-66V-2Z', stripe[1])
    page.path('M0-102L22-112 60-76 40-62Z', stripe[2], stripe[3], 3)
    page.stroke('M-40-62L0-100 40-62', '#ffffff', 5, under=stripe[3])
    page.path(arch(0, 0, 26, 46), page.lin(0, -46, 0, 0, '#f08c3c', '#ffe488'), stripe[3], 3)
    glow(0, 8, 60, 26, LAMP, 0.7)


def campfire():
    glow(0, -8, 150, 90, '#ffa050', 0.75)
    page.stroke('M-26 4L24-8M-24-8L26 6', WOOD[2], 9, under=WOOD[3])
    page.path('M0-2Q-30-8-16-38Q-12-26-6-30Q-10-50 6-66Q6-44 18-34Q28-8 0-2Z', page.lin(0, -66, 0, 0, '#ff6048', '#ffc040'), '#8c2820', 3)
    page.path('M0-6Q-12-12 0-32Q14-12 0-6Z', '#fffce0')


def starfish(colour):
    arms = [(math.sin(i * math.tau / 10) * (17, 7)[i % 2], -math.cos(i * math.tau / 10) * (13, 5)[i % 2]) for i in range(10)]
    page.path(poly(*arms), colour[1], colour[3], 3)


def beach():
    west = [(-3000, 3200), (-2500, 3290), (-2000, 3160), (-1500, 3270), (-1050, 3170), (-650, 3260), (-330, 3190), (-60, 3130)]
    east = [(1140, 3570), (1400, 3610), (1750, 3520), (2150, 3600), (2600, 3500), (3050, 3600), (3500, 3510), (4100, 3600)]
    shore = [*west, (130, 3150), (330, 3175), (480, 3215), (560, 3310), (620, 3450), (760, 3560), (940, 3600), *east]
    sand = blob(shore, False) + f'V{HIGH}H{west[0][0]}Z'
    for width, o in ((250, 0.12), (150, 0.2)):
        page.stroke(blob(shore, False), '#68f0e8', width, o)
    page.stroke(blob(moved(shore, 50, -62), False), FOAM, 4, 0.5)
    lace = walk(moved(shore, 16, -20), 46)
    page.path(puffs(lace + [(east[-1][0], HIGH), (west[0][0], HIGH)], 0.7), '#a8f0f4', '#ffffff', 7)
    page.path(sand, page.lin(700, 3200, 200, HIGH, '#c4b4e0', '#a490d0', '#7c68b8'), '#8488cc', 22)
    page.path(sand, page.lin(700, 3200, 200, HIGH, '#d8c8e8', '#b09cd4', '#806cbc'))
    inland = [(x, y + 165) for x, y in west]
    dune = [*inland, (110, 3300), (180, 3440), (190, 3620), (330, 3740), (380, 3900), (west[0][0], 3900)]
    page.path(blob(dune), page.lin(0, 3300, 0, HIGH, '#3c9ca8', '#245c90'), '#5c64ac', 6)
    ripples(480, 3480, 110, 110, 12, '#7c68b8', 0.4, 3)
    grass(90, 3560, 90, 220, 22)


def town():
    back = [(1600, 2560), (1590, 2380), (1420, 2190), (1110, 2080), (900, 2010), (640, 2030), (400, 2005), (200, 2050), (-30, 2120), (-330, 2210), (-510, 2390), (-520, 2560)]
    page.stroke(blob(back, False), '#48d0e0', 90, 0.16)
    page.stroke(blob(back, False), FOAM, 26, 0.7)
    page.path(blob(back, False) + 'V2640H1600Z', page.lin(0, 2000, 0, 2500, '#3c9ca8', '#2c7898'), '#9cd8d0', 8)
    square = 'M-520 2640V2500Q-300 2430-30 2430Q200 2440 300 2440Q380 2440 420 2380Q460 2270 640 2256Q860 2250 1110 2300Q1400 2370 1600 2520V2640Z'
    page.path(square, page.lin(0, 2270, 0, 2640, '#7868b4', '#a088bc'), '#3c2c70')
    cobbles = [(x + y // 16 % 2 * 14, y) for x in range(0, WIDE, 28) for y in range(2480, 2630, 16) if dice.random() < 0.4]
    page.path(''.join(disc(*p, 11, 5) for p in cobbles), '#e8c8d0', o=0.3)
    grass(200, 2220, 200, 130, 18)
    quay(2640, 100)
    for x in (240, 600, 715, 930):
        glimmer(x, 2760, 24, 110, '#ffd890')


def headland():
    with page.washed(page.haze, 0.08):
        edge = [(170, 1250), (230, 1340), (380, 1385), (560, 1415), (720, 1420), (850, 1405), (960, 1370), (1110, 1310), (1200, 1210)]
        island(edge, 150, (950, '#4c8cbc', '#3c98a8'), [(1200, 1210), (1190, 1090), (1100, 1000), (900, 940), (300, 1000), (190, 1120), (170, 1250)], [(760, 900)])
        swell(760, 1220, 220, 50)
        grass(680, 1230, 380, 110, 30)
    with page.washed(page.haze, 0.16):
        edge = [(205, 890), (240, 955), (330, 985), (480, 1010), (640, 990), (790, 940), (870, 830)]
        back = [(870, 830), (850, 680), (740, 612), (610, 622), (470, 596), (345, 630), (312, 720), (240, 790), (205, 890)]
        cliff(edge, 150, (570, '#6ca4d0', '#48a0b4'), walk(back, 14), [(250, 400)])
        grass(520, 800, 260, 110, 18)


def sheep(side):
    page.path(disc(8, 0, 32, 7), SHADE, o=0.24)
    with page.at(0, 0, side, 1):
        page.stroke('M-12 0v-14M12 0v-14', INK, 5)
        page.path(puffs(lump(0, -26, 25, 16, 9)), page.lin(0, -44, 0, -8, '#ffffff', '#c4c4ec'), INK, 3)
        page.path(disc(-27, -28, 10, 12) + disc(-17, -36, 7, 4), '#40306c', INK, 2)
        page.path(disc(-30, -30, 2), '#ffffff')


def great_light():
    page.path(poly((0, -192), (450, -267), (450, -142)), page.lin(0, 0, 450, 0, '#fff2b8@0.9', '#fff2b8@0'))
    glow(0, -192, 80, 80, '#ffd070', 0.95)
    page.path(disc(22, 6, 60, 14), SHADE, o=0.25)
    page.path('M-48-8V8Q0 28 48 8V-8Z', page.lin(-48, 0, 48, 0, *STONE[:3]), INK, 3)
    page.path(disc(0, -8, 48, 13), STONE[0], INK, 3)
    with page.at(0, -6):
        lighthouse(False)


def settle():
    peach, mint, butter = ('#ffe0d0', '#f0a0a0', '#985088', '#40184c'), ('#d8fff0', '#78d0c8', '#3870a0', '#14285c'), ('#fff8d0', '#f0c878', '#a06c78', '#48204c')
    lilac = ('#f8e4ff', '#c098e8', '#6848b0', '#281460')
    for x, y, *look in (
        (480, 2425, peach, CORAL, 2), (580, 2440, mint, COBALT, 3, True), (680, 2448, butter, CORAL, 2), (780, 2452, lilac, PLUM, 3),
        (880, 2460, peach, COBALT, 2, True), (980, 2470, mint, CORAL, 3), (1075, 2480, butter, PLUM, 2), (30, 2480, lilac, COBALT, 2, True),
        (128, 2462, butter, CORAL, 2),
    ):  # fmt: skip
        stand(tall_house, x, y, *look)
    stand(clock_tower, 690, 2290, s=0.95)
    stand(house, 545, 2190, COBALT, 1, s=0.8)
    stand(house, 880, 2200, CORAL, -1, s=0.8)
    stand(cargo, 170, 2610)
    stand(cargo, 950, 2600, s=0.9)
    stand(ship, 400, 3040, s=0.98)
    stand(ship, 975, 790, s=0.3)
    stand(boat, 985, 2890, s=0.9)
    stand(boat, 860, 3380)
    stand(wreck, 215, 1900, s=0.92)
    stand(whale, 985, 1935, s=0.8)
    stand(great_light, 440, 690, s=1.95)
    stand(house, 360, 835, COBALT, 1, s=0.66)
    for x, y, side in ((680, 1225, 1), (790, 1200, -1), (870, 1245, 1), (290, 1320, -1)):
        stand(sheep, x, y, side)
    for x, y, s in ((800, 800, 0.7), (770, 880, 0.62), (930, 1090, 0.75), (1010, 1120, 0.85), (1060, 1240, 0.9), (985, 1290, 0.8)):
        stand(tree, x, y, JADE, s=s)
    stand(campfire, 500, 3455)
    for x, y, stripe in ((690, 3690, CORAL), (795, 3680, COBALT), (900, 3700, AMBER)):
        stand(hut, x, y, stripe)
    for x, y, colour in ((585, 3540, CORAL), (400, 3400, AMBER), (120, 3215, CORAL)):
        stand(starfish, x, y, colour)
    for x, y, lean, s in (
        (70, 3400, 1, 1.1), (30, 3560, 1, 1.2), (140, 3660, -1, 1.1), (60, 3770, 1, 1.3), (240, 3780, 1, 1.15), (1050, 3800, 1, 1.2),
        (190, 3270, -1, 0.9), (90, 2250, 1, 0.95), (30, 2300, -1, 0.9), (1030, 2230, -1, 0.9),
    ):  # fmt: skip
        stand(palm, x, y, lean, s=s)
    for x, y in ((240, 2605), (640, 2625), (440, 2612), (425, 3660), (440, 2180), (470, 1215), (900, 1715), (545, 835)):
        stand(lamp, x, y)
    for x, y, s in ((90, 1560, 0.9), (1010, 3230, 1.1), (40, 1960, 0.8), (1020, 1620, 0.7), (90, 1180, 0.6)):
        stand(skerry, x, y, s=s)
    for x, y in ((690, 3380), (100, 2900), (980, 3060)):
        stand(buoy, x, y)
    for x, y, s in ((640, 1900, 1), (690, 1935, 0.8), (120, 2790, 1), (690, 400, 0.8), (640, 440, 0.6)):
        stand(gull, x, y, s=s)
    for x, y in ((245, 1225), (930, 1330)):
        stand(bush, x, y, JADE, s=0.85)
    stand(newel, 752, 618)
    stand(newel, 815, 678)


# Middle, half its width and how high it stands out of the water.
ISLETS = (
    (-640, 1180, 210, 70), (-980, 1880, 260, 90), (1800, 1130, 190, 64), (1960, 1900, 270, 90), (-1900, 1450, 250, 80),
    (-2500, 2300, 290, 96), (2800, 1440, 240, 80), (3450, 2250, 280, 96),
)  # fmt: skip


def islets():
    if view.is_wing:
        for place in ISLETS:
            with farther_out(*place):
                stack(*place)


def beyond():
    """Who lives beside the picture, and who sails there."""
    if not view.is_wing:
        return
    walls = ('#ffe0d0', '#f0a0a0', '#985088', '#40184c'), ('#d8fff0', '#78d0c8', '#3870a0', '#14285c'), ('#f8e4ff', '#c098e8', '#6848b0', '#281460')
    for i, x in enumerate((-68, -162, -262, -356, 1172, 1268, 1362, 1460)):
        stand(tall_house, x, 2486 + 12 * (i % 4), walls[i % 3], (CORAL, COBALT, PLUM)[i * 2 % 3], 2 + i % 2, i % 3 == 1)
    for x in (MOLES[0] + 60, MOLES[1] - 60):
        stand(lighthouse, x, 2622, False, s=0.8)
    for i, (x, y, rx, _) in enumerate(ISLETS):
        if i % 3 == 0:
            stand(house, x - 20, y - 10, COBALT if i else CORAL, 1, s=0.8)
            trees = (palm, -1, -0.62, 0.1), (palm, 1, 0.5, -0.14), (palm, 1, 0.66, 0.12)
        elif i % 3 == 1:
            trees = (tree, JADE, -0.5, -0.1), (tree, JADE, -0.2, -0.25), (tree, JADE, -0.66, 0.14), (palm, 1, 0.55, 0.05)
            stand(sheep, x + 40, y + 30, 1)
            stand(sheep, x - 30, y + 66, -1)
        else:
            stand(lighthouse, x + 30, y + 10, s=0.8)
            trees = (palm, -1, -0.5, 0.16), (bush, JADE, 0.55, 0.2), (bush, JADE, -0.2, 0.3)
        for kind, look, dx, dy in trees:
            stand(kind, x + dx * rx, y + dy * rx, look, s=0.85)
    for x, y, s in ((-930, 2520, 0.7), (2060, 3130, 0.95), (-1160, 900, 0.36), (2250, 840, 0.34), (-2300, 2900, 0.9), (3150, 1850, 0.6)):
        stand(ship, x, y, s=s)
    for x, y in ((-420, 1600), (1480, 1560), (-700, 2300), (1830, 2440), (-1420, 2420), (2460, 2330), (1620, 3200), (-300, 2960)):
        stand(boat, x, y, s=0.9)
    for x, y, s in ((-280, 1330, 0.8), (1420, 1000, 0.6), (-1300, 1300, 0.8), (2350, 1620, 0.9), (1330, 3330, 1), (2500, 3200, 1)):
        stand(skerry, x, y, s=s)
    for x, y, stripe in ((1700, 3690, COBALT), (1800, 3700, CORAL), (-620, 3330, AMBER), (-720, 3340, COBALT)):
        stand(hut, x, y, stripe)
    CLEARINGS[:] = (2600, 3370, 1900, 190), (1750, 3690, 200, 70), (-670, 3330, 160, 90), (-700, 3170, 3000, 150)
    wilds((3500, 60, (palm, 1), (tree, JADE), (palm, -1)), (3740, 60, (palm, -1), (palm, 1), (tree, JADE)))


LUMINOUS += [great_light, gull]


def land():
    begin(LEVELS, BENDS, CHALK, '#9cc4f0')
    night()
    sea()
    islets()
    headland()
    stack(815, 1690, 128, 84)
    stack(490, 1795, 132, 84)
    town()
    beach()
    road(stretch((540, 3900), (470, 3244)))
    road(stretch((820, 2630), (375, 2045)))
    road(stretch((830, 1410), (780, 640)))
    planks([(440, 3256), *stretch(LEVELS[4], (820, 2745))], 34)
    road(stretch((460, 1850), (570, 1772)))
    road(stretch((730, 1712), (825, 1650)))
    planks([(366, 2066), (412, 1960), (468, 1828)], above=40)
    planks([(560, 1775), (650, 1752), (756, 1703)], above=84)
    planks([(826, 1655), (830, 1600), (830, 1530)], above=20)
    sky_road(SKY_ROAD)
    for x, top, bottom in ((820, 2636, 2766), (830, 1410, 1566), (320, 988, 1150)):
        stairs(x, top, bottom)
    fence([(480, 985), (600, 978), (720, 945)])
    fence([(400, 1368), (520, 1392), (660, 1400)])
    flowers(590, 1225, 50, 16, '#ffffff')
    flowers(490, 780, 44, 20, '#ffe488', 9)
    flowers(150, 2330, 50, 24, '#ffd0ec')
    settle()
    beyond()
    dusk()
    raise_all()
    fireflies(500, 3400, 40, 60, 7)
    fireflies(240, 1760, 130, 90, 9, '#7cffe0')
    veil()
    cloud_bank(0)
    cloud_bank(HIGH)
    return page.text()
