"""The steps of each chapter: does what its rooms say agree with its table? Part of check-scenes.

A chapter's table lists its steps in play order; its rooms, searches, puzzles and items name them in their rows. Names
that the code puts together, like "use_part_" + number, are known by how they begin.
"""
import re

STEPS = ('beg', 'opn', 'see', 'get', 'use', 'clk', 'win', 'dlg', 'vid', 'print', 'close')
ROW = re.compile(r'\{\s*"(?P<step>(?:%s)_\w+)"\s*(?:,\s*"?(?P<room>\w*)"?\s*(?:,\s*\{(?P<needs>[^{}]*)\})?)?\s*,?\s*\}'
                 % '|'.join(STEPS))
# Warm cloths and fragments are remembered elsewhere.
ELSEWHERE = re.compile(r'get_(mask|collect_2)_')
ITEM = re.compile(r'inv_\w+')
PLACES = ('rm_', 'ho_', 'mg_')


class Chapter:
    """A table of steps with the code around it."""

    def __init__(self, table, code):
        self.table, self.level, self.folder = table, table.level, table.file.parent
        self.code = [each for each in code if each.level == table.level and each is not table]
        rooms = dict(re.findall(r'(\w+) = "(rm_\w+)"', table.text))
        self.rows = {}  # by step: where it stands, its room, its needs
        for row in ROW.finditer(table.text):
            room = rooms.get(row['room'], row['room'] or '')
            self.rows.setdefault(row['step'], (row.start(), room, re.findall(r'"(\w+)"', row['needs'] or '')))
        self.drawn = sorted(place.name for place in self.folder.iterdir()
                            if place.name.startswith(PLACES) and any(place.glob('*.svg')))
        self.written = {place for place in self.drawn if any((self.folder / place).glob('mod_*.cpp'))}

    def taken(self):
        """A test for what the code names. Rooms, searches and puzzles take the steps that are called after them."""
        whole = {name for code in self.code for name, _ in code.names()}
        whole |= {step + place[2:] for place in self.written for step in ('opn', 'win')}
        begun = tuple({name for code in self.code for name in re.findall(r'"([a-z]+_\w*)"\)? *\+', code.text)})
        return lambda step: step in whole or step.startswith(begun)

    def place_of(self, step):
        """The search or puzzle that the step is about, else its room."""
        name = step.partition('_')[2]
        return next((place + name for place in PLACES if place + name in self.drawn), self.rows[step][1])


class Steps:
    def __init__(self, check):
        self.check = check
        self.chapters = [Chapter(code, check.code) for code in check.code if code.is_table and ROW.search(code.text)]

    def problem(self, code, at, text):
        self.check.problems.append(f'{code.place(at)}: {text}')

    def order(self):
        for chapter in self.chapters:
            before = set()
            for step, (at, _, needs) in chapter.rows.items():
                for need in set(needs) - before:
                    self.problem(chapter.table, at, f'{step} needs {need}, which isn\'t a step before it')
                before.add(step)

    def known(self):
        """What a room calls a step is one, or a goal that the player is told."""
        for chapter in self.chapters:
            for code in chapter.code:
                for name, at in code.names():
                    if name.partition('_')[0] not in STEPS or name in chapter.rows or ELSEWHERE.match(name):
                        continue
                    if f'str_dialog_task_{name}' in self.check.texts:
                        continue
                    if not self.check.scenes.find(name, chapter.level) and not self.check.is_excused(name):
                        self.problem(code, at, f'{name} is no step in {chapter.table.path}')

    def waiting(self):
        """Each step is taken somewhere, as soon as its room is written. A room that is written piece by piece lists the
        rest in a comment: "Still to come: get_key, use_key"."""
        for chapter in self.chapters:
            later = {name for code in chapter.code for line in re.findall(r'// Still to come: (.*)', code.text)
                     for name in re.findall(r'\w+', line)}
            is_taken = chapter.taken()
            waiting = [step for step in chapter.rows if not is_taken(step)]
            for step in waiting:
                place = chapter.place_of(step)
                if step not in later and (place in chapter.written if place else chapter.written == set(chapter.drawn)):
                    self.problem(chapter.table, chapter.rows[step][0], f'nothing in {place or chapter.level} takes {step}')
            if waiting:
                print(f'{chapter.level}: {len(waiting)} of {len(chapter.rows)} steps wait. Drawn, but without rules:',
                      *sorted(set(chapter.drawn) - chapter.written))

    def mapped(self):
        """Who opens the map in a room that it lacks sees blank paper."""
        for chapter in self.chapters:
            for room in chapter.drawn:
                row = next((at for at, its, _ in chapter.rows.values() if its == room), None)
                pages = [f'obj_map_1_screen_{page}_{room[3:]}' for page in range(1, 7)]
                if row and not any(self.check.scenes.find(name, chapter.level) for name in pages):
                    self.problem(chapter.table, row, f'{room} isn\'t on the map, as {pages[0]} or on another page')

    def items(self):
        """What a row gives has a picture among the items, and each item has a name."""
        for chapter in self.chapters:
            for code in chapter.code:
                for row in re.finditer(r'\b(?:PickUp|Take)\(\{\s*\.event = "get_(\w+)"([^;]*)', code.text):
                    item, says_itself = 'inv_' + row[1], '"inv_' in re.sub(r'\.inv = "inv_', '', row[2])
                    if not says_itself and not self.check.scenes.find(item, chapter.level):
                        self.problem(code, row.start(), f'no scene has {item}')
        for name, level, thing in self.check.scenes.all():
            if ITEM.fullmatch(name) and not level.startswith('tests') and name not in self.check.texts:
                self.check.problems.append(f'{self.check.scenes.place(thing)}: there is no text {name}')
