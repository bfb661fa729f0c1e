"""Charged jewels and the orb. Gold means power: on the board only what can be fired has a golden setting."""
import math
import re

from jewels import CUTS, facets
from pen import RAMPS, Page, around, box, disc, line, poly, soft, star

INK = '#1a1036'
GOLD_EDGE = '#4a2606'
GOLD = ('#fffbe0', (0.3, '#ffd65a'), (0.62, '#e89a1c'), (0.8, '#ffd04e'), '#b86a10')

# The light that a charged jewel gives off: purer than its body, so that it keeps its hue on the violet board.
GLOW = {
    'blue': '#38c8ff',
    'red': '#ff4034',
    'green': '#5cf56a',
    'yellow': '#ffdc30',
    'pink': '#ff66f0',
    'white': '#b4d4ff',
}


def mix(a, b, k):
    """The colour k of the way from a to b."""
    parts = [int(a[i : i + 2], 16) * (1 - k) + int(b[i : i + 2], 16) * k for i in (1, 3, 5)]
    return '#' + ''.join(f'{round(p):02x}' for p in parts)


def rings_of(d, steps=9):
    """A path of M, L, Q and C as rings of points."""
    rings = []
    for kind, numbers in re.findall(r'([MLQC])([^A-Z]+)', d):
        values = [float(v) for v in numbers.split()]
        points = list(zip(values[::2], values[1::2]))
        if kind == 'M':
            rings.append(points)
        elif kind == 'L':
            rings[-1] += points
        else:
            handles = [rings[-1][-1]] + points
            for i in range(1, steps + 1):
                row, k = handles, i / steps
                while len(row) > 1:
                    row = [
                        (ax + (bx - ax) * k, ay + (by - ay) * k) for (ax, ay), (bx, by) in zip(row, row[1:])
                    ]
                rings[-1] += row
    return [ring[:-1] if math.dist(ring[0], ring[-1]) < 0.01 else ring for ring in rings]


def facing(a, b):
    """The outward normal of a side of a clockwise ring."""
    size = math.dist(a, b)
    return (b[1] - a[1]) / size, (a[0] - b[0]) / size


def inset(ring, depth):
    """The ring moved inwards, with its corners kept sharp."""
    inner = []
    for before, (x, y), after in zip(ring[-1:] + ring, ring, ring[1:] + ring[:1]):
        (ax, ay), (bx, by) = facing(before, (x, y)), facing((x, y), after)
        k = depth / max(0.45, 1 + ax * bx + ay * by)
        inner.append((x - (ax + bx) * k, y - (ay + by) * k))
    return inner


def bevel(page, rings, depth):
    """A golden edge round clockwise rings, lit side by side like a jewel's facets. Gives the rings inside it."""
    faces, shades = [inset(ring, depth) for ring in rings], {}
    for ring, face in zip(rings, faces):
        for i in range(len(ring)):
            nx, ny = facing(ring[i - 1], ring[i])
            lit = round((nx * -0.5 + ny * -0.87) * 12) / 12
            shades.setdefault(lit, []).append(poly(ring[i - 1], ring[i], face[i], face[i - 1]))
    for lit, sides in sorted(shades.items()):
        colour = mix('#ffc432', '#fffbdc' if lit > 0 else '#c8740e', abs(lit))
        page.path(' '.join(sides), colour, colour, 0.6)
    return faces


def halo(page, x, y, rx, ry, *stops, t=''):
    """An oval of light."""
    page.path(
        disc(0, 0, rx), page.rad(0, 0, rx, *stops), t=f'{t} translate({x},{y}) scale(1,{ry / rx:.2f})'.strip()
    )


def glint(page, x, y, r, colour='#ffffff'):
    page.path(disc(x, y, r * 0.8), page.rad(x, y, r * 0.8, f'{colour}@0.85', f'{colour}@0'))
    page.path(star(x, y, r, r * 0.24, 4), '#ffffff')


# Charged jewels


