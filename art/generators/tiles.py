"""Writes the tile sets. Every set has the same tiles under the same numbers: see ../tiles.md."""
import json
import random

from svg import ART, gradient, num, save

SERVER = ART.parent / 'src/Vantora.LocalServer/Content'

INK = '#1C2030'

# Stones as closed outlines; those that cross the left edge (True) are drawn again 24 to the right.
LEFT = ('M-6 .8L7 .5L9.4 3.4L8.6 9.6L5 11.3L-5.4 11L-8 8.4L-7.6 2.6Z', True)
STONES = {
    'a': [LEFT, ('M11 .6L15.6 .8L16 4L15.2 10.4L13.6 11.2L10.4 10.4L10.9 4Z', False),
          ('M1.2 12.8L11 12.4L14 14.2L13.4 21.8L10 23.4L2 23.2L.6 20.4Z', False),
          ('M16 12.6L22 12.4L23.4 15L23 21.6L21 23.3L16.4 23L15 20.6Z', False)],
    'b': [LEFT, ('M11 .6L15.6 .8L16 4L15.2 10.4L13.6 11.2L10.4 10.4L10.9 4Z', False),
          ('M1.2 12.8L6.6 12.6L8.4 15L7.6 22L5 23.3L2 23.2L.6 20.4Z', False),
          ('M10.4 12.5L22 12.4L23.4 15L23 21.6L21 23.3L11 23L9 20.6Z', False)],
}


def stone(gap, base, lit, shade):
    return dict(gap=gap, base=base, lit=lit, shade=shade)


# cover: back blades, far shade, ground, light stripe, front lip, lip shade
SETS = {
    1: dict(name='Misty valley', cover=('#3F8E6C', '#5FB06C', '#86C672', '#B4DE7C', '#B4DE7C', '#4E9F8B'),
            rock=stone('#443549', '#66505F', '#826A74', '#57435A'), deep=stone('#2E2438', '#443549', '#57435A', '#443549'),
            dark=stone('#2E2438', '#2E2438', '#2B2E4A', '#2E2438'), gem=('#3FAE8C', '#A4DFA0', '#5FCFA4'),
            plank=('#C58A54', '#8A4B1B', '#DDA970', '#6B4636'), beam=('#A83232', '#F0684B', '#7A1E25', '#F7C04A'),
            pave=('#C9D3DA', '#8795A8', '#FFFDF5', '#5C6B80'), bloom=('#FFFDF5', '#F7C04A', '#F3A6B4'),
            water=('#8FC3C6', '#4E9F8B', '#2F7F7A'), wall=('#57435A', '#443549', '#66505F')),
    5: dict(name='Bamboo village', cover=('#1F7A6B', '#3F8E6C', '#5FB06C', '#86C672', '#86C672', '#1F7A6B'),
            rock=stone('#3A2018', '#6B4636', '#A06F4C', '#5A2B36'), deep=stone('#24121C', '#3A2018', '#6B4636', '#3A2018'),
            dark=stone('#24121C', '#24121C', '#3A2018', '#24121C'), gem=('#B4DE7C', '#F4EBD6', '#86C672'),
            plank=('#B4DE7C', '#3F8E6C', '#E4F0DA', '#3F8E6C'), beam=('#86C672', '#B4DE7C', '#3F8E6C', '#F7C04A'),
            pave=('#DDA970', '#A06F4C', '#F7CFA8', '#6B4636'), bloom=('#FFDDE0', '#F3A6B4', '#FFFDF5'),
            water=('#93D0C8', '#5FB3BF', '#2F7F7A'), wall=('#6B4636', '#3A2018', '#A06F4C')),
    9: dict(name='Autumn highland', cover=('#B3701F', '#D98A2B', '#F6B667', '#FFE9A0', '#F7C04A', '#B3701F'),
            rock=stone('#5A2B36', '#A06F4C', '#DDA970', '#6B4636'), deep=stone('#3A1C28', '#6B4636', '#A06F4C', '#5A2B36'),
            dark=stone('#3A1C28', '#3A1C28', '#5A2B36', '#3A1C28'), gem=('#F7C04A', '#FFE9A0', '#D98A2B'),
            plank=('#DDA970', '#8A4B1B', '#F7CFA8', '#6B4636'), beam=('#8A4B1B', '#D98A2B', '#3A2018', '#F4EBD6'),
            pave=('#E5D8BB', '#CDB587', '#FFFDF5', '#A06F4C'), bloom=('#F0684B', '#FFFDF5', '#C5362F'),
            water=('#93D0C8', '#5FB3BF', '#2F7F7A'), wall=('#A06F4C', '#6B4636', '#C58A54')),
    10: dict(name='Snow mountain', cover=('#8FC3C6', '#C9D3DA', '#F4EBD6', '#FFFDF5', '#FFFDF5', '#8795A8'),
             rock=stone('#2B2E4A', '#5C6B80', '#8795A8', '#3A4A60'), deep=stone('#2B2E4A', '#3A4A60', '#5C6B80', '#2B3556'),
             dark=stone('#2B2E4A', '#2B2E4A', '#3A4A60', '#2B2E4A'), gem=('#6FC4F2', '#FFFDF5', '#9BDBFF'),
             plank=('#A06F4C', '#3A2018', '#C58A54', '#6B4636'), beam=('#3B5FA6', '#6FC4F2', '#2B4478', '#FFFDF5'),
             pave=('#C9D3DA', '#8795A8', '#FFFDF5', '#5C6B80'), bloom=('#C5362F', '#F0684B', '#A83232'),
             water=('#9BDBFF', '#6FC4F2', '#3B8FD9'), wall=('#3A4A60', '#2B2E4A', '#5C6B80')),
    11: dict(name='Thunder cave', cover=('#3A4A60', '#5C6B80', '#5C6B9A', '#8795A8', '#8795A8', '#3A4A60'),
             rock=stone('#1C2030', '#3A4A60', '#5C6B80', '#2B3556'), deep=stone('#1C2030', '#2B2E4A', '#3A4A60', '#2B2E4A'),
             dark=stone('#1C2030', '#1C2030', '#2B2E4A', '#1C2030'), gem=('#6FC4F2', '#D9FFF0', '#3B8FD9'),
             plank=('#8795A8', '#3A4A60', '#C9D3DA', '#2B2E4A'), beam=('#4A3A78', '#8A72B8', '#2B2E4A', '#6FC4F2'),
             pave=('#8795A8', '#5C6B80', '#C9D3DA', '#3A4A60'), bloom=('#6FC4F2', '#D9FFF0', '#9A6BE8'),
             water=('#9BDBFF', '#3B8FD9', '#2B4478'), wall=('#3A4A60', '#2B2E4A', '#5C6B80')),
    12: dict(name='Lantern night', cover=('#0F4C4A', '#1F7A6B', '#3FAE8C', '#5FCFA4', '#5FCFA4', '#1F7A6B'),
             rock=stone('#2B2E4A', '#4A3A78', '#6F5A9A', '#2B3556'), deep=stone('#1C2030', '#2B2E4A', '#4A3A78', '#2B2E4A'),
             dark=stone('#1C2030', '#1C2030', '#2B2E4A', '#1C2030'), gem=('#9A6BE8', '#F3E6FF', '#B79BDC'),
             plank=('#8A4B1B', '#3A2018', '#D98A2B', '#3A2018'), beam=('#7A1E25', '#C5362F', '#4A1420', '#F7C04A'),
             pave=('#5C6B9A', '#2B4478', '#8795A8', '#2B2E4A'), bloom=('#F7C04A', '#FFE9A0', '#F0684B'),
             water=('#5C6B9A', '#3B5FA6', '#2B4478'), wall=('#2B2E4A', '#1C2030', '#4A3A78')),
}


