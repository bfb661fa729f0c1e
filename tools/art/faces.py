"""The faces that a player can wear, their frames, and the signs of the settings.

A face is a disc of radius 57 in a page of 128. A frame's page is 176, with the face in its middle.
Ids from 1001 on are the prizes of seasons; src/map/settings/IconSideType.h lists them all.
"""
from pen import RAMPS, Page, around, blob, box, disc, poly, soft, star
from ui import INK, sign

MIRROR = 'translate(128,0) scale(-1,1)'


# Faces


def ground(ramp):
    page = Page()
    light, middle, dark, _ = RAMPS[ramp]
    page.path(disc(64, 64, 57), page.lin(0, -20, 0, 121, light, (0.45, middle), dark))
    return page


def part(page, d, ramp, both=False, sw=3):
    for t in (None, MIRROR) if both else (None,):
        page.path(d, page.ramp(ramp, 30, 10, 90, 135), RAMPS[ramp][3], sw, t=t)


def patch(page, d, colour, both=True):
    for t in (None, MIRROR) if both else (None,):
        page.path(d, colour, t=t)


def eyes(page, y=66, apart=16, r=6.5, white=0, iris=INK):
    for x in (64 - apart, 64 + apart):
        if white:
            page.path(disc(x, y, white), '#ffffff', INK, 2.5)
        page.path(disc(x, y, r, r * 1.15), iris)
        page.path(disc(x - r * 0.3, y - r * 0.4, r * 0.38), '#ffffff')


def muzzle(page, y=80, nose=INK):
    page.path(f'M64 {y}v6M54 {y + 7}q5 6 10-1q5 7 10 1', stroke=INK, sw=2.5)
    page.path(soft([(57, y - 4), (71, y - 4), (64, y + 5)], 4), nose)


def cheeks(page, y=80, x=38):
    page.path(disc(x, y, 6.5, 4.5) + disc(128 - x, y, 6.5, 4.5), '#ff6c9c', o=0.55)


def smile(page, y=87, half=10):
    page.path(f'M{64 - half} {y}Q64 {y + 10} {64 + half} {y}', stroke=INK, sw=3)


def dragon():
    page, edge = Page(), '#06424c'
    page.path(disc(64, 64, 57), page.lin(0, 7, 0, 121, '#8f6ce8', '#3a2280'))
    for t in (None, MIRROR):
        page.path('M30 58 L10 50 L16 66 L9 78 L30 82 Z', '#e878d8', '#3e0c58', 3, t=t)
    part(page, 'M40 40 Q36 24 42 14 Q52 22 54 34 Z', 'gold', True)
    page.path(disc(64, 69, 41, 38), page.lin(34, 34, 90, 104, '#7af0d4', (0.5, '#2fc4b0'), '#129290'), edge, 4)
    page.path(disc(64, 87, 24, 16), '#fff0c8', edge, 2)
    eyes(page, 62, 17, 7.5, 12, '#4a2a9c')
    page.path(disc(59, 81, 1.5) + disc(69, 81, 1.5), edge)
    smile(page, 89, 11)
    return page


def fox():
    page = ground('teal')
    part(page, soft([(28, 58), (28, 16), (60, 38)], 6), 'orange', True)
    patch(page, soft([(34, 46), (34, 27), (49, 38)], 3), '#6b1f04')
    part(page, 'M64 34C90 34 98 54 110 76C96 92 80 106 64 106C48 106 32 92 18 76C30 54 38 34 64 34Z', 'orange')
    patch(page, 'M22 76C38 68 56 74 64 90V104C50 104 34 90 22 76Z', '#fff6e8')
    eyes(page, 65, 18)
    muzzle(page, 86)
    return page


def owl():
    page = ground('blue')
    part(page, 'M24 66L26 22L48 34Q64 28 80 34L102 22L104 66C104 96 86 110 64 110C42 110 24 96 24 66Z', 'brown')
    patch(page, disc(46, 64, 20), '#ffe8c0')
    patch(page, disc(46, 64, 13), '#ffb020')
    eyes(page, 64, 18, 8)
    part(page, soft([(56, 76), (72, 76), (64, 93)], 4), 'yellow', sw=2.5)
    page.path('M42 94q5 6 10 1M76 95q5 5 10-1M58 100q6 6 12 0', stroke='#ffe8c0', sw=2.5)
    return page


