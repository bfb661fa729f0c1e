"""What a lesson is taught with: the dragon on its cloud, the tail of its bubble, an arrow and a finger."""
import dragon
import ui
from pen import Page, soft


def teacher():
    page = Page(256, 296)
    t = 'translate(0,9) rotate(-4 128 130)'
    dragon.wing(page, 8)
    dragon.body(page)
    for colour, width in ((dragon.EDGE, 38), ('#2fc4b0', 26)):
        page.path('M182 200 C206 196 222 182 228 162', stroke=colour, sw=width)
    dragon.head(page, t)
    dragon.blush(page, t)
    for x in (92, 164):
        dragon.eye(page, x, t, look=(4, 1))
    page.path('M108 141 Q128 147 148 141 Q146 165 128 167 Q110 165 108 141 Z', '#7a1238', dragon.EDGE, 5, t=t)
    page.path('M116 160 Q128 149 140 160 Q134 166 128 166 Q122 166 116 160 Z', '#ff7a9a', t=t)
    dragon.paw(page, 229, 158, 200)
    dragon.cloud(page)
    dragon.paw(page, 70, 234)
    return page


def tail():
    page = Page(48, 48)
    page.path('M38 6 L5 24 L38 42', '#f3eeff', '#3b2380', 6)
    page.path('M46 6 L36 10.5 L36 37.5 L46 42 Z', '#f3eeff')
    return page


def arrow():
    page = Page()
    d = soft([(64, 6), (112, 62), (84, 62), (84, 118), (44, 118), (44, 62), (16, 62)], 9)
    page.path(d, '#0b0628', '#0b0628', 10, o=0.4, so=0.4, t='translate(0,4)')
    page.path(d, page.lin(30, 6, 96, 120, '#fff6c0', (0.4, '#ffd24a'), '#e08a14'), '#5a2c00', 7)
    page.path('M62 22 L36 53 M54 66 V104', stroke='#ffffff', sw=5, so=0.7)
    return page


def make():
    teacher().save('tutorial/dragon')
    tail().save('tutorial/tail')
    arrow().save('tutorial/arrow')
    ui.hand('translate(12,6) scale(0.9)').save('tutorial/pointer')
