"""Turns a recipe into notes for the instruments. README.md explains how recipes are written."""
import hashlib
import itertools
import random
import re
from pathlib import Path

from book import HERE, Mistake

# In dB: how loud the loudest tenth of a second is, or the average of what goes on, and how high a peak may rise.
LOUDNESS = {'sfx': (-16, -3), 'voc': (-15, -3), 'mus': (-24, -6), 'env': (-32, -14)}
QUALITY = {'sfx': 2, 'voc': 2, 'mus': 3, 'env': 1}  # of the Ogg encoder, 0 to 10
CROSSFADE = 3  # seconds in which the end of a lasting layer lies over its beginning


def layers_of(recipe):
    """The words of each layer, without the options behind the semicolon."""
    words = re.findall(r'(?:"[^"]*"|[^\s"])+', recipe)
    if ';' in words:
        words = words[:words.index(';')]
    return [list(layer) for plus, layer in itertools.groupby(words, lambda word: word == '+') if not plus]


def options_of(recipe, kinds):
    """What is not said behind the semicolon comes from the first layer's kind."""
    layers, _, own = recipe.partition(' ; ')
    first = kinds.get(layers.split()[0])
    return (options_of(first.recipe, kinds) if first else {}) | dict(word.split('=') for word in own.split())


def number(text, chance):
    """A number, a random one low~high, the pitch of a note such as f#5, or a word."""
    if '~' in text:
        return chance.uniform(*map(float, text.split('~')))
    if note := re.fullmatch(r'([a-g])(#?)(\d)', text):
        step = {'c': -9, 'd': -7, 'e': -5, 'f': -4, 'g': -2, 'a': 0, 'b': 2}[note[1]] + len(note[2])
        return 440 * 2 ** (step / 12 + int(note[3]) - 4)
    return float(text) if re.fullmatch(r'-?[\d.]+', text) else text


class Sound:
    def __init__(self, path, rule, book):
        self.path, self.rule, self.book = path, rule, book
        self.chance = random.Random(path)  # the same at every build, another one for each sound
        self.notes = []   # instrument, start, length, dB, tune, pan, fade, and the instrument's own values
        self.lines = []   # what is spoken: earliest start, speaker, text
        self.score = None
        try:
            self.options = options_of(rule.recipe, book.kinds)
            self.group = path[-3:] if path.endswith(('_mus', '_env', '_voc')) else 'mus' if '/music/' in path else 'sfx'
            self.loop = float(self.options.get('loop', 0))
            self.add(rule.recipe, 0, 0, 2 ** self.chance.uniform(-.04, .04), 0, True)
        except (KeyError, ValueError, IndexError) as error:
            self.fail(f"can't read {error}")
        if self.score and 'loop' not in self.options:
            length = re.search(r'^% loop (\S+)', self.score.read_text(), re.M)
            self.loop = float(length[1]) if length else 0
        if self.group == 'env' and not self.loop:
            self.fail('the sound of a place needs a loop')

    def fail(self, why):
        raise Mistake(f'{self.rule.place}: {self.path}: {why}')

    def add(self, recipe, start, db, tune, pan, lasting):
        for name, *words in layers_of(recipe):
            if name == 'score':
                self.score = HERE / f'scores/{words[0]}.abc'
                continue
            times = self.times(words.pop(0)[1:]) if words and words[0][0] == '@' else [None]
            given = {key: itertools.cycle([value] if key == 'say' else value.split(','))
                     for key, value in (word.split('=', 1) for word in words)}
            for at in times:
                own = {key: next(values) for key, values in given.items()}
                own = {key: value if key == 'say' else number(value, self.chance) for key, value in own.items()}
                common = (start + (at or 0), db + own.pop('db', 0), tune * own.pop('tune', 1), pan + own.pop('pan', 0))
                if 'say' in own:
                    self.lines.append((common[0], name, self.text(own['say'])))
                elif name not in self.book.kinds:
                    self.note(name, *common, own, lasting and at is None)
                elif own:
                    self.fail(f'{name} is a kind and takes no {", ".join(own)}')
                else:
                    self.add(self.book.kinds[name].recipe, *common, lasting and at is None)

    def times(self, when):
        """.5   0,.1,.3   0..2*6: six times within two seconds   *6: six times around the loop"""
        span, _, count = when.partition('*')
        if not count:
            return [float(at) for at in span.split(',')]
        first, last = map(float, span.split('..')) if span else (0, self.loop)
        step = (last - first) / int(count)
        return [first + step * (i + self.chance.uniform(.1, .9)) for i in range(int(count))]

    def text(self, said):
        """Quoted text, or the id of a text of the game, so that a voice says what the subtitle shows."""
        if said.startswith('"'):
            return said.strip('"')
        return self.book.texts.get(said) or self.fail(f'there is no text {said}')

    def note(self, name, start, db, tune, pan, own, lasting=False):
        if name not in self.book.instruments:
            self.fail(f'there is no instrument or kind {name}')
        fade = own.pop('fade', 0)
        if self.loop and lasting and 'dur' not in own:
            fade = min(CROSSFADE, self.loop / 4)
            own['dur'] = self.loop + fade
        values = {key: number(value, self.chance) for key, value in self.book.instruments[name].items()}
        if wrong := own.keys() - values.keys():
            self.fail(f'{name} has no {", ".join(wrong)}')
        length, *rest = (values | own).values()
        self.notes.append((name, start, length, db, tune, max(-1, min(1, pan)), fade, *rest))

    def voice(self, speaker):
        """A speaker is a kind of one layer of the instrument `speech`."""
        if speaker not in self.book.kinds:
            self.fail(f'there is no speaker {speaker}')
        _, *words = layers_of(self.book.kinds[speaker].recipe)[0]
        return {key: number(value, self.chance) for key, value in (word.split('=') for word in words)}

    def key(self):
        """Changes when anything changes that the sound is made from."""
        made_from = self.score or HERE / 'instruments.orc'
        voices = [self.voice(speaker) for _, speaker, _ in self.lines]
        return hashlib.sha1(repr((self.notes, self.lines, voices, self.options, self.loop, LOUDNESS[self.group],
                                  QUALITY[self.group], Path(made_from).read_text())).encode()).hexdigest()