def hewn(d, c, x=0, y=0):
    """One stone, with light on its upper edge if it is wide enough."""
    points = [tuple(map(float, p.replace('-', ' -').split())) for p in d[1:-1].split('L')]
    x0, x1, top = min(p[0] for p in points), max(p[0] for p in points), min(p[1] for p in points)
    shape = f'<path d="{d}" fill="{c["shade"]}"/><path d="{d}" fill="{c["base"]}" transform="translate(0 -.9)"/>'
    if x1 - x0 > 7:
        shape += (f'<path d="M{num(x0 + 2.2)} {num(top + .9)}L{num(x1 - 2.4)} {num(top + .5)}L{num(x1 - 3.4)} {num(top + 1.9)}'
                  f'L{num(x0 + 3)} {num(top + 2.4)}L{num(x0 + 1.4)} {num(top + 5)}Z" fill="{c["lit"]}"/>')
    return f'<g transform="translate({x} {y})">{shape}</g>' if x or y else shape


def stones(kind, c, first=0):
    out = [f'<rect y="{first}" width="24" height="{24 - first}" fill="{c["gap"]}"/>']
    for i, (d, wraps) in enumerate(STONES[kind]):
        if first and i < 2:
            continue
        shape = hewn(d, c)
        out.append(shape)
        if wraps:
            out.append(f'<g transform="translate(24 0)">{shape}</g>')
    return out


def gem(t):
    """Crystals in a broken hollow of the rock."""
    (base, pale, shade), rock = t['gem'], t['rock']

    def crystal(x, y, turn, w, h):
        """Stands on (x, y), with a lit and a shaded face and a slanting tip."""
        left, right, tip = -w / 2, w / 2, -h - w * .8
        return (f'<g transform="translate({x} {y}) rotate({turn})">'
                f'<path d="M{num(left)} 0V{num(-h)}L{num(w * .12)} {num(tip)}L{num(right)} {num(-h * .9)}V0Z" fill="{base}" stroke="{INK}" stroke-width=".6" stroke-linejoin="round"/>'
                f'<path d="M{num(left)} 0V{num(-h)}L{num(w * .12)} {num(tip)}L{num(-w * .05)} {num(-h * .82)}V0Z" fill="{pale}"/>'
                f'<path d="M{num(right)} 0V{num(-h * .9)}L{num(w * .22)} {num(-h * .7)}V0Z" fill="{shade}"/></g>')
    return (f'<path d="M2.6 17L3.4 9.4L8 3.6L16.4 3L21.2 8.6L21.6 17L17.6 21.4L6.6 21.6Z" fill="{rock["gap"]}"/>'
            f'<path d="M4.4 16.4L5.2 10L9 5.4L15.8 5L19.6 9.6L19.8 16.4L12 20Z" fill="{shade}" opacity=".35"/>'
            + crystal(7.6, 18.4, -34, 4.4, 6.2) + crystal(16.8, 18.4, 33, 4.6, 5.6) + crystal(12.2, 19.2, 2, 5.6, 8.4)
            + f'<path d="M2.6 17L6.6 17.8L10.4 17L13.2 18.2L17 17.2L21.6 17L17.6 21.4L6.6 21.6Z" fill="{rock["base"]}"/><path d="M2.6 17L6.6 17.8L10.4 17L13.2 18.2L17 17.2L21.6 17L20.2 18.6L13.4 19.8L10.4 18.8L6 19.6Z" fill="{rock["lit"]}"/>')


