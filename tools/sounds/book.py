"""What the sounds are made from: the rows that say how a sound is made, the game's texts, and the names that its code uses."""
import fnmatch
import os
import re
from dataclasses import dataclass
from pathlib import Path

HERE = Path(__file__).resolve().parent
LITERAL = re.compile(r'"(assets/levels/)?((?:[\w{}]+/)*/?(?:aud|ad_temp)_[\w{}:]*)"(\s*\+)?')


class Mistake(Exception):
    """Something in the sources that their author has to mend; begins with its place."""


@dataclass
class Row:
    place: str   # file and line
    names: list  # what the left side says
    recipe: str


def read_rows(file, root):
    """An indented line goes on with the row above it."""
    rows = []
    for number, line in enumerate(file.read_text().splitlines(), 1):
        if not line.strip() or line.startswith('#'):
            continue
        if line[0].isspace() and rows:
            rows[-1][1] += ' ' + line.strip()
        else:
            rows.append([f'{os.path.relpath(file, root)}:{number}', line])
    for place, text in rows:
        left, equals, recipe = text.partition(' = ')
        if not equals:
            raise Mistake(f'{place}: a row needs " = "')
        yield Row(place, left.split(), recipe.strip())


def is_sound(name):
    return '*' in name or '/' in name or re.match(r'(aud|ad_temp)_', name)


def folder_of(file):
    """Where the sounds of a module lie when only their last name is given: each chapter has a folder of its own."""
    chapter = re.search(r'/levels/(level(?:\d|ext))/', f'/{file}')
    return f'common/audio/{chapter[1]}' if chapter else 'common/audio'


def matches(path, pattern):
    return fnmatch.fnmatchcase(path if '/' in pattern else path.rsplit('/', 1)[1], pattern)


class Book:
    def __init__(self, root):
        self.root = root
        self.kinds, self.rules, self.texts = {}, [], {}
        self.wanted = {}   # path -> where it is asked for
        self.missing = []  # places that ask for what no row has
        instruments = re.findall(r'^instr (\w+) *; *(.*)', (HERE / 'instruments.orc').read_text(), re.M)
        self.instruments = {name: dict(word.split('=') for word in words.split()) for name, words in instruments}

        own = sorted((root / 'game').rglob('sounds.txt'))
        for file in own + [HERE / 'sounds.txt', HERE / 'kinds.txt']:
            self.read(file)
        for file in sorted((root / 'game').rglob('strings.txt')):
            for line in file.read_text().splitlines():
                name, equals, text = line.partition(' = ')
                if equals and not line.startswith('#'):
                    self.texts[name.strip()] = re.sub(r'<[^>]*>', '', text).strip()
        for file in own:
            self.want_own(file)
        for file in sorted([*(root / 'game').rglob('*.cpp'), *(root / 'game').rglob('*.h')]):
            self.want_named(file)

    def read(self, file):
        for row in read_rows(file, self.root):
            if any(map(is_sound, row.names)):
                self.rules.append(row)
            elif self.kinds.setdefault(row.names[0], row) is not row:
                raise Mistake(f'{row.place}: there is another {row.names[0]} at {self.kinds[row.names[0]].place}')

    def want_own(self, file):
        """A module's row that names a sound whole is reason enough to make it, as long as the module has code."""
        if not any(file.parent.glob('*.cpp')):
            return
        for row in read_rows(file, self.root):
            for name in row.names:
                if is_sound(name) and '*' not in name:
                    self.wanted.setdefault(name if '/' in name else f'{folder_of(file.relative_to(self.root))}/{name}', row.place)

    def want_named(self, file):
        """Names in the code. One that is put together at run time stands for every sound that a row names and that fits."""
        text, place = re.sub(r'(?m)^ *//.*', '', file.read_text()), file.relative_to(self.root)
        for found in LITERAL.finditer(text):
            line = f'{place}:{text.count(chr(10), 0, found.start()) + 1}'
            path = found[2].lstrip('/')
            if not found[1]:
                path = f'common/audio/{path}'
            pattern = re.sub(r'{[^}]*}', '*', path) + ('*' if found[3] or path.endswith('_') else '')
            if '*' not in pattern:
                self.wanted.setdefault(path, line)
            elif not re.search(r'\*.*/|/aud_\*', pattern):  # too little of the name to tell: a row names it
                self.want_all(pattern, line)

    def want_all(self, pattern, place):
        folder, pattern = pattern.rsplit('/', 1)
        names = {name.rsplit('/', 1)[-1] for rule in self.rules for name in rule.names if '*' not in name}
        fitting = fnmatch.filter(names, pattern)
        if not fitting:
            self.missing.append(f'{place}: no row names a sound {pattern}')
        for name in fitting:
            self.wanted.setdefault(f'{folder}/{name}', place)

    def rule_for(self, path):
        """The first that fits: those of the modules come before the general ones."""
        return next((rule for rule in self.rules if any(matches(path, name) for name in rule.names)), None)
