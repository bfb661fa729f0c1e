"""The third land: from the frozen pond through the winter village, over the gorge and up to the observatory.

Its story is the climb from fire to starlight: warm and crowded below, ice and silence above, and the aurora over all.
"""
from .kit import *

LEVELS = [
    (570, 3690), (760, 3590), (800, 3410), (700, 3120), (500, 3085),
    (315, 2990), (270, 2800), (420, 2670), (620, 2630), (790, 2520),
    (740, 2130), (540, 2085), (300, 2010), (270, 1830), (400, 1440),
    (600, 1400), (770, 1290), (690, 945), (490, 905), (590, 730),
]  # fmt: skip
BENDS = {
    0: [(540, 3900), (540, 3800)],
    3: [(800, 3330), (800, 3200), (775, 3145)],
    10: [(820, 2420), (820, 2210), (800, 2155)],
    11: [(680, 2115)],
    12: [(385, 2055)],
    14: [(300, 1730), (300, 1520), (330, 1462)],
    17: [(800, 1190), (800, 1020), (770, 965)],
    19: [(450, 835), (500, 765)],
    20: [(690, 700), (780, 650)],
}
SKY_ROAD = [(778, 652), (860, 560), (895, 430), (835, 290), (700, 180), (580, 95), (543, 20), (540, -50)]
HARD_LEVELS = (770, 1790)
CLOUDS = [(70, 1130), (1010, 1590)]

SLATE = ('#b8c8f8', '#5c68bc', '#2a2c78', '#161448')
SPRUCE = ('#48b8b0', '#1c7488', '#143c6c', '#0c1c48')
ICE = ('#ffffff', '#a0ecff', '#48a0ec', '#20489c')
SNOW, SNOW_SHADE = '#f4f8ff', '#a8b4ec'
TRODDEN = ('#8c74b4', '#d8b8d0', '#d4a8b8', '#d0a0a8')


# The sky


def aurora(course, height, low, high, strength):
    """A curtain of light: bright along its hem, and fading upwards in rays. Each ray lies on its neighbours, so that none
    has an edge to be seen; the odd 0.4 makes up for what rounding takes there."""
    deep = 8
    hem = walk(course, 9)
    rays = [(*a, *b) for a, b in zip(hem, hem[deep:])]
    fill = page.lin(0, 12, 0, -100, f'{low}@0', (0.1, '#e0fff0@0.3'), (0.22, f'{low}@0.2'), (0.6, f'{high}@0.065'), f'{high}@0')
    for i, (ax, ay, bx, by) in enumerate(rays):
        tall = height * (0.8 + 0.25 * math.sin(i * 0.42) * math.sin(i * 0.23) + 0.15 * math.sin(i * 0.11))
        fade = min(1, i / 10, (len(rays) - i) / 10) * strength
        if fade > 0.01:
            page.path(f'M0 12H{bx - ax + 0.4:.1f}V-100H0Z', fill, o=fade, t=f'matrix(1 {(by - ay) / (bx - ax):.2f} 0 {tall / 100:.2f} {ax:.1f} {ay:.0f})')


def night():
    page.path(view.span(0, 1300), page.lin(0, 0, 0, 900, '#0c0c3c', (0.45, '#142868'), (0.75, '#1c5c8c'), '#58b0b8'))
    stars(110, 620, ((120, 150, 13), (980, 130, 11), (700, 330, 9), (270, 480, 8)))
    glow(540, 430, 700, 300, '#40f0b0', 0.3)
    aurora([(330, 190), (520, 230), (720, 190), (900, 250), (1160, 190), (1480, 260), (1860, 180), (2200, 230)], 220, '#68c8ff', '#e060f0', 0.7)
    west = [(-3000, 380), (-2600, 300), (-2200, 390), (-1800, 320), (-1400, 400), (-1000, 310), (-640, 390), (-300, 300)]
    east = [(1170, 380), (1500, 300), (1900, 400), (2300, 310), (2700, 390), (3100, 300), (3500, 380), (4100, 310)]
    aurora([*west, (-90, 290), (90, 380), (260, 310), (420, 300), (620, 370), (820, 340), (980, 420), *east], 330, '#40f8a8', '#9060f8', 0.95)