# A few great blocks that take the place of some twenty small stones. None is much higher than wide, or it looks like a door. At the
# sides they leave room for the halves of LEFT.
BLOCKS = ['M11.4 1L44.6 .6L48.4 4L47.6 17.4L43.6 20.4L14 20L10.8 17L11 4.4Z', 'M51.4 1L61 .6L63.4 3.4L62.8 17.6L59.6 20.6L53.6 20.2L50.6 17L50.8 4Z',
          'M11.4 23L34.4 23.4L37.6 26.4L36.8 32L34 34.6L14 34.4L10.8 32L10.6 26Z', 'M42 23.4L59.6 23L63.4 26.4L63 43.6L59.6 47.3L44 47L40.8 43.4L40.4 26.6Z',
          'M1.4 37.4L34.4 37L37.6 39.6L37 45.2L34.6 47.3L2.6 47L.6 44.4Z',
          'M1.2 12.8L6.6 12.6L8.4 15L7.6 22L5 23.3L2 23.2L.6 20.4Z', *(f'M66.4 {y + 12.6}L70 {y + 12.4}L71.4 {y + 15}L71 {y + 21.6}L69 {y + 23.3}L66.6 {y + 23}L65.6 {y + 20.6}Z' for y in (0, 24))]


def blocks(t):
    """The tiles of the great blocks, three wide and two high, row by row."""
    c = t['rock']
    drawn = [f'<rect width="72" height="48" fill="{c["gap"]}"/>'] + [hewn(LEFT[0], c, x, y) for y in (0, 24) for x in (0, 72)] + [hewn(d, c) for d in BLOCKS]
    return [[f'<g transform="translate({-24 * x} {-24 * y})">'] + drawn + ['</g>'] for y in range(2) for x in range(3)]


def cuts(r, widths, least=1.5):
    x, out = 0, []
    while x < 24:
        w = r.choice(widths)
        w = 24 - x if 24 - x - w < least else w
        out.append((x, w))
        x += w
    return out


def grass(t, seed, kind='a', flowers=False):
    """Back edge at 3, feet at 12, front lip from 15 to 18."""
    r, out = random.Random(seed), stones(kind, t['rock'], 13)
    back, far, ground, light, lip, under = t['cover']
    blades = 'M0 8V4.4'
    for x, w in cuts(r, (1.5, 2, 2.5), .1):
        blades += f'L{num(x + w * .5)} {num(4.4 - r.uniform(1, 2.4))}L{num(x + w)} 4.4'
    out += [f'<rect y="15" width="24" height="6.4" fill="{t["deep"]["gap"]}" opacity=".4"/>',
            f'<path d="{blades}V8Z" fill="{back}"/>', f'<rect y="4" width="24" height="13" fill="{ground}"/>',
            f'<path d="M0 4H24V6.2Q18 7.4 12 6.4T0 6.2Z" fill="{far}"/>'
            f'<path d="M0 10.6Q5 9.6 9 10.4T18 10.6T24 10.6V14Q19 14.8 13 14T0 14Z" fill="{light}"/>']
    for _ in range(5):
        x, y = r.uniform(2, 21), r.uniform(6.8, 9.4)
        out.append(f'<path d="M{num(x)} {num(y)}l.9-1.5l.5 1.3l1-1l.1 1.4Z" fill="{far}"/>')
    edge = cuts(r, (2, 2.5, 3))
    low, high = 'M0 15.6H24V17.4', 'M0 14.8H24V16.4'
    for x, w in reversed(edge):
        low += f'L{num(x + w * .5)} {num(r.uniform(18.8, 21.2))}L{num(x)} 17.4'
    for x, w in reversed(edge):
        high += f'L{num(x + w * .45)} {num(r.uniform(17.2, 18.6))}L{num(x)} 16.4'
    out += [f'<path d="{low}Z" fill="{INK}" transform="translate(0 .9)" opacity=".8"/><path d="{low}Z" fill="{under}"/>',
            f'<path d="{high}Z" fill="{lip}"/>']
    if flowers:
        a, b, d = t['bloom']
        for x, y, colour in ((5, 8.6, a), (7.4, 7.4, a), (17.4, 9, b), (19.6, 7.8, d)):
            out.append(f'<circle cx="{x}" cy="{y}" r="1.1" fill="{colour}"/><circle cx="{x}" cy="{y}" r=".4" fill="#D98A2B"/>')
    return out


def snow(t, seed, kind='a', flowers=False):
    """A soft drift with a thick rounded lip; red berries in place of flowers."""
    r, out = random.Random(seed), stones(kind, t['rock'], 13)
    back, far, ground, light, lip, under = t['cover']
    out += [f'<rect y="15" width="24" height="7" fill="{t["deep"]["gap"]}" opacity=".45"/>',
            f'<path d="M0 8V4Q4 2.6 8 3.4T16 3.2T24 4V8Z" fill="{back}"/><rect y="4.6" width="24" height="12" fill="{light}"/>',
            f'<path d="M0 4.6Q4 3.4 8 4.2T16 4T24 4.6V6.6Q18 8 12 6.8T0 6.6Z" fill="{far}"/>'
            f'<path d="M3 10.2Q7 8.8 12 10M14.6 8.4Q17.4 7.6 20.6 8.6" stroke="{far}" stroke-width="1" fill="none" stroke-linecap="round"/>']
    drips = 'M0 14H24V17'
    for x, w in reversed(cuts(r, (4, 5, 6), 3)):
        depth = r.uniform(18.4, 21)
        drips += f'C{num(x + w * .9)} {num(depth)} {num(x + w * .1)} {num(depth)} {num(x)} 17'
    out += [f'<path d="{drips}Z" fill="{INK}" transform="translate(0 1.1)" opacity=".6"/><path d="{drips}Z" fill="{under}"/>',
            f'<path d="{drips}Z" fill="{lip}" transform="translate(0 -1.5)"/>']
    if flowers:
        a, b, _ = t['bloom']
        out.append(f'<path d="M6 9.4C7 7.4 9 6.6 11 6.8M8.6 7.4L8.4 5.6" stroke="#3A4A60" stroke-width=".7" fill="none"/>')
        out += [f'<circle cx="{x}" cy="{y}" r="1" fill="{c}"/>' for x, y, c in ((8.3, 5.2, a), (11.2, 6.6, a), (6, 9.6, b))]
    return out


