"""Things that stand in the landscapes, painted without contour. Each returns SVG drawn round its own foot (0, 0)."""
import math

from svg import cumulus, num, scallop, smooth


def symbol(name, *shapes):
    return f'    <g id="{name}">' + ''.join(shapes) + '</g>\n'


def path(d, fill, extra=''):
    return f'<path d="{d}" fill="{fill}"{extra}/>'


def pagoda(roof, lit, wall, door):
    """Three storeys, 19 wide, 27 high."""
    return (path('M-5 0V-7H5V0ZM-4-9V-14H4V-9ZM-3-16V-20.5H3V-16Z', wall)
            + path('M-1.5 0V-4.5H1.5V0ZM-1-10V-13H1V-10Z', door)
            + path('M-9.5-6.2C-6-6.8-4.6-8.6-4.2-10H4.2C4.6-8.6 6-6.8 9.5-6.2L8.6-4.9H-8.6ZM-7.8-13.4C-5-14-3.8-15.4-3.4-16.8H3.4'
                   'C3.8-15.4 5-14 7.8-13.4L7-12.2H-7ZM-6.2-20C-4-20.6-1.6-22.6 0-27C1.6-22.6 4-20.6 6.2-20L5.4-18.8H-5.4Z', roof)
            + path('M-9.5-6.2C-6-6.8-4.6-8.6-4.2-10H-1C-2-8-4-6.4-7-5.6ZM-7.8-13.4C-5-14-3.8-15.4-3.4-16.8H-.8C-1.6-15-3-13.6-5.6-12.8Z', lit))


def hut(thatch, lit, wall, dark, window):
    """A thatched house on stilts, 30 wide, 26 high."""
    return (path('M-10 0V-8H-8.6V0ZM-3 0V-8H-1.6V0ZM4 0V-8H5.4V0ZM10 0V-8H11.4V0Z', dark)
            + path('M-12-7H13V-9H-12Z', dark) + path('M-10-9H11V-16H-10Z', wall)
            + path('M-2-9V-14H2.4V-9Z', dark) + path('M-8-10.8V-14H-4.6V-10.8ZM5-10.8V-14H8.4V-10.8Z', window)
            + path('M-15-14.4C-11-16-8-21-7-25.6H8C9-21 12-16 16-14.4L14.6-13H-13.6Z', thatch)
            + path('M-15-14.4C-11-16-8-21-7-25.6H-1C-3-21-6-16.4-10-14Z', lit) + path('M-7.6-26.4H8.6V-24.8H-7.6Z', dark))


def house(roof, lit, wall, dark, window):
    """A town house with a curved tile roof, 28 wide, 24 high."""
    return (path('M-10 0V-13H10V0Z', wall) + path('M-2.4 0V-7H2.4V0Z', dark)
            + path('M-8-3.6V-8.6H-4.4V-3.6ZM4.4-3.6V-8.6H8V-3.6Z', window) + path('M-6.5-3.6V-8.6M6.2-3.6V-8.6M-8-6H-4.4M4.4-6H8', 'none', f' stroke="{dark}" stroke-width=".5"')
            + path('M-14.6-12.4C-10-13.4-7.6-16.6-6.6-20H6.6C7.6-16.6 10-13.4 14.6-12.4L13-10.8H-13Z', roof)
            + path('M-14.6-12.4C-10-13.4-7.6-16.6-6.6-20H-1C-2.6-16-6-12.6-10-11.6Z', lit)
            + path('M-7.6-20C-8.6-20.6-9-22-8.6-23C-6-21.2 6-21.2 8.6-23C9-22 8.6-20.6 7.6-20Z', dark))