def summit(x, y, w, base, veil):
    """A peak of dark rock under a ragged cap of snow. Its left side is lit, and its foot is lost in mist."""
    reseed(x, y)
    h = base - y

    def at(*points):
        return [(x + w * a, y + h * b) for a, b in points]

    left = at((-1, 1), (-0.7, 0.62), (-0.56, 0.56), (-0.4, 0.33), (-0.3, 0.3), (-0.13, 0.09), (0, 0))
    right = at((0.1, 0.1), (0.2, 0.14), (0.36, 0.36), (0.48, 0.38), (0.66, 0.62), (1, 1))
    ridge = at((0.05, 0.14), (-0.04, 0.26), (0.09, 0.42), (0.02, 0.62), (0.16, 1))
    lit_hem = at((0.04, 0.58), (-0.08, 0.44), (-0.17, 0.66), (-0.24, 0.46), (-0.4, 0.64), (-0.4, 0.47))
    dark_hem = at((0.52, 0.54), (0.38, 0.47), (0.38, 0.62), (0.23, 0.44), (0.19, 0.6))
    with page.washed('#2860c8', veil):
        page.path(poly(*left, *right), page.lin(0, y, 0, base, '#28307c', (0.65, '#303c94'), '#88a8e0'), SLATE[3], 3)
        page.path(poly(*left, *ridge), page.lin(0, y, 0, base, '#5870c4', (0.65, '#5870c4'), '#a8c4f0'))
        page.path(poly(left[-1], *right[:4], *dark_hem, *ridge[2::-1]), page.lin(0, y, 0, y + h * 0.6, '#90a4f0', '#6874d4'))
        page.path(poly(*left[2:], *ridge[:3], *lit_hem), page.lin(0, y, 0, y + h * 0.65, '#c8fcf0', (0.35, '#dcecff'), '#a0c0f8'))
        page.path(poly(*at((-0.13, 0.12), (-0.11, 0.3), (-0.2, 0.4), (-0.17, 0.27))) + poly(*at((-0.3, 0.32), (-0.29, 0.43), (-0.35, 0.5))), '#98b0ec')


def mist():
    """Between the two rows of mountains, where the picture shows none of it."""
    if view.is_wing:
        page.path(view.span(820, 520), page.lin(0, 820, 0, 1340, '#6c94dc@0', (0.28, '#6c94dc'), '#6c94dc'))


# Snow and ice


def icicles(x, y, length):
    d = ''.join(f'M{x + dx - 9:.0f} {y + 14:.0f}l9 {length * part:.0f} 9 {-length * part:.0f}Z' for dx, part in ((-12, 0.6), (22, 0.75), (5, 1)))
    page.path(d, page.lin(0, round(y, -1), 0, round(y, -1) + 110, *ICE[:3]), ICE[3], 2)


def drift(x, y, rx):
    page.path(f'M{x - rx} {y}Q{x - rx * 0.2:.0f} {y - rx * 0.42:.0f} {x + rx} {y}Q{x} {y + rx * 0.12:.0f} {x - rx} {y}Z', page.lin(0, y - rx * 0.2, 0, y + 8, '#ffffff@0.8', '#ffffff@0'))


def spruce(ramp):
    page.path(disc(22, 0, 44, 12), '#3838a0', o=0.26)
    page.path(box(-6, -14, 12, 17), '#583860', ramp[3], 3)
    for y, w, h in ((-10, 47, 62), (-48, 37, 56), (-86, 26, 58)):
        page.path(f'M0 {y - h}L{w} {y - 4}Q0 {y + 12} {-w} {y - 4}Z', page.lin(-40, 0, 40, 0, *ramp[:3]), ramp[3])
        a, low = w * 0.76, y - h * 0.26
        cap = f'M0 {y - h}L{a:.0f} {low:.0f}q{-a * 0.3:.0f} 10 {-a * 0.62:.0f} -3q{-a * 0.4:.0f} 15 {-a * 0.76:.0f} 0q{-a * 0.3:.0f} 12 {-a * 0.62:.0f} 3Z'
        page.path(cap, page.lin(-24, 0, 28, 0, '#ffffff', (0.45, SNOW), SNOW_SHADE))