def shard(x, y, turn, w, h, colours):
    """A crystal that stands on (x, y), with a lit and a shaded face."""
    base, pale, shade = colours
    return (f'<g transform="translate({num(x)} {num(y)}) rotate({turn})"><path d="M{num(-w / 2)} 0V{num(-h * .72)}L{num(w * .12)} {num(-h)}L{num(w / 2)} {num(-h * .66)}V0Z" fill="{base}" stroke="{INK}" stroke-width=".6" stroke-linejoin="round"/>'
            f'<path d="M{num(-w / 2)} 0V{num(-h * .72)}L{num(w * .12)} {num(-h)}L{num(-w * .06)} {num(-h * .62)}V0Z" fill="{pale}"/>'
            f'<path d="M{num(w / 2)} 0V{num(-h * .66)}L{num(w * .22)} {num(-h * .54)}V0Z" fill="{shade}"/></g>')


COLD, VIOLET = ('#6FC4F2', '#D9FFF0', '#3B8FD9'), ('#9A6BE8', '#F3E6FF', '#6F5A9A')


def bare(t, seed, kind='a', flowers=False):
    """Worn rock with cracks and a broken edge; crystals in place of flowers."""
    r, out = random.Random(seed), stones(kind, t['rock'], 13)
    back, far, ground, light, lip, under = t['cover']
    out += [f'<rect y="15" width="24" height="6.4" fill="{t["deep"]["gap"]}" opacity=".5"/>',
            f'<path d="M0 8V3.8L4 3.2L7 4.2L12 3L16.6 4L20 3.2L24 3.8V8Z" fill="{back}"/><rect y="4.4" width="24" height="12" fill="{ground}"/>',
            f'<path d="M0 4.4H24V6.4L19 7.2L13 6.2L7 7.4L0 6.4Z" fill="{far}"/>'
            f'<path d="M0 11L5 10L11 10.8L17 9.8L24 11V14L18 14.6L10 13.8L4 14.6L0 14Z" fill="{light}" opacity=".7"/>',
            f'<path d="M{num(r.uniform(2, 5))} 7.4L{num(r.uniform(6, 8))} 9.4L{num(r.uniform(7, 9))} 12.4M{num(r.uniform(15, 18))} 8L{num(r.uniform(18, 21))} 10.4" stroke="{far}" stroke-width=".8" fill="none"/>']
    low, high = 'M0 15.2H24V17.6', 'M0 14.4H24V16.4'
    for x, w in reversed(cuts(r, (5, 7, 8), 4)):
        depth = r.uniform(18.6, 21)
        low += f'L{num(x + w * .8)} {num(depth)}L{num(x + w * .25)} {num(depth - .6)}L{num(x)} 17.6'
        high += f'L{num(x + w * .7)} {num(r.uniform(17, 18.4))}L{num(x)} 16.4'
    out += [f'<path d="{low}Z" fill="{INK}" transform="translate(0 1)" opacity=".8"/><path d="{low}Z" fill="{under}"/>', f'<path d="{high}Z" fill="{lip}"/>']
    if flowers:
        out += [shard(x, y, turn, w, h, c) for x, y, turn, w, h, c in ((5.4, 10, -18, 1.8, 4, COLD), (7.6, 10.4, 12, 2, 5, COLD), (18.4, 9.6, -8, 1.8, 4, VIOLET), (20, 10, 22, 1.5, 3, VIOLET))]
    return out


COVERS = {'Snow mountain': snow, 'Thunder cave': bare}


def cover(t, seed, kind='a', flowers=False):
    return COVERS.get(t['name'], grass)(t, seed, kind, flowers)


def paved(t):
    """Flagstones of a village lane, seen from above, on a kerb."""
    base, dark, light, joint = t['pave']
    out = stones('a', t['rock'], 13)
    out += [f'<rect y="3.4" width="24" height="13" fill="{joint}"/>',
            f'<path d="M.6 4.2H10.4L9.8 7H.2ZM11.6 4.2H23.4L23.8 7H11ZM0 8H5.4L4.6 11.4H0ZM6.6 8H17.4L17.8 11.4H5.8ZM18.6 8H24V11.4H19Z'
            f'M0 12.4H11.2V15.4H0ZM12.6 12.4H24V15.4H12.6Z" fill="{base}"/>',
            f'<path d="M1 4.2H10.4L10.2 5.2H.8ZM11.8 4.2H23.4L23.5 5.2H11.6ZM7 8H17.4L17.5 9H6.8ZM0 12.4H11.2V13.6H0ZM12.6 12.4H24V13.6H12.6Z" fill="{light}"/>',
            f'<rect y="15.4" width="24" height="4" fill="{dark}"/><rect y="15.4" width="24" height="1.1" fill="{base}"/>',
            f'<path d="M7.6 16V19.4M19.6 16V19.4" stroke="{joint}" stroke-width=".8"/><rect y="19.4" width="24" height="1" fill="{INK}" opacity=".8"/>']
    return out


TOP_EDGE = 'M5 3C2.4 4.6 1 7 1 10C.9 13.4 1.1 16.4 2.4 19.2L1.9 21.4L2.6 24'
SIDE_EDGE = 'M2.6 0C1.2 2.6 3.2 5.4 2 9C1 12 3.2 15 2.2 18.4C1.6 20.4 2.8 22 2.6 24'
MIRROR = '<g transform="matrix(-1 0 0 1 24 0)">'


