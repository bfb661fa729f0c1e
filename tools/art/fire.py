"""Torches, their levers, and what purple ghosts throw."""
import math

from pen import Page, box, disc, soft

FLAMES = {
    'fire': (('#fff2a0', '#ff9a1f', '#f0401a'), '#5c1206'),
    'inferno': (('#ffd0f0', '#ff3c78', '#a8104c'), '#4a0424'),
    'blaze': (('#e0ffff', '#3cb4ff', '#2a3cd8'), '#0a1258'),
}


def brazier():
    page = Page()
    page.solid(soft([(48, 88), (80, 88), (84, 108), (44, 108)], 3), 'stone', (44, 88, 84, 110), 5, False)
    page.solid(box(24, 104, 80, 18, 6), 'stone', (24, 100, 100, 126))
    page.solid('M14 62 H114 C110 86 90 96 64 96 C38 96 18 86 14 62 Z', 'gold', (20, 56, 100, 104), 5, False)
    page.solid(box(8, 56, 112, 14, 7), 'gold', (20, 50, 60, 96), 5, False)
    for x in (42, 64, 86):
        page.path(disc(x, 81, 4), '#6b3a06')
    return page


def torch_flame(kind):
    page = Page()
    colours, edge = FLAMES[kind]
    page.path(disc(64, 44, 60, 44), page.rad(64, 44, 52, f'{colours[1]}@0.6', f'{colours[1]}@0'))
    page.path(
        'M30 66 C18 48 26 34 32 22 C36 32 42 36 46 36 C48 22 56 12 66 3 C68 18 80 24 82 36 C88 34 92 28 94 22 '
        'C104 36 108 52 98 66 Z',
        page.lin(0, 2, 0, 80, *colours),
        edge,
        5,
    )
    page.path('M48 66 C44 50 58 44 64 30 C70 44 84 50 80 66 Z', '#fffbe0')
    return page


def torch_smoke():
    page = Page()
    for d in ('M52 46 C42 34 62 28 52 14', 'M76 44 C68 34 84 28 76 18'):
        page.path(d, stroke='#d8d4ec', sw=7, so=0.75)
    for x, r in ((40, 13), (88, 13), (64, 16)):
        page.solid(disc(x, 58, r), 'darkstone', (x - r, 40, x + r, 70), 4, False)
    return page


def lever(off):
    """off: from 0, with a burning lamp, to 1."""
    page = Page()
    turn = math.radians(32 - 100 * off)
    x, y = 64 + 58 * math.sin(turn) * (1 - 0.12 * off), 72 - 58 * math.cos(turn) * (1 - 0.12 * off)
    page.stroke(f'M64 72 L{x:.1f} {y:.1f}', '#dfe8fa', 9, '#161d36', 9)
    page.solid(disc(x, y, 16 - 3 * off), 'red' if off < 0.6 else 'stone', (x - 14, y - 16, x + 12, y + 18), 5, False)
    page.solid('M42 76 A22 20 0 0 1 86 76 Z', 'gold', (42, 52, 86, 84), 5, False)
    page.solid(soft([(16, 72), (112, 72), (120, 120), (8, 120)], 9), 'iron', (10, 60, 100, 130), 6)
    sign = 'M64 78 C68 88 78 92 78 102 C78 110 72 114 64 114 C56 114 50 110 50 102 C50 96 56 94 57 88 L61 92 Z'
    if off < 0.6:
        page.path(disc(64, 98, 30, 22), page.rad(64, 98, 28, '#ffd86a@0.9', '#ffd86a@0'))
        page.path(sign, page.lin(0, 78, 0, 114, *FLAMES['fire'][0]), '#5c1206', 4)
    else:
        page.path(sign, '#232e4c')
    return page


def fireball(kind):
    page = Page()
    (light, middle, dark), edge = FLAMES[kind]
    page.path(disc(64, 64, 64), page.rad(64, 64, 64, (0.5, f'{middle}@0.6'), f'{middle}@0'))
    for turn in range(0, 360, 72):
        page.path('M92 60 C92 32 70 12 42 10 C54 22 50 32 44 42 Z', dark, edge, 5, t=f'rotate({turn} 64 64)')
    page.path(disc(64, 64, 34), page.rad(64, 64, 36, '#ffffff', (0.4, light), (0.85, middle), dark))
    return page


def make():
    brazier().save('obstacles/torch')
    torch_smoke().save('obstacles/torch_smoke')
    for kind in ('fire', 'inferno'):
        torch_flame(kind).save(f'obstacles/torch_{kind}')
    for frame in range(8):
        lever(frame / 7).save(f'obstacles/switch_{frame + 1}')
    for kind in FLAMES:
        fireball(kind).save('effects/fireball' + ('' if kind == 'fire' else '_' + kind))