def sampan(hull, lit, dark, sail=None):
    """A small boat with a mat roof, 34 wide; with a sail it is 26 high."""
    out = ''
    if sail:
        pale, rib = sail
        out += (path('M-1-5V-27H0V-5Z', dark) + path('M.4-26C9-24 13-17 12-8L1.6-6.4C3.4-13 3-20 .4-26Z', pale)
                + path('M2.4-20.6L9.6-19M3-15L12-14M2.8-10L12-9.8', 'none', f' stroke="{rib}" stroke-width=".7"')
                + path('M-1.6-24C-8-21-10.4-14-9.6-7.6L-2.4-6.6C-3.6-12-3.4-19-1.6-24Z', lit))
    return (out + path('M-17-5.6C-10-3 10-3 17-6.4C15.6-1.6 11 1.4 6 1.6H-7C-12 1.2-15.6-1.6-17-5.6Z', hull)
            + path('M-17-5.6C-10-3 10-3 17-6.4L16.4-4.6C9-1.4-9-1.2-16.4-4Z', lit)
            + ('' if sail else path('M-8-3.4C-8-10.6 6-10.6 6-3.4Z', dark) + path('M-6-4.6C-5-9 2-9.4 4-6', 'none', f' stroke="{lit}" stroke-width=".8"')))


def junk(hull, lit, dark, sail, rib):
    """A trading ship with three ribbed sails, 56 wide, 50 high."""
    def leaf(x, top, w, low):
        h = low - top
        d = f'M{x} {top}C{num(x + w)} {num(top + h * .1)} {num(x + w * 1.2)} {num(top + h * .55)} {num(x + w)} {low}L{num(x + 1)} {low + 1}C{num(x + w * .3)} {num(top + h * .6)} {num(x + w * .2)} {num(top + h * .3)} {x} {top}Z'
        ribs = ''.join(f'M{num(x + w * .2)} {num(top + h * t)}L{num(x + w * (.8 + .3 * t))} {num(top + h * (t - .04))}' for t in (.25, .45, .65, .85))
        return path(f'M{x - .6} {low + 4}V{top}H{x + .6}V{low + 4}Z', dark) + path(d, sail) + path(ribs, 'none', f' stroke="{rib}" stroke-width=".8"')
    return (leaf(-16, -36, 12, -12) + leaf(-2, -49, 17, -12) + leaf(16, -33, 9, -11)
            + path('M-28-12C-16-8 14-8 29-14C27-4 20 1 12 1.4H-14C-22 1-27-5-28-12Z', hull)
            + path('M-28-12C-16-8 14-8 29-14L28.4-11.4C14-5.4-14-5.6-27.4-9.6Z', lit)
            + path('M-27-12V-18L-18-16V-10ZM20-12V-17.6L28-19V-13.8Z', dark))


def crane(r, x, y, s, colour, tip):
    return (f'<g transform="translate({num(x)} {num(y)}) scale({num(s)})">'
            + path('M-8 1.4L-2 .8C-1-2-3-5-6-7.4C-1.4-6.4 1.6-3.6 2.2-.6C5-1.6 7.6-3.8 10-4.6C8 1 3 3.6-8 1.4Z', colour)
            + path('M-6-7.4C-4-7-2.4-6.2-1.2-5.2L-2.6-3.2C-3.4-5-4.6-6.4-6-7.4Z', tip) + '</g>')


