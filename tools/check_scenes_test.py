"""Which slips between code and scenes are told?"""
import json
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

ROOM = 'game/levels/a/rm_yard'
OBJECTS = [
    {'name': 'rm_yard'},
    {'name': 'spr_yard_key'},
    {'name': 'spr_yard_lamp', 'alpha': 0},
    {'name': 'spr_yard_door', 'input': False},
    {'name': 'gzz_yard_box', 'data': {'target': 'zz_box'}},
    {'name': 'zz_box'},
    {'name': 'obj_map_1_screen_1_yard'},
]


class CheckScenesTest(unittest.TestCase):
    def check(self, code, objects=(), steps='', search='', texts=''):
        with tempfile.TemporaryDirectory() as folder:
            root = Path(folder)
            objects = OBJECTS + list(objects)
            for file, text in {
                f'{ROOM}/mod_yard.cpp': code + '  // Still to come: get_key',
                'game/levels/a/ho_yard/mod_yard.cpp': search,
                'game/levels/a/story.cpp': 'yard = "rm_yard";\n{"get_key", yard},\n' + steps + '{"vid_yard_fire", "rm_lane"}',
                f'{ROOM}/rm_yard.svg': ''.join(f'<g id="{thing["name"]}"/>\n' for thing in objects),
                'assets/levels/a/rm_yard/rm_yard.scene': json.dumps({'objects': objects}),
                'assets/strings.txt': 'bbt_yard_key_1 = A key.\n' + texts,
                'assets/pictures.txt': 'pictures/1 0 0 9 9 assets/levels/a/inv_deploy/inv_box/inv/inv_box_open\n',
                'tools/absent.txt': 'int_top\n',
            }.items():
                (root / file).parent.mkdir(parents=True, exist_ok=True)
                (root / file).write_text(text)
            run = subprocess.run([sys.executable, Path(__file__).with_name('check-scenes'), root, root / 'assets'],
                                 capture_output=True, text=True, check=False)
            self.assertEqual(run.returncode != 0, run.stderr != '', run.stderr)
            return run.stderr.replace(folder + '/', '')

    def test_what_is_right(self):
        for code in ('Object("spr_yard_key"); // spr_yard_cat', '"spr_yard_" + name + "_spr_x"', 'Enable({"spr_yard_door"})',
                     'Show({"spr_yard_lamp"})', 'Hide({"spr_yard_key"}); Show({"spr_yard_key"})', 'ShowBbt("bbt_yard_key")',
                     'IsEventDone("vid_yard_fire")', 'GotoRoom("rm_lane")', '"int_top"', 'Create(Kind::Group, "obj_new")',
                     '.looks = "inv_box_open"',
                     '"obj_new"; Create(Kind::Group, "obj_new", room)',
                     'key = "spr_yard_key";\n}\n\nvoid Lamp(key) { Show({key}); }', '.opens = {"spr_yard_key", "spr_yard_lamp"}'):
            self.assertEqual(self.check(code), '', code)

    def test_slips_in_the_code(self):
        for code, told in {
            '\nObject("spr_yard_kee")': 'mod_yard.cpp:2: no scene has spr_yard_kee',
            'ShowBbt("bbt_three")': 'there is no text bbt_three',
            'Show({"spr_yard_lamp",\n"spr_yard_key"})': 'spr_yard_key is shown, but',
            'Enable({"spr_yard_key"})': 'spr_yard_key is enabled, but',
            '.opens = {"spr_yard_lamp", "spr_yard_key"}': 'spr_yard_key is shown, but',
            '.played = {"spr_yard_key"}': 'spr_yard_key is played, but',
            'key = "spr_yard_key"; Show({key})': 'spr_yard_key is shown, but',
            'afar = "spr_yard_"; .played = {afar + "cat"}': 'no scene has spr_yard_cat',
        }.items():
            self.assertIn(told, self.check(code), code)

    def test_a_search_writes_a_star_for_its_name(self):
        self.assertEqual(self.check('"spr_*_kee"', search='Own("spr_*_key") + "spr_*_" + name'), '')
        self.assertIn('ho_yard/mod_yard.cpp:1: no scene has spr_yard_kee', self.check('', search='Own("spr_*_kee")'))

    def test_slips_in_the_scenes(self):
        for thing, told in {
            ('grm_yard_shop', 'rm_shop'): 'rm_yard.svg:8: grm_yard_shop leads to rm_shop',
            ('grm_yard_shop', ''): 'grm_yard_shop has no data-target',
        }.items():
            self.assertIn(told, self.check('', [{'name': thing[0], 'data': {'target': thing[1]}}]))
        self.assertIn('has the text str_no', self.check('', [{'name': 'txt_yard', 'text': 'str_no'}]))
        self.assertIn('has the text bbt_yard_look_well', self.check('', [{'name': 'obj_yard_look_well'}]))

    def test_slips_in_what_is_said_to_an_item(self):
        spade = [{'name': 'inv_spade_2'}]
        self.assertEqual(self.check('', spade, texts='inv_spade_2 = A spade\nbbt_box_with_spade = No.\n'), '')
        for text in ('bbt_bax_with_spade', 'bbt_box_with_spad'):
            self.assertIn(text + ' is never said', self.check('', spade, texts=text + ' = No.\n'))

    def test_slips_in_what_is_said_when_something_is_missing(self):
        self.assertEqual(self.check('', texts='bbt_box_not_key = No.\n'), '')
        for text in ('bbt_bax_not_key', 'bbt_box_not_kee'):
            self.assertIn(text + ' is never said', self.check('', texts=text + ' = No.\n'))

    def test_slips_in_other_texts(self):
        places = [{'name': 'obj_box_use_spade_2'}, {'name': 'obj_shed_boot_use'}]
        self.assertEqual(self.check('', places, texts='bbt_box_use_spade = No.\nbbt_shed_use_boot = No.\nbbt_vid_yard_fire = Hot.\n'), '')
        self.assertIn('bbt_box_use_spad is never said', self.check('', places, texts='bbt_box_use_spad = No.\n'))
        for puzzle in ('REGISTER_PUZZLE(Lock, "a", "lock");', 'CodePuzzle({.place = "zz_box", .name = "lock"})'):
            self.assertIn('mod_yard.cpp:1: there is no text ifo_lock', self.check(puzzle))

    def test_slips_in_the_steps(self):
        for code, steps, told in (
            ('SetEventDone("get_kee")', '', 'mod_yard.cpp:1: get_kee is no step in game/levels/a/story.cpp'),
            ('', '{"use_key", yard},\n', 'story.cpp:3: nothing in rm_yard takes use_key'),
            ('"use_key"', '{"use_key", yard, {"clk_door"}},\n', 'story.cpp:3: use_key needs clk_door, which isn'),
            ('PickUp({.event = "get_cat"})', '{"get_cat"},\n', 'mod_yard.cpp:1: no scene has inv_cat'),
        ):
            self.assertIn(told, self.check(code, steps=steps))
        for code in ('SetEventDone("use_key")', '"use_" + name', '// Still to come: use_key\n'):
            self.assertEqual(self.check(code, steps='{"use_key", yard},\n'), '', code)
        self.assertIn('there is no text inv_key', self.check('', [{'name': 'inv_key'}]))

    def test_a_talk_needs_people_and_words(self):
        talk = 'Talk({.talk = {.name = "cat", .phrases = 1}});'
        self.assertIn('mod_yard.cpp:1: no scene has dlg_yard_cat', self.check(talk))
        self.assertIn('mod_yard.cpp:1: there is no text str_yard_cat_1', self.check(talk, [{'name': 'dlg_yard_cat'}]))

    def test_a_search_that_is_won_stays_open(self):
        way = [{'name': 'gho_yard_attic', 'data': {'target': 'ho_attic'}}, {'name': 'ho_attic'}]
        self.assertIn('rm_yard.svg:8: gho_yard_attic stays when attic is won', self.check('Enable({"gho_yard_attic"});', way))
        self.assertEqual(self.check('GateTo("win_attic", "gho_yard_attic");', way, '{"win_attic"},\n'), '')


if __name__ == '__main__':
    unittest.main()
