"""Writes the vehicles that bring and fetch travellers. They face left; a class vehicle shows its passenger through a round window."""
import random

from motifs import path
from svg import cumulus, num, save

INK = '#1C2030'


def drawing(name, w, h, title, body, defs='', light=.8):
    save('x4/mainImage/' + name, w, h, title, body, defs, 1, light)


def window(x, y, r, rim, lit):
    """A ring to look through; what lies inside it must stay free."""
    return (f'<path d="M{x - r - 3} {y}a{r + 3} {r + 3} 0 1 1 {2 * r + 6} 0a{r + 3} {r + 3} 0 1 1 {-2 * r - 6} 0ZM{x - r} {y}a{r} {r} 0 1 0 {2 * r} 0a{r} {r} 0 1 0 {-2 * r} 0Z" fill="{rim}"/>'
            f'<path d="M{num(x - r - 1.6)} {num(y - 2)}A{num(r + 1.6)} {num(r + 1.6)} 0 0 1 {num(x + r + 1.6)} {num(y - 2)}" fill="none" stroke="{lit}" stroke-width="1.2"/>')


def hole(x, y, r, w, h):
    return f'    <mask id="open"><rect width="{w}" height="{h}" fill="white"/><circle cx="{x}" cy="{y}" r="{r + 1}" fill="black"/></mask>\n'


def clouds(x, base, w, h, seed):
    d = cumulus(random.Random(seed), x, base, w, h, 8)
    return path(d, '#B9DDCB') + path(d, '#FFFDF5', ' transform="translate(0 -2.4)"')


def river_boat():
    """Người: a wooden river boat on a cloud. Window centre 15 left of the middle, 27 above the ground."""
    w, h = 100, 92
    x, y = 50 - 15, h - 27
    hull = (path('M58 62V8H60.6V62Z', '#6B4636') + path('M61 9C77 12 86 26 83 46L62 50C66 36 66 22 61 9Z', '#C5362F') + path('M61 9C77 12 86 26 83.6 40L78 41C79 26 73 15 61 9Z', '#F0684B')
            + path('M64.6 20L78.4 20M66 30L83 31M65.4 40L83.6 41', 'none', ' stroke="#7A1E25" stroke-width="1"') + path('M59 8L50 4.6L59 2.4Z', '#F7C04A')
            + path('M18 72V56C18 44 26 42 35 42S53 44 53 56V72Z', '#DDA970') + path('M14 54C16 42 24 38 35 38S55 42 58 54L53 53C50 46 44 44 35 44S20 46 18 53Z', '#8A4B1B') + path('M16 50C19 42 26 39.4 35 39.4S50 41 54 48C46 43 24 43 16 50Z', '#D98A2B')
            + path('M3 62C20 70 76 70 97 58C94 74 84 84 70 85H28C14 84 6 76 3 62Z', '#A06F4C') + path('M7.4 72C24 79 78 78 93 69C88 80 80 84.6 70 85H28C18 84 11 79 7.4 72Z', '#6B4636') + path('M2 60C20 68 76 68 98 56L97.4 60.4C76 72 20 72 3.4 64.6Z', '#F7C04A')
            + path('M3 64C-1 60 1 52 6 50C5 55 7 59 11 62Z', '#C5362F'))
    front = clouds(50, 91, 92, 13, 5)
    drawing('maybay1', w, h, 'flying river boat', [f'<g mask="url(#open)">{hull}</g>', window(x, y, 11, '#8A4B1B', '#F7C04A'), front], hole(x, y, 11, w, h))


def lotus():
    """Da Xanh: a lotus bud that opens its heart. Window centre 7 left of the middle, 42 above the ground."""
    w, h = 88, 96
    x, y = 44 - 7, h - 42
    bud = (path('M44 4C62 18 70 40 62 66C58 78 30 78 26 66C18 40 26 18 44 4Z', '#F3A6B4') + path('M44 4C54 14 60 30 58 50C56 34 50 18 44 4Z', '#FFDDE0')
           + path('M44 4C34 14 28 30 30 50C32 34 38 18 44 4Z', '#FFDDE0')
           + path('M8 34C22 36 32 50 34 78C20 78 6 62 8 34Z', '#CF7488') + path('M8 34C20 38 28 50 31 66C20 60 11 50 8 34Z', '#F3A6B4')
           + path('M80 34C66 36 56 50 54 78C68 78 82 62 80 34Z', '#CF7488') + path('M80 34C68 38 60 50 57 66C68 60 77 50 80 34Z', '#F3A6B4'))
    leaf = (path('M4 78C10 68 30 66 44 74C58 66 78 68 84 78C80 90 62 95 44 95S8 90 4 78Z', '#3F8E6C') + path('M8 78C14 71 30 70 44 77C58 70 74 71 80 78C70 83 56 84 44 82C32 84 18 83 8 78Z', '#86C672')
            + path('M44 77V92M30 80L24 90M58 80L64 90', 'none', ' stroke="#1F7A6B" stroke-width="1.2" stroke-linecap="round"'))
    drawing('maybay2', w, h, 'flying lotus', [f'<g mask="url(#open)">{bud}</g>', window(x, y, 12, '#B5566E', '#FFDDE0'), leaf], hole(x, y, 12, w, h))


