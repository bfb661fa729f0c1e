"""The map: three lands that follow each other chapter by chapter, one winding road, and the level nodes on it.

All lands share the road. The places of its twenty nodes stand in assets/sprites/map/nodes.json, from the first level at the
bottom to the last at the top, in the picture's units.
"""
import json
import math
import os
import random

from pen import OUT, RAMPS, Page, along, blob, box, disc, poly, soft, star

WIDE, HIGH, NODES = 1080, 3840, 20


def road_at(k):
    """k from 0 (bottom) to 1 (top)."""
    y = HIGH + 40 - k * (HIGH - 470)
    return 540 + 310 * math.sin(k * 6 * math.pi + 0.5) * (0.86 + 0.14 * math.cos(k * 21)), y


def road():
    return [road_at(i / 240) for i in range(-4, 241)]


def nodes():
    """Evenly along the road, not along its height."""
    fine = [road_at(0.035 + 0.915 * i / 4000) for i in range(4001)]
    return [(round(x), round(y)) for x, y in along(fine, NODES)]


# What grows on the land. Each thing stands on the point (0, 0).


class Land:
    def __init__(self, page, dice):
        self.page, self.dice = page, dice

    def put(self, d, fill, x, y, s, edge='#1a1040', sw=5, o=None, extra=''):
        self.page.path(d, fill, edge, sw, o=o, t=f'translate({x:.0f},{y:.0f}) scale({s:.2f}){extra}')

    def ground(self, x, y, s, r=46):
        self.page.path(
            disc(0, 0, r, r * 0.3),
            '#0b0628',
            o=0.32,
            t=f'translate({x + 10 * s:.0f},{y + 3:.0f}) scale({s:.2f})',
        )

    def tree(self, x, y, s, tint):
        self.ground(x, y, s)
        light, middle, dark, edge = tint
        self.put(box(-9, -50, 18, 54, 6), self.page.lin(-9, 0, 9, 0, '#b07a58', '#5c3428'), x, y, s, edge)
        crown = blob(
            [(-58, -70), (-44, -112), (-8, -142), (36, -128), (58, -88), (44, -50), (0, -40), (-42, -46)]
        )
        self.put(crown, self.page.lin(-40, -140, 40, -40, light, (0.45, middle), dark), x, y, s, edge)
        self.page.path(
            disc(-18, -104, 20, 12),
            '#ffffff',
            o=0.35,
            t=f'translate({x:.0f},{y:.0f}) scale({s:.2f}) rotate(-30 -18 -104)',
        )

    def pine(self, x, y, s, tint):
        self.ground(x, y, s, 36)
        light, middle, dark, edge = tint
        self.put(box(-7, -24, 14, 28, 4), '#6a4030', x, y, s, edge)
        for top, low, w in ((-104, -18, 46), (-134, -58, 38), (-160, -98, 28)):
            self.put(
                soft([(0, top), (w, low), (-w, low)], 8),
                self.page.lin(-w, top, w, low, light, (0.5, middle), dark),
                x,
                y,
                s,
                edge,
            )

    def mushroom(self, x, y, s, tint):
        self.ground(x, y, s, 34)
        light, middle, dark, edge = tint
        self.put(
            'M-14 2 C-18 -20 -12 -40 -12 -52 H12 C12 -40 18 -20 14 2 Z',
            self.page.lin(-14, 0, 14, 0, '#fff6e4', '#d8b8c8'),
            x,
            y,
            s,
            edge,
        )
        self.put(
            'M-52 -44 C-52 -84 -26 -104 0 -104 C26 -104 52 -84 52 -44 C30 -34 -30 -34 -52 -44 Z',
            self.page.lin(-40, -104, 40, -40, light, (0.45, middle), dark),
            x,
            y,
            s,
            edge,
        )
        for mx, my, r in ((-24, -66, 9), (6, -82, 11), (30, -58, 8)):
            self.page.path(disc(mx, my, r), '#ffffff', o=0.85, t=f'translate({x:.0f},{y:.0f}) scale({s:.2f})')

    def crystal(self, x, y, s, tint):
        light, middle, dark, edge = tint
        self.page.path(
            disc(0, -40, 110),
            self.page.rad(0, -40, 110, f'{middle}@0.42', f'{middle}@0'),
            t=f'translate({x:.0f},{y:.0f}) scale({s:.2f})',
        )
        for turn, h, w in ((-24, 76, 28), (26, 70, 26), (2, 118, 36)):
            t = f' rotate({turn})'
            self.put(
                poly((-w / 2, 0), (-w / 2, -h * 0.75), (0, -h), (w / 2, -h * 0.75), (w / 2, 0)),
                middle,
                x,
                y,
                s,
                edge,
                5,
                extra=t,
            )
            self.put(
                poly((-w / 2, 0), (-w / 2, -h * 0.75), (0, -h), (-2, 0)), light, x, y, s, 'none', 0, extra=t
            )
            self.put(
                poly((w * 0.22, 0), (w * 0.22, -h * 0.84), (w / 2, -h * 0.75), (w / 2, 0)),
                dark,
                x,
                y,
                s,
                'none',
                0,
                extra=t,
            )

    def rock(self, x, y, s, tint):
        self.ground(x, y, s, 50)
        light, middle, dark, edge = tint
        self.put(
            soft([(-48, 4), (-40, -34), (-8, -56), (30, -42), (50, 4)], 8),
            self.page.lin(-40, -56, 40, 4, light, (0.5, middle), dark),
            x,
            y,
            s,
            edge,
        )
        self.page.path(
            poly((-34, -30), (-8, -50), (4, -26), (-24, -16)),
            '#ffffff',
            o=0.3,
            t=f'translate({x:.0f},{y:.0f}) scale({s:.2f})',
        )

    def palm(self, x, y, s, tint):
        self.ground(x, y, s, 34)
        light, middle, dark, edge = tint
        self.put(
            'M-9 2 C-4 -40 2 -80 18 -112 L30 -108 C18 -76 12 -40 12 2 Z',
            self.page.lin(-9, 0, 24, 0, '#e0a878', '#8a5238'),
            x,
            y,
            s,
            edge,
        )
        for turn in (-150, -120, -28, 4, -75):
            self.put(
                'M0 0 C26 -26 62 -22 84 8 C58 0 28 4 0 0 Z',
                self.page.lin(0, -20, 84, 10, light, middle, dark),
                x + 24 * s,
                y - 110 * s,
                s,
                edge,
                5,
                extra=f' rotate({turn})',
            )

    def cactus(self, x, y, s, tint):
        self.ground(x, y, s, 34)
        light, middle, dark, edge = tint
        for d in ('M-4 -40 H-36 V-70', 'M4 -54 H34 V-90', 'M0 0 V-110'):
            self.page.path(d, stroke=edge, sw=34, t=f'translate({x:.0f},{y:.0f}) scale({s:.2f})')
        for d in ('M-4 -40 H-36 V-70', 'M4 -54 H34 V-90', 'M0 0 V-110'):
            self.page.path(d, stroke=middle, sw=23, t=f'translate({x:.0f},{y:.0f}) scale({s:.2f})')
        self.page.path(
            'M-5 0 V-110 M-40 -50 V-70 M29 -66 V-90',
            stroke=light,
            sw=5,
            so=0.8,
            t=f'translate({x:.0f},{y:.0f}) scale({s:.2f})',
        )
        self.put(star(0, -126, 14, 7, 5), '#ff8ad0', x, y, s, '#6a1050', 4)

    def flowers(self, x, y, s, tint):
        for dx, dy in ((-26, 0), (0, -12), (24, 2), (6, 14)):
            self.page.path(
                star(0, 0, 12, 6, 5, r=3),
                tint[1],
                tint[3],
                3,
                t=f'translate({x + dx * s:.0f},{y + dy * s:.0f}) scale({s:.2f})',
            )
            self.page.path(
                disc(0, 0, 3.5), '#fff6c0', t=f'translate({x + dx * s:.0f},{y + dy * s:.0f}) scale({s:.2f})'
            )

    def house(self, x, y, s, tint):
        self.ground(x, y, s, 70)
        light, middle, dark, edge = tint
        self.put(box(-46, -66, 92, 70, 6), self.page.lin(-46, 0, 46, 0, '#fff0d8', '#d8a8a8'), x, y, s, edge)
        self.put(box(28, -138, 16, 40, 3), '#a8688a', x, y, s, edge)
        self.put(
            soft([(0, -142), (66, -58), (-66, -58)], 10),
            self.page.lin(-60, -142, 60, -60, light, (0.45, middle), dark),
            x,
            y,
            s,
            edge,
        )
        self.put('M-14 4 V-26 A14 14 0 0 1 14 -26 V4 Z', '#7a3c5c', x, y, s, edge, 4)
        for wx in (-32, 32):
            self.page.path(
                disc(wx, -36, 9), '#fff0a0', edge, 4, t=f'translate({x:.0f},{y:.0f}) scale({s:.2f})'
            )

    def tower(self, x, y, s, tint):
        self.ground(x, y, s, 66)
        light, middle, dark, edge = tint
        for tx, w, h in ((-48, 40, 96), (48, 40, 96), (0, 62, 150)):
            self.put(
                box(tx - w / 2, -h, w, h + 4, 4),
                self.page.lin(tx - w / 2, 0, tx + w / 2, 0, '#f4ecff', '#a08cc8'),
                x,
                y,
                s,
                edge,
            )
            self.put(
                soft([(tx, -h - w * 1.3), (tx + w * 0.72, -h + 4), (tx - w * 0.72, -h + 4)], 5),
                self.page.lin(tx - w / 2, 0, tx + w / 2, 0, light, middle, dark),
                x,
                y,
                s,
                edge,
            )
        self.put('M-15 4 V-34 A15 15 0 0 1 15 -34 V4 Z', '#4a2a78', x, y, s, edge, 4)
        for wx, wy in ((0, -104), (0, -72), (-48, -60), (48, -60)):
            self.page.path(
                disc(wx, wy, 7, 10), '#fff0a0', edge, 3, t=f'translate({x:.0f},{y:.0f}) scale({s:.2f})'
            )


