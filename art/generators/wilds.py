"""Writes the backgrounds of the wilds, which each stand in a layout of their own: see ../backgrounds.md."""
import random

import backgrounds
from backgrounds import cloud, clouds, last_row as floor
from motifs import bamboo, broadleaf, fir, house, karst, lotus, pagoda, palm, path, peak, pine, shrubs, symbol
from svg import Layer, cumulus, glow, gradient, height_at, num, save


def layer(kind, index, width, height, title, seed):
    return Layer(f'xz/bg/b{kind}{index}', width, height, title, seed)


def sky(l, stops, horizon, colour):
    backgrounds.sky(l, stops, horizon)
    floor(l, colour)


def slope(l, name, base, waves, top, low):
    """A hill whose foot fades into another colour; gives back its skyline."""
    ridge = l.ridge(base, waves)
    l.define(gradient(name, base - 12, l.h, [(0, top), (1, low)]))
    l.hill(ridge, f'url(#{name})')
    return lambda x: height_at(ridge, x)


def veil(l, start, colour):
    """Closes the layer from `start` downwards where the game paints nothing below the one behind it."""
    l.define(gradient('veil', 0, start, [(0, colour, 0), (1, colour)]))
    l.add(f'<rect width="{l.w}" height="{l.h}" fill="url(#veil)"/>')


def bands(l, rows, colour, opacity):
    """rows: (height, width, count)"""
    clouds(l, [(y, w, w * .08, opacity, colour, count) for y, w, count in rows])


def billows(l, base, low, high, count, colour, shade):
    """A bank of cloud with a lively upper edge; each billow is pale on top and shaded below."""
    l.define(f'    <linearGradient id="billow" x1="0" y1="0" x2="0" y2="1"><stop offset=".2" stop-color="{colour}"/><stop offset="1" stop-color="{shade}"/></linearGradient>\n')
    for i in range(count):
        x, w, h = (i + l.r.uniform(0, .8)) * l.w / count, l.r.uniform(60, 110), l.r.uniform(low, high)
        l.wrap(path(cumulus(l.r, x, base + l.r.uniform(0, 8), w, h, 6), 'url(#billow)'), x - w / 2, x + w / 2)


def gorge():
    """1: a river gorge; its third layer is the whole sky."""
    l = layer(1, 3, 60, 8, 'hidden behind the sky', 1)
    l.add('<rect width="60" height="8" fill="#5FB3BF"/>')
    l.save()
    l = layer(1, 2, 400, 130, 'sky and cliffs', 12)
    sky(l, ('#5FB3BF', '#8FC3C6', '#DDE8C8', '#E4F0DA'), 96, '#DDE8C8')
    bands(l, ((24, 110, 3), (44, 90, 3)), '#E4F0DA', .5)
    l.define(gradient('cliff', 40, 130, [(0, '#71909A'), (.6, '#8FC3C6'), (1, '#DDE8C8')]))
    for cx, top, w in ((40, 62, 62), (108, 44, 50), (176, 66, 70), (246, 38, 54), (310, 58, 60), (372, 48, 48)):
        karst(l, cx, top, w, 136, 'url(#cliff)', '#2F7F7A', '#B9DDCB', '#4E9F8B', '#93D0C8')
    l.mist(112, 7, '#E4F0DA', 8, .5, 80, 150)
    l.foot(96, '#DDE8C8')
    l.save()
    l = layer(1, 1, 300, 90, 'wooded banks', 13)
    top = slope(l, 'a', 34, ((1, 8, .5), (3, 4, 1)), '#3F8E6C', '#93D0C8')
    shrubs(l, top, 34, 16, 30, '#2F7F7A', '#5FB06C', 10)
    for x, h in ((40, 28), (70, 24), (170, 32), (236, 26)):
        broadleaf(l, x, top(x) + 8, h, '#3A4A60', '#1E5F60', '#2F7F7A', '#4E9F8B')
    l.foot(52, '#93D0C8')
    l.save()
    near(1, 90, '#1E5F60', '#4E9F8B', ('#1E5F60', '#2F7F7A'), palms=True, closed=(38, '#93D0C8'))