def karst(layer, cx, top, w, base, fill, dark, light, tree=None, high=None, rough=1.0):
    """A limestone tower with long ink strokes, wooded on top."""
    r, h, g = layer.r, base - top, []
    left, right, steps = [], [], 7
    for i in range(steps + 1):
        t = i / steps
        half = w / 2 * (math.sin(min(1, t * 1.9 + .16) * math.pi / 2) ** .8) * (1 + .10 * t) + r.uniform(-1, 1) * w * .045 * rough
        left.append((cx - half, top + h * t))
        right.append((cx + half + r.uniform(-1, 1) * w * .03 * rough, top + h * t))
    points = left[::-1] + [(cx - w * .16, top - h * .035), (cx + w * .1, top - h * .045)] + right
    g.append(path(smooth(points, 'Z'), fill))

    def stroke(u, y0, y1, wide, colour):
        x, k = cx + w / 2 * u, w * .05 * r.uniform(-1, 1)
        return path(f'M{num(x)} {num(y0)}C{num(x + wide)} {num(y0 + (y1 - y0) * .3)} {num(x + wide * .7 + k)} {num(y0 + (y1 - y0) * .7)} {num(x + k)} {num(y1)}'
                    f'C{num(x + k - wide * .5)} {num(y0 + (y1 - y0) * .7)} {num(x - wide * .3)} {num(y0 + (y1 - y0) * .35)} {num(x)} {num(y0)}Z', colour, ' opacity=".55"')
    for u in (.32, .52, .7):
        g.append(stroke(u + r.uniform(-.05, .05), top + h * r.uniform(.08, .2), top + h * r.uniform(.6, .85), w * r.uniform(.09, .16), dark))
    for u in (-.62, -.34, -.08):
        g.append(stroke(u + r.uniform(-.06, .06), top + h * r.uniform(.1, .24), top + h * r.uniform(.5, .75), w * r.uniform(.06, .12), light))
    if tree:
        for _ in range(max(3, int(w / 7))):
            u = r.uniform(-.62, .62)
            x, y, s = cx + w / 2 * u, top + h * (.02 + .256 * u * u) + r.uniform(0, 1.5), w * r.uniform(.16, .28)
            g.append(path(scallop(r, x, y, s, s * .42, 4), tree) + path(scallop(r, x - s * .1, y - s * .12, s * .6, s * .24, 3), high))
        for _ in range(3):
            u = r.choice((-.8, .78, -.5, .4))
            x, y, s = cx + w / 2 * u, top + h * r.uniform(.3, .6), w * r.uniform(.1, .2)
            g.append(path(scallop(r, x, y, s, s * .4, 3), tree))
    layer.wrap(''.join(g), cx - w * .75, cx + w * .75)


def peak(layer, cx, top, w, base, fill, snow, shade):
    """A sharp mountain; its snow runs down in tongues."""
    r, h = layer.r, base - top
    ridge_l = [(cx - w / 2, base), (cx - w * .33, top + h * .62), (cx - w * .2, top + h * .45), (cx - w * .09, top + h * .17)]
    ridge_r = [(cx + w * .07, top + h * .15), (cx + w * .17, top + h * .4), (cx + w * .34, top + h * .66), (cx + w / 2, base)]
    points = [(x + r.uniform(-1, 1) * w * .02, y + (r.uniform(-1, 1) * h * .03 if y < base else 0)) for x, y in ridge_l + [(cx, top)] + ridge_r]
    d = 'M' + 'L'.join(f'{num(x)} {num(y)}' for x, y in points) + 'Z'
    a, b, c, e, f = points[2], points[3], points[4], points[5], points[6]
    cap = (f'M{num(a[0])} {num(a[1])}L{num(b[0])} {num(b[1])}L{num(c[0])} {num(c[1])}L{num(e[0])} {num(e[1])}L{num(f[0])} {num(f[1])}'
           f'L{num(cx + w * .1)} {num(top + h * .34)}L{num(cx + w * .07)} {num(top + h * .56)}L{num(cx)} {num(top + h * .36)}'
           f'L{num(cx - w * .07)} {num(top + h * .64)}L{num(cx - w * .11)} {num(top + h * .4)}Z')
    dark = (f'M{num(c[0])} {num(c[1])}L{num(e[0])} {num(e[1])}L{num(f[0])} {num(f[1])}L{num(points[7][0])} {num(points[7][1])}L{num(points[8][0])} {num(base)}'
            f'L{num(cx + w * .16)} {num(base)}L{num(cx + w * .06)} {num(top + h * .6)}L{num(cx + w * .09)} {num(top + h * .3)}Z')
    layer.wrap(path(d, fill) + path(cap, snow) + path(dark, shade, ' opacity=".4"'), cx - w * .55, cx + w * .55)