T = RAMPS
PINKTREE = ('#ffd0f0', '#e070c8', '#8a2f90', '#3a0c4a')
BLUETREE = ('#b8f0ff', '#4fa8e8', '#2a4cb0', '#10205c')
TEALTREE = ('#b8fff0', '#34c0a8', '#126a78', '#06343c')
LANDS = {
    # name: bands from the top down, road (edge, body, light), what grows there
    1: dict(
        sky=('#2a1a62', '#a04f9c', '#ffb88a'),
        bands=('#b868b8', '#9a5cb8', '#7c58c0', '#6450b8', '#5448ac', '#473e9c', '#40388e'),
        road=('#3a1f5c', '#ecc8a0', '#fff0d0'),
        grow=[
            ('tree', PINKTREE),
            ('tree', TEALTREE),
            ('pine', BLUETREE),
            ('pine', TEALTREE),
            ('mushroom', T['red']),
            ('crystal', T['pink']),
            ('crystal', T['blue']),
            ('rock', T['stone']),
            ('flowers', T['yellow']),
            ('flowers', T['pink']),
        ],
        marks=[('tower', T['pink']), ('house', T['blue']), ('house', T['red'])],
    ),
    2: dict(
        sky=('#122a62', '#3c78b8', '#ffd0b0'),
        bands=('#58c8c0', '#3cb0b8', '#2f98b0', '#2a80a4', '#286c98', '#265a8a', '#244c7c'),
        road=('#0c2c50', '#f0dcae', '#fffbe4'),
        grow=[
            ('palm', T['leaf']),
            ('palm', T['green']),
            ('rock', T['stone']),
            ('crystal', T['teal']),
            ('crystal', T['white']),
            ('mushroom', T['orange']),
            ('flowers', T['white']),
            ('flowers', T['orange']),
            ('tree', TEALTREE),
        ],
        marks=[('tower', T['teal']), ('house', T['orange']), ('house', T['teal'])],
    ),
    3: dict(
        sky=('#3c1450', '#c04c70', '#ffc070'),
        bands=('#f0986c', '#e07c64', '#cc6464', '#b45068', '#98426a', '#7c3866', '#683060'),
        road=('#4a1838', '#ffdca0', '#fff4d4'),
        grow=[
            ('cactus', T['green']),
            ('cactus', T['teal']),
            ('rock', ('#ffd0a8', '#d87858', '#8a3c4c', '#3a1028')),
            ('crystal', T['orange']),
            ('crystal', T['red']),
            ('pine', PINKTREE),
            ('flowers', T['yellow']),
            ('tree', T['orange']),
        ],
        marks=[('tower', T['orange']), ('house', T['violet']), ('house', T['yellow'])],
    ),
}


