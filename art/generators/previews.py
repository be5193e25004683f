"""Writes the three small maps behind the preview of a new character: packaged like any map, without things placed on them."""
from svg import ART

WIDTH, HEIGHT, GROUND = 24, 16, 10


def grid():
    rows = [[0] * WIDTH for _ in range(HEIGHT)]
    for column in range(WIDTH):
        depth = [2 if column % 5 == 2 else 1, 6 + column % 2, 6 + column % 3 % 2, 12 + column % 2]
        for row in range(GROUND, HEIGHT):
            rows[row][column] = depth[row - GROUND] if row - GROUND < len(depth) else 16 + column % 2
    return rows


def main():
    folder = ART.parent / 'res/mymap'
    folder.mkdir(parents=True, exist_ok=True)
    for number in (39, 40, 41):
        (folder / str(number)).write_bytes(bytes([WIDTH, HEIGHT] + [tile for row in grid() for tile in row]))
        (folder / f'mapTable{number}').write_bytes(bytes(2))


if __name__ == '__main__':
    main()