def side(tile, left=True, right=False, lip=None):
    """Cuts the open side away in a wavy line and inks it. lip: colour of the cover that hangs over the edge."""
    edge = TOP_EDGE if lip else SIDE_EDGE
    start = '5' if lip else '2.6'
    line = 'M1.4 16L2.4 19.2L1.9 21.4L2.6 24' if lip else SIDE_EDGE
    hang = f'<path d="M5 3C2.4 4.6 1 7 1 10C.9 13.4 1.1 16.4 2.4 19.2" fill="none" stroke="{lip}" stroke-width="2.6"/>' if lip else ''
    body, names = list(tile), []

    def cut(inner, name, mirrored):
        drawn = [f'<g clip-path="url(#{name})">'] + inner + ([hang] if hang else []) + ['</g>', f'<path d="{line}" fill="none" stroke="{INK}" stroke-width="1"/>']
        return drawn if not mirrored else [MIRROR] + drawn + ['</g>']

    if left:
        body = cut(body, 'side', False)
    if right:
        # the picture inside is mirrored twice, so that only the cut changes sides
        body = cut([MIRROR] + body + ['</g>'], 'side', True)
    defs = f'    <clipPath id="side"><path d="{edge}H24V0H{start}Z"/></clipPath>\n'
    return body, defs


def underside(c, left=False, right=False):
    """The lower face of a floating rock: stones hang down to uneven points."""
    x0, x1 = (2.4 if left else 0), (21.6 if right else 24)
    shape = f'M{x0} 0H{x1}V{"7" if right else "13"}'
    if right:
        shape += 'L19 13L16 14.6'
    shape += 'L18.6 16.4L14.8 13.6L11.4 19.4L8 14.8L5 17' if not right else 'L12 19.4L8 14.8L5 17'
    shape += 'L3.8 12L2.4 7' if left else 'L2 13.4L0 13'
    return ['<g clip-path="url(#hang)">'] + stones('b', c) + ['</g>',
            f'<path d="{shape[shape.index("V"):].replace("V", f"M{x1} ", 1)}" fill="none" stroke="{INK}" stroke-width="1" stroke-linejoin="round"/>'], \
        f'    <clipPath id="hang"><path d="{shape}Z"/></clipPath>\n'


def platform(t, left=False, right=False):
    """Boards seen from above, a painted beam in front, a post at each end."""
    base, edge, light, joint = t['plank']
    beam, top, low, sign = t['beam']
    out = []
    for x in (0, 6, 12, 18):
        out.append(f'<path d="M{x} 4.6H{x + 6}V15H{x}Z" fill="{base}"/><path d="M{x} 4.6H{x + 6}V6H{x}Z" fill="{edge}"/>'
                   f'<path d="M{x + 1} 10.8H{num(x + 4.6)}M{num(x + 1.6)} 8.4H{x + 5}" stroke="{light}" stroke-width=".6"/>'
                   f'<path d="M{x} 4.6V15" stroke="{joint}" stroke-width=".6"/>')
    out += [f'<rect y="14" width="24" height="5.4" fill="{beam}"/><rect y="14" width="24" height="1.5" fill="{top}"/><rect y="17.8" width="24" height="1.6" fill="{low}"/>',
            f'<path d="M0 19.4H24V20.4H0Z" fill="{INK}"/><path d="M0 4H24V4.8H0Z" fill="{joint}"/>']
    if not left and not right:
        return out + [f'<path d="M9 15.8L12 14.9L15 15.8L12 17.8Z" fill="{sign}"/>'], ''
    post = (f'<path d="M0 3.4Q0 1.8 1.6 1.8H5Q6.6 1.8 6.6 3.4V20.6Q6.6 22.4 5 22.4H1.6Q0 22.4 0 20.6Z" fill="{INK}"/>'
            f'<path d="M1 3.6Q1 2.8 1.8 2.8H4.8Q5.6 2.8 5.6 3.6V20.6Q5.6 21.4 4.8 21.4H1.8Q1 21.4 1 20.6Z" fill="{beam}"/>'
            f'<rect x="1.6" y="3.4" width="1.3" height="17" fill="{top}"/><rect x="1" y="5" width="4.6" height="1.8" fill="{sign}"/><rect x="1" y="17" width="4.6" height="1.8" fill="{sign}"/>')
    x, w = (3 if left else 0), 24 - (3 if left else 0) - (3 if right else 0)
    out = ['<g clip-path="url(#end)">'] + out + ['</g>'] + ([post] if left else []) + ([MIRROR + post + '</g>'] if right else [])
    return out, f'    <clipPath id="end"><rect x="{x}" width="{w}" height="24"/></clipPath>\n'