def night(page, x, y, rx, ry, t=''):
    """Light needs the dark: on the board this isn't seen, on a pale leaf it sets the jewel off."""
    halo(page, x, y, rx, ry, '#24115a', (0.72, '#24115a@0.85'), '#24115a@0', t=t)


def heart_of(colour):
    """Where the eye puts the middle of a cut."""
    return (64, 76) if colour == 'yellow' else (64, 64)


def outline_of(colour):
    """The cut as a ring of points. A setting blunts the triangle, so that one starts out sharper."""
    if colour == 'yellow':
        return [(62, 10), (66, 10), (122, 108), (118, 115), (10, 115), (6, 108)]
    return around(64, 64, 54, 40) if colour == 'white' else CUTS[colour][0]


def set_stone(colour):
    """A jewel that glows from its heart, in a golden setting of its own shape."""
    page = Page()
    light, middle, dark, edge = RAMPS[colour]
    ring = outline_of(colour)
    rim = inset(ring, -8)
    page.shadow(poly(*inset(rim, -2)), drop=6)
    page.path(poly(*rim), GOLD_EDGE, GOLD_EDGE, 8)
    bevel(page, [rim], 9)
    # white is dimmed, or no light could show in it
    stops = (
        ('#7c8cc0', '#bcc8e8', '#ffffff')
        if colour == 'white'
        else (GLOW[colour], middle, mix(middle, dark, 0.5))
    )
    page.path(poly(*ring), page.rad(*heart_of(colour), 60, *stops))
    facets(page, colour, 0.55, 0.36)
    table = soft(CUTS[colour][1], 3) if colour != 'white' else disc(64, 64, 36)
    page.path(table, stroke=light, sw=2, so=0.6)
    page.path(poly(*ring), stroke=edge, sw=4)
    page.shine(
        *{'yellow': (50, 46, 15, 6, -58), 'pink': (45, 41, 16, 7, -46)}.get(colour, (44, 36, 19, 10, -30))
    )
    return page


def mount(page, piece, colour, scale, x=64, y=64):
    """Puts a stone's heart on (x, y)."""
    hx, hy = heart_of(colour)
    page.place(piece, x - hx * scale, y - hy * scale, scale)


def lance(length, wide, y):
    """A crystal that points to the right, as a ring of points that begins with its upper half."""
    shoulder = length - wide * 1.5
    return [(0, y - wide), (shoulder, y - wide), (length, y), (shoulder, y + wide), (0, y + wide)]


def line_special(colour, standing, cut=set_stone):
    """The jewel on a spindle of white-hot crystals, whose light shines through it like a dragon's eye."""
    page = Page()
    light, middle, _, edge = RAMPS[colour]
    glow = GLOW[colour]
    turn = f'rotate({90 if standing else 0} 64 64)'
    crystals = [lance(55, 8, -18), lance(55, 8, 18), lance(60, 13, 0)]
    ends = [f'{turn} translate(64,64) scale({side},1)' for side in (1, -1)]
    night(page, 64, 64, 64, 56, turn)
    for t in ends:
        halo(page, 36, 0, 28, 42, glow, (0.55, f'{glow}@0.8'), f'{glow}@0', t=t)
    for t in ends:
        page.path(' '.join(poly(*ring) for ring in crystals), stroke=mix(edge, INK, 0.6), sw=7, t=t)
        for ring in crystals:
            page.path(poly(*ring), page.lin(18, 0, 50, 0, middle, glow, light), t=t)
            axis = ring[2][1]
            page.path(poly(*ring[:3], (0, axis)), page.lin(14, 0, 42, 0, glow, light, '#ffffff'), t=t)
            page.path(line((0, axis), (ring[2][0] - 4, axis)), stroke='#ffffff', sw=2.5, t=t)
        page.path('M0 -13 H42 M0 13 H42', stroke=middle, sw=1.8, t=t)
    mount(page, cut(colour), colour, 0.66 if colour == 'yellow' else 0.69)
    reach = 29 if colour == 'yellow' else 34
    halo(page, 64, 64, reach, 16, '#ffffff', (0.4, f'{light}@0.8'), f'{glow}@0', t=turn)
    page.path(f'M{64 - reach} 64 Q64 54 {64 + reach} 64 Q64 74 {64 - reach} 64 Z', '#ffffff', t=turn)
    return page


