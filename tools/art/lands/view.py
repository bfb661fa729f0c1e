"""What of a land is drawn: the upright picture with the road, or a wing beside it, for wide windows.

A wing is the same land, drawn again with all that lies farther out. So it fits the picture to the pixel, and only what
it shows is written down.
"""
import math
import random
import re

from pen import Page

PICTURE, WING = 1080, 1440  # how wide they are
WINGS = 2  # on each side: with them, a screen of 32:9 is full
FARTHEST = WING * WINGS + 60

TOKENS = re.compile(r'[a-zA-Z]|-?(?:\d+\.?\d*|\.\d+)')
PAIRS = {'M': 1, 'L': 1, 'T': 1, 'Q': 2, 'S': 2, 'C': 3}


def corners(d):
    """Points around a path, no farther out than need be."""
    parts, at, x, y, command = TOKENS.findall(d), 0, 0.0, 0.0, 'M'

    def take():
        nonlocal at
        at += 1
        return float(parts[at - 1])

    start = x, y
    while at < len(parts):
        if parts[at].isalpha():
            command = parts[at]
            at += 1
            if command in 'zZ':
                x, y = start
                continue
        kind, dx, dy = command.upper(), *((x, y) if command.islower() else (0, 0))
        if kind == 'H':
            x = dx + take()
        elif kind == 'V':
            y = dy + take()
        elif kind == 'A':
            r = max(take(), take())
            at += 3
            yield x - r, y - r
            yield x + r, y + r
            x, y = dx + take(), dy + take()
            yield x - r, y - r
            yield x + r, y + r
        else:
            for _ in range(PAIRS[kind]):
                x, y = dx + take(), dy + take()
                yield x, y
            if kind == 'M':
                start = x, y
        yield x, y


def matrix(text):
    """Of a transform: how x and y lead to x."""
    a, c, e, b, d, f = 1, 0, 0, 0, 1, 0
    for name, numbers in re.findall(r'(\w+)\(([^)]*)\)', text or ''):
        v = [float(n) for n in re.split(r'[ ,]+', numbers.strip())]
        if name == 'translate':
            m = 1, 0, v[0], 0, 1, v[1]
        elif name == 'scale':
            m = v[0], 0, 0, 0, v[-1], 0
        elif name == 'rotate':
            turn = math.radians(v[0])
            m = math.cos(turn), -math.sin(turn), 0, math.sin(turn), math.cos(turn), 0
        else:
            m = v[0], v[2], v[4], v[1], v[3], v[5]
        a, c, e, b, d, f = (
            a * m[0] + c * m[3], a * m[1] + c * m[4], a * m[2] + c * m[5] + e,
            b * m[0] + d * m[3], b * m[1] + d * m[4], b * m[2] + d * m[5] + f,
        )  # fmt: skip
    return a, c, e


class View:
    """So many units from a left edge; the picture itself begins at 0."""

    def __init__(self):
        self.look()

    def look(self, left=0, width=PICTURE):
        self.left, self.width = left, width
        self.is_wing = left != 0

    def span(self, y, height):
        """From one edge to the other."""
        return f'M{self.left} {y:.0f}h{self.width}v{height:.0f}h{-self.width}Z'

    def shows(self, d, t, stroke, places):
        a, c, e = matrix(t)
        seen = [a * x + c * y + e for x, y in corners(d)]
        if not seen:  # all the flowers of a bed would stand on the road
            return False
        low, high = min(seen) - stroke, max(seen) + stroke
        for x, scale in reversed(places):
            low, high = sorted((x + low * scale, x + high * scale))
        return high > self.left and low < self.left + self.width


def wings():
    """Their names and left edges, from the picture outward."""
    for i in range(WINGS):
        yield f'_west_{i + 1}', -WING * (i + 1)
        yield f'_east_{i + 1}', PICTURE + WING * i


class Stretch(Page):
    """A stretch of a place that goes on to both sides: it writes down what it shows."""

    def __init__(self, left, width, height):
        super().__init__(width, height)
        self.view = View()
        self.view.look(left, width)
        self.left, self.right = left, left + width

    def path(self, d, fill='none', stroke=None, sw=4, o=None, so=None, t=None, **rest):
        if self.view.shows(d, t, sw if stroke else 0, ()):
            super().path(d, fill, stroke, sw, o, so, t, **rest)

    def beside(self, seed, step, first=0):
        """Dice and places to the left and to the right of the picture, about a step apart; none for the picture."""
        for x in range(first, FARTHEST, step) if self.view.is_wing else ():
            for place in (-x - step // 2, PICTURE + x + step // 2):
                dice = random.Random(f'{seed} {place}')
                yield dice, place + dice.randrange(-step // 3, step // 3 + 1)

    def veil(self, colour, strength=0.45):
        """It grows quieter towards the far ends."""
        if self.view.is_wing:
            edge, end = (0, -1000) if self.left < 0 else (PICTURE, PICTURE + 1000)
            self.path(self.view.span(0, self.height), self.lin(edge, 0, end, 0, f'{colour}@0', f'{colour}@{strength}'))

    def save(self, name):
        page = Page(self.width, self.height)
        page.place(self, -self.left, 0)
        page.save(name) if self.view.is_wing else super().save(name)


def save_wide(name, height, draw):
    """The picture and its wings."""
    for wing, left in (('', 0), *wings()):
        page = Stretch(left, WING if wing else PICTURE, height)
        draw(page)
        page.save(name + wing)