def bridge(t, end=None):
    """Rope bridge: round slats on two ropes, a rail behind."""
    base, edge, light, joint = t['plank']
    out = [f'<path d="M0 1.4Q12 3.4 24 1.4" stroke="{INK}" stroke-width="1.9" fill="none"/><path d="M0 1.4Q12 3.4 24 1.4" stroke="#CDB587" stroke-width="1" fill="none"/>',
           f'<path d="M6 2.2V7M18 2.2V7" stroke="#A06F4C" stroke-width=".9"/>']
    for x in (0, 4, 8, 12, 16, 20):
        out.append(f'<path d="M{num(x + .3)} 6.6H{num(x + 3.7)}V16.4Q{x + 2} 18 {num(x + .3)} 16.4Z" fill="{base}" stroke="{INK}" stroke-width=".7"/>'
                   f'<path d="M{num(x + 1)} 7.6H{num(x + 2)}V15.6H{num(x + 1)}Z" fill="{light}"/>'
                   f'<path d="M{num(x + .6)} 14.4H{num(x + 3.4)}V16.4Q{x + 2} 17.4 {num(x + .6)} 16.4Z" fill="{edge}"/>')
    out.append('<path d="M0 9H24M0 13.6H24" stroke="#CDB587" stroke-width="1"/>')
    if end:
        pole = (f'<path d="M0 -1H5.4V23H0Z" fill="{INK}"/><path d="M.9 .4H4.5V22H.9Z" fill="{t["beam"][0]}"/><path d="M1.5 .4H2.6V22H1.5Z" fill="{t["beam"][1]}"/>'
                '<path d="M.4 4H5V7H.4ZM.4 15H5V17.4H.4Z" fill="#CDB587"/>')
        out.append(pole if end == 'l' else MIRROR + pole + '</g>')
    return out


def cloud(end=None):
    """A cloud that carries: flat enough to stand on."""
    pale, shade, line = '#FFFDF5', '#B9DDCB', '#8FC3C6'
    if end is None:
        top, low = 'M0 6Q5 3.4 10 5.4Q17 2.6 24 6', 'V16Q19 20.6 13 17.6Q6 21 0 16Z'
    else:
        top, low = 'M1 12C0 7.4 5 4.8 9 6.4Q15 2.6 24 6', 'V16Q18 20.6 12 17.4C6 19.6 1.4 17 1 12Z'
    d = top + low
    out = [f'<path d="{d}" fill="{pale}" stroke="{INK}" stroke-width="0"/>',
           f'<path d="{d}" fill="{shade}"/><path d="{d}" fill="{pale}" transform="translate(0 -2.6)" clip-path="url(#puff)"/>',
           f'<path d="M7 13.6C5.4 11.4 8.2 9.2 10 10.6C11.4 12 10 13.8 8.8 13M17 12.4C15.8 10.6 18 9 19.4 10" stroke="{line}" stroke-width=".9" fill="none" stroke-linecap="round"/>',
           f'<path d="{top}" fill="none" stroke="{INK}" stroke-width=".8"/><path d="M{"1 12" if end else "0 16"}{"C1.4 17 6 19.6 12 17.4Q18 20.6 24 16" if end else "Q6 21 13 17.6Q19 20.6 24 16"}" fill="none" stroke="{INK}" stroke-width=".8"/>']
    defs = f'    <clipPath id="puff"><path d="{d}"/></clipPath>\n'
    return ([MIRROR] + out + ['</g>'] if end == 'r' else out), defs


def post(t, foot=False):
    beam, top, low, sign = t['beam']
    end = 20 if foot else 24
    out = [f'<path d="M8.4 0H15.6V{end}H8.4Z" fill="{INK}"/><path d="M9.4 0H14.6V{end}H9.4Z" fill="{beam}"/><path d="M10.2 0H11.6V{end}H10.2Z" fill="{top}"/><path d="M13.4 0H14.6V{end}H13.4Z" fill="{low}"/>',
           f'<path d="M9 9H15V11H9Z" fill="{sign}"/>']
    if foot:
        out.append(f'<path d="M5 18.4H19L20.4 24H3.6Z" fill="{INK}"/><path d="M6 19.4H18L19 24H5Z" fill="{t["pave"][1]}"/><path d="M6 19.4H18L18.3 20.8H5.7Z" fill="{t["pave"][0]}"/>')
    return out


