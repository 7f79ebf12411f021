"""Plays notes, scores and lines, and writes them as Ogg files: csound, fluidsynth and flite make them, sox finishes them."""
import re
import shutil
import struct
import subprocess
import tempfile
import wave
from pathlib import Path

from book import HERE
from recipe import LOUDNESS, QUALITY

ORCHESTRA = '/usr/share/sounds/sf3/FluidR3Mono_GM.sf3'
EFFECTS = '/usr/share/sounds/sf2/FluidR3_GS.sf2'
PROGRAMS = {'csound': 'csound', 'sox': 'sox', 'flite': 'flite', 'fluidsynth': 'fluidsynth', 'abc2midi': 'abcmidi'}
FILES = {ORCHESTRA: 'fluidr3mono-gm-soundfont', EFFECTS: 'fluid-soundfont-gs'}


def missing_packages():
    return sorted([package for program, package in PROGRAMS.items() if not shutil.which(program)] +
                  [package for file, package in FILES.items() if not Path(file).exists()])


def run(*command):
    # Not through a pipe: when a terminal is closed, csound complains about the broken pipe into that same pipe, for ever.
    with tempfile.TemporaryFile('w+') as told:
        failed = subprocess.call([str(word) for word in command], stdout=subprocess.DEVNULL, stderr=told)
        told.seek(0)
        text = told.read()
    if failed or 'init error' in text or 'note deleted' in text:
        raise RuntimeError(f'{" ".join(map(str, command))}\n{text}')
    return text


def unpack_effects(folder):
    """Writes the recorded sounds of the effects bank as files: Dog Bark becomes dog_bark.wav."""
    data = Path(EFFECTS).read_bytes()
    samples, heads = data.index(b'smpl') + 8, data.index(b'shdr') + 8
    for at in range(heads, heads + struct.unpack_from('<I', data, heads - 4)[0] - 46, 46):
        name, first, last, _, _, rate = struct.unpack_from('<20s5I', data, at)
        name = re.sub(r'\W+', '_', name.split(b'\0')[0].decode().lower()).strip('_')
        with wave.open(f'{folder}/{name}.wav', 'wb') as file:
            file.setparams((1, 2, rate, 0, 'NONE', ''))
            file.writeframes(data[samples + 2 * first:samples + 2 * last])


def make(sound, effects, file):
    with tempfile.TemporaryDirectory(prefix='sound') as folder:
        wav = f'{folder}/sound.wav'
        if sound.score:
            play_score(sound, folder, wav)
        else:
            speak(sound, folder)
            play_notes(sound, effects, folder, wav)
        if sound.loop:
            wav = fold(wav, sound.loop)
        finish(wav, sound, file)


def play_score(sound, folder, wav):
    run('abc2midi', sound.score, '-o', f'{folder}/score.mid', '-silent')
    run('fluidsynth', '-ni', '-q', '-r', 44100, '-g', .5, '-o', 'synth.reverb.room-size=.75', '-o', 'synth.reverb.level=.8',
        '-T', 'wav', '-O', 'float', '-F', f'{folder}/played.wav', ORCHESTRA, f'{folder}/score.mid')
    run('sox', f'{folder}/played.wav', wav, 'highpass', 20)  # some instruments have a mean, which clicks when it begins or stops


def speak(sound, folder):
    """Lines follow one another; each has an earliest start."""
    free = 0
    for i, (earliest, speaker, text) in enumerate(sound.lines):
        own, line = sound.voice(speaker), f'{folder}/line{i}'
        run('flite', '-voice', own.pop('voice'), '--setf', f'duration_stretch={own.pop("stretch", 1)}',
            '--setf', f'f0_shift={own.pop("tone", 1)}', '-t', text, '-o', f'{line}.wav')
        with wave.open(f'{line}.wav') as file:
            own['dur'] = file.getnframes() / file.getframerate() / own.get('speed', 1)
        start = max(earliest, free)
        free = start + own['dur'] + .25
        sound.note('speech', start, own.pop('db', 0), 1, own.pop('pan', 0), own | {'of': line})


def play_notes(sound, effects, folder, wav):
    room, size = float(sound.options.get('room', .1)), float(sound.options.get('size', .4))
    end = max(sound.loop, *(start + length for _, start, length, *_ in sound.notes)) + room * (2 + 4 * size)
    with open(f'{folder}/notes.sco', 'w') as file:
        for note in [('room', 0, end, room, size)] + sound.notes:
            print('i', *(f'"{value}"' if isinstance(value, str) else f'{value:.5g}' for value in note), file=file)
    run('csound', '-d', '-m0', '-f', '-W', f'--env:SSDIR={effects}', f'--omacro:SEED={sound.chance.randrange(1, 9999)}',
        '-o', wav, HERE / 'instruments.orc', f'{folder}/notes.sco')


def fold(wav, loop):
    """What still sounds after the end of a loop is added to its beginning, so that it has no seam."""
    folded = f'{wav}.loop.wav'
    run('sox', '-m', '-v1', f'|sox {wav} -p trim 0 {loop}', '-v1', f'|sox {wav} -p trim {loop}', folded, 'trim', 0, loop)
    return folded


def finish(wav, sound, file):
    """Brings the sound to its group's loudness and encodes it."""
    # The second figures are of the sound as the ear weighs it: less of the deep, more of the high.
    # They leave out the first moment, so silence goes before.
    stats = run('sox', wav, '-n', 'stats', 'highpass', 60, 'treble', 4, 1500, 'pad', 1, 1, 'stats', '-w', .1)
    peak = float(re.findall(r'Pk lev dB +(\S+)', stats)[0])
    level = float(re.findall(r'RMS lev dB +(\S+)' if sound.group in ('mus', 'env') else r'RMS Pk dB +(\S+)', stats)[1])
    wanted, highest = LOUDNESS[sound.group]
    gain = min(wanted + float(sound.options.get('loud', 0)) - level, highest - peak)
    ending = [] if sound.loop else 'reverse silence 1 .01 .1% fade t .03 reverse'.split()
    file.parent.mkdir(parents=True, exist_ok=True)
    part = Path(f'{file}.part.ogg')
    run('sox', wav, '-C', QUALITY[sound.group], part, 'gain', f'{gain:.2f}', *ending)
    if not ends(part.read_bytes()):
        part.unlink()
        raise RuntimeError(f"{file} can't be written: the disk is full")
    part.replace(file)


def ends(ogg):
    """Whether its last page says that it is the last. On a full disk sox leaves half a file, and says nothing."""
    last = ogg.rfind(b'OggS')
    return last >= 0 and ogg[last + 5] & 4
