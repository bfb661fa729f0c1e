"""The first land: from the meadow through the lantern village, over the mere and past the crystal cave to the castle.

Its story is the water: it rises in the cave, falls into the mere, and leaves past the mill.
"""
from .kit import *

LEVELS = [
    (565, 3690), (750, 3590), (765, 3275), (585, 3215), (430, 3090),
    (525, 2925), (720, 2845), (848, 2690), (838, 2498), (560, 2368),
    (268, 2352), (245, 2195), (315, 2020), (365, 1595), (725, 1535),
    (825, 1388), (760, 1040), (570, 1026), (385, 970), (495, 688),
]  # fmt: skip

BENDS = {
    0: [(540, 3900), (540, 3800)],
    2: [(790, 3500), (790, 3360)],
    9: [(752, 2414)],
    10: [(385, 2410)],
    13: [(330, 1930), (330, 1690)],
    14: [(470, 1552), (620, 1552)],
    16: [(830, 1290), (830, 1110)],
    19: [(350, 890), (350, 770), (385, 712)],
    20: [(620, 690), (730, 665), (780, 628)],
}
SKY_ROAD = [(778, 632), (850, 545), (885, 420), (830, 285), (700, 180), (580, 95), (543, 20), (540, -50)]
HARD_LEVELS = (590, 2020)  # where their ghosts haunt: clear of the figure on the bridge, who opens them
CLOUDS = [(130, 1800), (960, 560)]


# From the bottom up


def meadow():
    ground(view.span(3300, HIGH - 3300), 3400, HIGH, '#2a7894', '#244c8c')
    swell(520, 3600, 220, 70)
    swell(760, 3730, 150, 50)
    pool([(150, 3490), (260, 3462), (345, 3490), (335, 3550), (260, 3592), (160, 3610), (-40, 3660), (-210, 3690), (-300, 3640), (-180, 3600), (-60, 3590), (90, 3550)], '#4a70dc')
    ripples(220, 3552, 70, 20, 5)
    lilies(140, 3566, 3)
    grass(600, 3660, 330, 120, 30)


def village():
    edge = [(-30, 3290), (110, 3345), (260, 3350), (400, 3385), (560, 3400), (690, 3362), (860, 3360), (980, 3400), (1110, 3380)]
    cliff(edge, 112, (1900, '#3c9ca8', '#2c7898'), [(1110, 1700), (-30, 1700)], [(200, 320), (720, 860)])
    for x, y, rx, ry in ((560, 3300, 190, 50), (930, 2620, 170, 110), (170, 2130, 200, 130), (420, 2880, 130, 70)):
        swell(x, y, rx, ry)
    grass(560, 3100, 520, 240, 50)
    grass(900, 2650, 170, 170, 16)
    grass(190, 2200, 180, 200, 20)
    paving([(590, 3190), (605, 3095), (700, 3040), (850, 3020), (960, 3090), (965, 3180), (860, 3222), (720, 3240)])
    lane([(365, 2942), (385, 2965), (425, 2985)])
    lane([(422, 2800), (450, 2850), (490, 2885)])


def cliff_in_water(x):
    page.path(box(x, 1880, 46, dice.uniform(150, 210)), page.lin(0, 1940, 0, 2070, '#8c5cbc@0.7', '#8c5cbc@0'))


def mere():
    brook([(250, 2690), (215, 2830), (175, 2960), (215, 3090), (255, 3220), (260, 3362)], 54)
    shore = [
        (480, 1880), (700, 1800), (1140, 1800), (1500, 1820), (1720, 1950), (1660, 2110), (1420, 2210), (1200, 2290),
        (1040, 2345), (880, 2345), (770, 2385), (760, 2490),
        (768, 2600), (680, 2700), (480, 2745), (300, 2730), (120, 2740), (-70, 2738), (-280, 2752),
        (-430, 2670), (-330, 2580), (-160, 2560), (-60, 2520), (110, 2490),
        (260, 2515), (365, 2490), (385, 2380), (385, 2250), (440, 2130), (450, 1990),
    ]  # fmt: skip
    pool(shore, page.lin(0, 1900, 0, 2760, '#34389c', (0.25, '#4868d8'), (0.6, WATER), (0.85, '#7c68d8'), '#b478d4'))
    outflow = page.lin(0, 2700, 0, 2800, '#a874d4@0', (0.15, '#a874d4'), (0.7, '#5c84e4'), '#4c88e4@0')
    page.path('M180 2700H310Q262 2745 250 2800H196Q214 2745 180 2700Z', outflow)
    page.stroke('M170 2740Q208 2738 195 2792M310 2731Q264 2730 252 2798', '#a8ecfc', 7)
    for x in range(470, WIDE, 64):
        cliff_in_water(x)
    with farther_out('mere'):
        for x in range(1110, 1680, 64):
            cliff_in_water(x)
    glow(600, 2180, 220, 150, '#8ce8ff', 0.4)
    glow(330, 2640, 300, 90, '#ffb8d0', 0.5)
    reflection(lighthouse, 850, 2200, False, squash=0.52)
    reflection(bridge_wall, 562, 2522)
    ripples(850, 2270, 50, 60, 9, WATER, 0.8)
    ripples(562, 2570, 150, 36, 12, '#6060d4', 0.8)
    glimmer(620, 2030, 50, 170, '#c8f4ff')
    for x in (400, 700):
        glimmer(x, 2545, 18, 80, '#ffe0a0')
    ripples(760, 2140, 300, 150, 20, o=0.35)
    ripples(330, 2630, 300, 70, 16, '#ffe4f0', 0.5)
    islet(850, 2165)
    lilies(488, 2190, 4)
    lilies(110, 2570, 5)
    jetty(420, 2778, 96)