def near(kind, h, top, low, leaves, palms=False, bamboos=False, rise=62, closed=None, knoll=None):
    """The usual nearest layer: a dark bank with bushes and some tall plants; opaque from `rise` downwards. closed: see veil. knoll: middle and top of a flat mound."""
    l = layer(kind, 0, 300, h, 'near bank', kind * 7 + 3)
    if closed:
        veil(l, *closed)
    l.define(gradient('bank', rise, h, [(0, top), (1, low)]))
    bank = l.ridge(rise + 4, ((1, 4, .8), (3, 2, .3)))
    if palms:
        for x, tall, lean in ((46, 54, 1), (70, 40, -1), (196, 58, -1), (230, 42, 1)):
            palm(l, x, rise + 10, min(tall, (rise + 6) / 1.5), top, leaves[0], leaves[1], lean)
    if bamboos:
        for x in (20, 32, 44, 160, 172, 186, 250):
            bamboo(l, x, rise + 10, l.r.uniform(.7, 1) * (rise - 4), leaves[0], leaves[1])
    if knoll:
        x, y = knoll
        l.add(path(f'M{x - 66} {h}C{x - 46} {y + 12} {x - 42} {y} {x - 30} {y}H{x + 30}C{x + 42} {y} {x + 46} {y + 12} {x + 66} {h}Z', top))
    l.hill(bank, 'url(#bank)')
    shrubs(l, lambda x: height_at(bank, x), 28, 14, 26, *leaves)
    l.add(f'<rect y="{h - 3}" width="300" height="3" fill="{low}"/>')
    l.save()


def ruins():
    """3: a forgotten city in golden light; fixed to the map, not to the screen."""
    l = layer(3, 2, 400, 170, 'golden sky and jungle hills', 31)
    sky(l, ('#F7C04A', '#FFE9A0', '#F4EBD6', '#E4F0DA'), 130, '#B9DDCB')
    bands(l, ((30, 120, 3), (58, 100, 3)), '#FFFDF5', .5)
    slope(l, 'a', 96, ((1, 9, .4), (3, 6, 1.2)), '#B4DE7C', '#E4F0DA')
    l.define(symbol('tower', pagoda('#8795A8', '#C9D3DA', '#CDB587', '#6B4636')))
    top = slope(l, 'b', 122, ((2, 6, 1.4), (5, 3, .2)), '#86C672', '#B9DDCB')
    for x, s in ((70, 1.6), (108, 1.1), (262, 1.8), (300, 1)):
        l.place('tower', x, top(x) + 6, s, 14, opacity=.8)
    shrubs(l, top, 40, 14, 26, '#5FB06C', '#86C672', 8)
    l.foot(146, '#B9DDCB')
    l.save()
    l = layer(3, 1, 300, 60, 'undergrowth', 32)
    shrubs(l, lambda x: 14, 40, 22, 36, '#3F8E6C', '#5FB06C', 8)
    l.foot(14, '#3F8E6C', .4)
    l.save()
    near(3, 130, '#1F7A6B', '#4E9F8B', ('#1F7A6B', '#3F8E6C'), palms=True, rise=84)


def above_clouds():
    """5: a pass above the clouds; the nearest layer is painted three times, each lower."""
    l = layer(5, 3, 400, 190, 'high clear sky', 51)
    sky(l, ('#3B8FD9', '#6FC4F2', '#9BDBFF', '#D9FFF0'), 160, '#D9FFF0')
    bands(l, ((60, 130, 3), (96, 110, 3)), '#D9FFF0', .5)
    l.save()
    l = layer(5, 2, 400, 90, 'peaks that rise from the clouds', 52)
    l.define(gradient('rock', 4, 70, [(0, '#71909A'), (1, '#D9FFF0')]))
    for cx, top, w in ((50, 24, 70), (200, 26, 76), (330, 22, 80), (120, 4, 96), (268, 8, 88)):
        peak(l, cx, top, w, 74, 'url(#rock)', '#FFFDF5', '#5C6B9A')
    l.foot(28, '#D9FFF0', .34)
    l.save()
    for index, name, height, edge in ((1, 'far cloud sea', 56, 15), (0, 'near cloud sea', 60, 11)):
        l = layer(5, index, 300, height, name, 54 - index)
        l.define(gradient('bank', 0, 34, [(.2, '#FFFDF5'), (1, '#9BDBFF')]), gradient('low', 34, height, [(0, '#9BDBFF'), (1, '#D9FFF0')]))
        shapes = [(i * 25 + 12, l.r.uniform(32, 46), l.r.uniform(.7, 1) * edge, l.r.random()) for i in range(12)]
        d = ''.join(cumulus(random.Random(seed), x + shift, edge + 2, w, h, 5) for x, w, h, seed in shapes for shift in (-300, 0, 300))
        l.define(f'    <clipPath id="edge"><path d="{d}M0 {edge}H300V{height}H0Z"/></clipPath>\n')
        l.add(f'<g clip-path="url(#edge)"><rect width="300" height="34" fill="url(#bank)"/><rect y="34" width="300" height="{height - 34}" fill="url(#low)"/></g>')
        floor(l, '#D9FFF0')
        l.save()