def pond():
    shore = [(110, 3470), (260, 3420), (450, 3430), (600, 3475), (570, 3560), (420, 3630), (230, 3640), (100, 3570)]
    page.stroke(blob(shore), SNOW, 40)
    page.path(blob(shore), page.lin(200, 3420, 480, 3650, '#4c84dc', (0.5, '#78d4f0'), '#b8f8f0'), ICE[3], 4)
    page.path('M230 3440h60l-110 176-44-24ZM320 3430h24l-120 200h-22Z', '#ffffff', o=0.25)
    page.stroke('M300 3560c40-70 130-90 150-50s-70 60-90 20 90-70 180-36', '#ffffff', 3, 0.75)


def frozen_fall(x, top, height, width):
    """A sheet that widens to its foot, with tiers of icicles before it."""
    w = width / 2
    glow(x, top + height * 0.6, width * 1.3, height * 0.8, ICE[1], 0.5)
    reseed(x, top)
    with page.at(x, top):
        sheet = f'M{-w * 0.6:.0f} -26Q{-w} -4 {-w} 40Q{-w * 0.9:.0f} {height * 0.7:.0f} {-w * 1.35:.0f} {height}H{w * 1.35:.0f}Q{w * 0.9:.0f} {height * 0.7:.0f} {w} 40Q{w} -4 {w * 0.6:.0f} -26'
        page.path(sheet, page.lin(0, -26, 0, height, '#68c4f0', (0.12, '#e0fcff'), (0.45, '#58a8ec'), '#a8ecfc'), ICE[3], 3)
        page.stroke(''.join(f'M{k * w:.0f} 40Q{k * w * 0.9:.0f} {height * 0.7:.0f} {k * w * 1.3:.0f} {height}' for k in (-0.7, -0.2, 0.25, 0.7)), '#ffffff', 5, 0.55)
        for start, reach in ((height * 0.42, 0.36), (16, 0.42)):
            teeth = [(-w + width * i / 10, start + (height * reach * dice.uniform(0.45, 1) if i % 2 else dice.uniform(4, 24))) for i in range(11)]
            page.path(line(*teeth), page.lin(0, start - 10, 0, start + height * reach, '#ffffff@0', (0.2, '#ffffff'), ICE[1]), ICE[2], 3)
        page.path(puffs(lump(0, height + 10, w * 1.55, 20, 11)), page.lin(0, height - 20, 0, height + 34, '#ffffff', ICE[1]), ICE[3], 3)
        page.path(spark(-w * 0.5, 30, 14) + spark(w * 0.55, height * 0.6, 11), '#ffffff')


def cave(x, y):
    glow(x, y - 24, 110, 80, ICE[1], 0.6)
    page.path(arch(x, y, 104, 66), page.lin(0, y - 66, 0, y, '#100c40', ICE[3]), ICE[1], 6)


def ice_river(course, width):
    d = blob(course, False)
    for colour, extra in ((SNOW, 30), (ICE[3], 8), ('#68c4f0', 0)):
        page.stroke(d, colour, width + extra)
    page.stroke(d, '#b0f0fc', width * 0.45, 0.8)
    page.stroke(''.join(line(within(x - 12, y, width * 0.2, 8)) + 'l12 8 14-10' for x, y in walk(course, 52)), '#ffffff', 3, 0.8)


def hot_spring(x, y):
    glow(x, y, 190, 110, '#50f0d8', 0.55)
    page.path(disc(x, y, 112, 50), page.rad(x, y, 110, '#c8fff0', '#38d0d0', '#2080c0'), SLATE[3])
    for i in range(13):
        a = math.tau * i / 13
        stand(snowy_stone, round(x + 118 * math.cos(a)), round(y + 8 + 54 * math.sin(a)), s=round(dice.uniform(0.7, 1), 2))
    stand(steam, x, y + 70)


def steam():
    for x, y in ((-40, -80), (6, -96), (48, -76)):
        page.stroke(f'M{x} {y}c-22-26 22-40 0-66s14-36 4-52', '#ffffff', 13, 0.4)


def snowy_stone():
    boulder()
    page.path('M-26-19L-8-35 15-32 27-14Q16-8 8-17Q-8-6-26-19Z', SNOW, SLATE[3], 2)


# The village