def gourd():
    """Khỉ: a golden gourd that rides a curl of cloud. Window centre 18 left of the middle, 39 above the ground."""
    w, h = 104, 92
    x, y = 52 - 18, h - 39
    body = (path('M12 54C12 36 24 30 34 30C46 30 50 38 58 40C64 30 80 30 86 40C94 54 84 68 70 66C62 64 58 64 54 72C46 82 12 80 12 54Z', '#F7C04A')
            + path('M14 62C24 72 46 70 54 62C60 56 76 62 88 50C90 60 82 67 70 66C62 64 58 64 54 72C46 80 20 80 14 62Z', '#D98A2B')
            + path('M18 46C22 36 30 33 38 34C30 36 24 40 21 47Z', '#FFE9A0') + path('M66 38C72 34 78 36 81 41C76 39 71 39 67 41Z', '#FFE9A0')
            + path('M86 40C90 38 92 33 96 32L98 36C95 37.6 93.6 42 90 45Z', '#8A4B1B') + path('M52 40C56 46 56 60 52 70L57 66.6C60 58 60 48 57 40Z', '#C5362F')
            + path('M57 42C66 44 68 52 64 58C72 54 73 43 66 38Z', '#F0684B'))
    cloud = clouds(50, 91, 90, 20, 8) + path('M20 84C14 80 20 73 26 77C30 81 24 86 21 82M70 84C65 80 71 74 77 78C80 82 74 86 72 83', 'none', ' stroke="#8FC3C6" stroke-width="1.3" stroke-linecap="round"')
    drawing('maybay3', w, h, 'flying gourd', [f'<g mask="url(#open)">{body}</g>', window(x, y, 12, '#A83232', '#FFE9A0'), cloud], hole(x, y, 12, w, h))


def bell():
    """The bronze bell that falls from heaven; opened, its door lies on the ground behind it."""
    w, h = 104, 124
    shell = (path('M44 14C42 4 62 4 60 14L56 15C56 10 48 10 48 15Z', '#F7C04A') + path('M52 12C76 12 84 28 86 58C87 84 92 100 98 110V118H6V110C12 100 17 84 18 58C20 28 28 12 52 12Z', '#B3701F')
             + path('M52 14C70 14 78 24 81 40C74 30 64 26 52 26S30 30 23 40C26 24 34 14 52 14Z', '#F7C04A') + path('M18 66C40 72 64 72 86 66V73C64 79 40 79 18 73ZM20 46C40 51 64 51 84 46V49.6C64 54.6 40 54.6 20 49.6Z', '#8A4B1B')
             + path('M6 108C34 116 70 116 98 108V118H6Z', '#D98A2B') + path('M6 108C34 116 70 116 98 108V110.6C70 118 34 118 6 110.6Z', '#FFE9A0')
             + ''.join(f'<circle cx="{cx}" cy="{cy}" r="3" fill="#FFE9A0"/><circle cx="{cx}" cy="{num(cy + .8)}" r="1.8" fill="#8A4B1B"/>' for cx, cy in ((30, 60), (41, 62.4), (63, 62.4), (74, 60))))
    door = path('M36 114V90C36 78 68 78 68 90V114Z', '#8A4B1B') + path('M39 114V91C39 82 65 82 65 91V114Z', '#C5362F') + path('M51.4 84H52.6V114H51.4Z', '#7A1E25') + '<circle cx="48.6" cy="100" r="1.6" fill="#F7C04A"/><circle cx="55.4" cy="100" r="1.6" fill="#F7C04A"/>'
    drawing('maybay4a', w, h, 'heavenly bell, closed', ['<g transform="translate(0 4)">' + shell + door + '</g>'])
    inside = path('M36 114V90C36 78 68 78 68 90V114Z', '#3A2018') + path('M40 114V92C40 84 64 84 64 92V114Z', '#F7C04A', ' opacity=".5"') + path('M46 114V97C46 90 58 90 58 97V114Z', '#FFE9A0', ' opacity=".8"')
    leaves = path('M68 90L80 95V120L68 115Z', '#C5362F') + path('M36 90L24 95V120L36 115Z', '#A83232') + path('M40 115H64L74 121H30Z', '#D98A2B')
    drawing('maybay4b', w + 22, h + 2, 'heavenly bell, open', ['<g transform="translate(0 4)">' + shell + inside + leaves + '</g>'])
    save('x4/mainImage/hole', 112, 20, 'crater that the bell leaves', [
        path('M4 9C14 1 98 1 108 9C104 17 88 19 56 19S8 17 4 9Z', '#57435A') + path('M10 9.4C22 3.4 90 3.4 102 9.4C96 15.6 82 17 56 17S16 15.6 10 9.4Z', '#2E2438') + path('M16 11.4C34 7.4 78 7.4 96 11.4C88 15.6 74 16.4 56 16.4S24 15.6 16 11.4Z', '#1C2030')
        + path('M4 9L0 6L9 6.4ZM108 9L112 5.6L103 6ZM30 3.4L26 0L36 2.6ZM80 3L86 0L88 3.6Z', '#443549')])