def waterfalls():
    """6: a jungle lake under waterfalls; mist drifts over the near water."""
    l = layer(6, 4, 400, 190, 'humid sky', 61)
    sky(l, ('#2F7F7A', '#4E9F8B', '#93D0C8', '#DDE8C8'), 168, '#DDE8C8')
    bands(l, ((70, 130, 3), (104, 110, 3), (134, 90, 3)), '#DDE8C8', .35)
    l.save()
    # The plain background of the low-graphics mode is this same picture: its lowest colour is the game's own fill below it.
    ground, l = 'rgb(77 150 119)', layer(6, 3, 400, 50, 'far hills; also the plain background of the low-graphics mode', 62)
    l.define(f'    <linearGradient id="hill" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#2F7F7A"/><stop offset="1" stop-color="{ground}"/></linearGradient>\n')
    l.hill(l.ridge(14, ((1, 6, .4), (3, 4, 1.4), (7, 1.5, 0))), '#4E9F8B')
    l.hill(l.ridge(28, ((2, 5, 2.2), (5, 2, .3))), 'url(#hill)')
    l.add(f'<rect y="46" width="400" height="4" fill="{ground}"/>')
    l.save()
    l = layer(6, 2, 400, 70, 'cliffs with waterfalls', 63)
    l.define(gradient('cliff', 0, 80, [(0, '#2F7F7A'), (1, '#93D0C8')]), gradient('fall', 10, 76, [(0, '#FFFDF5', .95), (1, '#FFFDF5', .3)]))
    for cx, top, w in ((36, 16, 80), (140, 13, 90), (250, 18, 84), (350, 11, 92)):
        karst(l, cx, top, w, 84, 'url(#cliff)', '#1E5F60', '#93D0C8', '#1F7A6B', '#3FAE8C')
    for x, y, w in ((60, 22, 12), (166, 16, 16), (232, 26, 9), (330, 14, 14)):
        l.add(path(f'M{x} {y}C{x + w * .3} {y - 3} {x + w * .8} {y - 2} {x + w} {y + 1}L{x + w + 3} 80H{x - 2}Z', 'url(#fall)') + path(f'M{x + w * .35} {y + 6}V72M{x + w * .7} {y + 12}V76', 'none', ' stroke="#B9DDCB" stroke-width="1"'))
    l.foot(54, '#B9DDCB')
    l.save()
    l = layer(6, 1, 300, 60, 'lake', 64)
    l.define(gradient('lake', 0, 60, [(0, '#B9DDCB'), (.3, '#5FB3BF'), (1, '#2F7F7A')]), symbol('lotus', lotus('#CF7488', '#F3A6B4', '#FFDDE0')))
    l.add('<rect width="300" height="60" fill="url(#lake)"/>')
    for _ in range(30):
        x, y = l.r.uniform(0, 300), l.r.uniform(5, 56)
        l.wrap(f'<rect x="{num(x)}" y="{num(y)}" width="{num(10 + y * .5)}" height="{num(.6 + y * .012)}" rx=".4" fill="#D9FFF0" opacity=".5"/>', x, x + 40)
    for x, y, s in ((40, 30, .6), (130, 42, .8), (216, 34, .7), (262, 48, .9)):
        l.place('lotus', x, y, s, 8)
    floor(l, '#2F7F7A')
    l.save()
    near(6, 80, '#0F4C4A', '#2F7F7A', ('#0F4C4A', '#1F7A6B'), palms=True, rise=56)