def chalet(shutters):
    page.path('M-70 2H100L140-26H40Z', '#3838a0', o=0.26)
    glow(0, 16, 150, 60, '#ffb860', 0.85)
    page.path('M62 0L100-20V-84L62-66Z', WOOD[2], WOOD[3])
    page.path('M-62 0V-70L0-132 62-70V0Z', page.lin(-60, -110, 50, 0, WOOD[0], WOOD[1]), WOOD[3])
    page.stroke('M-60-14H60M-60-30H60M-60-46H60M-48-82H48M-32-98H32', WOOD[2], 3, 0.55)
    page.path(arch(0, 0, 26, 42), shutters[1], WOOD[3], 3)
    for x, y in ((-38, -16), (38, -16), (0, -76)):
        page.path(box(x - 16, y - 22, 32, 22), shutters[2])
        window(x, y, 18, 26)
    page.stroke('M-56-58H56', WOOD[2], 6, under=WOOD[3])
    page.path('M0-150L44-166Q84-120 122-86Q104-62 78-58Z', page.lin(10, -160, 110, -60, '#dce4fc', SNOW_SHADE), SLATE[3])
    page.path('M52-128v-42h20v58Z', STONE[2], SLATE[3], 3)
    page.path(disc(62, -172, 14, 7), SNOW, SLATE[3], 3)
    page.stroke('M-76-62L0-138 76-62', WOOD[2], 10, under=WOOD[3])
    page.stroke('M-78-70Q-36-108 0-148Q36-108 78-70', SNOW, 14, under=SLATE[3])
    page.path(disc(66, -194, 8) + disc(76, -212, 11) + disc(94, -228, 14, 11), '#ffffff', o=0.45)


def festive_tree():
    glow(0, -60, 130, 120, '#ffc060', 0.6)
    spruce(JADE)
    page.stroke('M-20-98Q0-84 22-100M-30-62Q0-44 33-64M-40-24Q0-2 42-26', GOLD[1], 2)
    for i, (x, y) in enumerate(((-14, -94), (12, -93), (-22, -56), (2, -52), (25, -58), (-30, -18), (-8, -12), (16, -14), (34, -21))):
        glow(x, y, 11, 11, '#ffe080', 0.9)
        page.path(disc(x, y, 4), (CORAL[1], '#ffe45c', ROSE[1])[i % 3], INK, 1)
    glow(0, -148, 36, 36, '#fff0a0', 0.95)
    page.path(spark(0, -148, 17), '#fff8c0', GOLD[2], 2)


def snowman():
    page.path(disc(16, 0, 38, 10), '#3838a0', o=0.26)
    page.stroke('M-20-50L-48-68M20-50L46-72', WOOD[3], 4)
    for y, r in ((-24, 28), (-66, 20)):
        page.path(disc(0, y, r), page.lin(-r, y - r, r, y + r, '#ffffff', (0.5, SNOW), SNOW_SHADE), SLATE[3], 3)
    page.stroke('M-16-49Q0-42 16-49l4 20', CORAL[1], 6, under=CORAL[3])
    page.path('M-22-80H22V-85H13V-106H-13V-85H-22Z' + disc(-7, -70, 2) + disc(6, -70, 2) + disc(-2, -28, 3) + disc(-2, -15, 3), INK)
    page.path('M-1-66L-20-61-1-59Z', AMBER[1])


def penguin(tilt):
    page.path(disc(4, 0, 22, 6), '#2048a0', o=0.35)
    t = f'rotate({tilt})'
    page.path('M-14-34L-32-22-15-20ZM14-34L32-40 16-22Z', INK, INK, 3, t=t)
    page.path(disc(0, -27, 17, 26), '#2c2c6c', INK, 3, t=t)
    page.path(disc(0, -19, 11, 16) + disc(-5, -41, 4) + disc(5, -41, 4), '#ffffff', t=t)
    page.path(disc(-5, -41, 2) + disc(5, -41, 2), INK, t=t)
    page.path('M-4-37H4L0-31Z' + disc(-8, -1, 7, 3) + disc(8, -1, 7, 3), AMBER[1], t=t)