def bomb_special(colour, cut=set_stone):
    """The jewel itself is the bomb: a star swells in it, light breaks out all round, and its fuse is burning."""
    page = Page()
    light, middle, _, edge = RAMPS[colour]
    glow = GLOW[colour]
    x, y = 61, 68
    night(page, 64, 64, 64, 64)
    halo(page, x, y, 58, 58, glow, (0.7, f'{glow}@0.8'), f'{glow}@0')
    rays = star(x, y, 57, 39, 12, -80)
    page.path(rays, stroke=mix(edge, INK, 0.6), sw=6)
    page.path(rays, page.rad(x, y, 57, middle, (0.6, middle), (0.76, glow), '#ffffff'))
    t = f'translate({x},{y}) rotate(40)'
    page.path(box(-12, -50, 24, 34, 3), page.lin(-12, 0, 12, 0, *GOLD), GOLD_EDGE, 3.5, t=t)
    page.stroke('M94 29 Q99 20 110 18', '#ffe9b0', 6, GOLD_EDGE, 5)
    page.path(box(-15, -54, 30, 10, 4), page.lin(-15, 0, 15, 0, *GOLD), GOLD_EDGE, 3.5, t=t)
    mount(page, cut(colour), colour, 0.66 if colour == 'yellow' else 0.68, x, y)
    size = 19 if colour == 'yellow' else 24
    halo(page, x, y, size, size, '#ffffff', (0.45, f'{light}@0.8'), f'{glow}@0')
    page.path(star(x, y, size * 0.75, size * 0.26, 4, 45), '#ffffff')
    page.path(star(x, y, size, size * 0.26, 4), '#ffffff')
    halo(page, 111, 17, 17, 17, '#ffd040', (0.6, '#ff8a1a@0.7'), '#ff5a1a@0')
    page.path(
        star(111, 17, 16, 7.5, 7),
        page.rad(111, 17, 16, '#ffffff', (0.35, '#ffffff'), (0.55, '#ffe23c'), '#ff7a1a'),
        '#a82a06',
        1.5,
    )
    return page


# A special that a click fires belongs to no colour: gold work, dark enamel and white-hot light. It wears no jewel's
# hue and no jewel's outline, so nobody tries to match it.

NIGHT_EDGE = '#241004'
ENAMEL = ('#6a5aac', (0.3, '#221650'), (0.65, '#0a0522'), '#0a0522')


def enamel_ball(page, x, y, r):
    """Nearly black, with a star's heat in it. The gloss above and the sheen below make it round."""
    page.path(disc(x, y, r), page.rad(x - r * 0.4, y - r * 0.5, r * 1.6, *ENAMEL), NIGHT_EDGE, 1.5)
    sheen = page.rad(x - r * 0.2, y - r * 0.25, r * 1.3, (0.78, '#a890ff@0'), '#c8b8ff@0.85')
    page.path(disc(x, y, r - 1), sheen)
    halo(page, x, y, r * 0.72, r * 0.72, '#ffe9a0', (0.5, '#ffb838@0.55'), '#ff9a28@0')
    page.shine(x - r * 0.42, y - r * 0.62, r * 0.3, r * 0.14, -34)


def pointing(half, way):
    """A shape from its upper half, turned round the middle. Only its points turn: the light stays above."""
    arc, (cos, sin) = rings_of(half, 6)[0], way
    ring = arc + [(x, -y) for x, y in arc[-2:0:-1]]
    return [(64 + x * cos - y * sin, 64 + x * sin + y * cos) for x, y in ring]


def spearhead(page, way):
    head = pointing('M20 0 L20 -14 L31 -14 Q30 -26 24 -36 L27 -39 Q47 -25 60 0', way)
    page.path(poly(*head), NIGHT_EDGE, NIGHT_EDGE, 7.5)
    page.path(poly(*head), '#f0a020')
    bevel(page, [head], 3.4)