def ornaments(t):
    back, far, ground, light, lip, under = t['cover']
    a, b, d = t['bloom']
    line = f'stroke="{INK}" stroke-width=".7" stroke-linejoin="round"'
    # all stand 12 into the ground tile below, like the figures do
    tuft = [f'<path d="M4 24C4.6 18 3.4 15 1.6 12.6C5 14 6.6 17 7.2 20C7.6 14 9.4 10.6 12.4 8C11.4 12 11.2 16 11.6 19.6C13 15.6 15.4 13.4 18.6 12.4C16.4 16 15.6 20 16 24Z" fill="{under}" {line}/>'
            f'<path d="M7.6 24C7.8 18 9 13 11.6 9.8C10.4 14.6 10.6 20 11 24Z" fill="{light}"/>']
    flowers = [f'<path d="M6 24C6.4 19 6 16 5 13M12 24C11.6 18 12.4 14 13.6 10M17 24C16.8 20 17.6 17.6 19 15.6" stroke="{under}" stroke-width="1.2" fill="none"/>'
               + f'<path d="M6 21C3.6 20.6 2.4 19 2 17.4C4.4 17.6 5.8 19 6 21ZM12 20C14.6 19.8 16 18 16.4 16C13.8 16.4 12.4 18 12 20Z" fill="{light}"/>']
    for x, y, s, c in ((5, 12, 2.6, a), (13.8, 9, 3, d), (19.2, 14.6, 2.3, a)):
        flowers.append(''.join(f'<circle cx="{num(x + dx * s * .62)}" cy="{num(y + dy * s * .62)}" r="{num(s * .55)}" fill="{c}"/>'
                               for dx, dy in ((0, -1), (.95, -.3), (.6, .8), (-.6, .8), (-.95, -.3))) + f'<circle cx="{x}" cy="{y}" r="{num(s * .42)}" fill="#F7C04A"/>')
    base, dark, white, joint = t['pave']
    pebbles = [f'<path d="M2 24C1.4 19.6 5 17 9 17.6C12.6 18 14 21 13.6 24Z" fill="{dark}" {line}/><path d="M4 20.4C5 18.8 7.6 18.2 9.6 18.8C8 19.6 6 20.4 4.6 22Z" fill="{base}"/>'
               f'<path d="M13 24C13 21.4 15.4 20 18 20.4C20.6 20.8 22 22.4 21.8 24Z" fill="{dark}" {line}/><path d="M15 22C16 21 17.6 20.8 19 21.4L16 23Z" fill="{base}"/>']
    reeds = [f'<path d="M5 24C5 16 4.4 9 2.6 3M10.4 24C10.4 14 11 6 12.6 1.4M16 24C16 17 17 11 19.8 6.6" stroke="{under}" stroke-width="1.4" fill="none" stroke-linecap="round"/>'
             f'<path d="M7.4 24C7.6 17 8.8 12 8 7M13 24C13.4 18 15.4 13 15.6 9" stroke="{light}" stroke-width="1.1" fill="none" stroke-linecap="round"/>'
             f'<path d="M1.6 2.6Q2.4 .6 3.6 2.4L4.6 8.4Q3.4 9.6 2.6 8.2ZM11.8 1Q13.4 -.4 13.8 1.4L12.6 7.6Q11 8.4 10.8 7Z" fill="#8A4B1B" stroke="{INK}" stroke-width=".5"/>']
    vine = [f'<path d="M6 0C7.4 6 4.8 10 6.2 16S5.4 22 6 24M15 0C13.8 7 16.4 12 15 18S15.6 22 15 24" stroke="{under}" stroke-width="1.3" fill="none"/>'
            + ''.join(f'<path d="M0 0C1.6 -2.4 4 -2.4 5 -1C4 1 1.8 1.4 0 0Z" transform="translate({x} {y}) rotate({r})" fill="{light if i % 2 else ground}"/>'
                      for i, (x, y, r) in enumerate(((6.4, 5, 20), (5.8, 9, 160), (6, 14, 24), (5.8, 19, 165), (14.8, 6, 165), (15.6, 10, 15), (15.2, 16, 160), (15, 21, 20))))]
    tip = [f'<path d="M6 0C7 3 5.4 6 6.4 10M15 0C14.2 5 16 9 15 15" stroke="{under}" stroke-width="1.3" fill="none"/>'
           + ''.join(f'<path d="M0 0C1.6 -2.4 4 -2.4 5 -1C4 1 1.8 1.4 0 0Z" transform="translate({x} {y}) rotate({r})" fill="{light if i % 2 else ground}"/>'
                     for i, (x, y, r) in enumerate(((6.4, 3, 20), (6, 6, 160), (6.4, 10, 60), (14.8, 4, 165), (15.4, 9, 15), (15, 15, 80))))
           + f'<circle cx="6.6" cy="12.6" r="1.5" fill="{a}"/><circle cx="15.4" cy="17.6" r="1.7" fill="{d}"/>']
    if t['name'] == 'Thunder cave':   # nothing grows there but stone
        tuft, flowers, reeds = ([shard(*one) for one in group] for group in (
            ((5, 24, -16, 3, 7, VIOLET), (13.6, 24, 14, 3, 8, VIOLET), (9, 24, -2, 4, 12, VIOLET)),
            ((4.4, 24, -24, 3, 8, COLD), (18.6, 24, 24, 3, 9, COLD), (8.2, 24, -8, 4, 14, COLD), (14, 24, 8, 4.6, 18, COLD)),
            ((17, 24, 16, 3.4, 11, VIOLET), (5, 24, -18, 3, 9, COLD), (11, 24, 2, 5, 21, COLD))))
    return [tuft, flowers, pebbles, reeds, vine, tip]


def water(t):
    """Surface cell, body, deep body: clear above, dense below; the moving surface is drawn over the first by the game."""
    pale, mid, low = t['water']
    fade = lambda n, a, oa, b, ob: (f'    <linearGradient id="{n}" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="{a}" stop-opacity="{oa}"/>'
                                    f'<stop offset="1" stop-color="{b}" stop-opacity="{ob}"/></linearGradient>\n')
    return [(['<rect width="24" height="24" fill="url(#w)"/>'], fade('w', pale, .8, mid, .86)),
            (['<rect width="24" height="24" fill="url(#w)"/>'], fade('w', mid, .86, low, .92)),
            [f'<rect width="24" height="24" fill="{low}" opacity=".92"/>']]


def dimmed(tile, over, strength):
    """A step between two tones of rock."""
    return tile + [f'<rect width="24" height="24" fill="{over}" opacity="{strength}"/>']


def shore(t, depth, right=False):
    """Rock with water beside it, which fills the uneven edge; it darkens in the steps of the rock behind it."""
    fill, fade = water(t)[depth] if depth < 2 else (water(t)[2], '')
    wall = stones('b', t['rock'] if depth < 2 else t['deep'])
    if depth % 2:
        wall = dimmed(wall, t['deep' if depth < 2 else 'dark']['gap'], .45)
    rock, clip = side(wall, not right, right)
    return fill + rock, fade + clip


def bed(t):
    """The ground under water, where one stands in the middle of the tile: sand and pebbles, darker towards the rock below."""
    low, (sand, shade, light, _) = t['water'][2], t['pave']
    out = [f'<rect width="24" height="24" fill="{low}" opacity=".92"/>',
           f'<path d="M0 10.4Q6 8.8 12 10.2T24 10.4V24H0Z" fill="{sand}"/><path d="M0 10.4Q6 8.8 12 10.2T24 10.4V12Q18 11 12 11.8T0 12Z" fill="{light}"/>']
    for x, y, w, h in ((4, 14.4, 2.6, 1.5), (9.4, 17.6, 1.8, 1.1), (13.6, 13.4, 1.6, 1), (18.6, 16, 3, 1.8)):
        out.append(f'<ellipse cx="{x}" cy="{y}" rx="{w}" ry="{h}" fill="{shade}"/><ellipse cx="{num(x - w * .15)}" cy="{num(y - h * .3)}" rx="{num(w * .62)}" ry="{num(h * .45)}" fill="{light}" opacity=".7"/>')
    out += [f'<rect y="9" width="24" height="15" fill="{low}" opacity=".34"/>', '<rect y="9" width="24" height="15" fill="url(#w)"/>']
    return out, gradient('w', 13, 24, [(0, t['dark']['gap'], 0), (1, t['dark']['gap'], .92)])


