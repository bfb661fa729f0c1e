"""What lands are drawn with.

How a land is made:
- Lay the terraces first, then the water, then the road. Everything that stands comes last, from the back to the front.
- Tell one story. Here it is the water: it rises in the cave, falls into the mere, and leaves past the mill.
- Keep the landmarks out of the outer 150 units on either side: the buttons lie there.
- Keep one scale: a door is 35 high, a lamp 95, a tree or a house about 130. Only landmarks are taller.
- Light comes from the upper left. Tops are lit, right faces are dark, shadows fall to the lower right.
- Trees grow in groves of one kind and frame the picture. Beside the road the ground stays calm.
- Gold is for lamps, windows and spires. What is far away is paler (haze_at).
- The road meets both edges at x = 540 under the same bank of cloud, so any land can follow any other.

The rasteriser knows paths, opacity, transforms and gradients in user space. Nothing else is used.
"""
import contextlib
import math
import random
import re

from .view import FARTHEST, View

WIDE, HIGH = 1080, 3840

INK, SHADE, HAZE, LAMP = '#1d0f4a', '#1c0a68', '#dcaee6', '#ffb070'
WATER = '#4a5ad0'

# light, middle, dark, outline
HEATHER_ROCK = ('#f4acc0', '#8c5cbc', '#38246e', '#21124e')
ROCK = list(HEATHER_ROCK)  # of the land that is being drawn
STONE = ('#fff0e4', '#cdb0d4', '#7c64ac', '#2e1a5c')
WOOD = ('#f0b878', '#c07c44', '#7c4428', '#38182a')
GOLD = ('#fff2b8', '#ffc94a', '#c9811a', '#6b3a06')
BLOSSOM = ('#ffd4ec', '#ec78c4', '#96389c', '#3e1058')
JADE = ('#a4f4c8', '#38b49c', '#1a6480', '#0e2a50')
FIR = ('#78d8dc', '#2c80b0', '#22408c', '#121c54')
FROST = ('#f0e4ff', '#9c90e8', '#5848b0', '#281c6c')
AMBER = ('#ffe8a0', '#f8a054', '#b8506c', '#4a1848')
CORAL = ('#ffb098', '#f05c6c', '#98285c', '#40103c')
PLUM = ('#f0a8f8', '#b050d8', '#5c2898', '#280f54')
COBALT = ('#a8dcff', '#4c8cf0', '#2c3ca8', '#141858')
AQUA = ('#f0ffff', '#68e4ff', '#2878e0', '#14287c')
ROSE = ('#fff0ff', '#ff80ec', '#a030c8', '#48106c')

SEED = 1
dice = random.Random(SEED)


def reseed(*place):
    """Each big thing throws its own dice, so that moving one leaves the others as they were."""
    dice.seed(f'{SEED} {place}')


@contextlib.contextmanager
def farther_out(*place):
    """What only the wings show: whatever it throws, the picture stays as it was."""
    before = dice.getstate()
    reseed('beyond', *place)
    yield
    dice.setstate(before)


# Colours and shapes


def mix(a, b, k):
    pairs = [(int(a[i : i + 2], 16), int(b[i : i + 2], 16)) for i in (1, 3, 5)]
    return '#' + ''.join(f'{round(p + (q - p) * k):02x}' for p, q in pairs)


def tone(ramp, k):
    """0 is the ramp's light, 1 its dark."""
    k = min(1, max(0, k))
    return mix(ramp[0], ramp[1], k * 2) if k < 0.5 else mix(ramp[1], ramp[2], k * 2 - 1)


def haze_at(y):
    """In steps, so that neighbours share their gradients."""
    return 0.2 if y < 1130 else 0.1 if y < 1720 else 0


def line(*pts):
    return 'M' + ' '.join(f'{round(x)} {round(y)}' for x, y in pts)


def poly(*pts):
    return line(*pts) + 'Z'


def box(x, y, w, h):
    return f'M{x:.0f} {y:.0f}h{w:.0f}v{h:.0f}h{-w:.0f}Z'


def disc(x, y, r, ry=None):
    r, ry = round(r), round(ry or r)
    return f'M{x - r:.0f} {y:.0f}a{r} {ry} 0 0 1 {2 * r} 0a{r} {ry} 0 0 1 {-2 * r} 0'


def arch(x, y, w, h):
    """A door or a window that stands on (x, y)."""
    r = round(w / 2)
    return f'M{x - r:.0f} {y:.0f}v{r - h:.0f}a{r} {r} 0 0 1 {2 * r} 0v{h - r:.0f}Z'


def spark(x, y, r):
    return f'M{x:.0f} {y - r:.0f}q0 {r} {r} {r}q{-r} 0 {-r} {r}q0 {-r} {-r} {-r}q{r} 0 {r} {-r}'


def spans(pts, closed):
    """The cubic pieces of a smooth curve through the points."""
    ring = [pts[-1], *pts, *pts[:2]] if closed else [pts[0], *pts, pts[-1]]
    for a, b, c, d in zip(ring, ring[1:], ring[2:], ring[3:]):
        leave = b[0] + (c[0] - a[0]) / 6, b[1] + (c[1] - a[1]) / 6
        yield b, leave, (c[0] - (d[0] - b[0]) / 6, c[1] - (d[1] - b[1]) / 6), c


def blob(pts, closed=True):
    return line(pts[0]) + ''.join('C' + line(*s[1:])[1:] for s in spans(pts, closed)) + 'Z' * closed


def walk(pts, step, closed=False):
    """Points along that curve, a step apart."""
    out = [pts[0]]
    for span in spans(pts, closed):
        for t in (i / 150 for i in range(151)):
            weights = (1 - t) ** 3, 3 * t * (1 - t) ** 2, 3 * t * t * (1 - t), t**3
            p = tuple(sum(w * q[i] for w, q in zip(weights, span)) for i in (0, 1))
            if math.dist(p, out[-1]) >= step:
                out.append(p)
    return out


def moved(pts, dx, dy):
    return [(x + dx, y + dy) for x, y in pts]


def lump(x, y, rx, ry, count=8):
    """The points of an uneven oval."""
    turns = [(i * math.tau / count, dice.uniform(0.8, 1.12)) for i in range(count)]
    return [(x + rx * k * math.cos(a), y + ry * k * math.sin(a)) for a, k in turns]


def puffs(pts, bulge=0.58):
    """A closed outline that swells between the points, which go round clockwise."""
    out = line(pts[0])
    for a, b in zip(pts, pts[1:] + pts[:1]):
        r = round(math.dist(a, b) * bulge)
        out += f'A{r} {r} 0 0 1 {b[0]:.0f} {b[1]:.0f}'
    return out + 'Z'


def within(x, y, rx, ry):
    a, k = dice.uniform(0, math.tau), math.sqrt(dice.random())
    return x + rx * k * math.cos(a), y + ry * k * math.sin(a)


# The page


