"""Writes the captchas that the local server asks: five letters that dance, and threads across them. The file's name is the answer."""
import functools
import random
import subprocess

from svg import ART, num, save

# Nothing that can be taken for something else.
LETTERS = 'ABCEGHKMNPQRTVXY234678'
COLOURS = ['#7A1E25', '#2B4478', '#0F4C4A', '#4A3A78', '#8A4B1B']
COUNT, WIDTH, HEIGHT = 16, 62, 19


@functools.cache
def outline(letter):
    command = ['dotnet', 'run', '--project', 'tools/Vantora.Art', '--', 'outline', 'res/fonts/Bungee-Regular.ttf', '13', letter]
    return subprocess.run(command, cwd=ART.parent, capture_output=True, text=True, check=True).stdout.strip()


def thread(chance):
    y = [chance.uniform(4, HEIGHT - 4) for _ in range(4)]
    d = f'M1 {num(y[0])}C{WIDTH // 3} {num(y[1])} {2 * WIDTH // 3} {num(y[2])} {WIDTH - 1} {num(y[3])}'
    return f'<path d="{d}" fill="none" stroke="#8795A8" stroke-width=".7"/>'


def captcha(chance):
    code = ''.join(chance.sample(LETTERS, 5))
    body = [thread(chance), thread(chance)]
    for i, letter in enumerate(code):
        x, y, turn = 8 + 11.5 * i, 14.5 + chance.uniform(-1.4, 1.4), chance.uniform(-20, 20)
        body.append(f'<path transform="translate({num(x)} {num(y)}) rotate({num(turn)})" d="{outline(letter)}" fill="{chance.choice(COLOURS)}"/>')
    body.append(thread(chance))
    save('server/captcha/' + code, WIDTH, HEIGHT, 'a captcha', body)


if __name__ == '__main__':
    chance = random.Random(7)
    for _ in range(COUNT):
        captcha(chance)
