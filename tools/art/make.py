#!/usr/bin/env python3
"""Draws every sprite of the game: tools/art/make.py [room]..."""
import importlib
import sys

ROOMS = [
    'jewels',
    'specials',
    'layers',
    'logo',
    'board',
    'backdrops',
    'ui',
    'dragon',
    'calendar_events',
    'tutorial',
    'variants',
    'obstacles',
    'creatures',
    'plants',
    'machines',
    'boxes',
    'throwers',
    'fire',
    'ghosts',
    'guns',
    'pieces',
    'riders',
    'regions',
    'crates',
    'covers',
    'groups',
    'walkers',
    'effects',
    'map',
    'hard',
    'fishing',
    'faces',
    'races',
    'puzzles',
    'shop',
    'wheel',
    'albums',
]

for room in sys.argv[1:] or ROOMS:
    importlib.import_module(room).make()
