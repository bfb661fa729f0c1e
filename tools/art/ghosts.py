"""What sits on a piece. It is smaller than a cell, so that the piece's colour shows around it."""
from creatures import DARK, both, eye
from pen import Page, blob, disc, poly, soft, star_points


def shrunk(page, scale, y=0):
    small = Page()
    small.place(page, 64 * (1 - scale), 64 * (1 - scale) + y, scale)
    return small


def helmet(page, ramp):
    for t in ('', 'translate(128,0) scale(-1,1)'):
        page.path('M30 38 C14 36 6 22 10 4 C18 16 28 18 40 20 Z', '#fff6dc', '#432008', 5, t=t)
    page.solid('M18 52 C20 22 42 10 64 10 C86 10 108 22 110 52 Q64 38 18 52 Z', ramp, (20, 6, 90, 64), 6, False)
    page.shine(46, 26, 12, 5)


def hair_ball(lives):
    page = Page()
    d = soft(star_points(64, 66, 62, 44, 15), 3)
    page.shadow(d)
    page.path(d, page.rad(50, 48, 80, '#ffe8c0', (0.4, '#d8924c'), '#7a4018'), '#38180a', 6)
    page.path('M30 84 l-7 7 M42 98 l-3 9 M86 98 l3 9 M98 84 l7 7 M54 36 l-3 -9 M72 36 l4 -9', stroke='#7a4018', sw=4)
    eye(page, 47, 66, 15, (2, 2))
    eye(page, 81, 66, 15, (-2, 2))
    page.path('M54 90 Q64 99 74 90', stroke='#38180a', sw=6)
    if lives == 2:
        helmet(page, 'iron')
    return shrunk(page, 0.76, -4)


def spider(lives):
    page = Page()

    def legs(t):
        for d in ('M44 52 L24 28 L8 42', 'M40 64 L16 56 L5 76', 'M40 78 L18 84 L12 106', 'M48 88 L34 102 L36 122'):
            page.path(d, stroke='#0c0620', sw=15, t=t)
            page.path(d, stroke='#fff0c0', sw=8, t=t)

    both(legs)
    d = disc(64, 68, 36)
    page.shadow(d)
    page.path(d, page.rad(52, 52, 58, '#8a90a8', (0.45, '#3c4058'), '#14162a'), '#0c0620', 6)
    page.path('M38 84 A30 30 0 0 0 90 84', stroke='#ffb030', sw=5)
    eye(page, 50, 66, 13, (2, 2))
    eye(page, 78, 66, 13, (-2, 2))
    both(lambda t: page.path('M52 84 L57 98 L62 85 Z', '#ffffff', DARK, 3, t=t))
    if lives == 2:
        spikes = [(28, 58), (26, 24), (46, 34), (64, 8), (82, 34), (102, 24), (100, 58), (64, 48)]
        page.solid(soft(spikes, 3), 'iron', (30, 10, 90, 70), 5, False)
    return shrunk(page, 0.96, -2)


def bat():
    page = Page()

    def wing(t):
        d = 'M54 66 C42 40 26 28 4 26 C10 40 8 48 3 62 C14 58 20 64 22 78 C30 70 38 76 42 90 Z'
        page.path(d, page.lin(4, 26, 54, 88, '#ffc890', (0.5, '#e0702c'), '#8a3410'), '#2c1004', 5, t=t)
        page.path('M8 30 L24 72 M10 30 L42 78', stroke='#2c1004', sw=3, so=0.6, t=t)
        page.path('M42 48 L38 16 L60 38 Z', '#d8c0a8', '#2c1004', 5, t=t)

    both(wing)
    page.path(disc(64, 66, 27, 30), page.lin(40, 34, 88, 98, '#fff0dc', (0.5, '#c8a488'), '#7a5640'), '#2c1004', 6)
    eye(page, 53, 60, 10, (1, 2))
    eye(page, 75, 60, 10, (-1, 2))
    page.path('M50 77 Q64 90 78 77 Z', '#34081c', '#2c1004', 3)
    page.path('M55 78 L58 89 L61 79 M67 79 L70 89 L73 78', '#ffffff')
    return page