def land(number):
    plan, dice = LANDS[number], random.Random(20 + number)
    page = Page(WIDE, HIGH)
    page.path(box(0, 0, WIDE, HIGH), page.lin(0, 0, 0, 520, *plan['sky']))
    for _ in range(40):
        page.path(
            disc(dice.randrange(WIDE), dice.randrange(260), dice.choice((1.6, 2.2, 3))),
            '#ffffff',
            o=dice.uniform(0.4, 0.9),
        )
    page.path(disc(800, 300, 330), page.rad(800, 300, 330, '#fff0d0@0.6', '#fff0d0@0'))
    page.path(disc(800, 300, 130), page.lin(720, 180, 880, 420, '#fff6dc', '#ffc8a0'))
    count = 15
    tops = []
    for i in range(count):
        y = 330 + i * (HIGH - 330) / count
        colour = plan['bands'][min(i // 2, len(plan['bands']) - 1)]
        a, b, c, d = (dice.uniform(-70, 70) for _ in range(4))
        crest = f'M-20 {y + a:.0f} C180 {y - 90 + b:.0f} 330 {y - 60 + c:.0f} 540 {y + 20:.0f} S880 {y - 80 + d:.0f} 1100 {y + b:.0f}'
        page.path(
            crest + f' V{HIGH} H-20 Z',
            page.lin(0, y - 60, 0, y + 420, colour, plan['bands'][min(i // 2 + 1, len(plan['bands']) - 1)]),
        )
        page.path(crest, stroke='#ffffff', sw=7, so=0.16)
        page.path(crest, stroke='#1a1040', sw=10, so=0.1, t='translate(0,-9)')
        tops.append(y)
    way = blob(road(), closed=False)
    page.path(way, stroke='#0b0628', sw=104, so=0.25, t='translate(0,12)')
    page.path(way, stroke=plan['road'][0], sw=98, so=0.75)
    page.path(way, stroke=plan['road'][1], sw=82)
    page.path(way, stroke=plan['road'][2], sw=56, so=0.5)
    line_of_road = road()
    free, things = [], []

    def fits(x, y, room, wide):
        return all(math.dist((x, y - 30), p) > room for p in line_of_road) and all(
            math.dist((x, y), p) > wide for p in free
        )

    for i, (kind, tint) in enumerate(plan['marks'] * 2):
        for _ in range(400):
            x, y = dice.randrange(120, WIDE - 120), 620 + i * 520 + dice.randrange(420)
            if fits(x, y, 170, 300):
                free.append((x, y))
                things.append((y, kind, x, 1.25, tint))
                break
    for _ in range(1500):
        x, y = dice.randrange(30, WIDE - 30), dice.randrange(470, HIGH + 40)
        kind, tint = dice.choice(plan['grow'])
        room = 80 if kind == 'flowers' else 118
        if fits(x, y, room, 118):
            free.append((x, y))
            things.append((y, kind, x, dice.uniform(0.72, 1.12), tint))
    end = line_of_road[-1]
    things = [t for t in things if math.dist((t[2], t[0]), end) > (360 if t[1] == 'tower' else 170)] + [
        (end[1] + 26, 'tower', end[0], 1.7, plan['marks'][0][1])
    ]
    grower = Land(page, dice)
    for y, kind, x, s, tint in sorted(things, key=lambda thing: thing[0]):
        getattr(grower, kind)(x, y, s, tint)
    for _ in range(110):
        x, y, r = dice.randrange(WIDE), dice.randrange(500, HIGH), dice.choice((2.5, 3, 4))
        page.path(disc(x, y, r * 3), '#ffe9a0', o=0.18)
        page.path(disc(x, y, r), '#fff6d0', o=0.85)
    return page


def node(state, hard=False):
    page = Page()
    rim = {
        'open': RAMPS['gold'],
        'current': ('#ffffff', '#fff2b8', '#ffc94a', '#6b3a06'),
        'locked': RAMPS['stone'],
    }[state]
    face = {
        'open': RAMPS['red'] if hard else RAMPS['violet'],
        'current': RAMPS['red'] if hard else RAMPS['pink'],
        'locked': ('#a05c78', '#74405c', '#4a2440', '#22101c')
        if hard
        else ('#8a80b0', '#635a8c', '#403868', '#1c1636'),
    }[state]
    if state == 'current':
        page.path(disc(64, 66, 64), page.rad(64, 66, 64, '#fff2a0', (0.75, '#ffe27a@0.7'), '#ffe27a@0'))
    if hard:  # horns say it before the colour does
        for t in ('', 'translate(128,0) scale(-1,1)'):
            page.path(
                'M34 40 C16 34 8 18 12 2 C24 14 40 14 54 24 Z',
                page.lin(10, 2, 50, 40, *rim[:3]),
                rim[3],
                5,
                t=t,
            )
    page.path(disc(64, 78, 50, 42), '#0b0628', o=0.45)
    page.path(disc(64, 74, 52, 46), page.lin(0, 40, 0, 120, rim[1], rim[2]), rim[3], 5)
    page.path(disc(64, 64, 52, 46), page.lin(20, 20, 100, 110, *rim[:3]), rim[3], 4)
    page.path(disc(64, 64, 41, 35), page.lin(0, 28, 0, 100, face[0], (0.4, face[1]), face[2]), face[3], 4)
    page.path(disc(64, 44, 27, 11), '#ffffff', o=0.4 if state != 'locked' else 0.2)
    if state == 'locked':
        page.path('M54 64 V55 A10 10 0 0 1 74 55 V64', stroke='#1c1636', sw=14)
        page.path('M54 64 V55 A10 10 0 0 1 74 55 V64', stroke='#d9dbe8', sw=6)
        page.path(box(46, 61, 36, 27, 7), page.lin(0, 61, 0, 88, '#f0f0fa', '#9a9db8'), '#1c1636', 4)
        page.path(disc(64, 74, 4.5), '#1c1636')
    return page


def path_dot(done):
    page = Page(64, 64)
    page.path(disc(32, 36, 20, 16), '#0b0628', o=0.4)
    tint = ('#fff6c0', '#ffc94a', '#c9811a') if done else ('#c8b8e8', '#9484bc', '#5c4e88')
    page.path(disc(32, 32, 20, 16), page.lin(14, 16, 50, 48, *tint), '#3a2208' if done else '#2a2048', 4)
    page.path(disc(27, 26, 8, 4), '#ffffff', o=0.6)
    return page


def pin():
    """Holds the player's picture over the current level; its tip is at (64, 124)."""
    page = Page()
    d = 'M64 124 C52 104 14 88 14 54 A50 50 0 0 1 114 54 C114 88 76 104 64 124 Z'
    page.solid(d, 'gold', (20, 0, 100, 110), 6)
    page.path(disc(64, 54, 37), page.lin(0, 17, 0, 91, '#ffffff', '#d6c8ff'), '#6b3a06', 4)
    return page


def signpost(back=False):
    page = Page()
    page.shadow(box(57, 30, 14, 92, 5))
    page.path(box(57, 30, 14, 92, 5), page.lin(57, 0, 71, 0, *RAMPS['wood'][:3]), RAMPS['wood'][3], 5)
    t = 'translate(128,0) scale(-1,1)' if back else ''
    page.path(
        soft([(12, 18), (88, 18), (120, 43), (88, 68), (12, 68)], 7),
        page.lin(0, 18, 0, 68, *RAMPS['wood'][:3]),
        RAMPS['wood'][3],
        6,
        t=t,
    )
    page.path(
        soft([(30, 36), (66, 36), (66, 26), (96, 43), (66, 60), (66, 50), (30, 50)], 3),
        '#fff6d8',
        RAMPS['wood'][3],
        4,
        t=t,
    )
    return page


def cloud():
    """Hides what has not been reached yet."""
    page = Page(512, 256)
    d = blob(
        [
            (30, 190),
            (70, 120),
            (130, 110),
            (180, 50),
            (270, 40),
            (320, 90),
            (390, 84),
            (440, 140),
            (484, 190),
            (400, 222),
            (120, 222),
        ]
    )
    page.path(d, '#2a1a62', o=0.3, t='translate(0,14)')
    page.path(d, page.lin(0, 40, 0, 222, '#ffffff', (0.6, '#f0e0ff'), '#c8a8e8'))
    page.path(disc(230, 90, 60, 26), '#ffffff', o=0.9)
    return page


def chest(open_chest=False):
    page = Page()
    low = soft([(12, 62), (116, 62), (110, 116), (18, 116)], 8)
    page.shadow(low)
    if open_chest:
        page.path(disc(64, 58, 62), page.rad(64, 58, 62, '#fff6b0', (0.5, '#ffe27a@0.6'), '#ffe27a@0'))
        page.path(
            'M14 44 C14 10 114 10 114 44 L106 60 H22 Z',
            page.lin(0, 14, 0, 60, '#6a3a1a', '#3a1c0a'),
            '#2e1706',
            5,
        )
        for x, y, s in ((42, 52, 18), (86, 52, 18), (64, 42, 24)):
            page.path(
                star(x, y, s, s * 0.48, 5, r=3),
                page.lin(0, y - s, 0, y + s, '#fff6b0', '#ffb020'),
                '#7a4300',
                4,
            )
    page.path(low, page.lin(12, 56, 116, 120, *RAMPS['wood'][:3]), RAMPS['wood'][3], 6)
    if not open_chest:
        page.path(
            'M10 66 V50 C10 12 118 12 118 50 V66 Z',
            page.lin(10, 16, 118, 70, *RAMPS['wood'][:3]),
            RAMPS['wood'][3],
            6,
        )
        for x in (28, 92):
            page.path(box(x - 4, 24, 16, 42, 2), page.lin(0, 24, 0, 66, *RAMPS['gold'][:3]), '#4a2606', 4)
    for x in (28, 92):
        page.path(box(x - 4, 66, 16, 49, 2), page.lin(0, 66, 0, 116, '#ffc94a', '#b06a10'), '#4a2606', 4)
    page.path(box(9, 58, 110, 13, 5), page.lin(0, 58, 0, 71, '#fff2b8', '#ffc94a', '#c9811a'), '#4a2606', 5)
    page.path(star(64, 70, 20, 10, 5, r=3), page.lin(0, 50, 0, 90, '#fffbe0', '#ffc02a'), '#4a2606', 5)
    return page


def key():
    page = Page()
    t = 'rotate(-40 64 64)'
    d = disc(32, 64, 26) + ' ' + disc(32, 64, 11)
    bar = soft(
        [
            (54, 56),
            (120, 56),
            (120, 88),
            (106, 88),
            (106, 74),
            (94, 74),
            (94, 84),
            (80, 84),
            (80, 72),
            (54, 72),
        ],
        3,
    )
    for part in (d, bar):
        page.path(part, '#4a2606', '#4a2606', 12, t=t, rule='evenodd')
    for part in (bar, d):
        page.path(part, page.lin(10, 40, 110, 90, *RAMPS['gold'][:3]), t=t, rule='evenodd')
    page.path('M14 56 A20 20 0 0 1 34 44', stroke='#ffffff', sw=5, so=0.8, t=t)
    return page


def make():
    for number in LANDS:
        land(number).save(f'map/land_{number}')
    for state in ('open', 'current', 'locked'):
        node(state).save(f'map/node_{state}')
        node(state, True).save(f'map/node_{state}_hard')
    path_dot(True).save('map/path_dot_done')
    path_dot(False).save('map/path_dot')
    pin().save('map/pin')
    signpost().save('map/signpost_next')
    signpost(True).save('map/signpost_back')
    cloud().save('map/cloud')
    chest().save('map/star_chest')
    chest(True).save('map/star_chest_open')
    key().save('map/key')
    with open(os.path.join(OUT, 'map', 'nodes.json'), 'w') as out:
        out.write('[' + ',\n '.join(f'[{x}, {y}]' for x, y in nodes()) + ']\n')