def highlands():
    edge = [(-30, 1760), (90, 1745), (220, 1695), (400, 1685), (520, 1715), (700, 1720), (820, 1690), (930, 1640), (1110, 1660)]
    cliff(edge, 235, (1300, '#5468bc', '#4c98b4'), [(1110, 1050), (-30, 1050)], [(260, 400), (550, 690), (760, 940)])
    swell(300, 1520, 200, 70)
    swell(830, 1600, 150, 44)
    grass(540, 1550, 520, 110, 44)
    with page.washed(HAZE, 0.12):
        edge = [(-30, 1090), (120, 1140), (300, 1165), (500, 1160), (680, 1150), (780, 1112), (900, 1105), (1000, 1140), (1110, 1170)]
        back = walk([(1110, 900), (980, 830), (820, 752), (220, 752), (90, 815), (-30, 880)], 30)
        cliff(edge, 185, (750, '#b890dc', '#6c8ccc'), back, [(360, 690), (760, 900)])
        swell(560, 1090, 260, 36)
        grass(560, 1020, 480, 90, 26)
    with page.washed(HAZE, 0.22):
        edge = [(190, 660), (222, 728), (295, 765), (420, 775), (560, 790), (700, 765), (795, 722), (838, 655)]
        back = walk([(838, 655), (800, 575), (660, 530), (380, 530), (235, 580), (190, 660)], 12)
        cliff(edge, 122, (540, '#b088d8', '#8c94dc'), back, [(150, 420), (640, 860)])


def settle():
    """Houses, lamps and everything else that is put down by hand."""
    for x, y, roof, facing in (
        (685, 3078, CORAL, 1), (850, 3030, COBALT, -1), (960, 3180, PLUM, -1), (345, 2925, COBALT, 1),
        (345, 3320, AMBER, -1), (990, 2895, CORAL, -1),
    ):  # fmt: skip
        stand(house, x, y, roof, facing, s=0.86)
    stand(mill_wheel, 262, 3292)
    stand(fountain, 790, 3150)
    stand(garland, 135, 3062, 175, -12)
    for x, y in ((500, 2680), (570, 2648), (632, 2668)):
        stand(floating_lantern, x, y)
    stand(windmill, 405, 3738, s=0.92)
    stand(lighthouse, 850, 2146)
    stand(tree, 250, 640, BLOSSOM, s=0.8)
    stand(tree, 735, 575, BLOSSOM, s=0.72)
    stand(boat, 270, 2640)
    stand(cave, 520, 1362)
    stand(castle, 495, 604)
    stand(newel, 748, 612)
    stand(newel, 815, 668)
    for x, y in (
        (625, 3575), (690, 3772), (745, 2735), (362, 2190), (690, 962), (875, 3270),
        (560, 3125), (925, 2440), (250, 1640),
    ):
        stand(lamp, x, y)
    for x, y, ramp, s in (
        (318, 1420, ROSE, 1.25), (690, 1420, AQUA, 0.8), (245, 1436, AQUA, 0.7), (385, 1446, AQUA, 0.55),
        (775, 905, AQUA, 0.6), (645, 1446, ROSE, 0.5),
    ):  # fmt: skip
        stand(crystals, x, y, ramp, s=s)
    for x, y in ((130, 3515), (150, 2492), (405, 2230), (1000, 2362)):
        stand(reeds, x, y)
    for x, y, s in ((455, 1985, 1.2), (435, 2030, 0.8), (552, 1728, 1), (684, 1730, 1.05), (210, 3368, 0.7)):
        stand(boulder, x, y, s=s)
    for x, y, ramp in (
        (680, 3520, JADE), (545, 3540, JADE), (345, 3760, BLOSSOM), (220, 1975, JADE),
        (160, 2440, BLOSSOM), (935, 1320, FROST), (268, 712, BLOSSOM),
    ):  # fmt: skip
        stand(bush, x, y, ramp)