def blade(page, way, shaft='M0 0 L0 -14 Q2 -3.5 13 -3.5'):
    """The light on a spearhead, and the shaft through which it comes."""
    ring = pointing(f'{shaft} L35 -3.5 Q35 -18 31.5 -29 Q46 -17 55 0', way)
    page.path(poly(*ring), '#ffffff', '#ffffff', 0.6)
    shaded = [(x, y) for x, y in ring if (y if abs(way[0]) > 0.5 else x) > 63.9]
    page.path(poly(*shaded), page.rad(64, 64, 56, (0.6, '#ffffff'), '#ffdc80'))


def line_piece(standing):
    """A button whose light runs out into two spearheads."""
    page = Page()
    angle = 90 if standing else 0
    ways = around(0, 0, 1, 2, angle)
    night(page, 64, 64, 60, 42, f'rotate({angle} 64 64)')
    for way in ways:
        spearhead(page, way)
    page.path(disc(64, 64, 29.5), NIGHT_EDGE)
    bevel(page, [around(64, 64, 27.5, 40)], 6)
    enamel_ball(page, 64, 64, 21.5)
    for way in ways:
        blade(page, way)
    return page


def line_rocket():
    """One of a line's two spearheads, on its way to the right."""
    page, head = Page(256, 128), Page()
    for reach, half, colour in ((0, 36, '#ff9a28'), (30, 26, '#ffd860'), (70, 15, '#ffffff')):
        flame = f'M{reach} 64 Q{reach + 90} {64 - half} 214 {64 - half} V{64 + half} Q{reach + 90} {64 + half} {reach} 64 Z'
        page.path(flame, page.lin(reach, 0, 200, 0, f'{colour}@0', (0.6, f'{colour}@0.85'), colour))
    spearhead(head, (1, 0))
    blade(head, (1, 0), 'M21 0 L21 -3.5')
    page.place(head, 80, -20, 1.32)
    return page


def bomb():
    """A star about to burst in a ball. Its hoop tells it from all the other round things on the board."""
    page = Page()
    x, y, r = 60, 67, 43
    tilt = f'translate({x},{y}) rotate(45)'
    gold = page.lin(-66, 0, 70, 0, *GOLD)
    halo(page, x, y, 56, 56, '#fff6d8', (0.8, '#fff0b8'), (0.88, '#ffc860@0.45'), '#ffb040@0')
    hoop = disc(0, 7, 67, 28) + ' ' + disc(0, 4, 56, 19.5)
    page.path(hoop, stroke=NIGHT_EDGE, sw=6, t=tilt)
    page.path(hoop, gold, t=tilt, rule='evenodd')
    page.stroke('M94 33 Q97 17 111 17', '#ffe9b0', 6, NIGHT_EDGE, 5)
    page.path(disc(x, y, r + 2), NIGHT_EDGE)
    enamel_ball(page, x, y, r)
    page.path('M-13 -48 V-39 Q0 -33 13 -39 V-48 Z', page.lin(-13, 0, 13, 0, *GOLD), NIGHT_EDGE, 3, t=tilt)
    page.path(box(-16, -54, 32, 9, 4), page.lin(-16, 0, 16, 0, *GOLD), NIGHT_EDGE, 3, t=tilt)
    page.path(star(x + 3, y - 2, 28, 12, 8), '#ffffff', '#ffd860', 1.4)
    # the near side of the hoop once more, over the ball
    outer, inner = 'M-67 7 A67 28 0 0 0 67 7', '56 4 A56 19.5 0 0 1 -56 4'
    page.path(f'{outer} M{inner}', stroke=NIGHT_EDGE, sw=6, t=tilt, cap='butt')
    page.path(f'{outer} L66 2 L{inner} L-66 2 Z', gold, t=tilt)
    page.path('M-60 9 A61 21 0 0 0 24 26', stroke='#fffbe0', sw=2.2, so=0.85, t=tilt)
    halo(page, 112, 16, 16, 16, '#ffe890', (0.6, '#ffa030@0.7'), '#ff8a1a@0')
    page.path(star(112, 16, 14, 6.5, 7), page.rad(112, 16, 14, (0.4, '#ffffff'), '#ffb020'), '#a84a06', 1.5)
    return page


