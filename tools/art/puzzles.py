"""Pictures cut into tiles that the player turns upright: puzzles/<name>_0 and on, from the upper left in rows.

Each shows its subject in a landscape, so that no tile is blank: clouds above, trees at the sides, flowers below.
"""
from pen import RAMPS, Page, box, disc, poly, soft, star
import crates
import fire
import ghosts
import groups
import map as land
import obstacles


def ship():
    page = Page()
    page.path('M64 10 V92', stroke='#2e1706', sw=9)
    page.path(
        'M70 18 C104 30 112 56 104 78 H70 Z',
        page.lin(70, 18, 110, 78, '#ffffff', '#ffd0dc', '#e86a8c'),
        '#5c0c2c',
        4,
    )
    page.path(
        'M58 26 C34 36 22 58 22 78 H58 Z',
        page.lin(22, 26, 58, 78, '#ffffff', '#ffe8c8', '#e0a868'),
        '#5c2c0c',
        4,
    )
    page.path(
        soft([(6, 86), (122, 86), (104, 114), (26, 114)], 8),
        page.lin(0, 86, 0, 114, *RAMPS['wood'][:3]),
        RAMPS['wood'][3],
        5,
    )
    page.path('M64 8 L86 14 L64 20 Z', '#e2233c')
    return page


def blade(long):
    page = Page()
    t = 'rotate(45 64 64)'
    w, top = (11, -22) if long else (16, 4)
    page.path(poly((64 - w, 80), (64 - w, top + 16), (64, top), (64, 80)), '#f4f8ff', '#232e4c', 4, t=t)
    page.path(poly((64 + w, 80), (64 + w, top + 16), (64, top), (64, 80)), '#9fb0d0', '#232e4c', 4, t=t)
    page.path(box(34, 78, 60, 13, 6), page.lin(34, 0, 94, 0, *RAMPS['gold'][:3]), '#4a2606', 4, t=t)
    page.path(box(57, 90, 14, 34, 5), '#a81c50', '#4a0616', 4, t=t)
    page.path(disc(64, 130, 9), '#ffc94a', '#4a2606', 4, t=t)
    return page


# sky above, sky below, far ground, near ground
DAY = ('#2f8cf0', '#c8f4ff', '#8ad860', '#2f9440')
SEA = ('#2f8cf0', '#ffe8c8', '#4fd0e8', '#1450b0')
DUSK = ('#c04c9c', '#ffd070', '#78b858', '#24704c')
NIGHT = ('#2838a0', '#8ca0f0', '#48a098', '#185068')


def cloud(page, x, y, size):
    d = 'M-30 12 A12 12 0 0 1 -24 -10 A19 19 0 0 1 10 -14 A14 14 0 0 1 26 -8 A10 10 0 0 1 28 12 Z'
    page.path(d, page.lin(0, -20, 0, 14, '#ffffff', '#d8e4ff'), t=f'translate({x},{y}) scale({size})')


def fir(page, x, y):
    page.path(box(x - 5, y - 14, 10, 16), '#7f4218', '#12421c', 3)
    for wide, foot in ((26, 12), (21, 32), (15, 50)):
        d = soft([(x - wide, y - foot), (x + wide, y - foot), (x, y - foot - 34)], 3)
        page.path(d, page.lin(x - 20, 0, x + 24, 0, '#6cc23c', '#14602c'), '#12421c', 3.5)


def tulip(page, x, y, colour):
    t = f'translate({x},{y})'
    page.path('M0 0 V-24 M0 -3 Q-12 -6 -13 -17 M0 -3 Q12 -6 13 -17', stroke='#d2f58a', sw=4.5, t=t)
    page.path('M-11 -44 L-5 -37 L0 -46 L5 -37 L11 -44 C16 -16 -16 -16 -11 -44 Z', colour, '#5c0c2c', 3, t=t)