def pine(layer, x, base, h, trunk, pad, high, flip=1):
    """A wind-bent pine with flat cushions of needles."""
    r = layer.r
    bend = [(x, base), (x + flip * h * .06, base - h * .35), (x - flip * h * .05, base - h * .65), (x + flip * h * .1, base - h)]
    g = [path(smooth(bend), 'none', f' stroke="{trunk}" stroke-width="{num(h * .07)}" stroke-linecap="round"')]
    for u, t, w in ((-.3, .48, .5), (.34, .62, .55), (-.16, .8, .5), (.12, 1.02, .56)):
        px, py, pw = x + flip * u * h * .7, base - h * t, h * w
        g.append(f'<path d="M{num(x)} {num(py + h * .1)}L{num(px)} {num(py)}" stroke="{trunk}" stroke-width="{num(h * .035)}"/>')
        g.append(path(scallop(r, px, py, pw, pw * .34, 6), pad) + path(scallop(r, px - pw * .04, py - pw * .09, pw * .72, pw * .2, 5), high))
    layer.wrap(''.join(g), x - h * .7, x + h * .7)


def fir(layer, x, base, h, tree, snow, trunk):
    """A mountain fir in four tiers, each with its load of snow."""
    r, g = layer.r, [path(f'M{num(x - h * .03)} {num(base)}V{num(base - h * .2)}H{num(x + h * .03)}V{num(base)}Z', trunk)]
    for i in range(4):
        w, y, up = h * (.27 - .052 * i), base - h * (.1 + .2 * i), h * (.36 - .02 * i)
        g.append(path(f'M{num(x - w)} {num(y)}Q{num(x - w * .3)} {num(y - up * .35)} {num(x)} {num(y - up)}Q{num(x + w * .3)} {num(y - up * .35)} {num(x + w)} {num(y)}'
                      f'Q{num(x + w * .5)} {num(y - up * .04)} {num(x + w * .3)} {num(y + up * .08)}Q{num(x)} {num(y - up * .06)} {num(x - w * .35)} {num(y + up * .07)}Q{num(x - w * .6)} {num(y - up * .04)} {num(x - w)} {num(y)}Z', tree))
        k = r.uniform(.8, 1.05)
        g.append(path(f'M{num(x - w * .78 * k)} {num(y - up * .1)}Q{num(x - w * .25)} {num(y - up * .42)} {num(x)} {num(y - up)}Q{num(x + w * .22)} {num(y - up * .45)} {num(x + w * .5)} {num(y - up * .2)}'
                      f'Q{num(x + w * .2)} {num(y - up * .36)} {num(x + w * .04)} {num(y - up * .22)}Q{num(x - w * .3)} {num(y - up * .32)} {num(x - w * .78 * k)} {num(y - up * .1)}Z', snow))
    layer.wrap(''.join(g), x - h * .4, x + h * .4)


def bamboo(layer, x, base, h, stem, high, leaves=3, width=2.3):
    r = layer.r
    lean, g, joint = r.uniform(-.08, .08), [], 9
    n = int(h / joint)
    for i in range(n):
        y, x0, x1, w = base - i * joint, x + lean * i * joint, x + lean * (i + 1) * joint, width * (1 - i / n * .45)
        g.append(f'<path d="M{num(x0)} {num(y - .5)}L{num(x1)} {num(y - joint + .5)}" stroke="{stem}" stroke-width="{num(w)}" stroke-linecap="round"/>')
        g.append(f'<path d="M{num(x0 - w * .2)} {num(y - 1.5)}L{num(x1 - w * .2)} {num(y - joint + 1.5)}" stroke="{high}" stroke-width="{num(w * .28)}" stroke-linecap="round"/>')
        if i > n * .35:
            for _ in range(leaves):
                turn, long = r.choice((r.uniform(15, 60), r.uniform(120, 165))), r.uniform(6, 10)
                g.append(f'<path d="M0 0Q{num(long * .45)}-1.5 {num(long)} 0Q{num(long * .45)} 1.3 0 0Z" transform="translate({num(x1)} {num(y - joint)}) rotate({num(turn)})" fill="{r.choice((stem, stem, high))}"/>')
    layer.wrap(''.join(g), x - 16, x + 16)


