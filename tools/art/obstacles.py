"""What stands on the board in the player's way. What an obstacle can still take shows in its picture."""
from pen import RAMPS, Page, around, blob, box, disc, line, poly, soft, star


def wooden_crate(ramp='wood', page=None):
    page = page or Page()
    light, middle, dark, edge = RAMPS[ramp]
    frame = box(8, 7, 112, 112, 15)
    page.shadow(frame, '#2a1206', o=0.6)
    page.path(frame, page.lin(0, 8, 0, 120, light, middle, dark), edge, 5)
    page.path(box(20, 19, 88, 88, 6), page.lin(0, 18, 0, 108, dark, middle), edge, 3)
    page.path('M22 41 H106 M22 63 H106 M22 85 H106', stroke=edge, sw=3, so=0.7)
    for d in ('M27 26 L101 100', 'M101 26 L27 100'):
        page.path(d, stroke=edge, sw=20)
        page.path(d, stroke=page.lin(20, 20, 108, 108, light, middle), sw=13)
        page.path(d, stroke='#ffffff', sw=2.5, so=0.35, t='translate(1,-4)')
    for x in (19, 109):
        for y in (18, 108):
            page.path(disc(x, y, 5), '#fff0d0', edge, 2)
    return page


def make():
    wooden_crate().save('obstacles/crate')