def jade_forest():
    """7: an old forest full of jade light."""
    l = layer(7, 3, 400, 200, 'light between the crowns', 71)
    sky(l, ('#3FAE8C', '#5FCFA4', '#A9F0D0', '#D9FFF0'), 150, '#D9FFF0')
    l.define(gradient('trunk', 0, 190, [(0, '#5FCFA4'), (1, '#D9FFF0')]))
    for x in range(14, 400, 34):
        w = l.r.uniform(7, 15)
        l.wrap(path(f'M{x - w / 2:.1f} 0H{x + w / 2:.1f}C{x + w * .4:.1f} 100 {x + w * .5:.1f} 150 {x + w:.1f} 190H{x - w:.1f}C{x - w * .5:.1f} 150 {x - w * .4:.1f} 100 {x - w / 2:.1f} 0Z', 'url(#trunk)', ' opacity=".7"'), x - w, x + w)
    floor(l, '#D9FFF0')
    l.save()
    l = layer(7, 2, 400, 110, 'great trees in the distance', 72)
    l.define(gradient('ground', 70, 110, [(0, '#5FCFA4'), (1, '#A9F0D0')]))
    ridge = l.ridge(84, ((2, 4, .5), (5, 2, 1)))
    for x, h in ((30, 66), (84, 54), (150, 72), (214, 58), (282, 74), (346, 60)):
        broadleaf(l, x, height_at(ridge, x) + 5, h, '#4E9F8B', '#3FAE8C', '#5FCFA4', '#A9F0D0')
    l.hill(ridge, 'url(#ground)')
    l.foot(90, '#A9F0D0')
    l.save()
    l = layer(7, 1, 300, 90, 'trees and ferns', 73)
    veil(l, 20, '#A9F0D0')
    l.define(gradient('ground', 56, 90, [(0, '#1F7A6B'), (1, '#3FAE8C')]))
    ridge = l.ridge(64, ((1, 4, .5), (4, 2, 1)))
    for x, h in ((50, 60), (120, 46), (210, 62), (272, 44)):
        broadleaf(l, x, height_at(ridge, x) + 5, h, '#0F4C4A', '#0F4C4A', '#1F7A6B', '#3FAE8C')
    l.hill(ridge, 'url(#ground)')
    shrubs(l, lambda x: height_at(ridge, x), 26, 12, 22, '#1F7A6B', '#3FAE8C')
    l.foot(70, '#3FAE8C')
    l.save()
    near(7, 70, '#0F4C4A', '#2F7F7A', ('#0F4C4A', '#1F7A6B'), bamboos=True, rise=44, closed=(14, '#3FAE8C'))


def firefly_lake():
    """9: a grey lake at dusk; lights drift over it."""
    l = layer(9, 3, 400, 170, 'dusk over the lake', 91)
    sky(l, ('#5C6B9A', '#71909A', '#8FC3C6', '#FFDDE0'), 140, '#DDE8C8')
    bands(l, ((50, 130, 3), (80, 110, 3), (106, 90, 3)), '#FFDDE0', .4)
    slope(l, 'a', 128, ((1, 7, .4), (3, 6, 1.2)), '#8FC3C6', '#DDE8C8')
    floor(l, '#DDE8C8')
    l.save()
    l = layer(9, 2, 400, 90, 'towers that stand in the water', 92)
    l.define(gradient('rock', 0, 90, [(0, '#5C6B80'), (.7, '#8FC3C6'), (1, '#B9DDCB')]))
    for cx, top, w in ((30, 30, 34), (74, 10, 40), (150, 36, 30), (208, 16, 38), (244, 34, 28), (306, 8, 42), (366, 26, 36)):
        karst(l, cx, top, w, 94, 'url(#rock)', '#3A4A60', '#B9DDCB', '#3A4A60', '#5C6B80')
    l.foot(62, '#B9DDCB')
    l.save()
    l = layer(9, 1, 300, 80, 'reeds and pines on the shore', 93)
    veil(l, 46, '#B9DDCB')
    top = slope(l, 'a', 44, ((1, 4, .4), (3, 3, 1.2)), '#5C6B80', '#8FC3C6')
    for x, h, flip in ((50, 34, 1), (78, 24, -1), (190, 36, -1), (250, 28, 1)):
        pine(l, x, top(x) + 6, h, '#2B2E4A', '#3A4A60', '#5C6B80', flip)
    shrubs(l, top, 28, 12, 20, '#3A4A60', '#5C6B80', 6)
    l.foot(54, '#8FC3C6')
    l.save()
    near(9, 90, '#3A4A60', '#5C6B80', ('#3A4A60', '#5C6B80'), bamboos=True, rise=58, closed=(20, '#8FC3C6'))