def sleigh():
    page.path(disc(10, 2, 62, 10), '#3838a0', o=0.26)
    page.stroke('M52 0H-40Q-64 0-60-20M-26 0v-14M30 0v-14', GOLD[1], 4, under=GOLD[3])
    page.path(box(-12, -62, 30, 30), JADE[1], JADE[3], 3)
    page.stroke('M3-62v28', GOLD[0], 4)
    page.path('M-46-48Q-28-48-22-34H16Q24-66 52-66Q54-14 32-14H-24Q-44-16-46-48Z', page.lin(-30, -60, 30, -10, *CORAL[:3]), CORAL[3], 3)


def deer():
    page.path(disc(10, 0, 40, 8), '#3838a0', o=0.26)
    page.stroke('M-20 0v-34M-10 1v-34M18 0v-34M27 1v-34', WOOD[2], 4, under=WOOD[3])
    page.stroke('M-30-86l-8-22m4 11l-13-3M-24-86l8-24m-4 12l13-5', '#fff0d8', 3, under=WOOD[3])
    page.path('M-46-70Q-38-90-22-84L-14-58H22Q38-54 32-32Q0-22-22-32L-30-64Z', page.lin(0, -84, 0, -26, *WOOD[:3]), WOOD[3], 3)
    page.path(disc(-33, -76, 2), INK)


# The heights


def gondola(colour):
    page.stroke('M0 0V28', INK, 5)
    glow(0, 54, 64, 54, LAMP, 0.7)
    page.path('M-22 26H22Q32 28 32 52V72Q32 82 22 82H-22Q-32 82-32 72V52Q-32 28-22 26Z', page.lin(-30, 26, 30, 82, *colour[:3]), colour[3], 4)
    page.path(box(-24, 38, 21, 20) + box(3, 38, 21, 20), '#ffe45c', colour[3], 2)
    page.stroke('M-20 26H20', SNOW, 7)
    page.path(disc(0, 0, 6), GOLD[1], INK, 3)


def pylon():
    page.path(disc(14, 0, 34, 8), '#3838a0', o=0.26)
    page.stroke('M-20 0L0-150 20 0M-15-38H15L-10-76H10M-20-150H20', CORAL[1], 5, under=CORAL[3])


def cable_way(low, high):
    (ax, ay), (bx, by) = (low[0], low[1] - 150), (high[0], high[1] - 135)
    page.stroke(f'M{ax} {ay}Q{(ax + bx) / 2:.0f} {(ay + by) / 2 + 60:.0f} {bx} {by}', INK, 4)
    for k, colour in ((0.3, CORAL), (0.72, AMBER)):
        with page.at(ax + (bx - ax) * k, ay + (by - ay) * k + 120 * k * (1 - k), 1 - 0.2 * k):
            gondola(colour)


def observatory():
    page.path('M-150 4L-90 30H190L220-16Z', '#3838a0', o=0.24)
    tower(-142, -6, 60, 130, COBALT, flag=True)
    tower(142, -6, 56, 104, COBALT)
    page.path('M-116 0V-150H116V0Q0 36-116 0Z', page.lin(-116, 0, 116, 0, '#f4dce4', (0.22, STONE[0]), (0.6, STONE[1]), STONE[2]), STONE[3])
    page.path('M-112-156A112 124 0 0 1 112-156Q0-128-112-156Z', page.rad(-44, -236, 190, COBALT[0], (0.45, COBALT[1]), COBALT[2]), COBALT[3])
    page.stroke('M0-280Q-70-240-66-146M0-280Q-22-220-18-142', GOLD[1], 3)
    page.path('M6-279Q40-278 62-258Q92-212 88-152L36-144Q40-230 6-279Z', '#100c40', GOLD[1], 4)
    page.path('M-86-234Q-54-284 4-281Q-8-262-26-262Q-40-240-58-246Q-68-228-86-234Z', SNOW)
    t = 'translate(54 -196) rotate(-48)'
    for x, r, length in ((0, 15, 60), (52, 20, 62), (108, 26, 40)):
        page.path(box(x, -r, length, 2 * r), page.lin(0, -r, 0, r, *GOLD[:3]), GOLD[3], t=t)
    page.path(disc(148, 0, 9, 26), AQUA[1], GOLD[3], t=t)
    page.path(spark(156, -312, 24), '#ffffff')
    page.stroke('M-122-152Q0-120 122-152', GOLD[1], 9, under=GOLD[3])
    for x, y in ((-80, -58), (80, -58), (-44, -88), (44, -88)):
        window(x, y, 18, 34)
    page.path(arch(0, 18, 66, 88), GOLD[1], GOLD[3])
    page.path(arch(0, 18, 48, 78), page.lin(0, -60, 0, 18, '#f08c3c', '#ffe488', '#fffce8'), GOLD[3], 3)
    glow(0, 20, 110, 56, '#ffd880', 0.7)


