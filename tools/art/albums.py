"""The collecting events: piggy bank, seasons, festival, ladder and the album's pictures.

Their scenes are small views of the world, put together from what the lands are drawn with.
"""
import math
import os

import faces
import shop
import ui
from lands import coast, kit, peaks
from lands.kit import AMBER, AQUA, BLOSSOM, COBALT, CORAL, FIR, JADE, PLUM, ROSE, page
from pen import OUT, RAMPS, Page, blob, box, disc, poly, soft, star

BANNER, PICTURE = 506, 720  # how high a scene is; all are 1080 wide

DUSK = ('#2a1a62', (0.4, '#6c38a0'), (0.75, '#e070a8'), '#ffd0a0')
NIGHT = ('#0e0c3c', (0.5, '#242878'), '#5868c0')
DAWN = ('#5890f0', (0.5, '#b8b0f8'), '#ffe0c8')
EMBER = ('#2c1450', (0.4, '#8c2c70'), (0.75, '#f06848'), '#ffd070')
LAWN, SNOW, LEAVES, SAND = ('#58c8a0', '#1c6480'), ('#f4f0ff', '#9c98e0'), ('#d88850', '#5c2858'), ('#ffe4b0', '#d09078')


# What scenes are made of


def sky(colours, horizon, light=None, starry=True):
    kit.begin()
    page.path(kit.box(0, 0, 1080, PICTURE), page.lin(0, 0, 0, horizon, *colours))
    if starry:
        kit.stars(50, horizon * 2 // 3, ((420, 110, 11), (930, 200, 13), (120, 230, 9)))
    if light:
        x, y, r = light
        kit.glow(x, y, r * 4, r * 4, '#ffe0d0', 0.55)
        page.path(kit.disc(x, y, r), page.lin(x - r, y - r, x + r, y + r, '#fffcec', '#ffd0b8'))


def hill(colours, *heights):
    """Ground from edge to edge, through evenly spaced heights."""
    line = [(-40 + i * 1160 / (len(heights) - 1), y) for i, y in enumerate(heights)]
    ridge = kit.blob(line, closed=False)
    page.path(ridge + 'V760H-40Z', page.lin(0, min(heights), 0, max(heights) + 190, *colours))
    page.stroke(ridge, '#ffffff', 5, 0.25)


def water(top, far='#a080e0', near='#2838a0'):
    page.path(kit.box(0, top, 1080, PICTURE), page.lin(0, top, 0, top + 300, far, near))
    kit.ripples(540, top + 150, 560, 130, 30)


def put(thing, x, y, s, *args):
    kit.reseed(x, y)
    with page.at(x, y, s):
        thing(*args)


def row(thing, ramp, *places):
    for x, y, s in places:
        put(thing, x, y, s, ramp)


def way(top, x, bottom, bend=90):
    """A path that widens towards the eye."""
    middle = (top + bottom) // 2
    d = f'M{x - 18} {top}Q{x - bend - 50} {middle} {x - 120} {bottom}H{x + 130}Q{x - bend + 50} {middle} {x + 18} {top}Z'
    page.path(d, page.lin(0, top, 0, bottom, '#fce4d4', '#e0b098'), '#c89498')


def write(name, high):
    if high == BANNER:
        rim = box(7, 7, 1066, high - 14, 6)
        page.path(rim, edge='#4a2606', sw=20)
        page.path(rim, edge=page.lin(0, 0, 0, high, *RAMPS['gold'][:3]), sw=11)
    file = os.path.join(OUT, name + '.svg')
    os.makedirs(os.path.dirname(file), exist_ok=True)
    with open(file, 'w') as out:
        out.write(page.text(high))


# Seasons


def crowns():
    sky(DUSK, 400, (860, 270, 44))
    kit.mountains([(150, 220, 260), (940, 280, 240), (380, 270, 200)], 430, '#7850b0')
    hill(LAWN, 450, 430, 395, 390, 440)
    way(420, 660, 520)
    put(kit.castle, 660, 425, 0.72)
    row(kit.tree, BLOSSOM, (440, 440, 0.9), (880, 445, 0.9), (1010, 520, 1.5), (50, 500, 1.3))


def starlight():
    sky(NIGHT, 420, (470, 170, 48))
    kit.mountains([(120, 250, 260), (960, 270, 260)], 450, '#403c90')
    hill(('#4c70c0', '#1c2468'), 470, 450, 420, 400, 450)
    put(peaks.observatory, 700, 440, 1.15)
    row(kit.crystals, AQUA, (470, 480, 1.1), (900, 490, 1.3))
    row(kit.fir, FIR, (40, 510, 1.5), (1030, 500, 1.6))
    kit.fireflies(600, 400, 460, 80, 24)


def rainbows():
    sky(DAWN, 420, starry=False)
    for i, colour in enumerate(('#ff7890', '#ffb868', '#fff090', '#88e8a8', '#78b8ff', '#c090f8')):
        r = 340 - 20 * i
        page.stroke(f'M{650 - r} 470a{r} {r} 0 0 1 {2 * r} 0', colour, 21, 0.8)
    kit.cloud(330, 330, 150, 55)
    kit.cloud(980, 320, 160, 60)
    hill(('#a0e898', '#309878'), 420, 440, 420, 400, 430)
    put(kit.fountain, 650, 460, 1.7)
    row(kit.tree, BLOSSOM, (440, 450, 1), (870, 450, 1.1), (1020, 520, 1.5), (40, 510, 1.4))
    kit.flowers(600, 475, 460, 22, '#fff0f8', 40)


def sails():
    sky(EMBER, 340, (480, 310, 64))
    water(340, '#f09880', '#382c98')
    put(coast.ship, 730, 450, 0.95)
    hill(SAND, 430, 450, 520, 560, 470)
    put(coast.palm, 1020, 505, 1.5, -1)
    put(coast.palm, 50, 470, 1.4, 1)


def harvest():
    sky(EMBER, 400, (520, 250, 76))
    hill(('#a05070', '#5c2858'), 370, 400, 380, 350, 390)
    hill(LEAVES, 440, 430, 440, 410, 440)
    put(kit.windmill, 740, 440, 1.1)
    put(kit.house, 520, 465, 0.9, CORAL)
    row(kit.tree, AMBER, (900, 450, 1), (1020, 520, 1.6), (40, 510, 1.5), (380, 440, 0.8))


def snow():
    sky(NIGHT, 420, (880, 250, 40))
    kit.mountains([(140, 210, 280), (520, 170, 300), (940, 280, 240)], 440, '#8c90e0')
    hill(SNOW, 430, 420, 430, 410, 430)
    put(peaks.chalet, 680, 460, 1.35, CORAL)
    put(peaks.snowman, 470, 480, 1.2)
    put(peaks.festive_tree, 890, 480, 0.9)
    row(peaks.spruce, FIR, (40, 510, 1.5), (1040, 520, 1.5))


# The festival and the ladder


def market():
    sky(DUSK, 420)
    hill(('#8c5ca8', '#40286c'), 390, 380, 385, 380, 390)
    for x, s, roof, facing in ((330, 1.15, COBALT, 1), (760, 1.15, PLUM, -1), (110, 1.6, CORAL, 1), (975, 1.6, JADE, -1)):
        put(kit.house, x, 330 + s * 80, s, roof, facing)
    put(kit.fountain, 540, 420, 1.4)
    page.stroke('M0 130Q540 310 1080 130', kit.INK, 4)
    for i in range(1, 10):
        k = i / 10
        x, y = 1080 * k, 130 + 360 * k * (1 - k) + 34
        kit.glow(x, y, 84, 84, '#ffd080', 0.8)
        page.stroke(f'M{x:.0f} {y - 34:.0f}v84', '#6b2a30', 4)
        page.path(kit.disc(x, y, 32, 27), page.lin(x - 20, y - 24, x + 20, y + 30, '#fff2a0', ('#ff7a3c', '#ffc040', '#ff70b0')[i % 3], '#b81c2c'), '#5c0616')
        page.path(kit.disc(x, y, 14, 27), edge='#5c0616', sw=2, o=0.5)
        page.path(kit.box(x - 13, y - 31, 26, 8) + kit.box(x - 13, y + 23, 26, 8), '#ffc94a', '#4a2606', 3)


def summit():
    sky(DAWN, 460, (210, 240, 50), starry=False)
    kit.mountains([(130, 290, 260), (950, 250, 280), (560, 170, 440)], 520, '#6c58b8')
    page.path('M560 170L505 232 540 220 562 250 590 218 630 228Z', '#ffffff')
    trail = [(400, 500), (680, 440), (470, 370), (625, 310), (545, 262)]
    page.stroke(kit.line(*trail), '#fce4d4', 11, under='#7c5488')
    for x, y, high in [(x, y, 44) for x, y in trail[1:4]] + [(560, 176, 76)]:
        page.stroke(f'M{x} {y}v{-high}', '#f0b878', 4, under='#38182a')
        page.path(kit.poly((x, y - high), (x + high * 0.8, y - high * 0.76), (x, y - high * 0.5)), '#ff4c68', '#5c0616', 3)
    kit.cloud(260, 410, 170, 50)
    kit.cloud(860, 390, 170, 50)
    row(kit.fir, FIR, (130, 530, 1.1), (50, 530, 1.5), (950, 535, 1.1), (1030, 530, 1.6))


# Above the rules of the races, whose windows put ship and snail into them


def cove():
    sky(DUSK, 370, (850, 300, 54))
    kit.mountains([(70, 230, 220), (1060, 270, 170)], 372, '#7850b0')
    kit.cloud(220, 170, 130, 40)
    water(370, '#58c0d0', '#1c58a0')
    kit.glimmer(850, 385, 60, 110, '#ffe8d0')


def lookout():
    sky(DAWN, 420, (150, 200, 48), starry=False)
    kit.mountains([(130, 300, 260), (560, 290, 240), (1000, 260, 260)], 450, '#8c78d0')
    kit.cloud(590, 190, 110, 36)
    hill(LAWN, 470, 455, 450, 430, 450)
    way(445, 790, 520, 40)
    put(kit.castle, 790, 450, 0.85)
    row(kit.tree, BLOSSOM, (50, 510, 1.3), (1030, 520, 1.4))


# The album


def meadow():
    sky(DAWN, 430, (190, 150, 60), starry=False)
    kit.cloud(440, 130, 150, 50)
    kit.cloud(940, 190, 170, 56)
    hill(('#a8e0c0', '#58a8a0'), 400, 350, 400, 380, 340)
    hill(('#b0ec88', '#2c9468'), 500, 480, 450, 430, 470)
    way(470, 730, 730, 200)
    put(kit.windmill, 730, 480, 1.9)
    row(kit.tree, BLOSSOM, (250, 490, 1.3), (100, 570, 2.1), (1000, 560, 1.6))
    for x, y, side in ((330, 590, 1), (210, 670, -1), (900, 660, -1)):
        put(coast.sheep, x, y, 2.2, side)
    for colour in ('#fff8e0', '#ffd850', '#ff98d0'):
        kit.flowers(260, 650, 260, 60, colour, 20)
        kit.flowers(980, 650, 110, 60, colour, 10)


def lake():
    sky(DUSK, 400, (260, 170, 62))
    kit.mountains([(120, 260, 260), (480, 230, 280), (980, 280, 240)], 400, '#7850b0')
    water(400)
    kit.glimmer(260, 420, 70, 200, '#ffe8d0')
    put(kit.lighthouse, 800, 505, 1.35)
    put(kit.boat, 360, 600, 1.9)
    for x, y in ((590, 620), (680, 670), (950, 650)):
        put(kit.floating_lantern, x, y, 1.8)
    for x in (40, 120, 1040):
        put(kit.reeds, x, 730, 2.6)


def forest():
    sky(('#123c58', (0.6, '#2c8890'), '#c8f0b0'), 440, (560, 130, 46))
    hill(('#58a898', '#205870'), 420, 410, 420, 410, 420)
    with page.washed('#58a8a0', 0.5):
        row(kit.fir, FIR, *((x, 430, 1.5 + 0.3 * math.sin(x)) for x in range(30, 1080, 95)))
    hill(LAWN, 500, 480, 470, 480, 500)
    way(520, 620, 730)
    put(kit.house, 610, 520, 1.6, CORAL)
    row(kit.tree, JADE, (250, 520, 2), (900, 530, 2.1))
    row(kit.fir, FIR, (60, 720, 3.6), (1040, 730, 3.4))
    put(peaks.deer, 330, 660, 2)
    row(kit.bush, AMBER, (840, 690, 1.8))
    kit.fireflies(540, 480, 480, 200, 40)


def cave():
    sky(('#140a38', (0.6, '#38207c'), '#6040b0'), 500, starry=False)
    kit.glow(540, 380, 420, 340, '#68e4ff', 0.5)
    water(520, '#58c8f0', '#202c90')
    put(kit.waterfall, 540, 130, 1.5, 0, 0, 270, 90)
    for flip in (1, -1):
        with page.at(540 - 540 * flip, 0, flip, 1):
            wall = [(0, 0), (540, 0), (540, 110), (470, 90), (430, 200), (380, 100), (310, 250), (260, 140), (170, 300), (130, 420), (300, 540), (380, 620), (260, 720), (0, 720)]
            page.path(kit.poly(*wall), page.lin(0, 0, 420, 400, '#1c1048', '#5c38a0'))
            page.stroke(kit.line(*wall[2:-1]), '#8c70d8', 6)
    row(kit.crystals, ROSE, (170, 600, 3), (960, 690, 2.2), (800, 590, 1.4))
    row(kit.crystals, AQUA, (930, 520, 2.6), (90, 720, 2), (300, 670, 1.5))
    kit.fireflies(540, 330, 400, 220, 30, '#b8f4ff')


def castle():
    sky(DUSK, 560, (170, 150, 64))
    kit.cloud(900, 130, 170, 56)
    kit.mountains([(110, 330, 280), (960, 300, 300)], 600, '#7850b0')
    hill(LAWN, 640, 570, 545, 570, 640)
    way(575, 540, 730, 40)
    put(kit.castle, 540, 585, 1.2)
    row(kit.tree, BLOSSOM, (200, 620, 1.3), (80, 730, 2))
    row(kit.tree, AMBER, (890, 620, 1.3), (1010, 730, 2))
    for x in (380, 710):
        put(kit.lamp, x, 700, 1.4)


def card_edge():
    """Stretched."""
    edge = Page(48, 48)
    edge.path(box(2, 2, 44, 44, 5), stroke='#2a1560', sw=4)
    edge.path(box(5, 5, 38, 38, 3), stroke='#fff6d0', sw=2, so=0.8)
    return edge


# The piggy bank


def vault():
    sky(('#2c1058', '#6c2c88'), 420, starry=False)
    for x in (170, 910, 540):
        wide, high = (440, 400) if x == 540 else (190, 280)
        page.path(kit.arch(x, 420, wide, high), page.lin(0, 420 - high, 0, 420, '#1a0f45', '#8c3c98'), '#c890d8', 12)
    hill(('#8c4c98', '#38185c'), 410, 410, 410)
    kit.glow(540, 300, 420, 260, '#ffd070', 0.7)
    write('piggy/vault', BANNER)


def hoard():
    """What lies on the floor of the vault."""
    floor = Page(940, 200)
    for x, half, high in ((150, 125, 100), (800, 115, 85)):
        shop.heap(floor, x, 176, half, high)
    floor.place(shop.chest(3, True, True), 690, -5, 0.66)
    for x, count in ((60, 5), (270, 3), (670, 4)):
        shop.stack(floor, x, 172, count, 26)
    shop.gem(floor, 'red', 150, 110, 50, 12)
    return floor


def pig():
    pig, edge = Page(420, 350), RAMPS['gold'][3]
    pig.path(disc(200, 326, 150, 18), '#0b0628', o=0.45)
    pig.stroke('M52 180C14 186 10 146 32 146C50 148 40 176 12 168', '#ffc94a', 9, edge)
    for x, ramp in ((140, 'brown'), (286, 'brown'), (100, 'gold'), (244, 'gold')):
        pig.solid(box(x - 24, 250, 48, 78 if ramp == 'gold' else 70, 16), ramp, (x - 30, 240, x + 30, 340), 7, False)
    pig.solid(soft([(296, 104), (346, 48), (356, 140)], 14), 'brown', sw=7, shadow=False)
    body = blob([(44, 190), (82, 98), (196, 66), (316, 94), (372, 184), (328, 270), (200, 298), (82, 272)])
    pig.path(body, pig.rad(150, 120, 270, '#fffbd8', (0.35, '#ffd54a'), (0.75, '#f0a020'), '#b86410'), edge, 8)
    pig.solid(soft([(232, 104), (262, 30), (306, 112)], 14), 'gold', (230, 30, 300, 130), 7, False)
    pig.path(soft([(252, 96), (264, 60), (286, 100)], 6), '#ff9c88')
    pig.solid(disc(370, 192, 36, 42), 'orange', (330, 150, 420, 260), 7, False)
    pig.path(disc(360, 192, 6, 12) + disc(384, 192, 6, 12), edge)
    pig.path(disc(304, 156, 17, 21), ui.INK)
    pig.path(disc(299, 148, 7), '#ffffff')
    pig.path(disc(292, 206, 22, 14), '#ff7a70', o=0.55)
    pig.path('M296 234Q318 252 340 236', stroke=edge, sw=7)
    pig.shine(120, 126, 46, 20)
    pig.path(box(86, 152, 180, 90, 40), '#8a4a08', o=0.4)
    pig.path('M140 90Q176 78 212 84', stroke=edge, sw=13)
    pig.place(ui.coin(), 138, 0, 0.62)
    return pig


# Signs


def rung(ramp, lit=False):
    mark = Page()
    if lit:
        mark.path(disc(64, 64, 64), mark.rad(64, 64, 64, (0.6, '#fff2b8@0.9'), '#fff2b8@0'))
    mark.solid(star(64, 62, 58, 48, 10, r=5), ramp, sw=4)
    mark.path(disc(64, 62, 40), mark.ramp('violet' if ramp != 'darkstone' else 'night'), RAMPS[ramp][3], 3)
    return mark


def flag():
    sign = Page()
    sign.solid(soft([(4, 118), (58, 44), (124, 118)], 8), 'ice', (30, 40, 90, 150))
    sign.stroke('M58 52V10', '#f0b878', 6, '#4a260e')
    sign.solid(poly((60, 8), (108, 24), (60, 42)), 'red', (60, 0, 100, 50), shadow=False)
    sign.path('M40 112L80 96L50 82L62 68', stroke='#1f5f9c', sw=5, dash='2 9')
    return sign


def marked(below, mark):
    sign = Page()
    sign.place(below, -4, -4, 0.95)
    sign.place(mark, 62, 62, 0.54)
    return sign


def book():
    sign = Page()
    sign.solid(box(18, 14, 96, 104, 10), 'white')
    sign.solid(box(14, 6, 96, 100, 10), 'teal', shadow=False)
    sign.path('M30 8V104', stroke='#06424c', sw=4)
    sign.path(box(42, 26, 56, 56, 4), sign.lin(0, 26, 0, 82, '#78b8ff', '#ffe0c8'), '#ffc94a', 6)
    sign.path(poly((45, 79), (62, 50), (74, 68), (82, 60), (95, 79)), '#6a48c2')
    sign.path(disc(84, 42, 7), '#fff8c2')
    return sign


def awning():
    cloth = Page(950, 70)
    for i in range(15):
        x = 3 + i * 63
        colours = ('#ff9a68', '#d8303c') if i % 2 == 0 else ('#fff8e0', '#ffd890')
        cloth.path(f'M{x} 6h63v32a31.5 26 0 0 1-63 0Z', cloth.lin(0, 0, 0, 66, *colours), '#5c0616', 4)
    return cloth


def rope():
    """From one rung of the ladder to the next."""
    cord = Page(26, 250)
    cord.path('M2 0h22v250h-22Z', cord.lin(0, 0, 26, 0, '#ffe890', '#e09418'))
    cord.path(''.join(f'M2 {y + 18}l22-14' for y in range(0, 250, 25)), stroke='#8a4a08', sw=3, so=0.7)
    cord.path('M2 0v250M24 0v250', stroke='#3a1a50', sw=3)
    return cord


def make():
    for number, scene in enumerate((crowns, starlight, rainbows, sails, harvest, snow), 1001):
        scene()
        write(f'season/top_{number}', BANNER)
    for number, scene in enumerate((meadow, lake, forest, cave, castle), 1):
        scene()
        write(f'album/picture_{number}', PICTURE)
    for scene in (market, summit):
        scene()
        write(f'collect/{scene.__name__}', BANNER)
    for folder, scene in (('pirate', cove), ('snail', lookout)):
        scene()
        write(f'{folder}/{scene.__name__}', BANNER)
    vault()
    for name, sprite in {
        'piggy/pig': pig(),
        'piggy/hoard': hoard(),
        'profile/frame_1201': faces.frame('pink', (faces.PEARL, 'gold', faces.every(12)), (faces.CROWN, 'gold', (0,))),
        'collect/rung_far': rung('darkstone'),
        'collect/rung_next': rung('white', True),
        'collect/rung_reached': rung('gold'),
        'collect/rope': rope(),
        'collect/flag': flag(),
        'collect/today': marked(ui.festival(), ui.plus()),
        'collect/awning': awning(),
        'album/book': book(),
        'album/bonus': marked(book(), ui.plus()),
        'album/edge': card_edge(),
    }.items():
        sprite.save(name)
