"""The pieces that are swapped, and what lies under or over a piece while the player moves it."""
import math

from pen import RAMPS, Page, around, disc, poly, soft, star

# outline, the flat table in its middle. Every colour has its own shape.
CUTS = {
    'blue': (
        [(64, 8), (112, 36), (112, 92), (64, 120), (16, 92), (16, 36)],
        [(64, 27), (96, 45.5), (96, 82.5), (64, 101), (32, 82.5), (32, 45.5)],
    ),
    'red': (
        [(40, 12), (88, 12), (116, 40), (116, 88), (88, 116), (40, 116), (12, 88), (12, 40)],
        [(47, 30), (81, 30), (98, 47), (98, 81), (81, 98), (47, 98), (30, 81), (30, 47)],
    ),
    'green': (
        [(26, 14), (102, 14), (114, 26), (114, 102), (102, 114), (26, 114), (14, 102), (14, 26)],
        [(37, 32), (91, 32), (96, 37), (96, 91), (91, 96), (37, 96), (32, 91), (32, 37)],
    ),
    'yellow': (
        [(58, 12), (70, 12), (121, 102), (114, 116), (14, 116), (7, 102)],
        [(61, 44), (67, 44), (97, 96), (93, 101), (35, 101), (31, 96)],
    ),
    'pink': ([(64, 6), (118, 64), (64, 122), (10, 64)], [(64, 32), (94, 64), (64, 96), (34, 64)]),
    'white': (around(64, 64, 56, 12, -75), around(64, 64, 37, 12, -75)),
}


def cut(colour):
    """The silhouette as a path: corners just soft enough to catch the light."""
    if colour == 'white':
        return disc(64, 64, 54)
    return soft(CUTS[colour][0], 12 if colour == 'yellow' else 5)


def facets(page, colour, light=0.5, dark=0.34):
    outer, inner = CUTS[colour]
    for i, a in enumerate(outer):
        b = outer[(i + 1) % len(outer)]
        dx, dy = b[0] - a[0], b[1] - a[1]
        size = math.hypot(dx, dy)
        lit = (dy * -0.5 + -dx * -0.87) / size  # how far the facet faces the light
        page.path(
            poly(a, b, inner[(i + 1) % len(inner)], inner[i]),
            '#ffffff' if lit > 0 else RAMPS[colour][3],
            o=(light if lit > 0 else dark) * abs(lit),
        )


def jewel(colour):
    page = Page()
    light, middle, _, edge = RAMPS[colour]
    body = cut(colour)
    page.shadow(body, edge, o=0.55)
    page.path(body, page.ramp(colour))
    facets(page, colour)
    table = soft(CUTS[colour][1], 3) if colour != 'white' else disc(64, 64, 36)
    page.path(
        table,
        page.lin(40, 24, 76, 104, '#ffffff@0.8', (0.5, f'{middle}@0.3'), f'{light}@0.38'),
        light,
        2,
        so=0.6,
    )
    page.path(body, stroke=edge, sw=5)
    if colour == 'yellow':
        page.shine(50, 44, 17, 8, -58)
    elif colour == 'pink':
        page.shine(47, 42, 18, 9, -46)
    else:
        page.shine()
    page.path(star(92, 90, 8, 2.2, 4), '#ffffff', o=0.75)
    return page


def plain(colour, style=jewel):
    """As it lies on the board. It leaves room: for the leaves below it, and for specials to look larger."""
    page = Page()
    page.place(style(colour), 6.4, 6.4, 0.9)
    return page


def shape(colour):
    """The jewel's shape alone, in white: a mark for things of that colour."""
    page = Page()
    page.path(cut(colour), RAMPS[colour][3], RAMPS[colour][3], 12)
    page.path(cut(colour), page.lin(20, 0, 100, 128, '#ffffff', '#ffffff', RAMPS[colour][0]))
    page.path(cut(colour), RAMPS[colour][1], t='translate(26,26) scale(0.594)')
    return page


def selection():
    """Four golden corners round the chosen piece."""
    page = Page()
    corners = [
        'M10 38 V24 Q10 10 24 10 H38',
        'M90 10 H104 Q118 10 118 24 V38',
        'M118 90 V104 Q118 118 104 118 H90',
        'M38 118 H24 Q10 118 10 104 V90',
    ]
    for d in corners:
        page.path(d, stroke='#3a1c00', sw=15, so=0.75)
    for d in corners:
        page.path(d, stroke=page.lin(0, 0, 128, 128, '#fff8d8', '#ffd34d', '#ffa51f'), sw=9)
    return page


def hint_glow():
    page = Page()
    page.path(
        disc(64, 64, 64),
        page.rad(64, 64, 64, '#fffbe0', (0.45, '#fff0a0@0.85'), (0.75, '#ffd860@0.35'), '#ffc840@0'),
    )
    return page


def cell_highlight():
    from pen import box

    page = Page()
    page.path(
        box(7, 7, 114, 114, 24),
        page.rad(64, 64, 84, '#fff4b0@0.12', (0.7, '#ffe27a@0.3'), '#ffe27a@0.75'),
        '#fff2b0',
        6,
    )
    return page


def make():
    for colour in CUTS:
        plain(colour).save(f'jewels/jewel_{colour}')
        shape(colour).save(f'jewels/shape_{colour}')
    selection().save('jewels/selection')
    hint_glow().save('jewels/hint_glow')
    cell_highlight().save('jewels/cell_highlight')