def shrubs(layer, points, count, small, large, dark, high, drop=5):
    """Rounded bushes along a skyline given by a function of x."""
    r = layer.r
    for _ in range(count):
        x, s = r.uniform(0, layer.w), r.uniform(small, large)
        y = points(x) + r.uniform(0, drop) + 3
        layer.wrap(path(cumulus(r, x, y, s, s * .5, 4), dark) + path(cumulus(r, x - s * .04, y - s * .13, s * .74, s * .33, 4), high), x - s, x + s)


def broadleaf(layer, x, base, h, trunk, shade, crown, high):
    """A round tree: maple in autumn, banyan in the village."""
    r = layer.r
    g = [path(f'M{num(x - h * .05)} {num(base)}C{num(x - h * .02)} {num(base - h * .3)} {num(x - h * .08)} {num(base - h * .45)} {num(x - h * .2)} {num(base - h * .6)}'
              f'L{num(x)} {num(base - h * .45)}L{num(x + h * .2)} {num(base - h * .62)}C{num(x + h * .07)} {num(base - h * .42)} {num(x + h * .02)} {num(base - h * .3)} {num(x + h * .07)} {num(base)}Z', trunk)]
    parts = [(x + u * h, base - h * t, h * w) for u, t, w in ((-.22, .4, .52), (.24, .42, .54), (0, .52, .66), (-.06, .7, .42))]
    for px, py, pw in parts:
        g.append(path(cumulus(r, px, py, pw, pw * .56, 5), shade))
        g.append(path(cumulus(r, px - pw * .02, py - pw * .1, pw * .86, pw * .46, 5), crown))
        g.append(path(cumulus(r, px - pw * .04, py - pw * .26, pw * .56, pw * .26, 4), high))
    layer.wrap(''.join(g), x - h * .6, x + h * .6)


def palm(layer, x, base, h, trunk, leaf, high, lean=1):
    r, tx, ty = layer.r, x + lean * h * .24, base - h
    g = [path(f'M{num(x)} {num(base)}Q{num(x + lean * h * .03)} {num(base - h * .6)} {num(tx)} {num(ty)}', 'none', f' stroke="{trunk}" stroke-width="{num(h * .065)}" stroke-linecap="round"')]
    for i, a in enumerate((-168, -140, -105, -72, -40, -10, 14, 168)):
        long = h * r.uniform(.42, .52)
        g.append(f'<path d="M0 0Q{num(long * .5)} {num(-long * .28)} {num(long)} {num(long * .16)}Q{num(long * .5)} {num(-long * .02)} 0 0Z" transform="translate({num(tx)} {num(ty)}) rotate({a})" fill="{high if i % 2 else leaf}"/>')
    layer.wrap(''.join(g), x - h * .7, x + h * .8)


def lotus(bud, lit, heart):
    """An open flower, 12 wide, 10 high, without its stalk."""
    return (path('M-6-3.4C-3-4.4-1 0 0 0C1 0 3-4.4 6-3.4C5 .6 2 2 0 2S-5 .6-6-3.4Z', bud) + path('M-4-6.4C-1.4-5.4 0-2 0 0C0-2 1.4-5.4 4-6.4C4.6-3 3 1 0 1.4C-3 1-4.6-3-4-6.4Z', lit)
            + path('M0-8.4C1.8-5.4 1.8-2 0 .6C-1.8-2-1.8-5.4 0-8.4Z', heart))


def lantern(red, lit, cap):
    """A hanging lantern, its string at (0, 0), 7 wide, 12 high."""
    return (path('M-.3 0H.3V2H-.3ZM-2 2H2V3H-2ZM-2 8.6H2V9.6H-2Z', cap) + path('M-2 3C-4.4 4.4-4.4 7.2-2 8.6H2C4.4 7.2 4.4 4.4 2 3Z', red)
            + path('M-.9 3C-2 4.6-2 7-.9 8.6H.9C2 7 2 4.6 .9 3Z', lit) + path('M-.4 9.6H.4V12.4H-.4Z', cap))