# The orb


SPECTRUM = ('#ffe22e', '#ff8a1f', '#ff2e58', '#f03cf0', '#7a48ff', '#1ea0ff', '#1ee8d8', '#50ec48')


def hue_at(x, y):
    """The spectrum, wound round the middle of the cell."""
    k = (math.degrees(math.atan2(y - 62, x - 64)) + 100) % 360 / 360 * len(SPECTRUM)
    return mix(SPECTRUM[int(k) % len(SPECTRUM)], SPECTRUM[(int(k) + 1) % len(SPECTRUM)], k % 1)


def orb():
    """A round brilliant of every colour at once, in a golden cradle."""
    page = Page()
    x, y, r = 64, 62, 50
    for gx, gy in around(64, 64, 42, 16):
        halo(
            page,
            round(gx),
            round(gy),
            22,
            22,
            hue_at(gx, gy),
            (0.6, f'{hue_at(gx, gy)}@0.7'),
            f'{hue_at(gx, gy)}@0',
        )
    page.path(disc(x, y, r + 3), '#5a2ab8', '#ffffff', 5)
    rings = [around(x, y, far, 8, -90 + 22.5 * i) for i, far in enumerate((20, 37, r, r))]
    faces = [((x, y), rings[0][i - 1], rings[0][i]) for i in range(8)]
    for inner, outer in zip(rings, rings[1:]):
        for i in range(8):
            faces += [(inner[i - 1], outer[i - 1], inner[i]), (outer[i - 1], outer[i], inner[i])]
    for i, face in enumerate(faces[:40] + faces[40::2]):
        cx, cy = (sum(p[k] for p in face) / 3 for k in (0, 1))
        lit = (x - cx + y - cy) / r * 0.1 + (0.2, -0.02, 0.04, -0.14)[i % 4]
        colour = mix(hue_at(cx, cy), '#ffffff' if lit > 0 else '#2a0a70', abs(lit))
        page.path(poly(*face), colour, mix(colour, '#ffffff', 0.35), 0.8)
    page.path(disc(x, y, r), page.rad(58, 54, 62, '#2a0a70@0', (0.7, '#2a0a70@0'), '#2a0a70@0.6'), INK, 3.5)
    halo(page, x, y, 26, 26, '#ffffff', (0.4, '#ffffff@0.7'), '#ffffff@0')
    page.shine(43, 32, 18, 8, -36)
    cradle = 'M60 123 C24 124 0 96 8 52 C14 76 22 88 34 95 C31 89 31 83 33 77 C39 92 48 100 64 104 Z'
    for t in ('', 'translate(128,0) scale(-1,1)'):
        page.path(cradle, page.lin(10, 56, 44, 128, *GOLD), GOLD_EDGE, 3.2, t=t)
        page.path('M10 70 C14 98 32 114 54 115', stroke='#fffbe0', sw=2.2, so=0.85, t=t)
    page.path(
        soft([(64, 94), (77, 110), (64, 126), (51, 110)], 3), page.lin(54, 96, 74, 124, *GOLD), GOLD_EDGE, 3.2
    )
    page.path(poly((64, 102), (70, 110), (64, 118), (58, 110)), page.ramp('teal', 58, 102, 70, 118))
    glint(page, x, y, 25)
    glint(page, 106, 21, 17)
    glint(page, 15, 20, 9)
    return page


def make():
    orb().save('jewels/orb')
    line_piece(False).save('jewels/common_line_lying')
    line_piece(True).save('jewels/common_line_standing')
    bomb().save('jewels/common_bomb')
    line_rocket().save('effects/line_rocket')
    for colour in CUTS:
        line_special(colour, False).save(f'jewels/line_lying_{colour}')
        line_special(colour, True).save(f'jewels/line_standing_{colour}')
        bomb_special(colour).save(f'jewels/bomb_{colour}')
