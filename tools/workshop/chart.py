#!/usr/bin/env python3
"""Draws how often the pilot wins along the road: autoplay --summary ... | chart.py > docs/win-rates.svg"""

import re
import sys
from collections import defaultdict

LEVELS, STEP = 4100, 50
LEFT, TOP, WIDTH, HEIGHT = 50, 40, 820, 240


def x(level):
    return round(LEFT + WIDTH * level / LEVELS, 1)


def y(rate):
    return round(TOP + HEIGHT * (1 - rate), 1)


def text(left, top, words, anchor="middle"):
    return f'<text x="{left}" y="{top}" text-anchor="{anchor}" fill="#d9d0f5">{words}</text>'


def main():
    rates, tries = defaultdict(list), 0
    for level, won, played in re.findall(r"level +(\d+) +won +(\d+) of +(\d+)", sys.stdin.read()):
        rates[(int(level) - 1) // STEP].append(int(won) / int(played))
        tries += int(played)
    levels = sum(map(len, rates.values()))

    print('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 900 315" font-family="sans-serif" font-size="12">')
    print('<rect width="900" height="315" fill="#241a4a"/>')
    print(text(LEFT, 24, f"Tries won by the pilot, by {STEP} levels ({tries} tries of {levels} levels); the common band is light", "start"))
    print(f'<rect x="{LEFT}" y="{y(0.85)}" width="{WIDTH}" height="{y(0.3) - y(0.85)}" fill="#3d2f7a"/>')
    for percent in range(0, 101, 25):
        print(text(LEFT - 8, y(percent / 100) + 4, f"{percent} %", "end"))
    for level in range(0, LEVELS, 500):
        print(text(x(level), y(0) + 20, level))
    for group, own in sorted(rates.items()):
        top = y(sum(own) / len(own))
        print(f'<rect x="{x(group * STEP)}" y="{top}" width="8" height="{y(0) - top:.1f}" fill="#f2c14e"/>')
    print("</svg>")


if __name__ == "__main__":
    main()