def crab():
    page = Page()

    def side(t):
        for d in ('M34 84 L14 92', 'M36 94 L18 108', 'M44 100 L34 118'):
            page.path(d, stroke='#5c0c06', sw=13, t=t)
            page.path(d, stroke='#ff7a4a', sw=6, t=t)
        page.path('M32 70 C18 64 14 52 16 42', stroke='#5c0c06', sw=17, t=t)
        page.path('M32 70 C18 64 14 52 16 42', stroke='#ff6a3c', sw=9, t=t)
        page.path(
            'M20 46 C2 42 0 20 12 8 C12 18 16 22 22 24 C24 16 30 10 36 10 C42 26 36 44 20 46 Z',
            page.lin(2, 8, 38, 46, '#ffd0a8', '#ff6a3c', '#c4281c'),
            '#5c0c06',
            5,
            t=t,
        )
        page.path('M52 58 V40', stroke='#5c0c06', sw=11, t=t)

    both(side)
    d = blob([(64, 52), (96, 60), (104, 82), (88, 106), (64, 110), (40, 106), (24, 82), (32, 60)])
    page.shadow(d, '#3a0804')
    page.path(d, page.lin(30, 50, 96, 112, '#ffd0a8', (0.4, '#ff6a3c'), '#b4201c'), '#5c0c06', 6)
    eye(page, 52, 36, 11, (1, 2))
    eye(page, 76, 36, 11, (-1, 2))
    page.path('M50 82 Q64 94 78 82', stroke='#5c0c06', sw=5)
    return page


HEMS = {  # ever more tattered
    3: 'L110 112 Q102 124 92 112 Q86 102 78 114 Q64 128 50 114 Q42 102 36 112 Q26 124 18 112',
    2: 'L110 96 L98 114 L88 92 L72 118 L60 94 L44 112 L34 88 L18 104',
    1: 'L104 82 L92 78 L86 98 L72 86 L60 108 L52 86 L38 94 L34 76 L20 80',
}


def ghost(kind, lives=3):
    page = Page()
    cloth, halo, edge = {
        'black': (('#8890a8', (0.4, '#3a3f58'), '#12142a'), '#b8fff0', '#d8fff8'),
        'purple': (('#ffffff', (0.4, '#dca8ff'), '#9440e0'), '#f0c8ff', '#2a0854'),
    }[kind]
    top = 'C20 40 34 18 70 4 C72 14 108 26 108 66' if kind == 'black' else 'C20 34 32 8 64 8 C96 8 108 34 108 66'
    d = f'M20 66 {top} {HEMS[lives]} Z'
    page.path(disc(64, 64, 64), page.rad(64, 64, 64, (0.55, f'{halo}@0.5'), f'{halo}@0'))
    page.path(d, page.lin(24, 8, 100, 124, *cloth), edge, 5)
    if kind == 'black':
        page.path(blob([(64, 32), (88, 44), (86, 68), (76, 82), (52, 82), (42, 68), (40, 44)]), '#f4f8ff', '#080418', 4)
        both(lambda t: page.path(disc(53, 55, 8, 9), '#080418', t=t))
        both(lambda t: page.path(disc(54, 56, 3.5), '#ff4b6c', t=t))
        page.path('M57 73 V81 M64 73 V81 M71 73 V81', stroke='#080418', sw=3)
    else:
        both(lambda t: eye(page, 47, 50, 13, (2, 3), t))
        page.path('M32 34 L56 43 M96 34 L72 43', stroke=edge, sw=6)
        page.path(disc(64, 74, 9, 4 + 2 * lives), edge)
    if lives < 3:
        page.path('M82 18 L74 30 L84 34 L78 44', stroke='#ff4b6c' if kind == 'black' else edge, sw=4)
    if lives < 2:
        for turn in (35, -35):
            page.path(poly((26, 23), (58, 23), (58, 33), (26, 33)), '#ffe0b0', '#6b3a06', 3, t=f'rotate({turn} 42 28)')
    return shrunk(page, 0.9, -3)


def scythe():
    """As a ghost holds it, at its right."""
    page = Page()
    page.stroke('M112 14 L102 120', '#d89858', 6, '#2e1706', 7)
    page.solid('M120 14 C90 -6 52 4 36 34 C62 18 90 20 114 30 Z', 'iron', (36, 0, 100, 60), 5, False)
    page.path(disc(106, 78, 8), '#f4f8ff', '#080418', 4)
    return page


def make():
    pages = {'bat_1': bat(), 'crab_1': shrunk(crab(), 0.85), 'scythe': scythe()}
    for lives in (1, 2):
        pages |= {f'hair_ball_{lives}': hair_ball(lives), f'spider_{lives}': spider(lives)}
    for lives in (1, 2, 3):
        pages |= {f'ghost_{kind}_{lives}': ghost(kind, lives) for kind in ('black', 'purple')}
    for name, page in pages.items():
        page.save('obstacles/' + name)