def fall(t):
    """Still pictures of the falling water, for tools; the game paints its own moving ones."""
    return [f'<rect width="24" height="24" fill="{t["water"][0]}" opacity=".9"/><path d="M4 0V24M11 0V24M18 0V24" stroke="#FFFDF5" stroke-width="1.6" opacity=".8"/>']


def back_wall(t, kind, niche=False):
    """Dim masonry behind the figures, for caves and courtyards."""
    base, gap, lit = t['wall']
    out = stones(kind, stone(gap, base, base, gap)) + [f'<rect width="24" height="24" fill="{t["deep"]["gap"]}" opacity=".45"/>']
    if niche:
        out += [f'<path d="M5 22V9C5 3.6 19 3.6 19 9V22Z" fill="{INK}"/><path d="M6.4 22V9.6C6.4 5.4 17.6 5.4 17.6 9.6V22Z" fill="{t["deep"]["gap"]}"/>',
                '<circle cx="12" cy="14" r="7" fill="#F7C04A" opacity=".25"/><path d="M9 12H15L16 18.4H8Z" fill="#F0684B"/><path d="M10.6 12H13.4L13.8 18.4H10.2Z" fill="#FFE9A0"/><path d="M8.4 11H15.6V12.2H8.4ZM7.8 18.2H16.2V19.4H7.8Z" fill="#3A2018"/>']
    return out


def tiles(t):
    """The pictures in the order of their numbers, each a list of shapes or (shapes, definitions)."""
    lip = t['cover'][5]
    rock, deep, dark = t['rock'], t['deep'], t['dark']
    return [
        cover(t, 3), cover(t, 9, 'b', True), side(cover(t, 3), lip=lip), side(cover(t, 3), False, True, lip), side(cover(t, 3), True, True, lip),
        stones('a', rock), stones('b', rock), stones('b', rock) + [gem(t)],
        side(stones('a', rock)), side(stones('a', rock), False, True), side(stones('a', rock), True, True),
        stones('a', deep), stones('b', deep), side(stones('a', deep)), side(stones('a', deep), False, True),
        stones('b', dark), stones('a', dark), side(stones('b', dark)), side(stones('b', dark), False, True),
        underside(rock), underside(rock, left=True), underside(rock, right=True),
        platform(t, left=True), platform(t), platform(t, right=True), platform(t, True, True),
        bridge(t, 'l'), bridge(t), bridge(t, 'r'),
        cloud('l'), cloud(), cloud('r'),
        paved(t), side(paved(t), lip=t['pave'][1]), side(paved(t), False, True, t['pave'][1]),
        post(t), post(t, True),
        *ornaments(t),
        *water(t), fall(t), fall(t),
        [], [],
        back_wall(t, 'a'), back_wall(t, 'b'), back_wall(t, 'a', True),
        dimmed(stones('a', rock), deep['gap'], .45), dimmed(stones('b', rock), deep['gap'], .45),
        dimmed(stones('b', deep), dark['gap'], .5), dimmed(stones('a', deep), dark['gap'], .5),
        *(shore(t, depth, right) for right in (False, True) for depth in range(4)),
        bed(t),
        *blocks(t),
    ]


# What the cells do, by the numbers above; the flags are those of the tile type table that the server sends.
GROUND, WALL_RIGHT, WALL_LEFT, FALL_A, SURFACE, FALL_B, HIDDEN, CEILING = 0x2, 0x4, 0x8, 0x20, 0x40, 0x80, 0x100, 0x2000
SOLID = GROUND | WALL_RIGHT | WALL_LEFT | CEILING
TYPES = [
    (SOLID, [*range(1, 23), 33, 34, 35, *range(54, 73)]),
    (GROUND, range(23, 33)),
    (SURFACE, [44]),
    (FALL_A, [47]),
    (FALL_B, [48]),
    (HIDDEN | SOLID, [49]),
    (HIDDEN | GROUND, [50]),
]


def save_types():
    entries = ',\n'.join('  ' + json.dumps({'flags': flags, 'tiles': list(numbers)}) for flags, numbers in TYPES)
    (SERVER / 'tiles.json').write_text(f'[\n{entries}\n]\n')


def main():
    save_types()
    for number, t in SETS.items():
        strip, defs = [], '    <clipPath id="cell"><rect width="24" height="24"/></clipPath>\n'
        drawn = tiles(t)
        for i, tile in enumerate(drawn):
            body, own = tile if isinstance(tile, tuple) else (tile, '')
            save(f'x4/tx1/{number}/t_{i + 1:02}', 24, 24, f'{t["name"]}, tile {i + 1}', body, own)
            for name in ('side', 'hang', 'end', 'puff', 'w'):
                own = own.replace(f'id="{name}"', f'id="{name}{i}"')
                body = [line.replace(f'url(#{name})', f'url(#{name}{i})') for line in body]
            defs += own
            strip.append(f'<g transform="translate(0 {24 * i})"><g clip-path="url(#cell)">' + ''.join(body) + '</g></g>')
        save(f'xz/t/{number}', 24, 24 * len(drawn), f'{t["name"]}: all tiles from top to bottom', strip, defs)


if __name__ == '__main__':
    main()
