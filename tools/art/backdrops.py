"""What lies behind the board in each of the three lands.

A backdrop is softer than a map, without outlines, so that the pieces stay the sharpest thing on the screen. It is
laid out for the upright picture, 0 to 1080 by 0 to 1920, and goes on beyond that for a wide window, in wings that are
files of their own. The board hides 450 to 1470: the landmark stands above that, the foreground below, and water or snow lies calm in between.
"""
import math
import random

from lands.view import PICTURE, WING, WINGS, wings
from pen import Page, blob, box, disc, line, poly, star
from specials import halo, mix

HIGH = 2400
TOP, BOTTOM = 960 - HIGH // 2, 960 + HIGH // 2
NEAR = -1380, 2460  # where most of what was put down by hand stands
LEFT, RIGHT = -WING * WINGS - 60, PICTURE + WING * WINGS + 60
LAMP = '#ffd878'


class View(Page):
    """So many units of a backdrop, from a left edge."""

    def __init__(self, left, width):
        super().__init__(width, HIGH)
        self.left = left

    def sees(self, x, reach=0):
        return self.left - reach < x < self.left + self.width + reach

    def put(self, thing, x, y, scale, *args):
        """A thing stands on its own point (0, 0)."""
        if self.sees(x, 420 * scale):
            self.body.append(f'<g transform="translate({x:.0f},{y:.0f}) scale({scale:.2f})">')
            thing(self, *args)
            self.body.append('</g>')

    def framed(self):
        page = Page(self.width, HIGH)
        page.place(self, -self.left, -TOP)
        return page


def scatter(seed, count, top, bottom):
    """Places and a number from 0 to 1 for each, from the back to the front. Such a count lies between the near ends."""
    places = []
    for left, right in (NEAR, (LEFT, NEAR[0]), (NEAR[1], RIGHT)):
        dice = random.Random(seed if left == NEAR[0] else f'{seed} {left}')
        share = (right - left) / (NEAR[1] - NEAR[0])
        places += [(dice.randrange(left, right), dice.randrange(top, bottom), dice.random()) for _ in range(round(count * share))]
    return sorted(places, key=lambda place: place[1])


