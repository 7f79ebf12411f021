"""The rows of each room: is what they mean drawn and written, although the code doesn't name it? Part of check-scenes.

Names in a row may follow from its step: "use_key" in "zz_door" is done on "obj_door_use_key".
"""
import re

ROW = re.compile(r'\b(?P<kind>PickUp|Use|Click)\(\{\s*\.event = "(?P<step>\w+)"(?P<rest>[,}][^;]*?)\);')
CLOSE_UP = re.compile(r'\.zz = ("?)(\w+)')
PATTERNS = {'PickUp': ('picture', 'spr_{}_{}'), 'Use': ('place', 'obj_{}_use_{}'), 'Click': ('area', 'obj_{}_clk_{}')}
TALK = re.compile(r'\.name = "(\w+)"[^}]*?\.phrases = (\d+)')


def own(name):
    return name.partition('_')[2]


class Rows:
    def __init__(self, check):
        self.check = check
        self.rooms = [code for code in check.code if code.path.parent.name.startswith('rm_')]

    def problem(self, code, at, text):
        self.check.problems.append(f'{code.place(at)}: {text}')

    def places(self):
        for code in self.rooms:
            for row in ROW.finditer(code.text):
                field, pattern = PATTERNS[row['kind']]
                place = self.place_of(code, row)
                name = pattern.format(own(place), own(row['step']))
                if place and f'.{field} = ' not in row['rest'] and not self.check.scenes.find(name, code.level):
                    self.problem(code, row.start(), f'no scene has {name}')

    @staticmethod
    def place_of(code, row):
        """The close-up of a row, which may stand in a constant above it, or the room. "" when it can't be told."""
        said = CLOSE_UP.search(row['rest'])
        if not said:
            return code.path.parent.name
        quote, name = said.groups()
        constants = re.findall(rf'\b{name} = "(\w+)"', code.text[:row.start()])
        return name if quote else constants[-1] if constants else ''

    def talks(self):
        for code in self.rooms:
            for talk in TALK.finditer(code.text):
                name = f'{own(code.path.parent.name)}_{talk[1]}'
                if not self.check.scenes.find('dlg_' + name, code.level):
                    self.problem(code, talk.start(), f'no scene has dlg_{name}')
                for phrase in range(1, int(talk[2]) + 1):
                    text = f'str_{name}_{phrase}'
                    if text not in self.check.texts and not code.level.startswith('tests'):
                        self.problem(code, talk.start(), f'there is no text {text}')

    def ways(self):
        """Whoever has won a search or puzzle must not come there again: its room takes the way to it away."""
        said = {(code.level, name) for code in self.rooms for name, _ in code.names()}
        for name, level, gate in self.check.scenes.all():
            target = gate.get('data', {}).get('target', '')
            if not name.startswith(('gho_', 'gmg_')) or name.endswith('_focus') or not target:
                continue
            if not said & {(level, name), (level, target)}:
                self.check.problems.append(f'{self.check.scenes.place(gate)}: {name} stays when {target} is won: '
                                           f'its room needs Scene("win_{own(target)}", "{name}")')
