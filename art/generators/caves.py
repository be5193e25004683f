"""Writes kind 21, the thunder cave: a hall so large that a storm hangs under its roof. See ../backgrounds.md."""
import math
import random

from motifs import path, symbol
from svg import Layer, cumulus, glow, gradient, num, save, smooth

WIDE = 520   # wider than the usual window, so that nothing is seen twice


def body(l, x, shape, fill, light, flutes):
    """A stone as a body of revolution: shape is a list of (height, half width). Flutes run down its face."""
    r = l.r
    wide, step = max(w for _, w in shape), r.uniform(0, 2)
    shape = [(y, w * (1 + .09 * math.sin(step + i * 2.2))) for i, (y, w) in enumerate(shape)]
    left = [(x - w * r.uniform(.93, 1.07), y) for y, w in shape]
    right = [(x + w * r.uniform(.93, 1.07), y) for y, w in shape]
    drawn = path(smooth(left + right[::-1], 'Z'), fill)
    for u, a, b in flutes:
        rows = shape[a:b]
        edge = [(x + u * w, y) for y, w in rows] + [(x + (u + .16) * w, y) for y, w in rows[::-1]]
        drawn += path(smooth(edge, 'Z'), light, ' opacity=".4"')
    l.wrap(drawn, x - wide * 1.1, x + wide * 1.1)


FLUTES = ((-.66, 0, 7), (-.3, 1, 10), (.12, 0, 8), (.5, 1, 6))


def hanging(l, x, length, width, fill, light=None):
    """A stone that hangs from the roof."""
    shape = [(length * t, width / 2 * (.62 * (1 - t ** 1.5) ** .8 + .5 * (1 - t) ** 5)) for t in (0, .08, .16, .26, .36, .46, .57, .68, .79, .9, .97, 1)]
    body(l, x, [(-30, shape[0][1])] + shape, fill, light, FLUTES if light else ())


def standing(l, x, base, height, width, fill, light=None):
    """A stone that grows from the ground, under the drops of another one."""
    shape = [(base - height * t, width / 2 * (.7 * (1 - t ** 2.4) ** .7 + .34 * (1 - t) ** 4)) for t in (1, .97, .9, .8, .69, .57, .45, .33, .2, .09, 0)]
    body(l, x, shape, fill, light, ((-.6, 2, 9), (-.1, 1, 8), (.4, 3, 10)) if light else ())


def column(l, x, top, base, width, fill, light):
    """Where the stone from above and the one from below have met."""
    shape = [(top + (base - top) * t, width / 2 * (.42 + 1.1 * abs(t - .6) ** 2.6 * (3.4 if t < .6 else 5))) for t in (0, .12, .26, .42, .56, .68, .8, .9, 1)]
    body(l, x, shape, fill, light, ((-.7, 0, 9), (-.36, 1, 8), (-.02, 0, 9), (.3, 2, 9), (.6, 0, 7)))


def billows(l, y, width, height, count, name, side=-1):
    """Storm clouds whose billows hang down, lit by what flashes under them; with side 1 they rise."""
    for i in range(count):
        x, w, h = (i + l.r.uniform(.1, .9)) * l.w / count, width * l.r.uniform(.8, 1.25), height * l.r.uniform(.8, 1.2)
        d = cumulus(l.r, 0, 0, w, h, l.r.choice((4, 5, 6)))
        l.wrap(f'<g transform="translate({num(x)} {num(y + l.r.uniform(-7, 7))}) scale(1 {side})">{path(d, f"url(#{name})")}</g>', x - w * .6, x + w * .6)


def cloudlight(name, dark, lit):
    """Fades out where the cloud comes from."""
    return (f'    <linearGradient id="{name}" x1="0" y1="1" x2="0" y2="0"><stop offset="0" stop-color="{dark}" stop-opacity="0"/><stop offset=".4" stop-color="{dark}"/>'
            f'<stop offset="1" stop-color="{lit}"/></linearGradient>\n')