def dunes():
    """10: red dunes in the evening; fixed to the map."""
    l = layer(10, 1, 400, 190, 'evening sky and far dunes', 101)
    sky(l, ('#B5566E', '#F0684B', '#F5A48A', '#FFE9A0'), 140, '#F5A48A')
    bands(l, ((50, 130, 3), (84, 110, 3)), '#FFDDE0', .45)
    slope(l, 'a', 140, ((1, 8, .4), (2, 6, 1.2)), '#F6B667', '#F5A48A')
    slope(l, 'b', 162, ((2, 7, 2.4), (3, 3, .2)), '#E0A07C', '#F5A48A')
    floor(l, '#F5A48A')
    l.save()
    l = layer(10, 0, 300, 100, 'near dunes with palms', 102)
    for x, h, lean in ((52, 58, 1), (74, 44, -1), (214, 62, -1)):
        palm(l, x, 62, h * .64, '#7A1E25', '#8A4B1B', '#B3701F', lean)
    for name, base, waves, a, b in (('a', 54, ((1, 8, .5), (2, 4, 1)), '#F0684B', '#C5362F'), ('b', 72, ((1, 6, 2.6), (3, 3, 1)), '#C5362F', '#7A1E25')):
        slope(l, name, base, waves, a, b)
    floor(l, '#7A1E25')
    l.save()


def moon_grove():
    """11: a dark bamboo grove under the moon; the third layer stands still."""
    l = layer(11, 2, 400, 90, 'night sky', 111)
    sky(l, ('#1C2030', '#2B2E4A', '#2B4478', '#3B5FA6'), 76, '#2B4478')
    for _ in range(90):
        l.add(f'<circle cx="{num(l.r.uniform(2, 398))}" cy="{num(l.r.uniform(3, 60))}" r="{l.r.choice((.4, .5, .8))}" fill="#F3E6FF" opacity="{l.r.choice((.4, .7, .9))}"/>')
    slope(l, 'a', 72, ((1, 6, .4), (3, 4, 1.2)), '#2B3556', '#2B4478')
    floor(l, '#2B4478')
    l.save()
    l = layer(11, 1, 300, 80, 'bamboo in blue light', 112)
    for x in range(8, 300, 15):
        bamboo(l, x, 66 + l.r.uniform(-3, 3), l.r.uniform(38, 62), '#3B5FA6', '#5C6B9A')
    top = slope(l, 'a', 60, ((1, 4, .5), (3, 2, 1)), '#2B3556', '#2B4478')
    shrubs(l, top, 24, 14, 24, '#2B3556', '#2B4478')
    floor(l, '#2B4478')
    l.save()
    near(11, 70, '#1C2030', '#2B2E4A', ('#1C2030', '#2B2E4A'), bamboos=True, rise=48, knoll=(100, 29))   # the game sets the shrine on it
    save('xz/bg/b113', 64, 60, 'shrine among the roots', [
        path('M6 60L10 44H54L58 60Z', '#2B2E4A') + path('M16 44V24H48V44Z', '#3A4A60') + path('M24 44V30H40V44Z', '#F7C04A') + path('M28 44V34H36V44Z', '#FFE9A0') + path('M2 26C10 22 16 12 20 4H44C48 12 54 22 62 26L56 30H8Z', '#2B3556') + path('M2 26C10 22 16 12 20 4H30C26 14 18 24 10 28Z', '#5C6B9A')])


def cloud_sea():
    """12: three banks of cloud on the game's own sky; their feet have the game's own colour."""
    foot = 'rgb(219 255 255)'
    for index, height, low, high, shade in ((2, 70, 16, 30, '#9BDBFF'), (1, 80, 22, 40, '#B9DDCB'), (0, 90, 28, 50, '#B9DDCB')):
        l = layer(12, index, 400 if index else 300, height, 'bank of cloud', 121 + index)
        billows(l, high + 14, low, high, 7, '#FFFDF5', shade)
        l.define(f'    <linearGradient id="foot" gradientUnits="userSpaceOnUse" x1="0" y1="{high - 6}" x2="0" y2="{height}"><stop offset="0" stop-color="{foot}" stop-opacity="0"/><stop offset=".5" stop-color="{foot}"/></linearGradient>\n')
        l.add(f'<rect y="{high - 6}" width="{l.w}" height="{height - high + 6}" fill="url(#foot)"/>')
        l.save()