def terraces():
    """From the bottom up, as each one's rock stands on the one below."""
    ground(view.span(3000, HIGH - 3000), 3300, HIGH, '#9ca8e8', '#c4ccf8')
    pond()
    edge = [(-30, 3150), (130, 3200), (300, 3215), (480, 3235), (660, 3215), (850, 3200), (980, 3235), (1110, 3200)]
    cliff(edge, 118, (2400, '#98a4e4', '#dce0fc'), [(1110, 2100), (-30, 2100)], [(730, 870)], icicles)
    paving([(400, 2950), (400, 2810), (520, 2750), (720, 2760), (830, 2860), (790, 2990), (640, 3050), (480, 3030)])
    edge = [(-30, 2180), (140, 2160), (300, 2200), (460, 2235), (620, 2250), (760, 2215), (900, 2205), (1110, 2250)]
    cliff(edge, 205, (1700, '#90a0e4', '#d4dcfc'), [(1110, 1400), (-30, 1400)], [(440, 640), (750, 890)], icicles)
    ice_river([(590, 1760), (560, 1860), (505, 1960), (530, 2100), (540, 2226)], 74)
    with page.washed(page.haze, 0.1):
        edge = [(-30, 1480), (110, 1530), (240, 1520), (380, 1525), (560, 1545), (740, 1520), (900, 1470), (1110, 1500)]
        back = walk([(1110, 1250), (960, 1130), (800, 1080), (300, 1080), (120, 1180), (-30, 1290)], 30)
        cliff(edge, 215, (1100, '#94ace4', '#d4e4fc'), back, [(230, 370), (490, 690)], icicles)
    ice_river([(600, 1230), (575, 1330), (600, 1440), (590, 1530)], 62)
    with page.washed(page.haze, 0.18):
        edge = [(200, 850), (250, 950), (400, 1010), (560, 1035), (720, 1025), (850, 1000), (900, 880)]
        back = walk([(900, 880), (860, 690), (740, 610), (480, 585), (290, 620), (215, 720), (200, 850)], 14)
        cliff(edge, 170, (590, '#88b4e4', '#e8f0fc'), back, [(520, 680), (730, 870)], icicles)
    for x, y, rx in (
        (400, 3760, 130), (900, 3460, 110), (160, 3110, 110), (560, 3190, 120), (940, 2640, 110), (170, 2560, 130), (400, 2160, 90),
        (900, 2090, 120), (430, 1860, 80), (200, 1400, 110), (560, 1490, 120), (900, 1400, 90), (330, 900, 80), (760, 830, 90),
    ):  # fmt: skip
        drift(x, y, rx)


def settle():
    for x, y, shutters, s in ((385, 2570, CORAL, 0.8), (120, 2930, JADE, 0.9), (800, 2800, COBALT, 0.9), (900, 3020, CORAL, 0.95), (215, 2680, PLUM, 0.8)):
        stand(chalet, x, y, shutters, s=s)
    stand(festive_tree, 590, 2950, s=1.55)
    stand(snowman, 440, 2900, s=0.9)
    stand(snowman, 395, 3765, s=0.85)
    stand(sleigh, 665, 3440)
    stand(deer, 570, 3425, s=0.9)
    for x, y, tilt, s in ((470, 3520, 14, 1.1), (290, 3570, -10, 1), (230, 3530, 8, 0.7)):
        stand(penguin, x, y, tilt, s=s)
    stand(deer, 340, 1330, s=0.75)
    for x, y, s in ((800, 800, 0.62), (850, 860, 0.55), (330, 960, 0.6), (420, 1270, 0.7), (240, 1250, 0.65), (900, 1210, 0.65)):
        stand(spruce, x, y, SPRUCE, s=s)
    stand(observatory, 420, 665, s=1.12)
    stand(pylon, 130, 1400)
    stand(pylon, 265, 860, s=0.9)
    hot_spring(780, 1960)
    for x, y, ramp, s in ((450, 1810, AQUA, 0.8), (700, 1800, AQUA, 0.6), (690, 1265, AQUA, 0.6), (505, 1275, ROSE, 0.65)):
        stand(crystals, x, y, ramp, s=s)
    for x, y in ((660, 3760), (690, 3545), (410, 3150), (720, 2690), (350, 2900), (190, 1960), (720, 1470), (700, 830)):
        stand(lamp, x, y)
    stand(newel, 750, 630)
    stand(newel, 820, 686)