def travel_ships():
    # The star ship is turned upright in its picture; the game lays it down again.
    ship = (path('M30 40V6H32.4V40ZM58 40V2H60.6V40ZM84 40V12H86V40Z', '#6B4636')
            + path('M33 8C48 12 52 26 46 38L33 39C38 28 38 18 33 8ZM61 3C80 8 84 26 77 38L61 39.4C67 26 67 14 61 3ZM86.6 13C98 17 100 28 96 37L87 38C91 29 91 21 86.6 13Z', '#F4EBD6')
            + path('M37.4 17.4L46 18M38 27L50 27.6M66 14L78 15M66.6 26L82 27M90 22L97 22.6M90.4 30L98 30.4', 'none', ' stroke="#F0684B" stroke-width="1.4"')
            + path('M6 36C30 44 90 44 116 30C114 48 102 58 84 59H34C18 58 8 50 6 36Z', '#A83232') + path('M9 46C34 53 92 52 113 42C108 53 98 58.4 84 59H34C22 58.4 13 54 9 46Z', '#7A1E25') + path('M5 34C30 43 90 43 117 28L116 33C92 47 30 47 6.6 39.4Z', '#F7C04A')
            + path('M114 34C122 30 128 20 124 10C122 14 117 15 113 13C115 19 113 25 106 30Z', '#3FAE8C') + path('M124 10C130 11 133 16 131 20C128 19 125 19 122 21Z', '#5FCFA4') + '<circle cx="124.6" cy="15.4" r="1.4" fill="#1C2030"/>'
            + path('M6 38C0 32 0 22 6 16C6 24 10 30 15 34Z', '#5FCFA4') + path('M4 62C24 54 32 66 48 60S84 68 106 59C96 72 70 70 54 68S20 74 4 62Z', '#A9F0D0', ' opacity=".9"'))
    drawing('futherShip', 76, 138, 'dragon ship among the stars, bow upwards', [f'<g transform="matrix(0 -1 -1 0 74 136)">{ship}</g>'], light=0)
    fish = (path('M100 34C112 20 122 16 130 18C124 26 124 40 131 50C121 51 111 46 101 38Z', '#D98A2B') + path('M101 35C111 25 121 20 130 18C124 26 122 32 122 36Z', '#F7C04A')
            + path('M4 38C10 18 38 10 64 12C86 14 100 26 106 36C98 50 82 60 58 60C32 60 10 54 4 38Z', '#F0684B') + path('M6 44C24 52 82 52 105 37C98 50 82 60 58 60C34 60 12 55 6 44Z', '#C5362F') + path('M12 28C24 16 46 12.6 64 14C80 15.4 92 22 98 28C76 19 36 18 12 28Z', '#F5A48A')
            + path('M52 13C58 2 74 0 86 6C82 10 82 14 84 19C74 14 62 12 52 13Z', '#D98A2B') + path('M52 58C56 66 66 69 76 66C72 62 72 59 73 56Z', '#D98A2B')
            + path('M40 14C48 26 48 46 40 59L45 60C53 47 53 26 45 13Z', '#F7C04A'))
    panes = ''.join(f'<circle cx="{x}" cy="33" r="6.4" fill="#F7C04A"/><circle cx="{x}" cy="33" r="4.6" fill="#9BDBFF"/><path d="M{x - 3} 31.6Q{x} 28.6 {x + 3} 31.6Z" fill="#FFFDF5"/>' for x in (62, 80))
    eye = '<circle cx="24" cy="32" r="9.4" fill="#F7C04A"/><circle cx="24" cy="32" r="7.2" fill="#9BDBFF"/><path d="M18.6 30.4Q24 24.4 29.4 30.4Q24 28.4 18.6 30.4Z" fill="#FFFDF5"/>'
    drawing('taungam', 138, 74, 'carp that carries travellers under water', [f'<g transform="translate(3 3)">{fish}{panes}{eye}</g>'])


def big_shadow():
    save('x4/mainImage/shadowBig', 78, 16, 'shadow of the largest monsters', [f'<ellipse cx="39" cy="8" rx="39" ry="8" fill="{INK}" opacity=".2"/><ellipse cx="39" cy="8" rx="30" ry="5.6" fill="{INK}" opacity=".28"/>'])


def main():
    river_boat()
    lotus()
    gourd()
    bell()
    travel_ships()
    big_shadow()


if __name__ == '__main__':
    main()
