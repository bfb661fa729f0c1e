"""Tortoises, water lilies, and the signs by which groups are told apart."""
from creatures import both, eye
from pen import RAMPS, Page, around, box, disc, line, poly, soft, star

# As obstacles/groups/Grouped.cpp tints their grounds.
GROUPS = ('red', 'blue', 'yellow', 'pink', 'teal', 'orange', 'violet', 'white', 'brown')


def sign(page, group, x, y, size):
    d = (
        'M0 17 C-28 -2 -14 -24 0 -9 C14 -24 28 -2 0 17 Z',
        'M0 -19 C22 6 14 18 0 18 C-14 18 -22 6 0 -19 Z',
        star(0, 1, 21, 10, r=2),
        poly((0, -19), (15, 0), (0, 19), (-15, 0)),
        poly((0, -18), (18, 14), (-18, 14)),
        box(-14, -14, 28, 28, 4),
        'M8 -17 A18 18 0 1 0 16 9 A15 15 0 0 1 8 -17 Z',
        poly((4, -20), (-14, 4), (-2, 4), (-5, 20), (14, -5), (2, -5)),
        'M-6 -18 H6 V-6 H18 V6 H6 V18 H-6 V6 H-18 V-6 H-6 Z',
    )[group]
    fill = '#ffffff' if GROUPS[group] != 'white' else '#6a78b0'
    page.path(d, fill, RAMPS[GROUPS[group]][3], 4, t=f'translate({x},{y}) scale({size})')


def asleep(group):
    """From behind: a dome, two feet and a tail."""
    page, ramp = Page(), GROUPS[group]
    edge = RAMPS[ramp][3]
    both(lambda t: page.solid(box(22, 88, 26, 22, 11), 'leaf', (20, 80, 40, 116), 4, t=t))
    page.solid(soft([(55, 94), (73, 94), (64, 116)], 4), 'leaf', (50, 90, 70, 120), 4)
    page.solid('M16 88 C12 4 116 4 112 88 Z', ramp, (24, 18, 100, 104))
    plate = around(64, 59, 26, 6, 0)
    for (x, y), to in zip(plate, ((107, 59), (84, 88), (44, 88), (21, 59), (47, 28), (81, 28))):
        page.path(line((x, y), to), stroke=edge, sw=3.5, so=0.6)
    page.path(soft(plate, 4), '#ffffff', edge, 3.5, o=0.16, so=0.6)
    page.solid(box(10, 82, 108, 16, 8), ramp, (0, 76, 10, 112), 4.5, False)
    page.shine(38, 42, 13, 7, -48, 0.8)
    sign(page, group, 64, 59, 0.9)
    return page


def awake(group):
    """From the front: it stands, and waves."""
    page = Page()
    page.solid(disc(64, 78, 44, 37), GROUPS[group], (20, 40, 100, 124))
    both(lambda t: page.solid(box(30, 102, 26, 17, 8), 'leaf', (20, 96, 40, 124), 4, False, t=t))
    both(lambda t: page.solid(disc(21, 60, 10, 17), 'leaf', (10, 40, 30, 84), 4, False, t=t + 'rotate(-32 21 60)'))
    page.solid(disc(64, 88, 27, 24), GROUPS[group], (40, 50, 90, 130), 4, False)
    sign(page, group, 64, 92, 0.75)
    page.solid(disc(64, 41, 33, 30), 'leaf', (40, 8, 88, 88), 5, False)
    page.shine(49, 21, 10, 5, -24, 0.8)
    for x in (50, 78):
        eye(page, x, 37, 10.5, (0, 1), edge='#12421c')
    both(lambda t: page.path(disc(40, 52, 6, 4), '#ff8aa0', o=0.8, t=t))
    page.path('M54 52 Q64 70 74 52 Z', '#a81c40', '#12421c', 3)
    return page


def snore():
    page = Page()
    page.stroke('M14 66 H50 L14 108 H50 M72 16 H114 L72 64 H114', '#ffffff', 13, '#1d0f4a', 12)
    return page


def water_lily(lives):
    """A flower without a pad: a bud, a cup, a crown."""
    page = Page()
    page.path(disc(64, 92, 22 + 10 * lives, 10 + 3 * lives), '#063c48', '#b8fff0', 3.5, o=0.45, so=0.7)
    rings = ((82, 54, '#ff4fa8'), (54, 64, '#ff78c0'), (25 if lives > 1 else 13, 68, '#ffa8d8'))[3 - lives :]
    size = (0.92, 1, 1.04)[lives - 1]

    def petal(turn, long, colour):
        d = f'M0 0 C-24 -{long * 0.3:.0f} -18 -{long * 0.75:.0f} 0 -{long} C18 -{long * 0.75:.0f} 24 -{long * 0.3:.0f} 0 0 Z'
        t = f'translate(64,96) scale({size}) rotate({turn})'
        page.path(d, page.lin(0, -long, 0, 0, '#ffffff', (0.55, colour), '#c81c80'), '#5c0c44', 4, t=t)
        page.path(f'M0 -14 V-{long - 20}', stroke='#ffffff', sw=2.5, so=0.55, t=t)

    if lives > 1:
        petal(0, 78, '#ff78c0')
    for turn, long, colour in rings[:1] if lives == 2 else rings:
        petal(-turn * (0.8 if lives == 2 else 1), long, colour)
        petal(turn * (0.8 if lives == 2 else 1), long, colour)
    petal(0, 66 if lives == 1 else 54, '#ffc0e4')
    if lives == 3:
        page.solid(disc(64, 88, 15, 10), 'yellow', (50, 76, 76, 102), 3.5, False)
    return page


def make():
    for group in range(len(GROUPS)):
        asleep(group).save(f'obstacles/tortoise_asleep_{group + 1}')
        awake(group).save(f'obstacles/tortoise_awake_{group + 1}')
    snore().save('obstacles/snore')
    for lives in (1, 2, 3):
        water_lily(lives).save(f'obstacles/water_lily_{lives}')