def snowfield():
    """13: endless snow; the second picture stands in it twice, once mirrored."""
    foot, l = 'rgb(232 248 248)', layer(13, 0, 400, 110, 'snowy mountains on the horizon', 131)
    l.define(gradient('rock', 10, 90, [(0, '#8795A8'), (1, '#F4EBD6')]))
    for cx, top, w in ((40, 36, 80), (170, 40, 84), (300, 34, 90), (104, 14, 110), (240, 20, 100), (362, 24, 96)):
        peak(l, cx, top, w, 100, 'url(#rock)', '#FFFDF5', '#71909A')
    for _ in range(34):
        x = l.r.uniform(0, 400)
        fir(l, x, 92 + l.r.uniform(0, 8), l.r.uniform(14, 26), '#71909A', '#FFFDF5', '#5C6B80')
    l.define(f'    <linearGradient id="foot" gradientUnits="userSpaceOnUse" x1="0" y1="66" x2="0" y2="110"><stop offset="0" stop-color="{foot}" stop-opacity="0"/><stop offset=".7" stop-color="{foot}"/></linearGradient>\n')
    l.add('<rect y="66" width="400" height="44" fill="url(#foot)"/>')
    l.save()
    l = layer(13, 1, 150, 96, 'half of a frozen arch', 132)
    l.add(path('M150 14C110 12 70 20 52 40C40 54 36 76 30 96H4C10 60 20 30 48 14C76 0 116-2 150 2Z', '#9BDBFF') + path('M150 2C116-2 76 0 48 14C24 28 12 54 6 84C16 50 30 30 54 20C80 9 120 6 150 8Z', '#FFFDF5')
          + path('M70 24L73 40L77 22ZM96 16L99 36L104 15ZM122 13L125 28L129 12.6Z', '#D9FFF0'))
    l.save()


def plains():
    """14: green plains after the rain."""
    l = layer(14, 3, 400, 310, 'washed sky', 141)
    sky(l, ('#5FB3BF', '#5FB3BF', '#93D0C8', '#D9FFF0', '#FFFDF5'), 290, '#E4F0DA')
    for cx, y, w, h in ((70, 220, 110, 30), (230, 196, 140, 38), (350, 232, 90, 24), (150, 120, 120, 30), (330, 96, 130, 34)):
        cloud(l, cx, y, w, h, '#B9DDCB')
    slope(l, 'a', 276, ((1, 7, .4), (3, 5, 1.2)), '#8FC3C6', '#E4F0DA')
    floor(l, '#E4F0DA')
    l.save()
    l = layer(14, 2, 400, 130, 'rolling meadows', 142)
    for name, base, waves, a, b in (('a', 70, ((1, 8, .5), (3, 4, 1)), '#93D0C8', '#B9DDCB'), ('b', 92, ((2, 7, 2.6), (3, 3, 1)), '#86C672', '#DDE8C8')):
        top = slope(l, name, base, waves, a, b)
        for _ in range(9):
            x = l.r.uniform(0, 400)
            broadleaf(l, x, top(x) + 4, l.r.uniform(14, 24), '#6B4636', '#4E9F8B', '#5FB06C', '#86C672')
    l.foot(104, '#DDE8C8')
    l.save()
    l = layer(14, 1, 300, 100, 'meadow with trees', 143)
    top = slope(l, 'a', 52, ((1, 6, .5), (3, 3, 1)), '#B4DE7C', '#DDE8C8')
    for x, h in ((40, 44), (66, 32), (188, 48), (250, 34)):
        broadleaf(l, x, top(x) + 6, h, '#6B4636', '#3F8E6C', '#5FB06C', '#86C672')
    l.foot(66, '#E4F0DA')
    l.save()
    near(14, 100, '#1F7A6B', '#4E9F8B', ('#1F7A6B', '#3F8E6C'), rise=72)