def plant():
    for kind, ramp, *place in (
        (fir, FIR, 90, 3780, 160, 60, 8), (tree, BLOSSOM, 960, 3690, 130, 100, 8),
        (tree, JADE, 50, 3205, 100, 95, 7), (tree, BLOSSOM, 50, 2915, 70, 60, 5), (tree, AMBER, 1020, 3335, 70, 36, 3),
        (tree, BLOSSOM, 70, 2340, 90, 100, 7), (fir, FIR, 70, 2110, 110, 70, 6), (fir, FIR, 1030, 2530, 90, 110, 7),
        (fir, FIR, 100, 1590, 140, 110, 11), (fir, FIR, 1010, 1560, 90, 60, 5),
        (fir, FROST, 100, 980, 160, 120, 15), (fir, FROST, 990, 980, 120, 110, 11),
        (tree, JADE, 1050, 3060, 40, 60, 2), (tree, JADE, 1040, 2740, 60, 40, 3),
    ):  # fmt: skip
        grove(kind, ramp, *place)
    fence([(500, 2800), (590, 2782), (680, 2748)])
    fence([(450, 3368), (550, 3382), (680, 3350)])
    for x, y, colour in (
        (790, 3735, '#ffe488'), (340, 3160, '#ffd0ec'), (260, 1085, '#ffffff'), (930, 2640, '#ffe488'),
        (850, 1610, '#ffd0ec'), (470, 1650, '#ffffff'),
    ):  # fmt: skip
        flowers(x, y, 56, 24, colour)


def beyond():
    """What grows beside the picture, and who lives there."""
    CLEARINGS[:] = (
        (1400, 2010, 400, 260), (-200, 2650, 290, 130), (-150, 3645, 190, 80),
        (-760, 2960, 330, 120), (1790, 2840, 360, 130), (-2050, 2440, 260, 120), (2960, 3010, 280, 120),
    )  # fmt: skip
    wilds(
        (1000, 60, (fir, FROST)),
        (1440, 80, (fir, FIR), (fir, FROST)),
        (1590, 60, (fir, FIR)),
        (2060, 90, (fir, FIR), (tree, BLOSSOM)),
        (2330, 90, (tree, JADE), (fir, FIR), (tree, BLOSSOM)),
        (2640, 80, (tree, BLOSSOM), (tree, JADE)),
        (2900, 90, (fir, FIR), (tree, JADE)),
        (3150, 80, (tree, BLOSSOM), (tree, AMBER), (tree, JADE)),
        (3560, 80, (tree, JADE), (fir, FIR)),
        (3740, 70, (fir, FIR), (tree, BLOSSOM)),
    )
    for x, y, roof, facing in (
        (-880, 2940, PLUM, 1), (-700, 2920, CORAL, -1), (-600, 3020, COBALT, -1), (1680, 2850, COBALT, 1), (1860, 2810, AMBER, 1),
        (1980, 2890, CORAL, -1), (-2110, 2430, CORAL, 1), (-1960, 2470, PLUM, -1), (2900, 3000, COBALT, 1), (3060, 3020, CORAL, -1),
    ):  # fmt: skip
        stand(house, x, y, roof, facing, s=0.86)
    for x, y in ((-790, 3010), (1770, 2900), (-2030, 2510), (2980, 3060)):
        stand(lamp, x, y)
    stand(boat, 1460, 2060)


def land():
    begin(LEVELS, BENDS)
    sky()
    mountains([(x, 430 + 130 * k, 250 + 50 * k) for x, k in range_beside('far', step=250, reach=300)], 820, '#8c50b4')
    mountains([(70, 470, 260), (330, 520, 240), (760, 500, 240), (1010, 440, 280)], 820, '#8c50b4')
    mountains([(x, 550 + 110 * k, 190 + 50 * k) for x, k in range_beside('near', step=290, reach=250)], 930, '#6444ac')
    mountains([(-10, 590, 220), (160, 620, 200), (940, 600, 220), (1100, 560, 200)], 930, '#6444ac')
    for x, k in range_beside('clouds', step=430, reach=340):
        cloud(x, 800 + 40 * k, 190 + 90 * k, 60 + 20 * k)
    cloud(70, 790, 230, 70)
    cloud(1000, 790, 240, 74)
    glow(495, 420, 380, 330, '#ffd8b0', 0.5)
    meadow()
    village()
    mere()
    highlands()
    brook([(520, 1375), (525, 1450), (548, 1550), (600, 1640), (618, 1722)], 62)
    page.stroke(blob([(700, 1985), (790, 1972), (860, 1948), (940, 1912), (1020, 1912), (1090, 1926)], False), '#b8f4ff', 4, 0.5)
    waterfall(618, 1728, 245, 92)
    waterfall(260, 3366, 125, 62)
    plant()
    beyond()
    road()
    verge()
    sky_road(SKY_ROAD)
    for x, top, bottom in ((790, 3368, 3500), (330, 1690, 1940), (830, 1112, 1306), (350, 775, 900)):
        stairs(x, top, bottom)
    bridge(562, 2520)
    footbridge(546, 1552)
    settle()
    dusk()
    raise_all()
    for x, y, rx in ((60, 1340, 330), (1040, 1360, 260), (130, 900, 260), (940, 900, 260)):
        glow(x, y, rx, 70, '#f8dcf8', 0.5)
    cloud(30, 1350, 170, 52, 0.85)
    cloud(1070, 1375, 150, 50, 0.85)
    fireflies(200, 3620, 200, 140, 12)
    fireflies(900, 3600, 160, 120, 9)
    fireflies(960, 2600, 100, 160, 8)
    fireflies(520, 1330, 260, 110, 14, '#b8f8ff')
    veil()
    cloud_bank(0)
    cloud_bank(HIGH)
    return page.text()
