"""Pictures cut into tiles that the player turns upright: puzzles/<name>_0 to _8, from the upper left in rows."""
from pen import RAMPS, Page, box, disc, poly, soft
import crates
import creatures
import fire
import ghosts
import machines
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
    page.path('M0 112 Q16 102 32 112 T64 112 T96 112 T128 112 V128 H0 Z', '#2f7fd8')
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


def pictures():
    fire = (('#fff2a0', '#ff9a1f', '#f0401a'), ('#ffffff', '#ffe04a', '#ffb020'), '#ffffff')
    inferno = (('#ffd0f0', '#ff3c78', '#a8104c'), ('#fff2c0', '#ff9a3c', '#ff5a2c'), '#fff6d0')
    return {
        'ship': (ship(), '#8ad0ff', '#3468c8'),
        'skull': (crates.bare_skull(2), '#b45cf0', '#3c1470'),
        'chest': (land.chest(), '#5cd0b8', '#0e5c68'),
        'dagger': (blade(False), '#ff9a7c', '#8c1c3c'),
        'sword': (blade(True), '#ffc86a', '#b0501c'),
        'crate': (obstacles.crate(), '#9cd45c', '#2a6a34'),
        'fire': (obstacles.fire(fire, '#5c1206'), '#5c4ab8', '#1c1050'),
        'inferno': (obstacles.fire(inferno, '#4a0424', 1), '#3c6ab0', '#101c50'),
        'switch': (fire.lever(0), '#f0a0d0', '#7a2470'),
        'gem': (obstacles.gem_top(), '#5c9cf0', '#1c2c88'),
        'mystery': (obstacles.mystery(), '#6ad8d0', '#14586c'),
        'ghost': (ghosts.ghost('black'), '#f0b45c', '#98401c'),
        'bat': (ghosts.bat(), '#ffd06a', '#d8603c'),
    }


def tile(picture, light, dark, column, row):
    page = Page()
    page.path(
        box(4, 4, 120, 120, 10),
        page.lin(-128 * column, -128 * row, 384 - 128 * column, 384 - 128 * row, light, dark),
    )
    page.place(picture, 32 - 128 * column, 32 - 128 * row, 2.5)
    page.path(box(5, 5, 118, 118, 10), stroke='#1d0f4a', sw=12)
    page.path(box(5, 5, 118, 118, 10), stroke='#fff2b8', sw=5)
    return page


def make():
    for name, (picture, light, dark) in pictures().items():
        for i in range(9):
            tile(picture, light, dark, i % 3, i // 3).save(f'puzzles/{name}_{i}')
