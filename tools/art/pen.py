"""What every sprite is drawn with: shapes as path texts, colour ramps, and a page that writes SVG.

The game's rasteriser knows paths, gradients in user space, opacity and transforms. Nothing else is used here.
Light comes from the upper left; a body has a dark outline and a soft shadow five units below it.
"""
import contextlib
import math
import os
import re

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', '..', 'assets', 'sprites')

# light, middle, dark, outline. Who can't tell red from green tells jewels by their light: red is darker than green, pink
# paler than blue.
RAMPS = {
    'blue': ('#bff1ff', '#2f9bff', '#0a2f9c', '#061a5c'),
    'red': ('#ff9080', '#d80e2a', '#680320', '#380010'),
    'green': ('#d7ffb8', '#37c95a', '#0b7a3c', '#064a26'),
    'yellow': ('#fff8c2', '#ffc81f', '#d17a00', '#7a4300'),
    'pink': ('#ffe4fd', '#ff74e6', '#b628a6', '#5c0a54'),
    'white': ('#ffffff', '#e6ecf7', '#9aa8c7', '#55618a'),
    'orange': ('#ffe0a8', '#ff8a2b', '#c2410c', '#6b1f04'),
    'gold': ('#fff2b8', '#ffc94a', '#c9811a', '#6b3a06'),
    'wood': ('#f0b878', '#c9823f', '#8a4f22', '#4a260e'),
    'darkwood': ('#b9804a', '#8a5228', '#57300f', '#2e1706'),
    'violet': ('#9a78ee', '#6a48c2', '#3a2280', '#1d0f4a'),
    'night': ('#3d2a80', '#2a1a62', '#1a0f45', '#0f0730'),
    'stone': ('#d9dbe8', '#9a9db8', '#5c5f80', '#2c2d4a'),
    'darkstone': ('#8d8fb0', '#5f6185', '#383a5c', '#1c1c36'),
    'iron': ('#e4ecff', '#9fb0d0', '#56668c', '#232e4c'),
    'ice': ('#ffffff', '#b9ecff', '#5fb4ea', '#1f5f9c'),
    'leaf': ('#d2f58a', '#6cc23c', '#2f7d2c', '#12421c'),
    'brown': ('#f2c078', '#c57a35', '#7f4218', '#432008'),
    'teal': ('#b8fff0', '#2fd0b8', '#0e7d80', '#06424c'),
    'skin': ('#fff0e0', '#ffd2ac', '#e09a74', '#6b3a3a'),
    'tint': ('#ffffff', '#f4f4f4', '#bdbdbd', '#4a4a4a'),
    'grey': ('#ffffff', '#d6d6d6', '#8c8c8c', '#3c3c3c'),
}


@contextlib.contextmanager
def tinted(colour):
    """Draws what is usually white and grey in a jewel's colour."""
    plain, RAMPS['tint'] = RAMPS['tint'], RAMPS[colour]
    yield
    RAMPS['tint'] = plain


def n(v):
    return f'{v:.1f}'.rstrip('0').rstrip('.') if isinstance(v, float) else str(v)


# Shapes


def poly(*pts):
    return 'M' + ' L'.join(f'{n(x)} {n(y)}' for x, y in pts) + ' Z'


def line(*pts):
    return 'M' + ' L'.join(f'{n(x)} {n(y)}' for x, y in pts)


def soft(pts, r=8):
    """A polygon with rounded corners. r: one radius, or one a corner."""
    out, count = [], len(pts)
    for i, (x, y) in enumerate(pts):
        rr = r[i] if isinstance(r, (list, tuple)) else r
        ends = []
        for px, py in (pts[i - 1], pts[(i + 1) % count]):
            d = math.hypot(px - x, py - y) or 1
            k = min(rr, d / 2) / d
            ends.append((x + (px - x) * k, y + (py - y) * k))
        (ax, ay), (bx, by) = ends
        out.append(f"{'L' if i else 'M'}{n(ax)} {n(ay)} Q{n(float(x))} {n(float(y))} {n(bx)} {n(by)}")
    return ' '.join(out) + ' Z'