def cat():
    page = ground('yellow')
    part(page, soft([(27, 60), (29, 18), (60, 38)], 6), 'darkstone', True)
    patch(page, soft([(34, 47), (35, 29), (49, 39)], 3), '#ff9cc0')
    part(page, disc(64, 70, 42, 36), 'darkstone')
    patch(page, disc(57, 88, 13, 11), '#f4f0ff')
    patch(page, disc(46, 65, 10), '#b8f060')
    eyes(page, 65, 18, 6)
    muzzle(page, 81, '#ff6c9c')
    page.path('M40 84L17 80M41 90L22 94M88 84L111 80M87 90L106 94', stroke='#ffffff', sw=2)
    return page


def frog():
    page = ground('pink')
    part(page, disc(41, 43, 18), 'leaf', True)
    part(page, disc(64, 75, 45, 32), 'leaf')
    eyes(page, 44, 23, 7, 12)
    cheeks(page, 78, 33)
    page.path('M42 78Q64 84 86 78Q80 98 64 98Q48 98 42 78Z', '#a30d28', INK, 3)
    page.path(disc(64, 92, 10, 4), '#ff8ca8')
    page.path(disc(59, 68, 1.6) + disc(69, 68, 1.6), INK)
    return page


def bear():
    page = ground('green')
    part(page, disc(36, 38, 14), 'wood', True)
    patch(page, disc(36, 38, 7), '#ffd2ac')
    part(page, disc(64, 70, 40, 37), 'wood')
    page.path(disc(64, 85, 18, 15), '#fff0d8')
    eyes(page, 63, 17, 5.5)
    muzzle(page)
    return page


def hare():
    page = ground('orange')
    part(page, 'M42 58C30 30 36 12 46 12C56 12 62 30 60 54Z', 'white', True)
    patch(page, 'M46 46C40 30 42 20 46 20C51 20 54 32 54 46Z', '#ff9cc0')
    part(page, disc(64, 78, 37, 33), 'white')
    eyes(page, 73, 16, 6)
    cheeks(page, 87, 40)
    page.path(box(59, 93, 10, 10, 2), '#ffffff', INK, 2)
    muzzle(page, 85, '#ff6c9c')
    return page


def person(behind, skin, hair, back, fringe):
    page = ground(behind)
    part(page, back, hair)
    part(page, disc(33, 76, 7), skin, True, 2.5)
    part(page, disc(64, 73, 31, 33), skin)
    part(page, fringe, hair)
    eyes(page, 74, 13, 5)
    cheeks(page, 86, 45)
    smile(page, 89, 8)
    return page


def girl():
    back = 'M64 22C98 22 108 56 104 90Q96 108 82 108H46Q32 108 24 90C20 56 30 22 64 22Z'
    page = person('blue', 'skin', 'red', back, 'M31 72C26 24 102 24 97 72C84 68 76 60 72 48C62 62 46 68 31 72Z')
    part(page, star(88, 40, 13, 7, r=2), 'yellow', sw=2)
    return page


def boy():
    curls = ''.join(disc(x, y, 13) for x, y in around(64, 62, 29, 10) if y < 70)
    return person('yellow', 'wood', 'night', curls, blob([(33, 62), (40, 36), (64, 28), (88, 36), (95, 62), (80, 52), (64, 55), (48, 52)]))


def wizard():
    page = ground('teal')
    part(page, disc(64, 70, 28, 26), 'skin')
    part(page, 'M35 72Q48 88 64 80Q80 88 93 72C96 98 76 110 64 119C52 110 32 98 35 72Z', 'white')
    part(page, 'M36 52C48 36 52 14 70 10L88 22L76 24L92 52Z', 'violet')
    part(page, disc(64, 53, 44, 8), 'violet')
    part(page, star(64, 35, 9, 4), 'yellow', sw=1.5)
    eyes(page, 70, 13, 4.5)
    part(page, disc(64, 80, 6, 5), 'skin', sw=2)
    smile(page, 92, 6)
    return page


def pirate():
    page = person('blue', 'skin', 'red', disc(100, 66, 7, 12), 'M31 64C28 22 100 22 97 64Q64 50 31 64Z')
    page.path(disc(50, 45, 3.5) + disc(66, 41, 3.5) + disc(82, 47, 3.5), '#ffffff')
    page.path('M56 58L94 80', stroke=INK, sw=3)
    page.path(disc(77, 74, 10), INK)
    page.path(disc(31, 88, 6), stroke='#ffc94a', sw=3)
    return page