def vein(r, x, top, bottom, width):
    """Lightning that has turned to stone: a crooked seam with two branches."""
    points, y, cx = [(x, top)], top, x
    while y < bottom:
        y += r.uniform(5, 9)
        cx += r.choice((-1, 1)) * r.uniform(1.5, 4)
        points.append((cx, min(y, bottom)))
    d = 'M' + 'L'.join(f'{num(a)} {num(b)}' for a, b in points)
    for i in (1, len(points) // 2):
        a, b = points[i]
        s = r.choice((-1, 1))
        d += f'M{num(a)} {num(b)}L{num(a + s * 4)} {num(b + 4)}L{num(a + s * 5)} {num(b + 9)}'
    line = ' fill="none" stroke-linejoin="round" stroke-linecap="round"'
    return (f'<path d="{d}"{line} stroke="#6FC4F2" stroke-width="{num(width * 4)}" opacity=".22"/><path d="{d}"{line} stroke="#9BDBFF" stroke-width="{num(width * 2)}" opacity=".5"/>'
            f'<path d="{d}"{line} stroke="#D9FFF0" stroke-width="{num(width)}"/>')


def crystal(x, base, w, h, turn, body, pale, dark, core):
    """A six-sided crystal with a slanting tip, its foot at (x, base)."""
    a, b, c = -w / 2, w * .12, w / 2
    return (f'<g transform="translate({num(x)} {num(base)}) rotate({num(turn)})">'
            + path(f'M{num(a)} 2V{num(-h * .8)}L{num(b)} {num(-h)}L{num(c)} {num(-h * .74)}V2Z', body)
            + path(f'M{num(a)} 2V{num(-h * .8)}L{num(b)} {num(-h)}L{num(-w * .12)} {num(-h * .72)}V2Z', pale)
            + path(f'M{num(c)} 2V{num(-h * .74)}L{num(w * .24)} {num(-h * .66)}V2Z', dark)
            + path(f'M{num(-w * .02)} {num(-h * .1)}V{num(-h * .62)}L{num(w * .1)} {num(-h * .66)}V{num(-h * .14)}Z', core, ' opacity=".8"') + '</g>')


CYAN = ('#6FC4F2', '#D9FFF0', '#3B8FD9', '#FFFDF5')
VIOLET = ('#9A6BE8', '#F3E6FF', '#6F5A9A', '#F3E6FF')


def cluster(l, x, base, size, colours, light):
    """Crystals that lean away from each other, in their own light."""
    r = l.r
    parts = [(0, .24, 1, 0), (-.22, .18, .72, -13), (.24, .2, .78, 12), (-.42, .15, .46, -27), (.44, .14, .5, 28), (.1, .13, .5, 4)]
    drawn = f'<ellipse cx="{num(x)}" cy="{num(base - size * .42)}" rx="{num(size * 1.15)}" ry="{num(size * 1.05)}" fill="url(#{light})"/>'
    drawn += ''.join(crystal(x + u * size * .8, base, w * size, h * size * r.uniform(.9, 1.1), turn + r.uniform(-3, 3), *colours) for u, w, h, turn in parts)
    l.wrap(drawn, x - size * 1.2, x + size * 1.2)


def far():
    """The roof, the storm below it, and light at the end of the hall."""
    h = 340
    l = Layer('xz/bg/b213', WIDE, h, 'roof of the cave and the storm under it', 213)
    l.define(gradient('air', 0, h, [(0, '#1C2030'), (.3, '#2B2E4A'), (.52, '#4A3A78'), (.68, '#6F5A9A'), (.82, '#8A72B8'), (.94, '#B79BDC'), (1, '#B79BDC')]),
             gradient('high', 0, 130, [(0, '#1C2030'), (1, '#2B2E4A')]), gradient('mid', 0, 250, [(0, '#1C2030'), (.6, '#2B2E4A'), (1, '#4A3A78')]),
             gradient('low', 40, 270, [(0, '#2B2E4A'), (.45, '#4A3A78'), (1, '#8A72B8')]), gradient('column', 60, h, [(0, '#2B2E4A'), (.4, '#4A3A78'), (.75, '#8A72B8'), (1, '#B79BDC')]),
             cloudlight('storm1', '#6F5A9A', '#B79BDC'), cloudlight('storm2', '#4A3A78', '#8A72B8'), cloudlight('storm3', '#2B2E4A', '#6F5A9A'), cloudlight('top', '#2B2E4A', '#4A3A78'),
             glow('flash', [(0, '#F3E6FF', .7), (.35, '#B79BDC', .5), (1, '#9A6BE8', 0)]), glow('cold', [(0, '#D9FFF0', .85), (.4, '#9BDBFF', .42), (1, '#6FC4F2', 0)]))
    l.add(f'<rect width="{WIDE}" height="{h}" fill="url(#air)"/>')
    for x, y, rx, ry, light in ((150, 300, 210, 84, 'flash'), (400, 296, 200, 84, 'cold'), (262, 232, 120, 44, 'cold')):
        l.wrap(f'<ellipse cx="{x}" cy="{y}" rx="{rx}" ry="{ry}" fill="url(#{light})"/>', x - rx, x + rx)
    for x, length, width in ((20, 232, 44), (104, 250, 40), (196, 226, 46), (246, 244, 36), (330, 236, 48), (372, 252, 34), (470, 240, 44)):
        hanging(l, x, length, width, 'url(#low)', '#8A72B8')
    billows(l, 204, 110, 32, 7, 'storm1')
    for x, width in ((58, 54), (288, 66), (432, 46)):
        column(l, x, 0, h + 8, width, 'url(#column)', '#8A72B8')
    billows(l, 182, 120, 36, 7, 'storm2')
    billows(l, 172, 110, 34, 7, 'top', side=1)
    billows(l, 152, 130, 40, 7, 'storm3')
    for x, length, width in ((8, 206, 66), (34, 168, 40), (108, 236, 62), (134, 190, 48), (176, 160, 50), (236, 214, 60), (338, 246, 72), (366, 196, 46), (400, 164, 50), (478, 226, 60), (500, 182, 44)):
        hanging(l, x, length, width, 'url(#mid)', '#4A3A78')
    for x, length, width in ((46, 92, 96), (120, 74, 84), (196, 100, 100), (262, 72, 84), (318, 96, 92), (376, 70, 90), (444, 104, 104), (510, 80, 84)):
        hanging(l, x, length, width, 'url(#high)')
    l.add(f'<rect width="{WIDE}" height="6" fill="#1C2030"/>')
    l.mist(h - 24, 12, '#F3E6FF', 10, .26, 90, 190)
    l.add(f'<rect y="{h - 2}" width="{WIDE}" height="2" fill="#B79BDC"/>')
    l.save()


def middle():
    """Standing stones with lightning in them, and the gate at which the toad once beat the drum."""
    h = 120
    l = Layer('xz/bg/b212', WIDE, h, 'standing stones and the old gate', 212)
    l.define(gradient('stone', 0, h, [(0, '#4A3A78'), (.45, '#6F5A9A'), (1, '#B79BDC')]), gradient('pale', 0, h, [(0, '#6F5A9A'), (.5, '#8A72B8'), (1, '#B79BDC')]))
    for x, tall, width in ((40, 70, 40), (62, 50, 34), (120, 84, 46), (196, 52, 40), (276, 46, 36), (346, 66, 44), (424, 82, 48), (508, 60, 38)):
        standing(l, x, h + 4, tall, width, 'url(#pale)', '#B79BDC')
    for x, tall, width, seam in ((146, 66, 40, 0), (166, 110, 50, 1), (188, 44, 30, 0), (298, 56, 38, 0), (318, 94, 44, 1), (440, 54, 34, 0), (462, 88, 46, 0), (484, 114, 46, 1), (10, 62, 40, 0)):
        standing(l, x, h + 4, tall, width, 'url(#stone)', '#8A72B8')
        if seam:
            l.wrap(vein(l.r, x, h - tall * .9, h - 26, .8), x - 20, x + 20)
    l.define(symbol('gate', gate()))
    l.place('gate', 84, h - 12, 1.1, 44)
    l.mist(h - 20, 7, '#F3E6FF', 12, .3, 70, 150)
    l.foot(h - 44, '#B79BDC', .8)
    l.save()


def gate():
    """A gate of three arches under a double roof, 84 wide, 70 high."""
    wall, roof, lit = '#6F5A9A', '#4A3A78', '#B79BDC'
    out = path('M-40 0V-30H-16V0H-22V-14A6 6 0 0 0-34-14V0ZM40 0V-30H16V0H22V-14A6 6 0 0 1 34-14V0Z', wall)
    out += path('M-15 0V-44H15V0H8V-20A8 8 0 0 0-8-20V0Z', wall)
    out += path('M-46-29C-40-30-36-34-34-38H-14V-29ZM46-29C40-30 36-34 34-38H14V-29Z', roof)
    out += path('M-26-42C-18-43-14-48-12-53H12C14-48 18-43 26-42L23-39H-23ZM-18-56C-12-57-8-61-6-66H6C8-61 12-57 18-56L16-53H-16Z', roof)
    out += path('M-26-42C-18-43-14-48-12-53H-4C-7-47-12-42-20-40ZM-46-29C-40-30-36-34-34-38H-28C-31-34-36-30-41-28ZM-18-56C-12-57-8-61-6-66H-1C-3-61-8-56-13-54.4Z', lit, ' opacity=".7"')
    out += path('M-8 0V-20A8 8 0 0 1 8-20V0ZM-34 0V-14A6 6 0 0 1-22-14V0ZM22 0V-14A6 6 0 0 1 34-14V0Z', '#FFE9A0', ' opacity=".75"')
    return out + path('M-4-36A4 4 0 0 1 4-36A4 4 0 0 1-4-36Z', '#F7C04A')


def near():
    """Crystals as tall as houses."""
    h = 100
    l = Layer('xz/bg/b211', 300, h, 'glowing crystals among the rocks', 211)
    l.define(glow('blue', [(0, '#9BDBFF', .75), (.5, '#6FC4F2', .28), (1, '#6FC4F2', 0)]), glow('red', [(0, '#B79BDC', .75), (.5, '#9A6BE8', .3), (1, '#9A6BE8', 0)]),
             gradient('rock', 20, h, [(0, '#2B3556'), (.5, '#4A3A78'), (1, '#8A72B8')]))
    for x, tall, width in ((20, 64, 40), (104, 50, 36), (150, 76, 44), (226, 56, 40), (280, 44, 34)):
        standing(l, x, h + 4, tall, width, 'url(#rock)', '#6F5A9A')
    for x, size, colours, light in ((62, 54, CYAN, 'blue'), (190, 40, VIOLET, 'red'), (256, 50, CYAN, 'blue'), (122, 30, VIOLET, 'red')):
        cluster(l, x, h - 24, size, colours, light)
    ridge = l.ridge(h - 26, ((2, 3, .6), (5, 2, 1.4), (9, 1, .3)))
    l.define(gradient('floor', h - 32, h, [(0, '#4A3A78'), (1, '#8A72B8')]))
    l.hill(ridge, 'url(#floor)')
    l.foot(h - 22, '#8A72B8', .7)
    l.save()


def nearest():
    """Low dark rocks; figures stand before their foot."""
    h = 90
    l = Layer('xz/bg/b210', 300, h, 'dark rocks with small crystals', 210)
    l.define(gradient('rock', h - 70, h - 6, [(0, '#1C2030'), (.5, '#2B2E4A'), (1, '#6F5A9A')]),
             glow('blue', [(0, '#9BDBFF', .6), (.5, '#6FC4F2', .22), (1, '#6FC4F2', 0)]), glow('red', [(0, '#B79BDC', .6), (.5, '#9A6BE8', .25), (1, '#9A6BE8', 0)]))
    for x, tall, width in ((22, 64, 28), (42, 48, 26), (60, 38, 26), (116, 42, 28), (176, 52, 26), (194, 66, 30), (212, 42, 24), (262, 44, 30)):
        standing(l, x, h, tall, width, 'url(#rock)')
    for x, size, colours, light in ((78, 18, CYAN, 'blue'), (148, 14, VIOLET, 'red'), (222, 20, CYAN, 'blue'), (284, 13, VIOLET, 'red')):
        cluster(l, x, h - 30, size, colours, light)
    l.hill(l.ridge(h - 32, ((2, 3, .2), (5, 2, 1), (11, 1, 2))), 'url(#rock)')
    l.add(f'<rect y="{h - 12}" width="300" height="12" fill="url(#rock)"/><rect y="{h - 1}" width="300" height="1" fill="#6F5A9A"/>')
    l.save()


def drum():
    """The bronze drum of heaven, which hangs in the storm: its star glows, and clouds drift before its rim."""
    size, c = 150, 75
    r = random.Random(21)
    defs = (glow('halo', [(0, '#FFE9A0', 1), (.6, '#FFE9A0', .85), (.76, '#F6B667', .3), (1, '#F3A6B4', 0)]) + glow('star', [(0, '#FFFDF5', .95), (.4, '#FFE9A0', .55), (1, '#FFE9A0', 0)])
            + cloudlight('cloud', '#8A72B8', '#F3E6FF'))
    out = f'<circle cx="{c}" cy="{c}" r="{c}" fill="url(#halo)"/>'
    for radius, colour in ((46, '#B3701F'), (44.6, '#F7C04A'), (39, '#B3701F'), (38, '#E0A07C'), (30, '#B3701F'), (29, '#F7C04A'), (23, '#B3701F'), (22, '#F6B667')):
        out += f'<circle cx="{c}" cy="{c}" r="{radius}" fill="{colour}"/>'
    for i in range(40):
        a = math.tau * i / 40
        out += f'<circle cx="{num(c + 41.8 * math.cos(a))}" cy="{num(c + 41.8 * math.sin(a))}" r="1.1" fill="#B3701F"/>'
    for i in range(32):
        a = math.tau * i / 32
        out += f'<circle cx="{num(c + 26 * math.cos(a))}" cy="{num(c + 26 * math.sin(a))}" r="1.3" fill="#FFE9A0"/>'
    for i in range(8):   # cranes in flight, one behind the other
        out += f'<g transform="translate({c} {c}) rotate({45 * i})">' + path('M-8-33C-3-34.6-1-37.4 4-37C3-35 4-34 9-34.8C6-31.6 1-31-3-31.8L-7-30L-5.6-32.4Z', '#FFE9A0') + '</g>'
    points = [(c + (21 if i % 2 == 0 else 9) * math.sin(math.pi * i / 12), c - (21 if i % 2 == 0 else 9) * math.cos(math.pi * i / 12)) for i in range(24)]
    out += path('M' + 'L'.join(f'{num(x)} {num(y)}' for x, y in points) + 'Z', '#FFFDF5') + f'<circle cx="{c}" cy="{c}" r="44" fill="url(#star)"/>'
    for x, y, w, h in ((52, 122, 66, 20), (104, 126, 74, 22), (28, 104, 40, 12), (124, 106, 36, 11)):
        out += path(cumulus(r, x, y, w, h, 6), 'url(#cloud)', ' opacity=".9"')
    save('xz/bg/sun21', size, size, 'the bronze drum of heaven', [out], defs)


def main():
    far()
    middle()
    near()
    nearest()
    drum()


if __name__ == '__main__':
    main()
