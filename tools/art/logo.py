"""The name of the game, as it stands on the start picture and on the curtain."""
import dragon
from pen import Page, poly
from specials import GOLD, GOLD_EDGE, INK, bevel, glint, mount, rings_of, set_stone

# Each letter's outline, clockwise, and its holes against the clock. Small letters stand between 0 and 100.
LETTERS = {
    'T': 'M0 -82 Q14 -72 32 -72 L132 -72 Q150 -72 164 -82 L168 -26 L152 -23 C146 -38 136 -43 120 -43 L103 -43 '
    'L103 78 Q103 95 122 98 L122 113 L42 113 L42 98 Q61 95 61 78 L61 -43 L44 -43 C28 -43 18 -38 12 -23 L-4 -26 Z',
    'e': 'M91 55 L33 63 C36 75 45 81 57 81 C68 81 77 76 84 69 L93 81 C83 95 68 103 49 103 C20 103 1 82 1 52 '
    'C1 20 22 -3 50 -3 C77 -3 93 19 91 55 Z M31 46 L62 41 C61 26 56 17 47 17 C37 17 31 28 31 46 Z',
    's': 'M70 3 L72 32 L58 35 C54 23 48 17 40 17 C34 17 30 20 30 25 C30 31 36 34 47 38 C66 45 77 54 77 72 '
    'C77 92 61 103 38 103 C24 103 12 100 3 95 L1 66 L15 63 C20 76 27 83 37 83 C44 83 48 80 48 75 '
    'C48 69 42 66 31 62 C13 55 3 46 3 30 C3 10 18 -3 41 -3 C51 -3 62 -1 70 3 Z',
    'm': 'M0 8 L35 -3 L39 14 C47 3 57 -3 69 -3 C80 -3 88 3 92 14 C100 3 111 -3 123 -3 C141 -3 150 10 150 32 '
    'L150 76 Q150 86 159 88 L159 101 L114 101 L114 88 Q121 86 121 76 L121 39 C121 28 118 23 110 23 '
    'C102 23 95 30 95 41 L95 76 Q95 86 102 88 L102 101 L59 101 L59 88 Q66 86 66 76 L66 39 C66 28 63 23 55 23 '
    'C47 23 40 30 40 41 L40 76 Q40 86 47 88 L47 101 L1 101 L1 88 Q11 86 11 76 L11 33 Q11 24 0 22 Z',
    'r': 'M0 8 L35 -3 L39 17 C45 4 54 -3 65 -3 C76 -3 83 4 83 15 C83 26 76 33 67 33 C60 33 57 28 52 28 '
    'C45 28 40 37 40 48 L40 76 Q40 86 53 88 L53 101 L1 101 L1 88 Q11 86 11 76 L11 33 Q11 24 0 22 Z',
}
WORD = (('T', 0), ('e', 124), ('s', 227), ('s', 313), ('m', 399), ('e', 565), ('r', 666), ('e', 754))


def gild(page, rings):
    """A letter of cast gold: a bevel round a polished face."""
    heights = [y for _, y in rings[0]]
    faces = bevel(page, rings, 5)
    polish = page.lin(
        0,
        min(heights),
        0,
        max(heights),
        '#fff6b8',
        (0.46, '#ffd84a'),
        (0.54, '#ffb81f'),
        (0.85, '#ffa81c'),
        '#ffd060',
    )
    page.path(' '.join(poly(*face) for face in faces), polish, rule='evenodd')


def peeking_dragon():
    """The mascot with its wings spread and its head on one side."""
    page = Page(256, 256)
    for t in ('', 'translate(256,0) scale(-1,1)'):
        skin = 'M90 200 C70 130 30 62 -24 44 C-56 62 -84 96 -96 138 Q-68 122 -48 160 Q-20 144 -2 186 Q30 176 44 220 Z'
        page.path(skin, page.lin(-60, 50, 50, 210, '#ffb0e8', (0.5, '#d860d0'), '#7a249c'), '#3e0c58', 6, t=t)
        page.path('M-24 50 Q-44 100 -48 154 M-22 50 Q-4 110 -2 180', stroke='#8a2aa8', sw=4.5, t=t)
        page.path(poly((-34, 46), (-30, 20), (-14, 44)), '#fff6dc', dragon.EDGE, 4, t=t)
        for colour, sw in ((dragon.EDGE, 17), ('#3fd8c0', 7)):
            page.path('M84 190 C64 126 28 62 -24 46 C-54 62 -80 94 -93 132', stroke=colour, sw=sw, t=t)
    dragon.body(page)
    t = 'rotate(6 128 150)'
    dragon.head(page, t)
    dragon.blush(page, t)
    dragon.eye(page, 92, t, look=(3, 3))
    dragon.eye(page, 164, t, look=(-3, 3))
    page.path(
        'M106 140 Q128 147 150 140 Q147 163 128 164 Q109 163 106 140 Z', '#7a1238', dragon.EDGE, 4.5, t=t
    )
    page.path('M116 157 Q128 148 140 157 Q128 166 116 157 Z', '#ff7a9a', t=t)
    return page


def logo():
    """The name in cast gold on an arch. The dragon looks over it, and the six jewels hang below."""
    page = Page(1024, 512)

    def arch(x, y):
        x = 50 + x * 1.09
        return x, 244 + y * 1.2 + ((x - 530) / 460) ** 2 * 34

    letters = [[[arch(x + left, y) for x, y in ring] for ring in rings_of(LETTERS[c])] for c, left in WORD]
    word = ' '.join(poly(*ring) for rings in letters for ring in rings)
    upper = [(20, -40), (150, -40), (170, 8)] + [(x, 8) for x in range(200, 801, 50)]
    plate = poly(*[arch(x, y) for x, y in upper + [(x, 102) for x in range(800, 49, -50)]])
    page.place(peeking_dragon(), 432, 22, 1.16)
    for drop, colour, sw in (
        (14, INK, 58),
        (6, INK, 58),
        (9, '#c9811a', 50),
        (5, '#ffe08a', 49),
        (6, '#2a1266', 41),
    ):
        for d in (word, plate):
            page.path(d, colour, colour, sw, t=f'translate(0,{drop})')
    for drop in range(8, -1, -4):
        page.path(word, stroke='#2e1204', sw=8, t=f'translate(0,{drop})')
    for drop in (8, 4):
        page.path(word, '#94480a', t=f'translate(0,{drop})')
    for rings in letters:
        gild(page, rings)
    scroll = (
        'M532 414 C440 414 380 424 320 424 C280 424 250 424 226 440 C206 454 208 478 228 481 '
        'C244 483 252 468 243 458 C240 468 228 469 226 461 C226 444 280 444 320 446 C380 446 440 434 532 434 Z'
    )
    for fill, edge in (('none', GOLD_EDGE), (page.lin(0, 414, 0, 482, *GOLD), None)):
        for t in ('', 'translate(1060,0) scale(-1,1)'):
            page.path(scroll, fill, edge, 7, t=t)
    for i, colour in enumerate(('blue', 'red', 'green', 'yellow', 'pink', 'white')):
        x = 530 + (i - 2.5) * 80
        mount(
            page,
            set_stone(colour),
            colour,
            0.56,
            x,
            426 + (7 if colour == 'yellow' else 0) + (i - 2.5) ** 2 * 1.8,
        )
    for x, turn in ((492, -8), (664, 8)):
        dragon.paw(page, x, 236, turn)
    for x, y, r in ((52, 184, 28), (318, 256, 16), (948, 282, 22)):
        glint(page, x, y, r, '#fff2b8')
    return page


def make():
    logo().save('ui/logo')