def penguin():
    page = ground('ice')
    part(page, disc(64, 72, 40, 39), 'night')
    patch(page, 'M64 66C56 48 32 52 32 76C32 96 48 108 65 108Z', '#ffffff')
    part(page, 'M30 52C32 14 96 14 98 52Q64 40 30 52Z', 'red')
    part(page, disc(64, 19, 9), 'white', sw=2.5)
    eyes(page, 72, 16, 6)
    cheeks(page, 86, 42)
    part(page, soft([(54, 82), (74, 82), (64, 96)], 4), 'orange', sw=2.5)
    return page


def king():
    page = ground('red')
    part(page, star(64, 69, 49, 40, 12, r=6), 'brown')
    part(page, disc(64, 73, 31, 30), 'yellow')
    page.path(disc(64, 88, 16, 12), '#fff6e0')
    part(page, soft([(44, 46), (40, 18), (54, 30), (64, 12), (74, 30), (88, 18), (84, 46)], 2), 'gold')
    part(page, disc(64, 37, 4), 'blue', sw=1.5)
    eyes(page, 68, 14, 5)
    muzzle(page, 83)
    return page


def pumpkin():
    page = ground('night')
    part(page, 'M58 40Q58 22 70 16L76 24Q68 28 70 40Z', 'leaf')
    part(page, disc(44, 72, 25, 33), 'orange', True)
    part(page, disc(64, 72, 24, 36), 'orange', sw=2)
    for d in (poly((36, 70), (47, 53), (56, 70)), poly((92, 70), (81, 53), (72, 70)), 'M36 80L52 84L56 90L62 85H72L76 90L80 83L92 80Q84 101 64 101Q44 101 36 80Z'):
        page.path(d, '#fff08a', '#6b1f04', 3)
    return page


def unicorn():
    page = ground('violet')
    part(page, blob([(64, 28), (98, 40), (108, 78), (92, 102), (64, 80), (36, 102), (20, 78), (30, 40)]), 'pink')
    part(page, soft([(36, 56), (32, 26), (56, 42)], 6), 'white', True)
    part(page, disc(64, 72, 31, 34), 'white')
    part(page, disc(64, 94, 23, 16), 'skin', sw=2.5)
    part(page, 'M40 54Q52 30 86 48Q66 46 58 58Q50 52 40 54Z', 'teal', sw=2.5)
    part(page, soft([(56, 46), (64, 8), (72, 46)], 3), 'gold', sw=2.5)
    eyes(page, 69, 15, 5.5)
    page.path(disc(56, 90, 2) + disc(72, 90, 2), '#6b3a3a')
    smile(page, 98, 8)
    return page


def nobody():
    """Stands in a frame that is on offer."""
    page = Page()
    page.path(disc(64, 64, 56), '#9a88dc')
    page.path(disc(64, 54, 21) + 'M28 107C30 72 98 72 100 107A56 56 0 0 1 28 107Z', '#d6c8ff')
    return page


def cheering(face, skin, shirt):
    """Looks over the lower edge of the screen after a win, in the dragon's place."""
    page, head = Page(), face()
    del head.body[0]
    for t in (None, MIRROR):
        for colour, width in ((INK, 15), (RAMPS[shirt][1], 10)):
            page.path('M46 108Q22 98 16 70', stroke=colour, sw=width, t=t)
    part(page, disc(15, 62, 9), skin, True, 2.5)
    part(page, 'M34 132C34 84 94 84 94 132Z', shirt)
    page.place(head, 9, 2, 0.86)
    return page


FACES = [dragon, girl, boy, fox, owl, cat, frog, bear, hare]
SEASON_FACES = [king, wizard, unicorn, pirate, pumpkin, penguin]


# Frames: a ring, and what sits on it. Ornaments are drawn at the top of the ring and turned round its middle.