def evenly(step, start=0):
    """Places a step apart, from one far end to the other."""
    return range(NEAR[0] + start - (NEAR[0] + start - LEFT) // step * step, RIGHT, step)


# Air


def band(view, top, bottom, *stops):
    view.path(box(view.left, top, view.width, bottom - top), view.lin(0, top, 0, bottom, *stops))


def stars(view, lowest):
    for x, y, k in scatter(1, 420, TOP, lowest):
        if view.sees(x):
            shape = star(x, y, 13, 2.4, 4) if k > 0.95 else disc(x, y, round(1.2 + 2 * k * k, 1))
            view.path(shape, '#ffffff', o=min(0.9, 0.15 + (lowest - y) / 400))


def moon(view, light):
    halo(view, 0, 0, 330, 330, f'{light}@0.5', (0.35, f'{light}@0.22'), f'{light}@0')
    view.path(disc(0, 0, 72), view.lin(-50, -60, 50, 70, '#fffef4', light))
    view.path(disc(22, -20, 14) + disc(-20, 26, 11) + disc(32, 28, 7), mix(light, '#6a58a8', 0.5), o=0.25)


def cloud(view, colour):
    outline = 'M-220 0 Q-200 -30 -140 -26 Q-120 -72 -50 -58 Q0 -100 60 -52 Q130 -62 150 -24 Q205 -26 230 0 Z'
    view.path(outline, view.lin(0, -80, 0, 0, f'{colour}@0.75', f'{colour}@0.05'))


def sparks(view, seed, count, top, bottom, colour):
    """Fireflies, or snow."""
    for x, y, k in scatter(seed, count, top, bottom):
        if view.sees(x):
            view.path(disc(x, y, round(6 + 5 * k)), colour, o=0.14)
            view.path(disc(x, y, round(2 + 2 * k, 1)), colour, o=0.85)


def aurora(view, height, phase, foot, head):
    """A curtain of rays that hangs from the sky, brightest along its hem. Each ray lies on its neighbours, so that none
    has an edge to be seen; the odd 0.4 makes up for what rounding takes there."""
    step, wide = 7, 56.4

    def hem(x):
        return height + 62 * math.sin(x / 210 + phase) + 24 * math.sin(x / 83 + 2 * phase)

    for x in evenly(step):
        if view.sees(x, wide):
            slope = (hem(x + wide) - hem(x)) / wide
            tall = 3 + 0.7 * math.sin(x / 47 + phase) + 0.6 * math.sin(x / 19)
            bright = 0.11 + 0.05 * math.sin(x / 130 + 3 * phase)
            stops = f'{foot}@0', (0.07, f'{foot}@{bright:.3f}'), (0.4, f'{mix(foot, head, 0.4)}@{bright / 2:.3f}'), f'{head}@0'
            view.path(box(0, -100, wide, 100), view.lin(0, 0, 0, -100, *stops), t=f'matrix(1,{slope:.2f},0,{tall:.2f},{x},{hem(x):.0f})')


# Land and water


def peak(view, rock, lit, mist, snow=None):
    """400 high. Its left side takes the light, and its foot is lost in mist."""
    left = [(-400, 0), (-215, -205), (-165, -220), (0, -400)]
    right = [(105, -290), (150, -282), (400, 0)]
    view.path(poly(*left, *right), view.lin(0, -400, 0, 0, rock, (0.45, rock), mist))
    view.path(poly(*left, (24, -280), (-34, -190), (36, 0)), view.lin(0, -400, 0, 0, lit, f'{lit}@0'))
    if snow:
        view.path(poly((0, -400), (105, -290), (150, -282), (205, -218), (140, -240), (120, -180), (70, -236), (10, -170), (-10, -225)), mix(snow, rock, 0.45))
        view.path(poly((0, -400), (24, -280), (-22, -208), (-60, -250), (-105, -165), (-128, -212), (-235, -182), *left[1:3]), snow)


def crest(x, height, swing, phase):
    return height + swing * (math.sin(x / 260 + phase) + 0.4 * math.sin(x / 110 + 2 * phase))


def hill(view, shape, lit, dark, foot=BOTTOM):
    """shape: the height, swing and phase of its crest."""
    places = [x for x in evenly(60) if view.sees(x, 180)]
    rim = blob([(x, crest(x, *shape)) for x in places], closed=False)
    view.path(f'{rim} V{foot} H{places[0]} Z', view.lin(0, shape[0] - shape[1], 0, min(foot, shape[0] + 260), lit, dark))
    view.path(rim, stroke=mix(lit, '#ffffff', 0.3), sw=4, so=0.6)


def along_crest(view, shape, seed, count, scale, thing, *args, clear=(0, 0)):
    """They stand in groves, and leave a range of x clear."""
    for x, down, k in scatter(seed, count, 6, 40):
        if math.sin(x / 150 + seed) > -0.3 and not clear[0] < x < clear[1]:
            view.put(thing, x, crest(x, *shape) + down * scale, scale * (0.75 + 0.45 * k), *args)


def crag(view, rock, lit, turf):
    """A table of rock, 200 high, that stands in water."""
    deep = mix(rock, '#140a38', 0.4)
    halo(view, 0, 30, 330, 100, f'{deep}@0.8', f'{deep}@0')
    view.path(disc(4, 8, 330, 40), stroke='#e4f4ff', sw=4, so=0.35)
    foot = [(280, 0), (190, 18), (70, 30), (-50, 24), (-170, 26), (-270, 0)]
    sides = [(-215, -70), (-190, -200), (185, -200), (205, -110), (240, -90)]
    view.path(poly(*foot, *sides), view.lin(0, -200, 0, 0, rock, deep))
    for x, wide, lean in ((-190, 74, -50), (-84, 44, -26), (-8, 66, 0), (112, 30, 30)):
        face = [(x, -200), (x + wide, -200), (x + wide * 0.7, -120 + lean), (x + wide + lean * 0.6, -70)]
        view.path(poly(*face, (x + lean, 10), (x + lean * 0.3, -90)), view.lin(0, -200, 0, 10, lit, f'{lit}@0'))
    for x, y, r in ((-250, 20, 50), (-186, 36, 32), (176, 34, 46), (290, 14, 30), (96, 42, 24)):
        halo(view, x, y, r * 1.7, r * 0.4, '#ffffff@0.8', '#ffffff@0')
        ridge = [(x - r, y), (x - r * 0.6, y - r * 0.9), (x + r * 0.1, y - r * 1.2)]
        view.path(poly(*ridge, (x + r * 0.8, y - r * 0.6), (x + r, y), (x, y + 6)), deep)
        view.path(poly(*ridge, (x, y + 6)), mix(rock, lit, 0.35))
    view.path('M-204 -192 Q-190 -226 0 -228 Q186 -226 198 -192 Q150 -172 100 -188 Q40 -166 -20 -186 Q-110 -164 -204 -192 Z', turf)


def ripples(view, top, bottom, colour):
    for x, y, k in scatter(2, 260, top, bottom):
        if view.sees(x, 90):
            near = 0.4 + (y - top) / (bottom - top)
            view.path(disc(x, y, round((20 + 44 * k) * near), round(2.4 * near, 1)), colour, o=0.22)


def glitter(view, x, top, bottom, wide, colour):
    """The trail of a light on water."""
    dice = random.Random(x)
    for y in range(top, bottom, 15):
        half = wide * (0.4 + (y - top) / (bottom - top)) * dice.uniform(0.3, 1)
        view.path(disc(round(x + dice.uniform(-0.5, 0.5) * wide), y, round(half), 3), colour, o=dice.uniform(0.25, 0.6))


# What grows


def fir(view, lit, dark, snow=None):
    for y, half in ((0, 44), (-36, 35), (-70, 25)):
        view.path(f'M0 {y - 70} Q{half * 0.4:.0f} {y - 26} {half} {y - 4} Q0 {y + 8} {-half} {y - 4} Q{-half * 0.4:.0f} {y - 26} 0 {y - 70} Z', view.lin(-14, 0, 18, 0, lit, dark))
        if snow:
            view.path(f'M0 {y - 70} L{half * 0.55:.0f} {y - 24} L4 {y - 30} L-8 {y - 16} L-16 {y - 22} L{-half * 0.9:.0f} {y - 8} Q{-half * 0.4:.0f} {y - 28} 0 {y - 70} Z', snow)


def tree(view, lit, middle, dark):
    view.path('M-9 4 Q-3 -14 -5 -50 H6 Q4 -14 10 4 Z', mix(dark, '#140a38', 0.5))
    view.path(disc(-30, -62, 29) + disc(30, -62, 29) + disc(0, -58, 30), dark)
    view.path(disc(-28, -74, 27) + disc(22, -82, 28) + disc(-4, -100, 30), middle)
    view.path(disc(-32, -82, 16) + disc(-12, -108, 18), lit)


# What is built


def pane(view, x, y, wide=14, high=22):
    halo(view, x, y - high / 2, high * 1.4, high * 1.4, f'{LAMP}@0.5', f'{LAMP}@0')
    view.path(f'M{x - wide / 2} {y} v{wide / 2 - high} a{wide / 2} {wide / 2} 0 0 1 {wide} 0 V{y} Z', '#ffe88c')


def house(view, wall, roof):
    halo(view, 10, 6, 120, 30, f'{LAMP}@0.4', f'{LAMP}@0')
    view.path(box(-52, -138, 16, 40), mix(wall, '#1d0f4a', 0.4))
    view.path('M-80 -6 L-10 4 V-60 L-80 -66 Z', mix(wall, '#1d0f4a', 0.35))
    view.path('M-10 4 L70 0 V-60 L30 -112 L-10 -60 Z', wall)
    view.path('M30 -122 L-48 -126 Q-64 -86 -94 -60 L-18 -50 Q12 -78 30 -122 Z', view.lin(-40, -126, -30, -50, mix(roof, '#ffffff', 0.25), roof))
    view.path('M-18 -52 Q12 -78 30 -119 Q50 -82 78 -58', stroke=mix(roof, '#1d0f4a', 0.25), sw=9)
    for place in ((16, 2, 20, 36), (50, -20), (30, -62), (-32, -16), (-60, -20)):
        pane(view, *place)


def tower(view, x, wide, high, roof):
    half = wide / 2
    view.path(box(x - half, -high, wide, high), view.lin(x - half, 0, x + half, 0, '#ffe4e4', '#a884c8'))
    peak_at = -high - wide * 1.35
    cap = f'M{x - half - 8} {-high} Q{x - 8} {-high - half} {x} {peak_at} Q{x + 8} {-high - half} {x + half + 8} {-high} Q{x} {10 - high} {x - half - 8} {-high} Z'
    view.path(cap, view.lin(x - half, 0, x + half, 0, mix(roof, '#ffffff', 0.35), mix(roof, '#1d0f4a', 0.3)))
    view.path(f'M{x - 1} {peak_at + 6} v-30 l26 8 l-23 8 v14 Z', LAMP)
    pane(view, x, 44 - high, 11, 22)


def castle(view):
    halo(view, 0, -150, 300, 240, '#ffd8b0@0.5', '#ffd8b0@0')
    for x, wide, high, roof in ((-70, 40, 180, '#4c7cf0'), (74, 40, 160, '#4c7cf0'), (0, 60, 215, '#b050d8')):
        tower(view, x, wide, high, roof)
    view.path('M-126 0 v-78' + ' v-10 h14 v10 h14' * 9 + ' V0 Z', view.lin(-120, -80, 120, 0, '#f8dce4', '#a884c8'))
    for x in (-132, 132):
        tower(view, x, 48, 120, '#b050d8')
    pane(view, 0, 0, 40, 58)


def waterfall(view):
    view.path('M-20 -196 Q-28 -120 -32 0 H32 Q28 -120 20 -196 Z', view.lin(0, -196, 0, 0, '#e0fcff', '#6cb4f4', '#d8f4ff'))
    view.path('M-12 -170 V-60 M4 -140 V-14 M16 -180 V-90', stroke='#ffffff', sw=4, so=0.7)
    halo(view, 0, 0, 80, 30, '#ffffff', '#ffffff@0')


def lighthouse(view):
    for reach in (-420, 400):
        view.path(poly((0, -232), (reach, -282), (reach, -190)), view.lin(0, 0, reach, 0, '#fff2b8@0.85', '#fff2b8@0'))
    view.put(house, -84, 0, 0.62, '#b8b4e4', '#c8486c')
    view.path('M-38 0 L-23 -204 H23 L38 0 Q0 12 -38 0 Z', view.lin(-34, 0, 38, 0, '#ffffff', '#8488c8'))
    view.path('M-35 -38 H35 L32 -80 H-32 Z M-29 -124 H29 L26 -166 H-26 Z', view.lin(-34, 0, 38, 0, '#ff7c80', '#88285c'))
    halo(view, 0, -232, 100, 100, f'{LAMP}@0.9', f'{LAMP}@0')
    view.path(box(-18, -254, 36, 44), '#fffbe0')
    view.path(box(-33, -213, 66, 12, 4) + ' M-28 -252 Q-8 -264 0 -286 Q8 -264 28 -252 Z', '#a8345c')
    pane(view, 0, -92, 11, 20)


def boat(view, sail):
    view.path(disc(0, 10, 70, 9), '#0c0c40', o=0.4)
    view.path('M2 -28 V-136 Q42 -90 54 -32 Z', view.lin(0, -120, 54, -30, '#fff8ec', '#b0a8e0'))
    view.path('M-6 -30 V-116 Q-30 -76 -48 -32 Z', sail)
    view.path('M-2 -16 V-142', stroke='#3c2048', sw=4)
    view.path('M-60 -24 Q0 -12 64 -28 Q52 8 24 8 H-26 Q-50 6 -60 -24 Z', view.lin(0, -24, 0, 8, '#c88458', '#58304c'))
    pane(view, 56, -30, 9, 13)


def floating_lantern(view):
    halo(view, 0, 14, 16, 34, f'{LAMP}@0.5', f'{LAMP}@0')
    pane(view, 0, 0, 18, 24)
    view.path(disc(0, 1, 15, 4), '#e0586c')


def lamp(view):
    halo(view, 0, 0, 80, 22, f'{LAMP}@0.4', f'{LAMP}@0')
    halo(view, 0, -76, 66, 66, f'{LAMP}@0.7', f'{LAMP}@0')
    view.path('M-8 -62 L-12 -88 H12 L8 -62 Z', '#fff2b0')
    view.path('M-3 0 V-58 L-10 -63 H10 L3 -58 V0 Z M-16 -87 L0 -101 L16 -87 Z', '#1d0f4a')


def quay(view, top):
    """Planks on piles, with lamps along them."""
    for x in evenly(120, 30):
        if view.sees(x, 20):
            view.path(box(x - 11, top - 34, 22, 60, 8), view.lin(x - 11, 0, x + 11, 0, '#a87468', '#48284c'))
            view.path(f'M{x} {top - 22} q60 30 120 0', stroke='#b8907c', sw=4)
    band(view, top, BOTTOM, '#6c4468', (0.4, '#38204c'), '#1c1038')
    view.path(line((view.left - 9, top), (view.left + view.width + 9, top)), stroke='#b8888c', sw=5)
    seams = [line((x, top + 3), (540 + (x - 540) * 1.5, BOTTOM)) for x in evenly(60) if view.sees(x, abs(x - 540) / 2)]
    view.path(' '.join(seams), stroke='#1c1038', sw=3, so=0.55)
    for x in evenly(480, 90):
        view.put(lamp, x, top + 84, 1.05)


# The three lands


def mere(view):
    """The castle above its waterfall, the mere at sunset, and the lantern village on the near shore."""
    band(view, TOP, 780, '#1b1450', (0.36, '#4a2a90'), (0.62, '#b058a8'), (0.8, '#ff9ca0'), '#ffd0a0')
    stars(view, 380)
    view.put(moon, 400, 352, 0.8, '#ffd8c0')
    for x, y, scale in ((130, 440, 1), (600, 400, 0.7), (-700, 300, 1.5), (1500, 260, 1.3), (2100, 420, 1), (-1150, 460, 1), (-1950, 330, 1.4), (2900, 300, 1.4)):
        view.put(cloud, x, y, scale, '#ffd8e8')
    for x, _, k in scatter(5, 17, 0, 9):
        view.put(peak, x, 770, 0.68 + 0.4 * k, '#8450b4', '#ffb8cc', '#e898c0')
    far = (730, 22, 1)
    hill(view, far, '#5c54b0', '#40409c', 800)
    along_crest(view, far, 3, 330, 0.5, fir, '#6064c0', '#383890')
    band(view, 790, 1700, '#e898c4', (0.2, '#8c68d0'), (0.6, '#4c54c8'), '#8060d0')
    ripples(view, 800, 1660, '#ffe4f4')
    glitter(view, 400, 806, 1300, 56, '#ffe4d0')
    view.put(crag, 830, 826, 1.35, '#6844a4', '#e09cc4', '#6cacb8')
    view.put(waterfall, 790, 858, 1.48)
    view.put(castle, 830, 548, 0.86)
    for x, y, has_house in ((-520, 1100, False), (1700, 1180, True), (-2250, 1170, True), (3280, 1090, False)):
        view.put(crag, x, y, 0.62, '#6844a4', '#e09cc4', '#48a0a8')
        if has_house:
            view.put(house, x + 30, y - 118, 0.7, '#e4bcc8', '#4c7cf0')
        for dx, scale in ((-76, 1),) if has_house else ((-60, 0.8), (64, 0.9), (0, 1.1)):
            view.put(tree, x + dx, y - 124, scale, '#ffd4ec', '#ec84c8', '#a044a4')
    for x, y, scale in ((-160, 1330, 1), (1330, 1020, 0.7), (2100, 1400, 1.1), (-1750, 1360, 1), (2850, 1330, 1)):
        view.put(boat, x, y, scale, '#ff9c98')
    for x, y, k in scatter(8, 46, 1380, 1580):
        view.put(floating_lantern, x, y, 0.7 + 0.3 * k)
    shore = (1606, 20, 3.2)
    hill(view, shore, '#2f8498', '#1c3474')
    along_crest(view, shore, 4, 90, 1, tree, '#ffc4e4', '#d870bc', '#84349c', clear=(90, 1000))
    roofs = ('#e0586c', '#4c7cf0', '#b050d8', '#f09454')
    for i, x in enumerate((-1100, -620, -450, 190, 350, 740, 900, 1480, 1650, 2150)):
        view.put(house, x, crest(x, *shore) + 22, 0.8, '#e4bcc8', roofs[i % 4])
    near = (1836, 22, 0.6)
    hill(view, near, '#20487c', '#140c40')
    for x in evenly(460, 300):
        view.put(lamp, x, crest(x, *near) + 56, 0.9)
    along_crest(view, (1960, 20, 0), 7, 60, 1.5, tree, '#48a8a4', '#246c8c', '#143464', clear=(40, 1040))
    for x, y, scale in ((10, 2010, 1.6), (110, 2020, 1.15), (1070, 2000, 1.5), (960, 2024, 1.2)):
        view.put(tree, x, y, scale, '#f0a4dc', '#b858b0', '#64288c')
    sparks(view, 6, 110, 1600, 2100, '#ffe9a0')


def coast(view):
    """The lighthouse on its rock, the moon's road over the sea, and the boats at the quay."""
    band(view, TOP, 640, '#0a0c38', (0.45, '#1c2478'), (0.78, '#3858b4'), '#84a8e0')
    stars(view, 560)
    view.put(moon, 610, 352, 1, '#d4e4ff')
    for x, y, scale in ((440, 430, 0.9), (60, 350, 0.6), (-600, 320, 1.5), (1560, 280, 1.4), (2150, 470, 1), (-1100, 500, 1), (-1900, 380, 1.4), (3000, 360, 1.5)):
        view.put(cloud, x, y, scale, '#b4c8ff')
    for x, scale in ((-1200, 0.6), (-900, 0.45), (-60, 0.4), (110, 0.28), (1750, 0.35), (2050, 0.55), (2330, 0.42), (-2050, 0.4), (-2500, 0.6), (2950, 0.5), (3420, 0.62)):
        view.put(peak, x, 640, scale, '#2c3c90', '#84a0e0', '#5070bc')
    band(view, 636, 1860, '#4c78cc', (0.15, '#2848a8'), (0.6, '#1c3490'), '#1c5c9c')
    ripples(view, 646, 1820, '#c4e8ff')
    glitter(view, 610, 646, 1800, 84, '#e8f4ff')
    view.put(crag, 900, 810, 1.15, '#343884', '#8c94dc', '#388c9c')
    view.put(lighthouse, 900, 578, 1.04)
    village = (-60, -212, '#4c7cf0'), (-140, -190, '#c8486c'), (10, -186, '#e08450'), (130, -194, '#c8486c')
    farm = (96, -208, '#e08450'), (-30, -188, '#4c7cf0')
    for x, y, scale, houses in ((-620, 1180, 1.3, village), (1820, 1240, 0.95, farm), (-2180, 1130, 0.9, farm), (3150, 1160, 1.2, village)):
        view.put(crag, x, y, scale, '#343884', '#8c94dc', '#388c9c')
        for dx, dy, roof in houses:
            view.put(house, x + dx * scale, y + dy * scale, 0.8, '#c4bce8', roof)
    sails = ('#ff8c90', '#ffd070', '#70d8d8')
    for i, (x, y) in enumerate(((140, 800), (1400, 900), (-200, 1300), (1260, 1420), (400, 1596), (150, 1606), (930, 1618), (-480, 1690), (1560, 1700), (-1000, 1640), (2150, 1660), (-1700, 1400), (-2500, 1620), (2650, 1380), (3400, 1640))):
        view.put(boat, x, y, 0.1 + y / 2000, sails[i % 3])
    quay(view, 1824)


def peaks(view):
    """Snowy peaks under the aurora, a frozen lake, and cabins among the firs."""
    band(view, TOP, 1000, '#080c30', (0.45, '#14205c'), (0.75, '#20508c'), '#58a4bc')
    stars(view, 600)
    aurora(view, 300, 2.2, '#c078ff', '#ff68c8')
    aurora(view, 410, 0.3, '#50ffb4', '#4888ff')
    for x, _, k in scatter(9, 15, 0, 9):
        view.put(peak, x, 860, 0.7 + 0.3 * k, '#34509c', '#5890c4', '#6898cc', '#98c0e8')
    for x, scale in ((-1150, 1.3), (-480, 1.5), (90, 1.2), (850, 1.62), (1560, 1.25), (2150, 1.5), (-1780, 1.45), (-2480, 1.2), (2820, 1.3), (3480, 1.5)):
        view.put(peak, x, 990, scale + 0.07, '#38448c', '#7c9cdc', '#88a8dc', '#f0faff')
    far = (950, 26, 2)
    hill(view, far, '#b4ccf4', '#7890d4')
    along_crest(view, far, 3, 300, 0.6, fir, '#386ca0', '#24387c', '#c8e0fc')
    band(view, 1110, 1640, '#58a8cc@0', (0.1, '#58b4cc'), (0.55, '#3868b4'), '#4884c4')
    ripples(view, 1150, 1600, '#d8fff4')
    shore = (1590, 22, 4)
    hill(view, shore, '#c4d8fc', '#5060b4')
    along_crest(view, shore, 4, 130, 1.15, fir, '#287c94', '#183468', '#e4f0ff', clear=(130, 960))
    for x in (-1000, -380, 300, 760, 1500, 2080):
        view.put(house, x, crest(x, *shore) + 26, 0.85, '#b87458', '#dce8ff')
    near = (1830, 24, 1.4)
    hill(view, near, '#8498dc', '#282c78')
    for x in evenly(460, 300):
        view.put(lamp, x, crest(x, *near) + 56, 0.9)
    along_crest(view, (1980, 20, 0), 7, 70, 1.7, fir, '#1c5880', '#101c50', '#98b0e8', clear=(20, 1060))
    for x, y, scale in ((20, 1990, 1.5), (104, 2000, 1.1), (1056, 1990, 1.45)):
        view.put(fir, x, y, scale, '#1c5880', '#101c50', '#b8ccf8')
    sparks(view, 6, 260, 300, 2100, '#ffffff')


def veil(view):
    """A wing is quieter than what lies behind the board, the more the farther out."""
    edge, end = (0, -1000) if view.left < 0 else (PICTURE, PICTURE + 1000)
    view.path(box(view.left, TOP, view.width, HIGH), view.lin(edge, 0, end, 0, '#140a40@0', '#140a40@0.4'))


def make():
    for number, land in enumerate((mere, coast, peaks), 1):
        view = View(0, PICTURE)
        land(view)
        view.framed().save(f'backdrops/land_{number}')
        for wing, left in wings():
            view = View(left, WING)
            land(view)
            veil(view)
            view.framed().save(f'backdrops/land_{number}{wing}')
