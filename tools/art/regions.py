"""Grounds that join over neighbouring cells: ponds, beds, snow, jam.

Every cell draws four quarters of 64 units. Unturned, a quarter is the cell's upper left one: `outer` where the region turns away,
`side` along its upper border, `inner` where only the cell across the corner is missing, `full` inside. Turned by 90 degrees for
the other three. `link` joins two cells that touch at one corner only; unturned it runs from the upper left to the lower right.
"""

from pen import Page, around, box, disc

# fill, inner rim, outline, rim width
KINDS = {
    'pond': ('#2f9fd8', '#a8ecff', '#0a3c6c', 9),
    'lily_pond': ('#1f8a8c', '#8af0d8', '#063c48', 9),
    'soil': ('#8a5228', '#d89c5c', '#3a1c0a', 9),
    'thicket': ('#2f7d3c', '#7cd05c', '#0c3418', 11),
    'snow': ('#c4e0fa', '#ffffff', '#5c8cd0', 13),
    'jam': ('#d42ca0', '#ff9ce0', '#48063c', 11),
    'succulent': ('#b8844c', '#f0cc8c', '#4a2a10', 9),
    'clay': ('#8c3014', '#e8804c', '#40120a', 7),
    'plot': ('#6c6c78', '#e8e8e8', '#282828', 5),  # tinted by its group
    'meadow': ('#98d858', '#e0ffa8', '#2c7028', 8),
}


def grain(page, kind):
    """A little of the ground itself, where every quarter is filled."""
    _, rim, edge, _ = KINDS[kind]
    if kind in ('pond', 'lily_pond'):
        page.path('M26 44 Q34 37 42 44 T56 44', stroke=rim, sw=3.5, so=0.4)
    elif kind == 'meadow':  # near the corner, where no jewel covers it
        page.path(' '.join(disc(*at, 3.5) for at in around(26, 26, 4.5, 5)), '#ffffff')
        page.path(disc(26, 26, 2.5), '#ffc81f')
    elif kind in ('thicket', 'succulent'):
        page.path('M36 50 Q34 40 28 36 M36 50 Q38 38 46 34 M36 50 V32', stroke=rim, sw=3.5, so=0.4)
    elif kind in ('soil', 'clay', 'plot'):
        for x, y, r in ((32, 40, 3.5), (50, 34, 2.5), (44, 52, 3)):
            page.path(disc(x, y, r), edge, o=0.3)
    else:
        page.path(disc(42, 42, 6, 4), rim if kind == 'jam' else edge, o=0.25)


def quarter(kind, form):
    fill, rim, edge, wide = KINDS[kind]
    page = Page(64, 64)
    if form == 'full':
        page.path(box(0, 0, 64, 64), fill)
        grain(page, kind)
        return page
    inset = 4
    shapes = {  # the region, and the border line drawn on it
        'side': (f'M-9 {inset} H73 V73 H-9 Z', lambda d: f'M-9 {inset + d} H73'),
        'outer': (
            f'M73 {inset} H38 A34 34 0 0 0 {inset} 38 V73 H73 Z',
            lambda d: f'M73 {inset + d} H38 A{34 - d} {34 - d} 0 0 0 {inset + d} 38 V73',
        ),
        'inner': (
            f'M{inset} -9 V-2 A6 6 0 0 1 -2 {inset} H-9 V73 H73 V-9 Z',
            lambda d: f'M{inset + d} -9 V-2 A{6 + d} {6 + d} 0 0 1 -2 {inset + d} H-9',
        ),
    }
    area, border = shapes[form]
    page.path(area, fill)
    grain(page, kind)
    page.path(border(2 + wide / 2), stroke=rim, sw=wide, cap='butt')
    page.path(border(1), stroke=edge, sw=6, cap='butt')
    return page


def whole(kind):
    """A single cell of the ground."""
    fill, rim, edge, wide = KINDS[kind]
    page = Page()
    page.path(box(4, 4, 120, 120, 34), edge)
    page.path(box(8, 8, 112, 112, 30), rim)
    page.path(box(8 + wide, 8 + wide, 112 - 2 * wide, 112 - 2 * wide, 30 - wide), fill)
    return page


def seedling():
    page = Page()
    for t in ('', 'translate(128,0) scale(-1,1)'):
        page.solid('M64 88 C40 88 28 68 30 42 C54 42 66 60 64 88 Z', 'teal', (30, 40, 64, 100), 4, False, t=t)
    return page


def link(kind):
    fill, rim, edge, wide = KINDS[kind]
    page = Page(64, 64)
    for colour, sw in ((edge, 40), (rim, 29), (fill, 29 - wide)):
        page.path('M14 14 L50 50', stroke=colour, sw=sw)
    return page


def make():
    for kind in KINDS:
        for form in ('outer', 'side', 'inner', 'full'):
            quarter(kind, form).save(f'regions/{kind}_{form}')
        link(kind).save(f'regions/{kind}_link')