def underworld():
    """15: the underworld, lit from below."""
    l = layer(15, 1, 400, 150, 'burning mountains', 151)
    l.define(gradient('rock', 20, 150, [(0, '#2B2E4A'), (.6, '#4A1420'), (1, '#7A1E25')]), gradient('glow', 60, 150, [(0, '#F0684B', 0), (1, '#F0684B', .7)]))
    for cx, top, w in ((40, 40, 60), (110, 16, 66), (180, 46, 54), (250, 10, 70), (320, 38, 60), (376, 26, 52)):
        karst(l, cx, top, w, 156, 'url(#rock)', '#1C2030', '#7A1E25')
    l.add('<rect y="60" width="400" height="90" fill="url(#glow)"/>')
    l.foot(128, '#7A1E25')
    l.save()
    l = layer(15, 0, 300, 110, 'lava and black rock', 152)
    l.define(gradient('lava', 30, 110, [(0, '#F7C04A'), (.4, '#F0684B'), (1, '#A83232')]))
    l.hill(l.ridge(36, ((2, 2, .5),)), 'url(#lava)')
    for _ in range(24):
        x, y = l.r.uniform(0, 300), l.r.uniform(44, 76)
        l.wrap(f'<rect x="{num(x)}" y="{num(y)}" width="{num(l.r.uniform(10, 34))}" height="1.4" rx=".7" fill="#FFE9A0" opacity=".8"/>', x, x + 36)
    for x, h, w in ((30, 50, 30), (110, 36, 24), (190, 56, 34), (262, 40, 26)):
        l.wrap(path(f'M{x - w} 92L{x - w * .5} {76 - h * .5:.1f}L{x - 4} {70 - h:.1f}L{x + w * .3:.1f} {74 - h * .7:.1f}L{x + w} 92Z', '#1C2030') + path(f'M{x - w * .5} {76 - h * .5:.1f}L{x - 4} {70 - h:.1f}L{x} 92H{x - w * .6:.1f}Z', '#2B2E4A'), x - w, x + w)
    l.hill(l.ridge(84, ((1, 4, .5), (4, 2, 1))), '#1C2030')
    floor(l, '#1C2030')
    l.save()


def lantern_feast():
    """16: sky lanterns over dark hills; the game places the seven lanterns."""
    l = layer(16, 3, 400, 310, 'feast night', 161)
    sky(l, ('#2B2E4A', '#2B2E4A', '#4A3A78', '#8A72B8', '#F3A6B4'), 290, '#CF7488')
    for _ in range(160):
        l.add(f'<circle cx="{num(l.r.uniform(2, 398))}" cy="{num(l.r.uniform(3, 230))}" r="{l.r.choice((.4, .5, .8))}" fill="#FFFDF5" opacity="{l.r.choice((.4, .7, .9))}"/>')
    l.define(glow('lamp', ((0, '#FFE9A0', 1), (.4, '#F7C04A', .6), (1, '#F0684B', 0))))
    for _ in range(26):
        x, y, s = l.r.uniform(6, 394), l.r.uniform(60, 250), l.r.uniform(1.4, 3)
        l.add(f'<circle cx="{num(x)}" cy="{num(y)}" r="{num(s * 2)}" fill="url(#lamp)"/>' + path(f'M{num(x - s * .6)} {num(y - s)}H{num(x + s * .6)}L{num(x + s * .4)} {num(y + s)}H{num(x - s * .4)}Z', '#F7C04A'))
    floor(l, '#CF7488')
    l.save()
    l = layer(16, 2, 400, 130, 'temples and windows on the hills', 162)
    l.define(symbol('tower', pagoda('#2B3556', '#8A72B8', '#F7C04A', '#8A4B1B')), symbol('house', house('#2B3556', '#5C6B9A', '#4A3A78', '#2B2E4A', '#FFE9A0')), glow('lamp', ((0, '#F7C04A', .5), (1, '#F0684B', 0))))
    top = slope(l, 'a', 66, ((1, 9, .5), (3, 5, 1)), '#6F5A9A', '#CF7488')
    for x, s in ((90, 1.4), (290, 1.7)):
        l.wrap(f'<circle cx="{x}" cy="{num(top(x) - 10)}" r="{num(22 * s)}" fill="url(#lamp)"/>', x - 40, x + 40)
        l.place('tower', x, top(x) + 4, s, 14)
        for dx in (-16, -7, 4, 14):
            l.wrap(path(cumulus(l.r, x + dx, top(x + dx) + 6, 16, 8, 4), '#6F5A9A'), x + dx - 10, x + dx + 10)
    front = slope(l, 'b', 83, ((2, 5, 2.6), (3, 2, 1)), '#4A3A78', '#4A3A78')
    shrubs(l, front, 30, 14, 26, '#4A3A78', '#6F5A9A', 4)
    for x, s in ((24, .6), (42, .5), (150, .56), (168, .66), (190, .5), (246, .6), (344, .64), (364, .52)):
        l.place('house', x, front(x) + 9, s, 16, x % 4 == 0)
    floor(l, '#4A3A78')
    l.save()
    l = layer(16, 1, 300, 100, 'lake that holds the lights of the sky', 163)
    l.define(gradient('lake', 30, 100, [(0, '#CF7488'), (.3, '#8A72B8'), (1, '#4A3A78')]), glow('lamp', ((0, '#FFE9A0', .7), (.4, '#F7C04A', .3), (1, '#F0684B', 0))))
    l.add('<rect y="34" width="300" height="66" fill="url(#lake)"/>')
    for _ in range(24):
        x, y = l.r.uniform(0, 300), l.r.uniform(38, 70)
        l.wrap(f'<rect x="{num(x)}" y="{num(y)}" width="{num(y * .3)}" height="1" rx=".5" fill="#F3A6B4" opacity=".45"/>', x, x + 24)
    for x, y in ((24, 44), (70, 52), (112, 42), (150, 58), (184, 46), (232, 54), (276, 42)):
        l.wrap(f'<ellipse cx="{x}" cy="{y + 4}" rx="{num(y * .16)}" ry="{num(y * .3)}" fill="url(#lamp)"/>' + path(f'M{x - 3} {y}H{x + 3}L{x + 2} {y - 5}H{x - 2}Z', '#F7C04A') + path(f'M{x - 4} {y}H{x + 4}L{x + 3} {y + 1.4}H{x - 3}Z', '#8A4B1B'), x - 10, x + 10)
    floor(l, '#4A3A78')
    l.save()
    near(16, 100, '#2B2E4A', '#4A3A78', ('#2B2E4A', '#2B4478'), bamboos=True, rise=72)