def scene(subject, weather, cells):
    """Drawn for three cells by three."""
    high, low, far, near = weather
    page = Page(384, 384)
    page.path(box(0, 0, 384, 384), page.lin(0, 0, 0, 240, high, low))
    if weather is NIGHT:
        for x, y in ((30, 30), (104, 44), (160, 22), (232, 34), (284, 24), (360, 104), (26, 140), (350, 150)):
            page.path(star(x, y, 10, 4), '#fff6c0')
    page.path(disc(326, 56, 26), '#fff6c0', '#ffd860', 6)
    if cells > 1:
        for at in ((60, 80, 1.25), (192, 36, 0.9), (304, 92, 1.1)):
            cloud(page, *at)
    page.path('M0 222 Q90 190 192 220 T384 212 V384 H0 Z', page.lin(0, 200, 0, 384, far, near), near, 4)
    page.path('M0 306 Q110 276 210 304 T384 294 V384 H0 Z', page.lin(0, 280, 0, 384, near, far))
    if weather is SEA:
        for x, y in ((14, 238), (316, 234), (36, 300), (24, 350), (160, 356), (290, 300), (300, 352)):
            page.path(f'M{x} {y} q10 0 14 -14 q4 14 14 14 q10 0 14 -14 q4 14 14 14', stroke='#ffffff', sw=5)
    elif cells > 1:
        fir(page, 36, 244)
        fir(page, 348, 240)
        for i, x in enumerate((38, 88, 164, 220, 296, 346)):
            tulip(page, x, 362 - 10 * (i % 2), ('#ff5a6c', '#ffd84a', '#ffa8e8')[i % 3])
    page.path(disc(192, 304, 112, 16), '#0b0628', o=0.25)
    size = 2.1 if cells > 1 else 2.3
    page.place(subject, 192 - 64 * size, 322 - 128 * size, size)
    return page


def riddle(ramp):
    page = Page()
    hook = 'M36 42 C36 4 94 4 94 40 C94 62 64 60 64 84 M64 112 v1'
    page.stroke(hook, page.ramp(ramp, 30, 0, 80, 170), 22, RAMPS[ramp][3], 12)
    return page


def pictures():
    flame = (('#fff2a0', '#ff9a1f', '#f0401a'), ('#ffffff', '#ffe04a', '#ffb020'), '#ffffff')
    inferno = (('#ffd0f0', '#ff3c78', '#a8104c'), ('#fff2c0', '#ff9a3c', '#ff5a2c'), '#fff6d0')
    return {
        'ship': (ship(), SEA, 3),
        'skull': (crates.bare_skull(2), NIGHT, 3),
        'chest': (land.chest(), DAY, 3),
        'dagger': (blade(False), DUSK, 3),
        'sword': (blade(True), DAY, 3),
        'crate': (obstacles.crate(), DAY, 2),
        'fire': (obstacles.fire(flame, '#5c1206'), NIGHT, 3),
        'inferno': (obstacles.fire(inferno, '#4a0424', 1), NIGHT, 3),
        'switch': (fire.lever(0), DUSK, 3),
        'gem': (obstacles.gem_top(), DAY, 3),
        'ghost': (ghosts.ghost('black'), DUSK, 3),
        'bat': (ghosts.bat(), DUSK, 3),
        'mystery': (riddle('gold'), DAY, 1),
        'night_mystery': (riddle('gold'), NIGHT, 1),
        'small_switch': (riddle('white'), DUSK, 1),
    }


def tile(whole, cells=1, index=0):
    page = Page()
    page.place(whole, -128 * (index % cells), -128 * (index // cells), cells / 3)
    return page


def frame(solved):
    """A little larger than its tile. The arrow is at the top."""
    page, ramp = Page(144, 144), 'gold' if solved else 'iron'
    page.stroke(box(9, 9, 126, 126, 7), page.ramp(ramp, 0, 0, 100, 190), 6, RAMPS[ramp][3], 6)
    if not solved:
        page.solid(soft([(52, 28), (72, 1), (92, 28)], 3), 'red', (56, 0, 80, 40), 4, False)
    return page


def house(group):
    page = Page()
    page.solid(box(24, 58, 80, 64, 4), groups.GROUPS[group], shadow=False)
    page.solid(soft([(6, 64), (64, 14), (122, 64)], 5), 'darkwood', shadow=False)
    groups.sign(page, group, 64, 93, 1.15)
    return page


def icon():
    page = Page()
    piece = 'M14 36 H42 C26 2 82 2 66 36 H94 V62 C128 46 128 102 94 86 V114 H66 C80 84 28 84 42 114 H14 Z'
    page.solid(piece, 'blue')
    page.shine(34, 52, 14, 7)
    return page


def make():
    for name, (subject, weather, cells) in pictures().items():
        whole = scene(subject, weather, cells)
        for i in range(cells * cells):
            tile(whole, cells, i).save(f'puzzles/{name}_{i}')
    for group in range(len(groups.GROUPS)):
        tile(scene(house(group), DAY, 1)).save(f'puzzles/group_{group + 1}')
    frame(False).save('puzzles/frame')
    frame(True).save('puzzles/frame_solved')
    icon().save('puzzles/icon')
