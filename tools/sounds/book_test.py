"""Which sounds does the game need, and how is each made?"""
import sys
import tempfile
import unittest
from pathlib import Path

sys.dont_write_bytecode = True

from book import Book, Mistake
from recipe import Sound

LANE = 'game/levels/level1/rm_lane'


class BookTest(unittest.TestCase):
    def setUp(self):
        self.folder = tempfile.TemporaryDirectory()
        self.addCleanup(self.folder.cleanup)

    def book(self, files):
        for name, text in files.items():
            file = Path(self.folder.name) / name
            file.parent.mkdir(parents=True, exist_ok=True)
            file.write_text(text)
        return Book(Path(self.folder.name))

    def test_names_in_the_code(self):
        for code, wanted in {
            'PlayAudio(sfx, "level1/aud_use_key_lane");': ['common/audio/level1/aud_use_key_lane'],
            'Play(Group::Sfx, "assets/levels/common/audio/aud_get");': ['common/audio/aud_get'],
            '{"use_key", "aud_use_key"},': ['common/audio/aud_use_key'],
            '"aud_hoclk" + std::to_string(n) + "_sfx"': [f'common/audio/aud_hoclk{n}_sfx' for n in (1, 2, 3)],
            'std::format("aud_wrongapply{}", n)': [f'common/audio/aud_wrongapply{n}' for n in (1, 2, 3)],
            '"assets/levels/common/ad_temp_" + group': [f'common/ad_temp_{group}' for group in ('env', 'mus', 'sfx', 'voc')],
            '  // Such as "aud_example".': [],
            'chapter + "/aud_" + name + "_voc"': [],
        }.items():
            with self.subTest(code):
                book = self.book({f'{LANE}/mod_lane.cpp': code})
                self.assertEqual(sorted(book.wanted), wanted)
                self.assertEqual(book.missing, [])
        self.assertEqual(self.book({f'{LANE}/mod_lane.cpp': '"aud_nothing_" + n'}).missing,
                         [f'{LANE}/mod_lane.cpp:1: no row names a sound aud_nothing_*'])

    def test_a_module_has_its_own_rows_once_it_has_code(self):
        rows = {f'{LANE}/sounds.txt': 'aud_infected_1_voc = infected say=str_warm\naud_get = bell\n',
                f'{LANE}/strings.txt': 'str_warm = <color=#ff0000>You</color> are still warm.\n'}
        self.assertEqual(self.book(rows).wanted, {})
        book = self.book(rows | {f'{LANE}/mod_lane.cpp': ''})
        path = 'common/audio/level1/aud_infected_1_voc'
        self.assertIn(path, book.wanted)
        self.assertEqual(Sound(path, book.rule_for(path), book).lines, [(0, 'infected', 'You are still warm.')])
        self.assertEqual(book.rule_for('common/audio/aud_get').recipe, 'bell')

    def test_mistakes_tell_their_place(self):
        for recipe, why in {'bell sharp=1': 'bell has no sharp', 'clock': 'there is no instrument or kind clock',
                            'hero say=str_none': 'there is no text str_none', 'latch pitch=3': 'latch is a kind and takes no pitch'}.items():
            with self.subTest(recipe):
                book = self.book({f'{LANE}/sounds.txt': f'\naud_x = {recipe}\n'})
                with self.assertRaises(Mistake) as mistake:
                    Sound('common/audio/level1/aud_x', book.rule_for('aud/aud_x'), book)
                self.assertEqual(str(mistake.exception), f'{LANE}/sounds.txt:2: common/audio/level1/aud_x: {why}')


if __name__ == '__main__':
    unittest.main()