def fire_sea():
    """19: a sea of fire that flows; laid out like the coast."""
    l = layer(19, 4, 400, 150, 'smoke', 191)
    sky(l, ('#1C2030', '#1C2030', '#4A1420'), 148, '#4A1420')
    bands(l, ((40, 140, 2), (80, 150, 2), (116, 120, 3)), '#4A1420', .6)
    l.save()
    l = layer(19, 3, 400, 112, 'volcanoes', 192)
    sky(l, ('#4A1420', '#7A1E25', '#C5362F', '#F6B667'), 108, '#F7C04A')
    l.define(gradient('rock', 30, 112, [(0, '#24121C'), (1, '#A83232')]))
    for cx, top, w in ((60, 52, 110), (190, 34, 140), (320, 58, 120)):
        l.wrap(path(f'M{cx - w / 2} 112C{cx - w * .2} 96 {cx - w * .12} {top + 14} {cx - w * .08} {top}H{cx + w * .08}C{cx + w * .12} {top + 14} {cx + w * .2} 96 {cx + w / 2} 112Z', 'url(#rock)')
               + path(f'M{cx - w * .08} {top}H{cx + w * .08}L{cx + w * .05} {top + 10}L{cx + w * .02} {top + 5}L{cx} {top + 24}L{cx - w * .03} {top + 6}L{cx - w * .05} {top + 12}Z', '#F7C04A'), cx - w / 2, cx + w / 2)
    floor(l, '#F7C04A')
    l.save()
    for index, width, height, a, b in ((2, 400, 46, '#F7C04A', '#F0684B'), (1, 300, 56, '#F0684B', '#A83232')):
        l = layer(19, index, width, height, 'flowing fire; opaque from the first row', 190 + index * 5)
        l.define(gradient('lava', 0, height, [(0, a), (.2, a), (1, b)]))
        l.add(f'<rect width="{width}" height="{height}" fill="url(#lava)"/>')
        for _ in range(46):
            x, y = l.r.uniform(0, width), l.r.uniform(4, height - 3)
            w = 8 + y * .6
            l.wrap(path(f'M{num(x)} {num(y)}q{num(w * .25)} {num(-.4 - y * .03)} {num(w * .5)} 0t{num(w * .5)} 0q{num(-w * .5)} {num(.9 + y * .04)} {num(-w)} 0Z', l.r.choice(('#FFE9A0', '#F7C04A', '#C5362F')), ' opacity=".7"'), x, x + w)
        floor(l, b)
        l.save()
    near(19, 40, '#24121C', '#1A0E16', ('#24121C', '#3A1C28'), rise=20)


def elsewhere():
    """Variant 100 borrows these from four kinds."""
    l = Layer('xz/bg/b82-1', 400, 90, 'pale hills of the borrowed background', 821)
    slope(l, 'a', 34, ((1, 9, .4), (3, 5, 1.2)), '#8FC3C6', '#E4F0DA')
    l.foot(60, '#E4F0DA')
    l.save()


def main():
    for paint in (gorge, ruins, above_clouds, waterfalls, jade_forest, firefly_lake, dunes, moon_grove, cloud_sea, snowfield, plains, underworld, lantern_feast, fire_sea, elsewhere):
        paint()


if __name__ == '__main__':
    main()