class Page:
    def __init__(self):
        self.gradients, self.body, self.wash = {}, [], (HAZE, 0)
        self.places = []  # x and scale of the groups around

    def colour(self, c):
        return mix(c, *self.wash) if c[0] == '#' else c

    def _gradient(self, kind, place, stops):
        marks = ''
        for i, stop in enumerate(stops):
            at, c = stop if isinstance(stop, tuple) else (i / (len(stops) - 1), stop)
            c, _, alpha = c.partition('@')
            marks += f'<stop offset="{at:.2g}" stop-color="{self.colour(c)}"'
            marks += f' stop-opacity="{alpha}"/>' if alpha else '/>'
        text = f'<{kind}Gradient id="{{}}" gradientUnits="userSpaceOnUse" {place}>{marks}</{kind}Gradient>'
        return f'url(#{self.gradients.setdefault(text, f"g{len(self.gradients)}")})'

    def lin(self, x1, y1, x2, y2, *stops):
        return self._gradient('linear', f'x1="{x1:.0f}" y1="{y1:.0f}" x2="{x2:.0f}" y2="{y2:.0f}"', stops)

    def rad(self, x, y, r, *stops):
        return self._gradient('radial', f'cx="{x}" cy="{y}" r="{r}"', stops)

    def path(self, d, fill='none', edge=None, sw=4, o=None, t=None):
        if not view.shows(d, t, sw if edge else 0, self.places):
            return
        extra = f' stroke="{self.colour(edge)}"' if edge else ''
        extra += f' stroke-width="{sw}"' if edge and sw != 4 else ''
        extra += f' opacity="{o:.2g}"' if o else ''
        extra += f' transform="{t}"' if t else ''
        self.body.append(f'<path d="{d}" fill="{self.colour(fill)}"{extra}/>')

    def stroke(self, d, colour, sw=4, o=None, under=None):
        if under:
            self.path(d, edge=under, sw=sw + 6)
        self.path(d, edge=colour, sw=sw, o=o)

    @contextlib.contextmanager
    def at(self, x, y, s=1, sy=None):
        size = f' scale({s:.3g} {sy or s:.3g})' if s != 1 or sy else ''
        group = f'<g transform="translate({x:.0f} {y:.0f}){size}">'
        self.body.append(group)
        self.places.append((x, s))
        yield
        self.places.pop()
        if self.body[-1] is group:
            self.body.pop()
        else:
            self.body.append('</g>')

    @contextlib.contextmanager
    def washed(self, colour, k):
        """Mixes a colour into all that is drawn: haze for the distance, water for a reflection."""
        before, self.wash = self.wash, (colour, k)
        yield
        self.wash = before

    def text(self, high=HIGH):
        body = '\n'.join(self.body)
        used = set(re.findall(r'url\(#(\w+)\)', body))
        defs = '\n'.join(text.format(name) for text, name in self.gradients.items() if name in used)
        return (
            f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{view.left} 0 {view.width} {high}">\n<defs>\n{defs}\n</defs>\n'
            '<g stroke-width="4" stroke-linejoin="round" stroke-linecap="round">\n'
            + body
            + '\n</g>\n</svg>\n'
        )


view = View()
page = Page()
standing = []
NODES, ROAD_POINTS, ROAD = [], [], []
CLEARINGS = []  # and where no wood grows: their middles and half their sizes
FACES = []  # the rims of the rocks beside the picture, and how high they are


def begin(nodes=(), bends=None, rock=HEATHER_ROCK, haze=HAZE):
    """A new land. Its road runs through the nodes and through the bends, which follow the level of their number."""
    assert all(lower[1] > upper[1] for lower, upper in zip(nodes, nodes[1:])), 'the figure never hops down'
    page.__init__()
    page.haze = haze
    ROCK[:] = rock
    dice.seed(SEED)
    standing.clear()
    FACES.clear()
    CLEARINGS.clear()
    NODES[:] = nodes
    if nodes:
        ROAD_POINTS[:] = bends[0] + [p for i, node in enumerate(nodes, 1) for p in [node, *bends.get(i, [])]]
        ROAD[:] = walk(ROAD_POINTS, 12)


def off_road(x, y, room):
    return all(math.dist((x, y), p) > room for p in ROAD) and all(math.dist((x, y), p) > room + 30 for p in NODES)


def stand(thing, x, y, *args, s=1):
    """Puts a thing by, to be drawn in its turn. Each thing stands on its own point (0, 0)."""
    standing.append((y, x, s, thing, args))


def raise_all():
    for y, x, s, thing, args in sorted(standing, key=lambda entry: entry[0]):
        reseed(x, y)
        with page.washed(page.haze, haze_at(y) * (0.3 if thing in LUMINOUS else 1)), page.at(x, y, s):
            thing(*args)


def glow(x, y, rx, ry, colour, o=0.6):
    fill = page.rad(0, 0, 10, f'{colour}@{o}', (0.45, f'{colour}@{o * 0.45:.2f}'), f'{colour}@0')
    page.path(disc(0, 0, 10), fill, t=f'translate({x:.0f} {y:.0f}) scale({rx / 10:.3g} {ry / 10:.3g})')


# Ground and rock


def ground(outline, top, bottom, far, near):
    """A terrace's lawn."""
    page.path(outline, page.lin(0, top, 0, bottom, far, near))


def swell(x, y, rx, ry, colour='#d8ffc8', o=0.09):
    """A broad patch of light, so that a lawn is not a sheet."""
    page.path(blob(lump(x, y, rx, ry)), colour, o=o)