GEM = soft([(88, 12), (99, 25), (88, 39), (77, 25)], 3)
PEARL = disc(88, 25, 6)
LEAF = 'M72 28Q82 6 106 18Q96 38 72 28Z'
FLAME = 'M76 26Q74 14 84 10Q86 4 92 3Q90 12 98 16Q102 22 100 26Z'
SHARD = poly((80, 28), (81, 14), (88, 4), (95, 14), (96, 28))
STAR = star(88, 24, 17, 8, r=2)
BLOOM = star(88, 24, 18, 9, r=8)
HEART = 'M88 39C64 24 76 6 88 17C100 6 112 24 88 39Z'
CROWN = soft([(66, 30), (60, 6), (77, 16), (88, 3), (99, 16), (116, 6), (110, 30)], 2)
WING = 'M88 28C104 0 130 8 146 20Q136 24 130 24Q134 32 120 32Q118 40 104 36Z'
PEG = box(82, 4, 12, 26, 6)
BOW = 'M88 25L68 12Q60 25 68 38ZM88 25L108 12Q116 25 108 38Z'


def every(count, first=0):
    return [first + 360 * i / count for i in range(count)]


def frame(ramp, *ornaments, behind=()):
    page = Page(176, 176)

    def wear(rows):
        for d, colour, turns in rows:
            for turn in turns:
                flip = ' translate(176,0) scale(-1,1)' if d is WING and turn > 0 else ''
                page.path(d, page.ramp(colour, 74, 2, 100, 44), RAMPS[colour][3], 3, t=f'rotate({turn:g} 88 88){flip}')

    wear(behind)
    page.path(disc(88, 88, 62), stroke=RAMPS[ramp][3], sw=17)
    page.path(disc(88, 88, 62), stroke=page.ramp(ramp, 40, 20, 130, 160), sw=11)
    page.path('M33 66A59 59 0 0 1 70 31', stroke='#ffffff', sw=3, so=0.7)
    wear(ornaments)
    return page


def frames():
    return [
        frame('gold'),
        frame('iron', (PEARL, 'stone', every(8))),
        frame('wood', (LEAF, 'leaf', (-140, -115, 115, 140, 0))),
        frame('blue', (PEARL, 'white', every(12))),
        frame('pink', (HEART, 'red', (0, -120, 120))),
        frame('green', (BLOOM, 'white', every(5)), (PEARL, 'yellow', every(5))),
        frame('violet', (STAR, 'yellow', (-38, 0, 38))),
        frame('red', (BOW, 'gold', (180,)), (PEARL, 'gold', (180,))),
        frame('teal', (GEM, 'pink', every(4))),
    ]


def season_frames():
    return [
        frame('gold', (CROWN, 'gold', (0,)), (GEM, 'red', (-90, 90, 180))),
        frame('night', (STAR, 'yellow', every(6)), (PEARL, 'ice', every(6, 30))),
        frame('pink', (GEM, 'ice', (0,)), (HEART, 'gold', (180,)), behind=[(WING, 'white', (-80, 80, -112, 112))]),
        frame('darkwood', (PEARL, 'gold', every(8)), behind=[(PEG, 'wood', every(8))]),
        frame('orange', behind=[(FLAME, 'red', every(12, 15)), (FLAME, 'yellow', every(12))]),
        frame('ice', (GEM, 'blue', (0,)), behind=[(SHARD, 'ice', every(14))]),
    ]


# Signs


def pencil():
    page = sign(poly((16, 112), (24, 80), (86, 18), (110, 42), (48, 104)))
    page.path('M74 30L98 54M26 80L48 102', stroke=INK, sw=6)
    return page


def mail():
    page = sign(box(12, 28, 104, 72, 10))
    page.path('M16 34L64 72L112 34', stroke=INK, sw=7)
    return page


def shield():
    page = Page()
    page.solid('M64 6Q86 20 112 20C114 70 98 102 64 118C30 102 14 70 16 20Q42 20 64 6Z', 'gold')
    page.solid('M64 19Q82 29 101 31C101 68 90 92 64 106C38 92 27 68 27 31Q46 29 64 19Z', 'teal', sw=3, shadow=False)
    page.stroke('M46 62L60 77L84 46', '#ffffff', 10, '#06424c', 6)
    return page


def make():
    for first, faces, rings in ((0, FACES, frames()), (1001, SEASON_FACES, season_frames())):
        for number, (face, ring) in enumerate(zip(faces, rings), first):
            face().save(f'profile/face_{number}')
            ring.save(f'profile/frame_{number}')
    cheering(girl, 'skin', 'teal').save('profile/girl_cheer')
    cheering(boy, 'wood', 'orange').save('profile/boy_cheer')
    for draw in (nobody, pencil, mail, shield):
        draw().save(f'profile/{draw.__name__}')