def blob(pts, closed=True, k=0.17):
    """A smooth curve through the points."""
    c = len(pts)
    out = [f'M{n(float(pts[0][0]))} {n(float(pts[0][1]))}']
    for i in range(c if closed else c - 1):
        p0 = pts[i - 1] if closed or i else pts[0]
        p1, p2 = pts[i], pts[(i + 1) % c]
        p3 = pts[(i + 2) % c] if closed or i + 2 < c else p2
        out.append(
            'C'
            + ' '.join(
                n(float(v))
                for v in (
                    p1[0] + (p2[0] - p0[0]) * k,
                    p1[1] + (p2[1] - p0[1]) * k,
                    p2[0] - (p3[0] - p1[0]) * k,
                    p2[1] - (p3[1] - p1[1]) * k,
                    p2[0],
                    p2[1],
                )
            )
        )
    return ' '.join(out) + (' Z' if closed else '')


def disc(cx, cy, r, ry=None):
    ry = r if ry is None else ry
    return f'M{n(cx - r)} {n(cy)} A{n(r)} {n(ry)} 0 1 1 {n(cx + r)} {n(cy)} A{n(r)} {n(ry)} 0 1 1 {n(cx - r)} {n(cy)} Z'


def box(x, y, w, h, r=0):
    r = min(r, w / 2, h / 2)
    if not r:
        return f'M{n(x)} {n(y)} H{n(x + w)} V{n(y + h)} H{n(x)} Z'
    return (
        f'M{n(x + r)} {n(y)} H{n(x + w - r)} A{n(r)} {n(r)} 0 0 1 {n(x + w)} {n(y + r)} V{n(y + h - r)} '
        f'A{n(r)} {n(r)} 0 0 1 {n(x + w - r)} {n(y + h)} H{n(x + r)} A{n(r)} {n(r)} 0 0 1 {n(x)} {n(y + h - r)} '
        f'V{n(y + r)} A{n(r)} {n(r)} 0 0 1 {n(x + r)} {n(y)} Z'
    )


def around(cx, cy, r, count, turn=-90):
    return [
        (
            cx + r * math.cos(math.radians(turn + 360 * i / count)),
            cy + r * math.sin(math.radians(turn + 360 * i / count)),
        )
        for i in range(count)
    ]


def star_points(cx, cy, big, small, count=5, turn=-90):
    outer, inner = around(cx, cy, big, count, turn), around(cx, cy, small, count, turn + 180 / count)
    return [p for pair in zip(outer, inner) for p in pair]


def star(cx, cy, big, small, count=5, turn=-90, r=0):
    pts = star_points(cx, cy, big, small, count, turn)
    return soft(pts, r) if r else poly(*pts)


def along(curve, count, closed=False):
    """So many points at even distances along a fine line of points."""
    far = [0.0]
    for a, b in zip(curve, curve[1:]):
        far.append(far[-1] + math.dist(a, b))
    places, at = [], 0
    for i in range(count):
        while at < len(curve) - 1 and far[at] < far[-1] * i / (count if closed else count - 1):
            at += 1
        places.append(curve[at])
    return places


# A page


