"""What all generators share: numbers, files, curves and the few shapes that every landscape needs."""
import math
import pathlib
import random

ART = pathlib.Path(__file__).resolve().parent.parent


def num(value):
    text = f'{value:.1f}'.rstrip('0').rstrip('.')
    return '0' if text in ('-0', '') else text


def save(path, width, height, title, body, defs='', ink=0.0, light=0.0):
    """Writes art/PATH.svg; width and height are canvas units. ink and light: the contour and light that the art tool adds."""
    file = ART / (path + '.svg')
    file.parent.mkdir(parents=True, exist_ok=True)
    finish = f' data-ink="{ink}" data-light="{light}"' if ink or light else ''
    head = (f'<svg xmlns="http://www.w3.org/2000/svg" width="{num(width * 4)}" height="{num(height * 4)}"'
            f' viewBox="0 0 {num(width)} {num(height)}"{finish}>')
    parts = [head, f'  <!-- {title} -->']
    if defs:
        parts.append('  <defs>\n' + defs + '  </defs>')
    parts += ['  ' + line for line in body]
    file.write_text('\n'.join(parts) + '\n</svg>\n')


def gradient(name, y0, y1, stops):
    """A vertical gradient; a stop is (offset, colour) or (offset, colour, opacity)."""
    inner = ''.join(
        f'<stop offset="{s[0]}" stop-color="{s[1]}"' + (f' stop-opacity="{s[2]}"' if len(s) > 2 else '') + '/>'
        for s in stops)
    return (f'    <linearGradient id="{name}" gradientUnits="userSpaceOnUse" x1="0" y1="{num(y0)}" x2="0"'
            f' y2="{num(y1)}">{inner}</linearGradient>\n')


def glow(name, stops):
    inner = ''.join(f'<stop offset="{o}" stop-color="{c}" stop-opacity="{a}"/>' for o, c, a in stops)
    return f'    <radialGradient id="{name}">{inner}</radialGradient>\n'


def smooth(points, close=''):
    """A soft curve through the points."""
    d = f'M{num(points[0][0])} {num(points[0][1])}'
    last = len(points) - 1
    for i in range(last):
        a, b, c, e = points[max(i - 1, 0)], points[i], points[i + 1], points[min(i + 2, last)]
        d += (f'C{num(b[0] + (c[0] - a[0]) / 6)} {num(b[1] + (c[1] - a[1]) / 6)}'
              f' {num(c[0] - (e[0] - b[0]) / 6)} {num(c[1] - (e[1] - b[1]) / 6)} {num(c[0])} {num(c[1])}')
    return d + close


def scallop(r, cx, cy, w, h, n=5, flat=.25):
    """A pad of foliage or cloud: round bumps above, nearly flat below."""
    d = f'M{num(cx - w / 2)} {num(cy)}'
    x, cuts = cx - w / 2, [r.uniform(.7, 1.3) for _ in range(n)]
    total = sum(cuts)
    for i, cut in enumerate(cuts):
        right = x + w * cut / total
        middle = (x + right) / 2
        up = h * (1 - ((middle - cx) / (w / 2)) ** 2 * .75) * r.uniform(.85, 1.15)
        y = cy - h * .5 * (1 - abs((right - cx) / (w / 2)) ** 1.5) if i < n - 1 else cy
        d += (f'C{num(x + (right - x) * .05)} {num(cy - up)} {num(right - (right - x) * .05)} {num(cy - up)}'
              f' {num(right)} {num(y)}')
        x = right
    return d + f'Q{num(cx)} {num(cy + h * flat * 2)} {num(cx - w / 2)} {num(cy)}Z'


def cumulus(r, cx, base, w, h, n=6):
    """Round billows on a flat base, as one outline: clouds, bushes, crowns."""
    d, right = '', None
    for i in range(n):
        u = -1 + 2 * (i + .5) / n
        radius = round(max(w / n * .62, h * .5 * (1 - u * u * .72) * r.uniform(.86, 1.1)), 1)
        x = cx + u * (w / 2 - radius * .8)
        d += f'M{num(x - radius)} {num(base - radius)}a{num(radius)} {num(radius)} 0 1 1 {num(radius * 2)} 0a{num(radius)} {num(radius)} 0 1 1 {num(-radius * 2)} 0Z'
        if right is not None:
            low = min(right[1], radius)
            d += f'M{num(right[0])} {num(base - low)}H{num(x)}V{num(base)}H{num(right[0])}Z'
        right = (x, radius)
    return d


class Layer:
    """A picture that repeats to the right: whatever crosses an edge is drawn once more, one width apart."""

    def __init__(self, path, width, height, title, seed=1):
        self.path, self.w, self.h, self.title = path, width, height, title
        self.body, self.defs, self.r = [], '', random.Random(seed)

    def define(self, *defs):
        self.defs += ''.join(defs)

    def add(self, shape):
        self.body.append(shape)

    def wrap(self, shape, left, right):
        self.body.append(shape)
        if left < 0:
            self.body.append(f'<g transform="translate({self.w} 0)">{shape}</g>')
        if right > self.w:
            self.body.append(f'<g transform="translate({-self.w} 0)">{shape}</g>')

    def place(self, symbol, x, y, size=1.0, reach=60, flip=False, opacity=1.0):
        faded = f' opacity="{opacity}"' if opacity < 1 else ''
        scale = f' scale({num_fine(-size if flip else size)} {num_fine(size)})'
        self.wrap(f'<use href="#{symbol}" transform="translate({num(x)} {num(y)}){scale}"{faded}/>',
                  x - reach * size, x + reach * size)

    def ridge(self, base, waves):
        """A skyline that joins itself at the edges; waves are (count, height, shift)."""
        steps = 24
        return [(self.w * i / steps,
                 base + sum(a * math.sin(2 * math.pi * k * i / steps + p) for k, a, p in waves))
                for i in range(steps + 1)]

    def hill(self, points, fill):
        self.add(f'<path d="{smooth(points)}V{self.h}H0Z" fill="{fill}"/>')

    def mist(self, y, spread, colour, count, opacity, shortest, longest):
        for _ in range(count):
            cx, w, dy = self.r.uniform(0, self.w), self.r.uniform(shortest, longest), self.r.uniform(-spread, spread)
            self.wrap(f'<ellipse cx="{num(cx)}" cy="{num(y + dy)}" rx="{num(w / 2)}" ry="{num(w * .07)}"'
                      f' fill="{colour}" opacity="{opacity}"/>', cx - w / 2, cx + w / 2)

    def foot(self, start, colour, full=.85):
        """Fades the layer into one colour; the lowest rows are opaque, the game continues them downwards."""
        self.define(gradient('foot', start, self.h, [(0, colour, 0), (full, colour, 1), (1, colour, 1)]))
        self.add(f'<rect y="{num(start)}" width="{self.w}" height="{num(self.h - start)}" fill="url(#foot)"/>')
        self.add(f'<rect y="{num(self.h - 1)}" width="{self.w}" height="1" fill="{colour}"/>')

    def save(self):
        save(self.path, self.w, self.h, self.title, self.body, self.defs)


def num_fine(value):
    return f'{value:.3f}'.rstrip('0').rstrip('.')


def height_at(points, x):
    x %= points[-1][0]
    for a, b in zip(points, points[1:]):
        if a[0] <= x <= b[0]:
            return a[1] + (b[1] - a[1]) * (x - a[0]) / (b[0] - a[0])
    return points[-1][1]
