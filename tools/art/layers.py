"""What lies under a piece or over it. A layer is told at a glance and leaves the jewel's colour readable."""
import math

from pen import RAMPS, Page, box, disc, line, poly, soft
from specials import halo, rings_of

STEEL_EDGE = '#161d36'
STEEL = ('#ffffff', '#dce6fa', '#8c9cc4')

# Leaves

# light, middle, dark, veins, edge. The fewer layers are left, the paler the leaf and the smoother its edge.
FOLIAGE = {
    1: ('#eeffb4', '#c8f070', '#94d444', '#56a028', '#5cb030'),
    2: ('#ffc860', '#f5962a', '#cc6412', '#8a3c08', '#ffdf9c'),
    3: ('#22a888', '#0f7c6c', '#095452', '#58dcb0', '#98fad4'),
}

# The upper left half of each leaf's edge, from its stalk to its tip: smooth, lobed, toothed.
HALVES = {
    1: 'M6 122 C3 100 3 72 3.5 48 C4 18 18 4 48 3.5 C72 3 100 5 124 4',
    2: 'M8 120 C2 114 1 92 13 88 C0 80 0 52 14 50 C-4 14 14 -4 50 14 C54 0 80 0 88 12 C96 2 112 2 124 4',
    3: 'M5 123 L3 92 L12 97 L3 62 L13 68 L3 32 L15 39 L7 7 L33 15 L42 3 L48 13 L73 3 L72 13 L102 3 L98 12 L125 3',
}


def leaf_edge(layers):
    half = rings_of(HALVES[layers], 9)[0]
    return poly(*half, *[(128 - y, 128 - x) for x, y in half[::-1]])


def leaves(layers):
    """One leaf that fills the cell. It is told by its edge, which no jewel covers."""
    page = Page()
    light, middle, dark, vein, edge = FOLIAGE[layers]
    page.path(leaf_edge(layers), page.lin(8, 8, 120, 120, middle, (0.49, light), (0.51, middle), dark))
    if layers == 2:  # a hollow, in which the yellow jewel stands out
        halo(page, 64, 64, 54, 54, '#c04a08@0.7', (0.55, '#d0560a@0.5'), '#e0700c@0')
    for x, reach in ((22, 36), (42, 66), (66, 52), (92, 26)):
        y = 128 - x
        rib = [(x - 2, y + 2), (x - reach * 0.22, y - reach), (x + 3, y - 3)]
        page.path(poly(*rib) + ' ' + poly(*[(128 - b, 128 - a) for a, b in rib]), vein, o=0.55)
    page.path(leaf_edge(layers), stroke=edge, sw=3.2)
    page.path(poly((3, 120), (116, 12), (8, 125)), vein, vein, 1.5)
    return page


def leaves_token():
    """Leaves as an objective, and on their way to it: the board's own leaf, picked with its stalk."""
    page, picked = Page(), Page()
    edge, stalk = RAMPS['leaf'][3], 'M14 114 Q2 126 -12 132'
    picked.shadow(leaf_edge(1), drop=11)
    picked.path(f'{leaf_edge(1)} {stalk}', stroke=edge, sw=13)
    picked.path(stalk, stroke=edge, sw=19)
    picked.place(leaves(1), 0, 0)
    picked.path(stalk, stroke=FOLIAGE[1][3], sw=8)
    page.place(picked, 21, 7, 0.78)
    return page


# Chains


def chain_run(page, start, end):
    """Seven links from side to side, seen from the front and from the side by turns."""
    (x1, y1), (x2, y2) = start, end
    turn = math.degrees(math.atan2(y2 - y1, x2 - x1))
    page.path(line((x1, y1 + 5), (x2, y2 + 5)), stroke='#0b0628', sw=9, so=0.25)
    for i in (0, 2, 4, 6, 1, 3, 5):
        t = f'translate({x1 + (x2 - x1) * i / 6:.1f},{y1 + (y2 - y1) * i / 6:.1f}) rotate({turn:.1f})'
        d = line((-9, 0), (9, 0)) if i % 2 else box(-11.5, -8, 23, 16, 8)
        page.path(d, stroke=STEEL_EDGE, sw=10.5, t=t)
        page.path(d, stroke=page.lin(0, -9, 0, 10, *STEEL), sw=5.5, t=t)


def chain():
    """It hangs low and spares the corners, so that the jewel and the ground show."""
    page = Page()
    chain_run(page, (17, 88), (111, 58))
    return page


def chain_parcel():
    """Round an obstacle, like the string of a parcel: the corners and the planks that cross stay free."""
    page = Page()
    chain_run(page, (64, 17), (64, 111))
    chain_run(page, (17, 68), (111, 68))
    return page


def padlock():
    """The second life of a chain. It hangs on either kind."""
    page = Page()
    body = box(43, 84, 42, 34, 9)
    page.stroke('M53 86 V80 A11 11 0 0 1 75 80 V86', '#ffffff', 6, STEEL_EDGE, 5.5)
    page.shadow(body, drop=5)
    page.path(body, page.lin(46, 82, 76, 122, *STEEL), STEEL_EDGE, 4.5)
    page.path(disc(64, 97, 5.5) + ' ' + poly((61.5, 98), (66.5, 98), (68, 111), (60, 111)), STEEL_EDGE)
    return page


# Reinforcements


def rod(page, t):
    """An upright iron rod with a knob at both ends, a third of the way across the cell."""
    page.path('M38 12 V120', stroke='#0b0628', sw=8, so=0.3, t=t)
    page.path('M34 10 V118', stroke=STEEL_EDGE, sw=11.5, t=t)
    page.path('M34 10 V118', stroke='#a9b8d8', sw=6.5, t=t)
    page.path('M33 12 V116', stroke='#ffffff', sw=2.5, t=t)
    for y in (11, 117):
        page.path(disc(34, y, 7.5), page.rad(32, y - 3, 11, *STEEL), STEEL_EDGE, 3, t=t)


def grille(lives):
    """Rods, then a lattice, then plates on its joints. The middle stays open."""
    page = Page()
    if lives > 1:
        for shift in (0, 60):
            rod(page, f'matrix(0 1 1 0 0 {shift})')
    for shift in (0, 60):
        rod(page, f'translate({shift},0)')
    for x, y in ((34, 34), (94, 34), (34, 94), (94, 94)) if lives > 2 else ():
        plate = soft([(x, y - 19), (x + 19, y), (x, y + 19), (x - 19, y)], 5)
        page.path(plate, page.lin(x - 12, y - 14, x + 10, y + 16, '#9fb0d8', '#3c4878'), STEEL_EDGE, 3.5)
        page.path(disc(x, y, 4.5), '#ffffff', STEEL_EDGE, 2)
    return page


def make():
    for layers, name in enumerate(('leaves', 'leaves_brown', 'leaves_pile'), 1):
        leaves(layers).save(f'obstacles/{name}')
        grille(layers).save(f'obstacles/reinforcement_{layers}')
    leaves_token().save('ui/objective_leaves')
    chain().save('obstacles/chain')
    chain_parcel().save('obstacles/chain_parcel')
    padlock().save('obstacles/chain_lock')