def plant():
    for place in (
        (70, 3760, 150, 70, 8), (980, 3700, 110, 120, 9), (30, 3440, 50, 70, 3), (1030, 3450, 60, 50, 3), (60, 3120, 90, 50, 4), (1040, 2800, 60, 130, 5),
        (30, 2600, 60, 130, 6), (1000, 2580, 90, 60, 5), (70, 2040, 80, 110, 7), (1020, 2080, 70, 130, 7), (1020, 1380, 80, 80, 5), (40, 1440, 40, 50, 2),
    ):  # fmt: skip
        grove(spruce, SPRUCE, *place)
    fence([(200, 3190), (330, 3200), (470, 3220)])


def beyond():
    """What grows beside the picture, and who lives there."""
    CLEARINGS[:] = (-720, 2860, 330, 130), (1800, 2780, 340, 130), (-2000, 2500, 260, 110), (2900, 2900, 280, 120)
    wilds(*((y, ry, (spruce, SPRUCE)) for y, ry in ((1390, 60), (1890, 70), (2080, 60), (2560, 80), (2800, 80), (3030, 70), (3480, 90), (3710, 80))))
    for x, y, shutters in (
        (-830, 2850, CORAL), (-620, 2890, JADE), (1700, 2790, COBALT), (1900, 2760, CORAL), (-2000, 2510, PLUM), (2830, 2900, JADE), (3010, 2930, COBALT),
    ):  # fmt: skip
        stand(chalet, x, y, shutters, s=0.88)
    for x, y in ((-720, 2930), (1800, 2840), (-1900, 2560), (2920, 2970)):
        stand(lamp, x, y)


def snowfall():
    reseed('snow')
    for x in range(view.left, view.left + view.width, WIDE):
        flakes = [(x + dice.randrange(WIDE), dice.randrange(900, HIGH), dice.choice((2, 3, 3, 4))) for _ in range(240)]
        page.path(''.join(disc(*flake) for flake in flakes), '#ffffff', o=0.75)


LUMINOUS += [observatory, festive_tree]


def land():
    begin(LEVELS, BENDS, SLATE, '#a0d8ec')
    night()
    for step, top, base, shade in ((420, 400, 1120, 0.24), (480, 700, 1330, 0)):
        for x, k in range_beside(top, step=step, reach=430):
            summit(x, round(top + 190 * k), round(430 - 110 * k), base, shade)
        if shade:
            for peak in ((690, 380, 420, 900, 0.3), (110, 450, 400, 980, 0.22), (1000, 500, 380, 1000, 0.18)):
                summit(*peak)
            mist()
    for peak in ((40, 760, 400, 1340, 0), (1050, 770, 380, 1330, 0)):
        summit(*peak)
    terraces()
    cave(600, 1112)
    frozen_fall(600, 1116, 98, 84)
    frozen_fall(590, 1552, 215, 120)
    frozen_fall(540, 2246, 205, 120)
    plant()
    beyond()
    sky_road(SKY_ROAD)
    road(bank=('#ffffff', 0.55), bed=TRODDEN)
    planks([(650, 2110), (540, 2082), (410, 2058)])
    planks([(480, 1424), (600, 1400), (706, 1344)])
    for x, top, bottom in ((800, 3204, 3340), (820, 2212, 2432), (300, 1522, 1750), (800, 1016, 1200)):
        stairs(x, top, bottom)
    settle()
    dusk(0.22)
    raise_all()
    cable_way((130, 1400), (265, 860))
    snowfall()
    veil(0.3)
    cloud_bank(0)
    cloud_bank(HIGH)
    return page.text()