class Page:
    def __init__(self, width=128, height=128):
        self.width, self.height = width, height
        self.defs, self.body, self.names = [], [], {}

    def _gradient(self, kind, place, stops):
        marks = []
        for i, stop in enumerate(stops):
            at, colour = stop if isinstance(stop, tuple) else (i / max(1, len(stops) - 1), stop)
            colour, _, alpha = colour.partition('@')
            marks.append(
                f'<stop offset="{n(round(at, 3)) if at in (0, 1) else f"{at:.2f}"}" stop-color="{colour}"'
                + (f' stop-opacity="{alpha}"' if alpha else '')
                + '/>'
            )
        text = f'{kind}Gradient{{}} gradientUnits="userSpaceOnUse" {place}>{"".join(marks)}</{kind}Gradient>'
        return f'url(#{self._adopt(text)})'

    def _adopt(self, text):
        if text not in self.names:
            self.names[text] = f'g{len(self.names) + 1}'
            self.defs.append('<' + text.format(f' id="{self.names[text]}"'))
        return self.names[text]

    def lin(self, x1, y1, x2, y2, *stops):
        return self._gradient('linear', f'x1="{n(x1)}" y1="{n(y1)}" x2="{n(x2)}" y2="{n(y2)}"', stops)

    def rad(self, cx, cy, r, *stops):
        return self._gradient('radial', f'cx="{n(cx)}" cy="{n(cy)}" r="{n(r)}"', stops)

    def ramp(self, name, x1=20, y1=0, x2=100, y2=128):
        light, middle, dark, _ = RAMPS[name]
        return self.lin(x1, y1, x2, y2, light, (0.45, middle), dark)

    def path(
        self, d, fill='none', stroke=None, sw=4, o=None, so=None, t=None, rule=None, dash=None, cap='round'
    ):
        extra = ''
        if o is not None:
            extra += f' fill-opacity="{n(round(o, 2)) if o in (0, 1) else f"{o:.2f}"}"'
        if stroke:
            extra += (
                f' stroke="{stroke}" stroke-width="{n(sw)}" stroke-linejoin="round" stroke-linecap="{cap}"'
            )
            if so is not None:
                extra += f' stroke-opacity="{so:.2f}"'
        if rule:
            extra += f' fill-rule="{rule}"'
        if dash:
            extra += f' stroke-dasharray="{dash}"'
        if t:
            extra += f' transform="{t}"'
        self.body.append(f'<path d="{d}" fill="{fill}"{extra}/>')

    def shadow(self, d, colour='#0b0628', drop=5, o=0.5, t=None):
        self.path(d, colour, o=o, t=f'translate(0,{drop})' + (f' {t}' if t else ''))

    def solid(self, d, ramp, span=None, sw=5, shadow=True, t=None):
        """A body with its shadow, its ramp from the upper left, and its outline."""
        outline = RAMPS[ramp][3]
        if shadow:
            self.shadow(d, outline, t=t)
        self.path(d, self.ramp(ramp, *(span or (20, 0, 100, self.height))), outline, sw, t=t)

    def shine(self, cx=46, cy=36, rx=20, ry=11, turn=-28, o=0.95):
        """The gloss in the upper left."""
        fill = self.rad(cx - 2, cy - 2, max(rx, ry) * 1.5, f'#ffffff@{o}', '#ffffff@0')
        self.path(disc(cx, cy, rx, ry), fill, t=f'rotate({turn} {n(cx)} {n(cy)})')

    def stroke(self, d, colour, sw, under=None, extra=7):
        """A thick line with an outline."""
        if under:
            self.path(d, stroke=under, sw=sw + extra)
        self.path(d, stroke=colour, sw=sw)

    def place(self, other, x, y, scale=1.0, turn=0):
        """Draws another page into this one, its upper left corner at (x, y), turned round its middle."""
        names = {old: self._adopt(text) for text, old in other.names.items()}
        spin = f' rotate({n(turn)} {n(other.width / 2)} {n(other.height / 2)})' if turn else ''
        self.body.append(f'<g transform="translate({n(x)},{n(y)}) scale({scale:.3g}){spin}">')
        self.body += [re.sub(r'url\(#(\w+)\)', lambda m: f'url(#{names[m[1]]})', b) for b in other.body]
        self.body.append('</g>')

    def save(self, name):
        file = os.path.join(OUT, name + '.svg')
        os.makedirs(os.path.dirname(file), exist_ok=True)
        defs = ''.join(f'    {d}\n' for d in self.defs)
        text = (
            f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {n(self.width)} {n(self.height)}">\n'
            + (f'  <defs>\n{defs}  </defs>\n' if defs else '')
            + ''.join(f'  {b}\n' for b in self.body)
            + '</svg>\n'
        )
        with open(file, 'w') as out:
            out.write(text)