def pillar(top, height, lean=0):
    """One column of rock under the points of top: a lit, a middle and a dark face."""
    y = top[0][1]
    foot = [(px + dice.uniform(-5, 5), py + height + dice.uniform(-4, 6)) for px, py in top]
    with page.at(0, y):
        top, foot = moved(top, 0, -y), moved(foot, 0, -y)
        for i, k in enumerate((0.08, 0.42, 0.85)):
            c = tone(ROCK, round((k + lean) * 6) / 6)
            fill = page.lin(0, 0, 0, max(60, round(height / 60) * 60 + 30), c, (0.35, c), mix(c, ROCK[2], 0.7))
            page.path(poly(top[i], top[i + 1], foot[i + 1], foot[i]), fill)
        for level in range(int(height // 85)):
            drop, tilt = 50 + level * 85 + dice.uniform(0, 44), dice.uniform(-5, 5)
            seam = [(px, py + drop + tilt * i) for i, (px, py) in enumerate(top[: dice.choice((3, 4))])]
            page.stroke(line(*moved(seam[:3], 0, 4)), ROCK[0], 3, 0.4)
            page.stroke(line(*seam), ROCK[3], 3, 0.55)
        page.stroke(line(top[0], *foot, top[-1]), ROCK[3])


def onward(point, swing=80, step=70):
    """Points that wander on from a place at the picture's edge, away from it."""
    x, y = point
    side = -1 if x < WIDE / 2 else 1
    turns = [(dice.uniform(330, 520), dice.uniform(0, math.tau)) for _ in range(2)]

    def height(way):
        return sum(math.sin(way / length + turn) - math.sin(turn) for length, turn in turns) * swing * 0.5

    ways = range(step, FARTHEST + step, step)
    return [(x + way * side, y + height(way) * min(1, way / 400)) for way in ways]


def outward(edge, back, draw):
    """Where a terrace reaches the picture's edge, it goes on: draw(edge, back) is called for either side."""
    for i, side in ((0, -1), (-1, 1)):
        if edge[i][0] not in (-30, WIDE + 30) or not view.is_wing or view.left * side < 0:
            continue
        with farther_out(*edge[i]):
            inside = edge[i][0] - 24 * side, edge[i][1]  # no gap between the two
            rim = [inside, edge[i], *onward(edge[i])]
            behind = [(inside[0], back[-1 - i][1]), *onward((edge[i][0], back[-1 - i][1]), 40)]
            draw(*((rim[::-1], behind) if side < 0 else (rim, behind[::-1])))


def cliff(edge, height, lawn, back, keep_clear=(), trim=None, low=None):
    """A rock face under the edge, and the terrace on top of it.

    edge runs from left to right, back closes the terrace behind it, and lawn is (top y, far colour, near colour).
    No buttress stands in the keep_clear ranges of x: they are for stairs, falls and caves. trim hangs from the
    edge in place of ivy, and a lawn with such a trim is snow.
    """
    reseed(edge[0])
    fine, tops, i = walk(edge, 10), [], 0
    while i < len(fine) - 1:
        j = min(i + dice.randint(6, 13), len(fine) - 1)
        (ax, ay), (bx, by), out = fine[i], fine[j], dice.uniform(9, 22)
        corners = (0, 0), (dice.uniform(0.2, 0.35), out), (dice.uniform(0.65, 0.8), out * 0.9), (1, 0)
        tops.append([(ax + (bx - ax) * k, ay + (by - ay) * k + d) for k, d in corners])
        i = j
    rim = [p for top in tops for p in top[:3]] + [tops[-1][3]]
    if low is None:
        low = max(y for _, y in rim)
        outward(edge, back, lambda *farther: cliff(farther[0], height, lawn, farther[1], (), trim, low))
    else:
        FACES.append((rim, height))
    for reach, o in ((62, 0.12), (34, 0.2)):
        page.path(poly(*moved(rim, 0, height - 8), *moved(rim, reach * 0.6, height + reach)[::-1]), SHADE, o=o)
    for top in sorted(tops, key=lambda t: t[0][1] + t[3][1]):
        pillar(top, height + dice.uniform(-6, 10), -(top[3][1] - top[0][1]) / 170)
    near = lawn[2]
    for top in tops:
        if trim and not any(a < top[1][0] < b for a, b in keep_clear):
            trim(*top[1], height * dice.uniform(0.3, 0.55))
        elif not trim and height > 150 and dice.random() < 0.28:
            ivy(*top[1], height * dice.uniform(0.35, 0.6), near)
    for top in tops:
        x, y = top[dice.choice((0, 3))]
        if height > 120 and dice.random() < 0.5 and not any(a - 40 < x < b + 40 for a, b in keep_clear):
            buttress(x, y + height + 22, dice.uniform(32, 44), height * dice.uniform(0.25, 0.55), trim and near)
            buttress(x + dice.choice((-34, 34)), y + height + 36, dice.uniform(20, 26), dice.uniform(14, 30), trim and near)
    turf(rim, near, 0.14 if trim else 0.4)
    page.stroke(line(*back), mix(lawn[1], '#fff0e0', 0.6), 10)
    ground(poly(*rim, *back), lawn[0], low, lawn[1], near)
    light = '#ffffff' if trim else '#f4ffd0'
    page.stroke(line(*moved(rim, 0, -6)), mix(near, light, 0.5), 16, 0.25)
    page.stroke(line(*rim), mix(near, light, 0.55), 5)


def buttress(x, y, r, height, green=None):
    """A broken stump of rock, broader at the foot; with green, moss lies on it."""
    tilt = dice.uniform(-0.25, 0.25) * r
    top = [(-r * 0.8, -height - 8 - tilt), (-r * 0.35, -height + 8), (r * 0.45, -height + 6), (r * 0.78, -height - 10 + tilt)]
    foot = [(-r * 1.1, -6), (-r * 0.5, 10), (r * 0.6, 9), (r * 1.1, -6)]
    cap = [*top, (r * 0.3, -height - 22), (-r * 0.35, -height - 24)]
    with page.at(x, y):
        page.path(disc(r * 0.5, 4, r * 1.3, 13), SHADE, o=0.22)
        for i, k in enumerate((0.28, 0.6, 0.95)):
            page.path(poly(top[i], top[i + 1], foot[i + 1], foot[i]), tone(ROCK, k))
        page.path(poly(*cap), green or tone(ROCK, 0.06))
        page.path(poly(top[0], *foot, *cap[3:]), edge=ROCK[3])


def ivy(x, y, length, green):
    for dx, part in ((20, 0.55), (0, 1)):
        drops = range(int(length * part), 10, -15)
        leaves = ''.join(f'M{x + dx + drop % 4:.0f} {y + drop + 12:.0f}q-17-2-14 15q11 0 14-11q3 14 14 15q3-17-14-19' for drop in drops)
        page.path(leaves, mix(green, JADE[1], 0.5), ROCK[3], 2)


def turf(rim, green, shade):
    """The lawn hangs over the rock in tongues."""
    d = line(*moved(rim, 0, -4)[::-1]) + 'v16'
    for (ax, ay), (bx, by) in zip(rim, rim[1:]):
        hang = dice.choice((8, 12, 16, 34)) * min(1, (bx - ax) / 24)
        d += f'c0 {hang:.0f} {round(bx) - round(ax)} {by - ay + hang:.0f} {round(bx) - round(ax)} {round(by) - round(ay)}'
    page.path(d, ROCK[3], o=0.4, t='translate(4 13)')
    page.path(d, mix(green, '#14306c', shade), ROCK[3])


def boulder():
    page.path(disc(10, 0, 34, 9), SHADE, o=0.25)
    page.path('M-28 0L-24-20-8-33 14-30 28-12 29 1 4 7Z', '#7468b0', ROCK[3])
    page.path('M-25-1L-22-19-7-31 13-28 6-15-4 3Z', '#b0a0d8')
    page.path('M-22-19L-7-31 13-28 6-16Z', '#ecd4ec')


def stairs(x, top, bottom):
    """Wider at the foot, between two low walls."""
    count = round((bottom - top) / 26)
    rise = (bottom - top) / count
    page.path(poly((x + 50, top + 20), (x + 74, top + 20), (x + 104, bottom), (x + 50, bottom)), SHADE, o=0.35)
    page.path(poly((x - 48, top), (x + 48, top), (x + 58, bottom), (x - 58, bottom)), '#b4889c')
    steps = [(48 + 10 * i / count, top + i * rise) for i in range(count)]
    page.path(''.join(box(x - w, y, 2 * w, 16) for w, y in steps), '#f6d8b4')
    page.path(''.join(box(x - w, y + 13, 2 * w, 3) for w, y in steps), '#fff8e4')
    page.path(poly((x - 48, top), (x - 30, top), (x - 38, bottom), (x - 58, bottom)), SHADE, o=0.22)
    page.path(poly((x - 48, top), (x + 48, top), (x + 58, bottom), (x - 58, bottom)), page.lin(0, top, 0, bottom, '#6840a0@0', '#6840a0@0.25'))
    for side in (-1, 1):
        wall = line((x + side * 54, top - 6), (x + side * 64, bottom - 8))
        page.stroke(wall, STONE[1], 14, under=STONE[3])
        page.stroke(line((x + side * 54 - 3, top - 6), (x + side * 64 - 3, bottom - 8)), STONE[0], 5)
        stand(newel, x + side * 65, bottom + 8)


def newel():
    page.path(box(-12, -32, 24, 32), page.lin(-12, 0, 12, 0, *STONE[:3]), STONE[3])
    glow(0, -42, 38, 38, LAMP)
    page.path(disc(0, -42, 11), page.lin(-8, -52, 8, -32, '#ffffff', *GOLD[:2]), GOLD[3], 3)


def road(points=ROAD_POINTS, bank=('#e8ffc0', 0.1), bed=('#c89498', '#fce4d4', '#f4d0a8', '#eac09c')):
    """The whole road, or a stretch of it. bed is its rim and its face from far to near."""
    d = blob(points, closed=False)
    page.stroke(d, bank[0], 132, bank[1])
    page.stroke(d, '#3c2468', 94, 0.85)
    page.stroke(d, bed[0], 86)
    with page.at(1, 3):
        page.stroke(d, page.lin(0, 600, 0, HIGH, *bed[1:]), 74)
    flags = ['', '']
    for x, y in walk(points, 12)[::2]:
        flags[dice.random() < 0.4] += disc(*within(x, y + 2, 27, 25), dice.uniform(7, 12), dice.uniform(4, 7))
    page.path(flags[0], mix(bed[0], '#c89088', 0.6), o=0.35)
    page.path(flags[1], '#fff8e4', o=0.6)


def stretch(first, last):
    """The road's points from one of them to another."""
    return ROAD_POINTS[ROAD_POINTS.index(first) : ROAD_POINTS.index(last) + 1]


def edges(course, half):
    """The points to the left and to the right of a course."""
    left, right = [], []
    for (ax, ay), (bx, by) in zip(course, course[1:]):
        k = half / math.hypot(bx - ax, by - ay)
        left.append((ax + (by - ay) * k, ay - (bx - ax) * k))
        right.append((ax - (by - ay) * k, ay + (bx - ax) * k))
    return left, right


def planks(points, piles=0, above=0):
    """A way of boards: on piles of that length, or hanging so far above what lies below."""
    left, right = edges(walk(points, 15), 44)
    deck = poly(*left, *right[::-1])
    posts = left[1::6] + right[1::6]
    page.path(poly(*moved(left + right[::-1], 16, piles + above + 14)), SHADE, o=0.24)
    if piles:
        page.path(''.join(disc(x, y + piles + 4, 18, 6) for x, y in posts), edge='#b8f4ff', sw=3, o=0.55)
        page.stroke(''.join(line(p) + f'v{piles}' for p in posts), WOOD[2], 9, under=WOOD[3])
    page.path(deck, WOOD[2], WOOD[3], t='translate(0 10)')
    page.path(deck, '#e0a874', WOOD[3])
    boards = list(zip(left, right, right[1:], left[1:]))
    page.path(''.join(poly(*board) for board in boards if dice.random() < 0.35), '#f8d0a0', o=0.7)
    page.stroke(''.join(line(a, b) for a, b in zip(left, right)), WOOD[2], 3, 0.75)
    for side in (left[1::6], right[1::6]):
        ropes = ''.join(line((ax, ay - 24)) + f'Q{(ax + bx) / 2:.0f} {(ay + by) / 2 - 6:.0f} {bx:.0f} {by - 24:.0f}' for (ax, ay), (bx, by) in zip(side, side[1:]))
        page.stroke(ropes, '#fff0d0', 2, under=WOOD[3])
        page.stroke(''.join(line(p) + 'v-26' for p in side), WOOD[1], 7, under=WOOD[3])


def verge():
    """Grass leans over the road's near edge here and there, so that the road lies in the lawn and not on it."""
    for i in range(8, len(ROAD) - 24, 7):
        (ax, ay), (bx, by) = ROAD[i], ROAD[i + 2]
        k = math.copysign(51, bx - ax) / math.hypot(bx - ax, by - ay)
        if abs(bx - ax) > 12 and all(math.dist((ax, ay), node) > 60 for node in NODES):
            x, y = ax - (by - ay) * k, ay + (bx - ax) * k
            with page.washed(HAZE, haze_at(y) * 2), page.at(x, y):
                blades = 'M-14 4Q-15-6-22-12Q-10-11-6-4Q-6-16 0-23Q6-14 5-4Q10-13 20-14Q14-6 14 4'
                page.path(blades, page.lin(0, -22, 0, 4, '#78d8b8', '#348ca0'), FIR[2], 2)


def sky_road(way):
    """Past the goal the road goes on as a ribbon of starlight."""
    d = blob(way, closed=False)
    for width, o in ((124, 0.07), (98, 0.12)):
        page.stroke(d, '#ffe0b0', width, o)
    page.stroke(d, page.lin(0, 590, 0, 0, '#fce4d4', (0.25, '#ffd0b8@0.75'), (0.7, '#ffb8d8@0.55'), '#f4d0a8'), 76)
    left, right = edges(walk(way, 26), 38)
    page.stroke(''.join(line(a, b) for a, b in zip(left, right)), '#fff6d8', 3, 0.35)
    page.stroke(blob(left, False) + blob(right, False), GOLD[1], 5, under=GOLD[3])
    page.path(''.join(spark(*p, 15) for p in left[4::5] + right[4::5]), '#fffce8')


# Water


def pool(shore, fill):
    """Sunk into the lawn: a beach all round, a bank on the far side, shallows along the edge."""
    d = blob(shore)
    page.stroke(d, '#e8ffc0', 76, 0.12)
    page.stroke(d, '#2c2468', 46, 0.5)
    page.stroke(d, '#d8aca8', 39)
    page.path(d, fill)
    page.stroke(d, '#8ce8f8', 34, 0.16)
    page.stroke(d, '#b8f4ff', 9, 0.85)


def brook(course, width):
    d = blob(course, closed=False)
    page.stroke(d, '#242060', width + 20, 0.7)
    page.stroke(d, '#9ce4f8', width + 9)
    page.stroke(d, '#4c94e8', width)
    page.stroke(d, '#4a70dc', width * 0.55)
    eddies = [within(x - 8, y, width * 0.25, 8) for x, y in walk(course, 34)]
    page.stroke(''.join(line(p) + 'q8 7 16 0' for p in eddies), '#dcfaff', 3, 0.7)


def ripples(x, y, rx, ry, count, colour='#e4f4ff', o=0.5, sw=4):
    dashes = [(within(x, y, rx, ry), dice.randint(16, 58)) for _ in range(count)]
    page.stroke(''.join(line((px - w / 2, py)) + f'h{w}' for (px, py), w in dashes), colour, sw, o)


def glimmer(x, y, width, length, colour):
    """A light's broken trail on the water."""
    d = ''
    for drop in range(0, length, 13):
        w = width * (1 - 0.75 * drop / length) * dice.uniform(0.5, 1.1)
        d += disc(x + dice.uniform(-0.2, 0.2) * width, y + drop, max(3, w), 3)
    page.path(d, colour, o=0.7)


def reflection(thing, x, y, *args, squash=0.7):
    with page.washed(WATER, 0.62), page.at(x, y, 1, -squash):
        thing(*args)


def waterfall(x, top, height, width):
    w = width / 2
    with page.at(x, top):
        page.path(box(-w - 10, 16, width + 30, height - 16), ROCK[3], o=0.5)
        lip = f'M{-w * 0.6 - 6:.0f} -44Q{-w * 0.7:.0f} -14 {-w - 2} 14H{w + 2}Q{w * 0.8:.0f} -14 {w * 0.55:.0f} -44'
        page.path(lip, page.lin(0, -44, 0, 14, '#4c94e8@0', '#60acf0', '#b0ecff'))
        sheet = f'M{-w + 6} -8Q{-w - 2} 6 {-w - 2} 40L{-w - 10} {height}H{w + 10}L{w + 2} 40Q{w + 2} 6 {w - 6} -8'
        fill = page.lin(0, -8, 0, height, '#4c94e8@0', (0.04, '#78c4f8'), (0.12, '#e0fcff'), (0.3, '#58acf0'), '#c8f0ff')
        page.path(sheet, fill)
        for colour, o in (('#3868d8', 0.4), ('#ffffff', 0.8)):
            d = ''
            for i in range(round(width / 14)):
                start = dice.uniform(14, height * 0.55)
                d += line((-w + 7 + i * 14 + dice.uniform(-3, 3), start)) + f'v{dice.uniform(0.4, 1) * (height - start):.0f}'
            page.stroke(d, colour, 5, o)
        for k, o in ((1.5, 0.6), (2.1, 0.3)):
            page.path(disc(0, height + 12, w * k, w * k * 0.3), edge='#e8fcff', o=o)
        glow(0, height - 10, width * 1.3, width * 0.7, '#ffffff', 0.6)
        for dy, k, colour in ((6, 1.35, '#b4dcfc'), (-3, 1.15, '#ffffff')):
            page.path(puffs(lump(0, height + dy, w * k, 6 + w * 0.2, 11)), colour)
        page.path(''.join(disc(*within(0, height - 24, w * 1.6, 26), dice.choice((2, 3, 4))) for _ in range(12)), '#ffffff')


def bridge_wall(half=200, hump=46):
    """The side of the bridge, standing on the water line."""
    top = f'M{-half} -66Q0 {-66 - 2 * hump} {half} -66'
    vaults = ((128, 38, 50), (0, 62, 80), (-128, 38, 50))
    openings = ''.join(f'H{x + r}c0 {-h * 1.3:.0f} {-2 * r} {-h * 1.3:.0f} {-2 * r} 0' for x, r, h in vaults)
    curves = ''.join(f'M{x + r} 0c0 {-h * 1.3:.0f} {-2 * r} {-h * 1.3:.0f} {-2 * r} 0' for x, r, h in vaults)
    page.path(curves, page.lin(0, -80, 0, 0, '#181050', (0.45, '#282480'), '#3c48b8@0.3'))
    page.path(f'{top}V0{openings}H{-half}Z', page.lin(-120, -130, 40, 60, '#f4d8e0', '#b498cc', '#7058a8'), STONE[3])
    page.stroke(curves, STONE[0], 8, under=STONE[3])
    bricks = ((-186, -48), (-96, -62), (-84, -30), (-70, -80), (62, -76), (76, -44), (92, -66), (170, -50), (-160, -66))
    page.stroke(''.join(f'M{x} {y}h15' for x, y in bricks), STONE[2], 6, 0.5)
    page.stroke(top, STONE[0], 11, under=STONE[3])


def bridge(x, y):
    """(x, y) is the middle of its water line. The road is its deck."""
    with page.at(x, y):
        rail = 'M-196 -150Q0 -240 196 -150'
        page.path('M-200-150Q0-240 200-150V-66Q0-158-200-66Z', '#f4d0a8')
        page.stroke('M-196 -138Q0 -228 196 -138', STONE[2], 14)
        page.stroke(rail, STONE[0], 10, under=STONE[3])
        bridge_wall()
    for side in (-1, 1):
        stand(newel, x + side * 196, y - 140)
        stand(newel, x + side * 200, y - 46)


def footbridge(x, y):
    with page.at(x, y):
        page.path(box(-66, 30, 140, 32), SHADE, o=0.35)
        page.path('M-72-38Q0-58 72-38V44Q0 24-72 44Z', page.lin(-72, -40, 72, 40, *WOOD[:2]), WOOD[3])
        page.stroke(''.join(f'M{px} {-47 + px * px / 580:.0f}v80' for px in range(-54, 60, 18)), WOOD[2], 3)
        for base in (-38, 44):
            posts = f'M-70 {base}v-28M0 {base - 10}v-28M70 {base}v-28'
            page.stroke(f'{posts}M-70 {base - 22}q70-20 140 0', WOOD[0], 6, under=WOOD[3])


def lilies(x, y, count):
    for i, (dx, dy) in enumerate(((0, 0), (-40, 10), (38, 14), (-4, 28), (-30, -16))[:count]):
        with page.at(x + dx, y + dy, 1 - 0.06 * i):
            page.path('M0 0L15 6A18 9 0 1 1 18-1Z', JADE[1], JADE[3], 3)
            if i % 3 == 0:
                page.path('M-2 0Q-14-2-13-12L-6-8-2-17 3-8 9-12Q10-2-2 0', BLOSSOM[0], BLOSSOM[2], 2)


def floating_lantern():
    glow(0, -10, 44, 40, '#ffd080', 0.9)
    glimmer(0, 12, 13, 40, '#ffe8a8')
    page.path('M-9 0Q-15-14-9-25H9Q15-14 9 0Z', page.rad(0, -10, 17, '#ffffff', '#ffc850'), '#8c3c40', 2)
    page.path(disc(0, 1, 14, 4), CORAL[1], CORAL[3], 2)


def reeds():
    page.stroke('M0 0Q-2-20-12-36M3 0V-46M7 0Q10-18 19-30M-5 0Q-9-12-19-18', JADE[1], 3, under=JADE[3])
    page.stroke('M3-50v12M-14-40l4 9', AMBER[1], 5, under=AMBER[3])


def boat():
    page.path(disc(4, 6, 56, 11), '#201868', o=0.35)
    page.path('M0-26V-112Q34-76 44-30Z', page.lin(0, -100, 44, -30, '#fff8ec', '#f0b4cc'), INK, 3)
    page.path('M-6-28V-96Q-26-64-40-30Z', CORAL[0], INK, 3)
    page.stroke('M-2-16V-116', WOOD[3])
    page.path('M-52-24Q0-12 54-26Q44 6 20 6H-22Q-44 4-52-24Z', page.lin(0, -24, 0, 8, *WOOD[:3]), WOOD[3])
    page.stroke('M-42-12Q0-3 44-13', GOLD[0], 3)


def jetty(x, y, length):
    """Reaches from the near shore up into the water."""
    page.path(box(x - 16, y - length + 10, 52, length - 20), SHADE, o=0.3)
    page.path(box(x - 23, y - length, 46, length), page.lin(x - 23, 0, x + 23, 0, *WOOD[:2]), WOOD[3])
    page.stroke(''.join(f'M{x - 21} {y - up}h42' for up in range(14, length, 14)), WOOD[2], 3)
    posts = ''.join(f'M{x + dx} {y - up}v-16' for dx in (-24, 24) for up in (24, length - 8))
    page.stroke(posts, WOOD[1], 7, under=WOOD[3])


# What grows


def tree(ramp):
    page.path(disc(24, 0, 52, 15), SHADE, o=0.24)
    page.path('M-11 2Q-4-12-6-44H7Q5-12 12 2Z', '#74406c', ramp[3])
    crown = puffs(lump(0, -76, 47, 42, 9))
    page.path(crown, page.lin(-30, -120, 26, -36, ramp[1], (0.35, ramp[1]), ramp[2]), ramp[3])
    page.path(puffs(lump(-11, -89, 28, 22, 7)), page.lin(-26, -118, 6, -62, ramp[0], ramp[1]))
    page.stroke('M-32-96q4-12 16-14', '#ffffff', 5, 0.6)


def fir(ramp):
    page.path(disc(20, 0, 42, 12), SHADE, o=0.24)
    fill = page.lin(-30, -84, 30, -66, ramp[0], (0.45, ramp[1]), (0.56, tone(ramp, 0.8)), ramp[2])
    page.path(
        'M0-142Q10-114 25-98L15-95Q24-72 36-58L24-54Q32-32 46-18Q28-4 6-6V3H-6V-6Q-28-4-46-18Q-32-32-24-54L-36-58'
        'Q-24-72-15-95L-25-98Q-10-114 0-142Z',
        fill,
        ramp[3],
    )
    page.path('M-15-95Q0-90 15-95L19-84Q0-80-15-95M-24-54Q0-46 24-54L29-41Q0-35-24-54', ramp[3], o=0.45)


def bush(ramp):
    page.path(disc(10, 0, 36, 9), SHADE, o=0.22)
    outline = puffs([(-27, 0), (-20, -20), (4, -28), (24, -16), (27, 0)], 0.6).rsplit('A', 1)[0] + 'Q0 8-27 0Z'
    page.path(outline, page.lin(-16, -36, 14, 6, *ramp[:3]), ramp[3])


def grove(kind, ramp, x, y, rx, ry, count):
    """Trees of one kind, crown to crown, on darker ground. The tallest stand in the middle."""
    reseed(x, y)
    glow(x + 14, y, rx + 90, ry + 60, SHADE, 0.4)
    places = []
    for _ in range(count * 40):
        px, py = within(x, y, rx, ry)
        apart = all(math.hypot(px - qx, (py - qy) * 1.35) > 56 for qx, qy in places)
        if len(places) < count and apart and off_road(px, py, 84) and off_road(px, py - 85, 92):
            places.append((px, py))
            out = math.hypot((px - x) / rx, (py - y) / ry)
            stand(kind, px, py, ramp, s=round(1.1 - 0.22 * out - haze_at(py), 2))


def on_lawn(x, y):
    """Whether a tree may stand there, beside the picture."""
    for rim, height in FACES:
        if rim[0][0] <= x <= rim[-1][0]:
            top = min(rim, key=lambda p: abs(p[0] - x))[1]
            if top - 14 < y < top + height + 46:
                return False
    return not any(math.hypot((x - cx) / rx, (y - cy) / ry) < 1 for cx, cy, rx, ry in CLEARINGS)


def wilds(*woods):
    """Woods beside the picture, with glades between them. Each row is (y, half its depth, kinds of trees with their ramps)."""
    if not view.is_wing:
        return
    side = -1 if view.left < 0 else 1
    for y, ry, *kinds in woods:
        with farther_out(y, side):
            way, i = dice.uniform(60, 240), dice.randrange(9)
            while way < FARTHEST:
                rx = dice.uniform(110, 330)
                middle = way + rx
                wood(*kinds[i % len(kinds)], WIDE + middle if side > 0 else -middle, y + dice.uniform(-40, 40), rx, ry)
                way += 2 * rx + dice.uniform(90, 640)
                i += 1


def wood(kind, ramp, x, y, rx, ry):
    if not view.left - 400 < x < view.left + view.width + 400:
        return
    with farther_out(x, y):
        places = []
        for _ in range(90):
            px, py = within(x, y, rx, ry)
            apart = all(math.hypot(px - qx, (py - qy) * 1.35) > 62 for qx, qy in places)
            if apart and not -84 < px < WIDE + 84 and on_lawn(px, py) and len(places) < rx * ry / 1350:
                places.append((px, py))
        if len(places) > 2:
            glow(x + 14, y, rx + 90, ry + 60, SHADE, 0.4)
        for px, py in places:
            out = math.hypot((px - x) / rx, (py - y) / ry)
            stand(kind, px, py, ramp, s=round(1.08 - 0.22 * out - haze_at(py), 2))


def flowers(x, y, rx, ry, colour, count=14):
    places = [p for p in (within(x, y, rx, ry) for _ in range(count)) if off_road(*p, 56)]
    page.stroke(''.join(line(p) + 'v9' for p in places), JADE[2], 3)
    page.path(''.join(disc(*p, 5, 4) for p in places), colour)


def grass(x, y, rx, ry, count):
    places = [p for p in (within(x, y, rx, ry) for _ in range(count)) if off_road(*p, 62)]
    page.path(''.join(line(p) + 'l-6-13 9 7 3-13 4 13 8-6-5 12Z' for p in places), '#16407c', o=0.28)


def shard(x, y, height, turn, ramp):
    t = f'translate({x} {y}) rotate({turn}) scale({height / 100:.2f})'
    page.path('M-11 0L-17-74 0-100 17-74 11 0Z', page.lin(0, -100, 0, 0, ramp[1], ramp[2]), ramp[3], 5, t=t)
    page.path('M-9-2L-14-73 0-95 2-70 0-2Z', page.lin(0, -90, 0, 10, ramp[0], ramp[1]), t=t)


def crystals(ramp):
    glow(0, -26, 100, 80, ramp[1], 0.5)
    for x, y, height, turn in ((-14, 0, 68, -26), (16, 0, 76, 22), (0, 2, 108, -3), (-16, 8, 40, -48), (14, 9, 44, 38)):
        shard(x, y, height, turn, ramp)
    page.path(spark(-10, -84, 14), '#ffffff')


def cave():
    """A mouth in the rock, lit from within. The brook leaves it at (0, 0)."""
    mouth = [(-128, 8), (-122, -58), (-92, -84), (-80, -132), (-22, -164), (30, -150), (76, -146), (98, -92), (126, -62), (132, 8)]
    hood = [(-178, 4), (-170, -84), (-140, -112), (-122, -178), (-44, -226), (34, -204), (104, -196), (140, -122), (172, -88), (180, 4)]
    page.path(poly(*moved(hood, 14, 4)), SHADE, o=0.3)
    for i, k in enumerate((0.35, 0.1, 0.3, 0.04, 0.3, 0.2, 0.7, 0.5, 0.85)):
        page.path(poly(hood[i], hood[i + 1], mouth[i + 1], mouth[i]), tone(ROCK, k))
        page.path(poly(hood[i + i % 2], mouth[i + 1], mouth[i]), tone(ROCK, k + 0.22))
    page.stroke(line(*hood), ROCK[3])
    page.path(poly(*mouth), page.rad(0, -6, 160, '#e0ffff', (0.2, '#50c4f4'), (0.55, '#3c34b0'), '#170c44'), ROCK[3], 5)
    page.path('M-128 8L-122-58-92-84-80-132-22-164 30-150 76-146 98-92 126-62 132 8H84L72-60 40-104-8-116-54-96-78-50-88 8Z', '#170c44', o=0.5)
    page.path('M-74-134l16 50 12-64M-34-158l14 44 16-46M22-152l14 58 14-56M58-146l12 38 12-24', tone(ROCK, 0.7), ROCK[3], 3)
    page.path(disc(0, 8, 104, 22), page.lin(0, -14, 0, 30, '#e0ffff', '#58b4f0', '#4c94e8@0'))
    for x, height, turn in ((-48, 44, -6), (-76, 78, -10), (52, 50, 8), (82, 84, 12)):
        shard(x, 0, height, turn, AQUA if x < 0 else ROSE)
    for x, r, height in ((-140, 36, 74), (146, 34, 56), (-104, 24, 16), (108, 24, 20)):
        buttress(x, 22 if r > 30 else 32, r, height)
    for x, y, height, turn in ((-116, -146, 50, -58), (-104, -160, 78, -30), (-84, -176, 48, -6), (120, -128, 62, 36), (132, -110, 40, 66)):
        shard(x, y, height, turn, ROSE if x < 0 else AQUA)
    glow(0, 10, 170, 80, AQUA[1], 0.5)


# What is built


def window(x, y, w=16, h=24):
    page.path(disc(x, y - h / 2, w + 1, h * 0.85), '#ffc860', o=0.35)
    page.path(arch(x, y, w, h), '#ffe45c', '#5c2c40', 3)


def house(roof, facing=1):
    """Seen from a corner. With facing 1 the gable is on the right and the long roof takes the light."""
    page.path('M-90-8L-10 18 116 14 96-24Z', SHADE, o=0.26)
    glow(10 * facing, 10, 130, 56, LAMP, 0.8)
    lit, dim = ('#f8d8cc', '#e4b0b0'), ('#b48cc0', '#a478ac')
    with page.at(0, 0, facing, 1):
        page.path('M-84-16L-14 4V-60L-84-78Z', page.lin(0, -70, 0, 0, *(lit if facing > 0 else dim)), roof[3])
        page.path('M-14 4L72-4V-64L30-122-14-60Z', page.lin(0, -110, 0, 0, *(dim if facing > 0 else lit)), roof[3])
        page.stroke('M-12-52L70-60M-82-24L-14-5 70-13', '#8c5064', 4, 0.7)
        page.path(arch(16, 1, 24, 40), page.lin(0, -40, 0, 0, '#f08c3c', '#ffe488'), roof[3], 3)
        for x, y in ((52, -22), (30, -68), (-36, -18), (-64, -26)):
            window(x, y)
        shades = roof[:2] if facing > 0 else (roof[1], roof[2])
        page.path('M30-134L-46-150Q-64-100-98-72L-22-48Q10-80 30-134Z', page.lin(-50, -160, -30, -60, *shades), roof[3])
        page.stroke('M-55-126L19-109M-66-106L8-88M-80-88L-6-68', roof[2], 3, 0.55)
        page.stroke('M-22-50Q10-80 30-132Q52-88 82-60', tone(roof, 0.3), 8, under=roof[3])
        page.path('M-30-126v-38h19v42Z', STONE[1], roof[3])
        page.path(disc(-18, -180, 8) + disc(-8, -197, 11) + disc(10, -212, 14, 11), '#f4e4ff', o=0.35)


def tower(x, y, w, h, roof, flag=False):
    """Round, under a pointed cap with a gold knob."""
    r, peak = w / 2, -h - w * 1.35
    with page.at(x, y):
        wall = page.lin(-r, 0, r, 0, '#f4dce4', (0.22, STONE[0]), (0.6, STONE[1]), STONE[2])
        page.path(f'M{-r} 0V{-h}H{r}V0Q0 {r * 0.5} {-r} 0Z', wall, STONE[3])
        page.path(f'M{-r} {-h}H{r}v20Q0 {-h + 20 + r * 0.4:.0f} {-r} {-h + 12}Z', SHADE, o=0.25)
        page.stroke(f'M{-r + 2} {-h * 0.42:.0f}q{r - 2} {r * 0.45:.0f} {w - 4} 0', STONE[2], 4, 0.6)
        window(-2, -h + 62, 16, 30)
        if flag:
            page.stroke(f'M0 {peak:.0f}v-40', GOLD[3], 4)
            page.path(f'M2 {peak - 40:.0f}q14-6 24 2t22 4q-10 12-22 10t-24 4Z', GOLD[1], GOLD[3], 3)
        eaves = f'M{-r - 11} {-h}Q0 {-h + r * 0.6:.0f} {r + 11} {-h}'
        cap = f'{eaves}Q{r * 0.35:.0f} {-h - w * 0.55:.0f} 0 {peak:.0f}Q{-r * 0.35:.0f} {-h - w * 0.55:.0f} {-r - 11} {-h}Z'
        page.path(cap, page.lin(-r, 0, r, 0, roof[0], (0.4, roof[1]), roof[2]), roof[3])
        page.stroke(eaves, GOLD[1], 4, under=GOLD[3])
        page.path(disc(0, peak, 6), GOLD[1], GOLD[3], 3)


def rampart(x, y, w, h):
    teeth = 'v-14h16v14h12' * int(w // 28)
    page.path(f'M{x} {y}v{-h}{teeth}V{y}Z', page.lin(x, y - h, x + w, y, STONE[0], STONE[1], '#a88cc4'), STONE[3])
    page.stroke(f'M{x + 2} {y - h + 14}h{w - 6}', STONE[2], 4, 0.5)


def castle():
    page.path('M-190 0L-120 34H220L250-20Z', SHADE, o=0.22)
    tower(-92, -60, 54, 190, COBALT)
    tower(96, -60, 54, 160, COBALT)
    tower(0, -90, 84, 230, PLUM, flag=True)
    rampart(-84, -50, 168, 136)
    for x in (-46, 46):
        window(x, -128, 18, 34)
    rampart(-168, -4, 336, 84)
    for side in (-1, 1):
        tower(side * 172, 6, 66, 136, PLUM, flag=True)
        page.path(f'M{side * 100 - 14} -66h28v46l-14-10-14 10Z', CORAL[1], CORAL[3], 3)
    page.path('M-58 8V-104L0-150 58-104V8Z', page.lin(-58, -100, 58, 0, STONE[0], STONE[1]), STONE[3])
    page.stroke('M-64-100L0-152 64-100', PLUM[1], 10, under=PLUM[3])
    page.path(poly((0, -132), (13, -114), (0, -96), (-13, -114)), AQUA[1], GOLD[2], 4)
    for step in (2, 1, 0):
        page.path(box(-48 - step * 10, 6 + step * 12, 96 + step * 20, 13), '#fff0dc', '#a87898', 3)
    page.path(arch(0, 8, 72, 92), GOLD[1], GOLD[3])
    page.path(arch(0, 8, 54, 82), page.lin(0, -74, 0, 8, '#f08c3c', '#ffe488', '#fffce8'), GOLD[3], 3)
    glow(0, -10, 80, 60, '#fff0b0', 0.5)


def lighthouse(beam=True):
    if beam:
        glow(0, -192, 96, 96, '#ffd890', 0.95)
        for side in (-190, 230):
            page.path(poly((0, -192), (side, -228), (side, -160)), page.lin(0, 0, side, 0, '#fff2b8', '#ffd8c0@0'))
    body = 'M-38 0L-24-166H24L38 0Q0 16-38 0Z'
    page.path(body, page.lin(-36, 0, 38, 0, '#ffffff', (0.35, STONE[0]), '#9880bc'))
    bands = 'M-35-30Q0-16 35-30L32-66Q0-54-32-66ZM-29-102Q0-90 29-102L27-134Q0-124-27-134Z'
    page.path(bands, page.lin(-36, 0, 38, 0, *CORAL[:3]))
    page.path(body, edge=INK)
    page.path(arch(-4, 7, 18, 28), WOOD[2], INK, 3)
    window(-2, -68, 12, 20)
    page.path(box(-19, -214, 38, 44), page.lin(-19, 0, 19, 0, '#ffffff', '#ffd860'), INK)
    page.path('M-36-176Q0-166 36-176L28-160Q0-152-28-160Z', page.lin(-36, 0, 38, 0, *GOLD[:3]), INK)
    page.path('M-29-212Q-8-226 0-250Q8-226 29-212Q0-204-29-212Z', page.lin(-26, 0, 26, 0, *CORAL[:3]), INK)
    page.path(spark(0, -192, 24), '#ffffff')


def islet(x, y):
    page.path(disc(x, y + 34, 104, 30), edge='#b8f4ff', o=0.6)
    for dx, dy, r, height in ((0, 4, 62, 26), (-52, 24, 32, 26), (50, 28, 34, 22), (-2, 38, 40, 30)):
        buttress(x + dx, y + dy, r, height, '#48a898')


def windmill():
    page.path('M-44 0L0 18 120 10 70-24Z', SHADE, o=0.26)
    glow(0, 12, 100, 44, LAMP, 0.5)
    page.path('M-48 0L-32-124H32L48 0Q0 20-48 0Z', page.lin(-44, 0, 48, 0, '#fff4dc', '#ecc4b4', '#9c78ac'), INK)
    page.path('M-41-120Q-32-164 0-178Q32-164 41-120Q0-106-41-120Z', page.lin(-40, -160, 40, -130, *CORAL[:3]), INK)
    page.path(arch(-4, 9, 24, 38), WOOD[2], INK, 3)
    window(-2, -48)
    with page.at(-4, -128):
        for turn in (28, 118, 208, 298):
            page.path('M0-24h24l5-78H0Z', '#fff0e0', WOOD[3], 3, t=f'rotate({turn})')
            page.path('M0 0V-106M0-44h25M0-64h26M0-84h27', edge=WOOD[2], t=f'rotate({turn})')
        page.path(disc(0, 0, 9), GOLD[1], GOLD[3], 3)


def mill_wheel():
    spokes = ''.join(line((0, -34), (40 * math.cos(a), -34 + 44 * math.sin(a))) for a in (i * math.tau / 10 for i in range(10)))
    page.stroke(spokes, WOOD[1], 5, under=WOOD[3])
    page.stroke(disc(0, -34, 30, 34), WOOD[0], 6, under=WOOD[3])
    page.path(disc(0, -34, 7), GOLD[1], WOOD[3], 3)
    page.path(puffs(lump(-4, 8, 28, 7, 7)), '#f0fcff')


def fountain():
    page.path('M-46-14v14a46 19 0 0 0 92 0v-14Z', page.lin(-46, 0, 46, 0, *STONE[:3]), STONE[3])
    page.path(disc(0, -14, 46, 19), STONE[0], STONE[3])
    page.path(disc(0, -14, 35, 12), AQUA[1], STONE[2], 3)
    glow(0, -40, 60, 60, AQUA[1], 0.5)
    shard(0, -12, 62, 0, AQUA)


def lamp():
    glow(2, 2, 74, 32, '#ffc080', 0.75)
    glow(0, -72, 54, 54, LAMP, 0.9)
    page.stroke('M0 0V-62M-6 0H6', INK, 6)
    page.path('M-8-60L-12-83H12L8-60Z', page.rad(0, -72, 14, '#ffffff', '#ffd850'), INK, 3)
    page.path('M-15-83L0-96 15-83Z', GOLD[2], INK, 3)


def garland(dx, dy):
    """Paper lanterns on a line between two poles."""
    page.stroke(f'M0 0v-92M{dx} {dy}v-92', WOOD[1], 4, under=WOOD[3])
    page.stroke(f'M0 -90Q{dx / 2:.0f} {dy / 2 - 40:.0f} {dx} {dy - 90}', INK, 3)
    count = round(abs(dx) / 34)
    for i in range(1, count):
        k = i / count
        x, y = dx * k, dy * k - 80 + 100 * k * (1 - k)
        glow(x, y, 30, 30, '#ffd080', 0.9)
        page.path(disc(x, y, 9, 11), ('#ffd850', '#ff9c68', '#ffa8e0')[i % 3], '#6b2a30', 2)
        page.path(disc(x - 1, y - 1, 4, 6), '#fffce8')


def fence(course):
    posts = walk(course, 34)
    d = ''.join(line(p) + 'v-28' for p in posts) + line(*moved(posts, 0, -18))
    page.stroke(d, '#e8b890', 5, under=WOOD[3])


def lane(course):
    """Stepping stones from a door to the road."""
    stones = [(x + (-5, 5)[i % 2], y) for i, (x, y) in enumerate(walk(course, 25))]
    page.path(''.join(disc(x, y, 13, 7) for x, y in stones), '#b89cb8', '#34487c', 2)


def paving(outline):
    """A square of cobbles. One side should lie under the road."""
    page.path(blob(outline), '#b088a4', '#3c2c70')
    xs, ys = [x for x, _ in outline], [y for _, y in outline]
    x, y, rx, ry = (min(xs) + max(xs)) / 2, (min(ys) + max(ys)) / 2, (max(xs) - min(xs)) / 2, (max(ys) - min(ys)) / 2
    grid = [(col * 27 + row % 2 * 13, row * 15) for row in range(-9, 10) for col in range(-12, 13)]
    laid = [(x + dx, y + dy) for dx, dy in grid if math.hypot(dx / rx, dy / ry) < 0.84 and dice.random() < 0.6]
    page.path(''.join(disc(*p, 11, 5) for p in laid), '#e8c0b4', o=0.45)
    glow(x + 20, y, rx, ry, '#ffd090', 0.55)


# These shine through the haze.
LUMINOUS = [castle, cave, crystals, lamp, newel]


# Air


def stars(count, depth, bright):
    page.path(''.join(disc(dice.randrange(WIDE), dice.randrange(depth), dice.choice((2, 2, 3))) for _ in range(count)), '#ffffff', o=0.7)
    page.path(''.join(spark(*p) for p in bright), '#fff6d8')
    if view.is_wing:
        with farther_out('stars', view.left):
            places = [(view.left + dice.randrange(view.width), dice.randrange(depth)) for _ in range(count * view.width // WIDE)]
            page.path(''.join(disc(*p, dice.choice((2, 2, 3))) for p in places), '#ffffff', o=0.7)
            page.path(''.join(spark(*p, dice.randint(8, 14)) for p in places[::15]), '#fff6d8')


def range_beside(*key, step, reach):
    """Where mountains stand beside the picture: none of them, so far wide to either side, reaches into it."""
    if view.is_wing:
        with farther_out(*key):
            for way in range(reach, FARTHEST + reach, step):
                for x in (-way, WIDE + way):
                    yield round(x + dice.uniform(-0.3, 0) * step * (1 if x < 0 else -1)), dice.random()


def sky():
    page.path(view.span(0, 1100), page.lin(0, 0, 0, 760, '#2a1a62', (0.35, '#5c3098'), (0.65, '#c05ca8'), '#ffc8a0'))
    stars(60, 400, ((350, 150, 12), (980, 220, 15), (690, 270, 10), (70, 420, 9)))
    glow(200, 270, 260, 260, '#ffe0d0', 0.55)
    page.path(disc(200, 270, 72), page.lin(150, 210, 250, 340, '#fffcec', '#ffd0b8'))
    page.path(disc(222, 250, 14) + disc(184, 298, 10) + disc(232, 296, 7), '#f0b0b0', o=0.4)


def mountains(peaks, base, colour):
    """Each peak is (x, y, half its width); its left side is lit and its foot is lost in mist."""
    for x, y, w in peaks:
        h = base - y
        left = [(x - w, base), (x - w * 0.5, y + h * 0.42), (x - w * 0.36, y + h * 0.38), (x, y)]
        right = [(x + w * 0.3, y + h * 0.26), (x + w * 0.42, y + h * 0.28), (x + w, base)]
        ridge = [(x + w * 0.06, y + h * 0.3), (x - w * 0.08, y + h * 0.5), (x + w * 0.1, base)]
        page.path(poly(*left, *right), page.lin(0, y, 0, base, colour, (0.35, colour), '#f0b0d0'))
        page.path(poly(*left, *ridge), page.lin(0, y, 0, base, '#ffd8d0@0.85', (0.4, '#ffb8d0@0.35'), '#ffb8d0@0'))


def cloud(x, y, rx, ry, o=None):
    with page.at(x, y, rx / 200, ry / 70):
        outline = 'M-200 20A44 40 0 0 1-138-16A62 56 0 0 1-34-40A60 54 0 0 1 72-26A46 42 0 0 1 146 0A38 34 0 0 1 200 30Q190 70 0 70T-200 20Z'
        page.path(outline, page.lin(0, -70, 0, 70, '#fff0f0', (0.4, '#e8c0ec'), (0.7, '#c09ce4@0.75'), '#a888dc@0'), o=o)


def cloud_bank(y):
    """The same at both edges of every land. It hides the seam and parts for the road."""
    for reach, lit, shaded in ((1.0, '#d8b0e8', '#8c6cc8'), (0.6, '#fff0f4', '#c8a4e4')):
        for side, gaps in ((-1, (46, 100, 190, 255, 370, 450, 570, 660)), (1, (46, 115, 175, 290, 360, 480, 550, 660))):
            if view.is_wing:
                gaps = *gaps, *range(750, WIDE // 2 + FARTHEST, 94)
            rim = [(gap + 6 * (1 - reach), (min(gap, 660) * 0.15 + 8 + 9 * math.sin(gap)) * reach) for gap in gaps]
            with page.at(WIDE / 2, y, side, 1):
                page.path(puffs([(x, -dy) for x, dy in rim] + rim[::-1], 0.6), page.lin(0, -110 * reach, 0, 130 * reach, lit, shaded))


def sea_of_clouds(high, seam):
    """Lies beyond a land, whose edge is at the height of the seam. The road goes on into it. It fades, and the last
    banks close over it, before the picture ends."""
    begin()
    out = 1 if seam < high / 2 else -1
    last = (max(seam, high - seam) - 130) // 110
    near, far = seam - 2 * out, seam + last * 110 * out
    page.path(view.span(min(near, far), abs(far - near)), page.lin(0, seam, 0, far, '#9878d0', '#4c3098'))
    for colour, width in (('#4c3078', 94), ('#c89498', 86), ('#eac09c', 74)):
        page.path(box((WIDE - width) / 2, min(near, far), width, abs(far - near)), page.lin(0, near, 0, far, colour, (0.15, colour), (0.65, '#6c4cb4')))
    if out > 0:  # each land's road has its own colour and its stones: they fade into this one
        page.path(box((WIDE - 74) / 2, near - 70, 74, 90), page.lin(0, near - 70, 0, near, '#eac09c@0', '#eac09c'))
    for row in sorted(range(last + 1), key=lambda row: row * out):
        k, sky = min(1, row / 4.2), max(0, row - last + 2) / 4
        for side in (-1, 1):
            gaps = [-30 if sky else 34 + 22 * ((row + (side > 0)) % 2) if row else 48]
            while gaps[-1] < 640:
                gaps.append(gaps[-1] + dice.randint(50, 90) + max(0, gaps[-1]) // 5)
            rim = [(gap, (60 if sky else 10 + min(50, (gap - 34) * 0.24)) + dice.uniform(-9, 9)) for gap in gaps]
            with farther_out(row, side):
                while view.is_wing and rim[-1][0] < WIDE // 2 + FARTHEST:
                    rim.append((rim[-1][0] + dice.randint(120, 210), 60 + dice.uniform(-9, 9)))
            with page.at(WIDE / 2, seam + row * 110 * out + 20 * (row > 0 and not sky) * side, side, 1):
                light, middle, dark = (mix(mix(a, b, k), '#4c3098', sky) for a, b in (('#fff0f4', '#9878d8'), ('#dcbcec', '#7050bc'), ('#a884d8', '#40288c')))
                page.path(puffs([(x, -dy) for x, dy in rim] + rim[::-1], 0.6), page.lin(0, -100, 0, 90, light, (0.45, middle), dark))
    return page.text(high)


def dusk(strength=0.5):
    """The ground darkens towards both sides, which keeps the eye on the road."""
    dark, dim, clear = (f'#24106c@{strength * part:.2g}' for part in (1, 0.46, 0))
    for x in (-20, WIDE + 20):
        if not view.is_wing:
            glow(x, 2900, 330, 2000, '#24106c', strength)
    if view.is_wing:
        half, edge = ('M0-10A10 10 0 0 1 0 10Z', -20) if view.left < 0 else ('M0-10A10 10 0 0 0 0 10Z', WIDE + 20)
        page.path(half, page.rad(0, 0, 10, dark, (0.45, dim), clear), t=f'translate({edge} 2900) scale(33 200)')
        left = edge - FARTHEST if view.left < 0 else edge
        page.path(box(left, 0, FARTHEST, HIGH), page.lin(0, 900, 0, 4900, clear, (0.275, dim), (0.5, dark), (0.725, dim), clear))


def veil(strength=0.45):
    """A wing is quieter than the picture, the more the farther out."""
    if view.is_wing:
        edge, end = (0, -900) if view.left < 0 else (WIDE, WIDE + 900)
        colour = '#1c1058@'
        page.path(view.span(0, HIGH), page.lin(edge, 0, end, 0, f'{colour}0', (0.4, f'{colour}{strength * 0.556:.2g}'), f'{colour}{strength}'))


def fireflies(x, y, rx, ry, count, colour='#ffe9a0'):
    places = [within(x, y, rx, ry) for _ in range(count)]
    page.path(''.join(disc(*p, 9) for p in places), colour, o=0.2)
    page.path(''.join(disc(*p, 3) for p in places), mix(colour, '#ffffff', 0.5))
