; The instruments that the recipes of sounds.txt play.
; The comment behind a name lists its parameters in order, with their defaults.
; Every note also has: p4 level in dB, p5 pitch factor, p6 pan (-1 to 1), p7 fade in and out in seconds.

sr = 44100
ksmps = 16
nchnls = 2
0dbfs = 1

seed $SEED
gaLeft  init 0
gaRight init 0

; Sends the finished signal of a note to the speakers and to the room.
opcode Out, 0, aiii
  aSig, iLevel, iPan, iFade xin
  iFade = max(iFade, .002)
  aFade linseg 0, iFade, 1, max(p3 - 2*iFade, .001), 1, iFade, 0
  aSig buthp aSig, 18  ; what has no mean of its own doesn't click when it begins or stops
  aSig *= sin(aFade * $M_PI_2) * ampdb(iLevel)
  aLeft  = aSig * cos((iPan+1) * $M_PI_4)
  aRight = aSig * sin((iPan+1) * $M_PI_4)
  outs aLeft, aRight
  gaLeft  += aLeft
  gaRight += aRight
endop

; The room that all notes of a sound stand in: amount, size 0 to 1.
instr room
  aLeft, aRight reverbsc gaLeft, gaRight, .5 + .47*p5, 4000 + 6000*(1-p5)
  outs aLeft*p4, aRight*p4
  clear gaLeft, gaRight
endin

; ---------------------------------------------------------------- things that are struck
; Three numbers for each mode: frequency ratio, ring time, strength.
giWood  ftgen 0, 0, -15, -2, 1,1,1,  2.57,.6,.6,  4.23,.45,.4,  6.14,.3,.3,  8.37,.2,.2
giBox   ftgen 0, 0, -18, -2, 1,1,1,  1.49,.8,.7,  2.11,.7,.5,  2.93,.5,.4,  4.4,.3,.3,  6.7,.2,.2
giStone ftgen 0, 0, -18, -2, 1,1,1,  1.73,.8,.9,  2.57,.6,.8,  3.91,.5,.6,  5.63,.4,.5,  7.93,.3,.4
giMetal ftgen 0, 0, -24, -2, 1,1,.6,  1.83,.9,1,  2.71,.8,.8,  3.64,.7,.8,  4.93,.6,.6,  6.41,.5,.5,  8.13,.4,.4,  10.3,.3,.3
giGlass ftgen 0, 0, -15, -2, 1,1,1,  2.32,.7,.6,  4.25,.5,.5,  6.63,.35,.4,  9.38,.25,.3
giBell  ftgen 0, 0, -21, -2, 1,1,1,  2,.8,.5,  2.76,.6,.3,  4.07,.45,.25,  5.4,.35,.2,  6.8,.25,.12,  8.93,.2,.1

opcode Modes, a, iiiii
  iMode, iBody, iPitch, iRing, iHard xin
  iRatio tab_i iMode*3, iBody
  iTime  tab_i iMode*3+1, iBody
  iGain  tab_i iMode*3+2, iBody
  iFreq  = iPitch * iRatio * (1 + birnd(.012))
  iGain *= iRatio ^ (2*iHard - 2)
  aSum init 0
  if iFreq < 17000 then
    aSum poscil iGain, iFreq
    aSum *= expsega:a(1, max(.004, iRing*iTime), .001, 1, .001)
  endif
  if iMode*3 + 3 < ftlen(iBody) then
    aSum += Modes(iMode+1, iBody, iPitch, iRing, iHard)
  endif
  xout aSum
endop

opcode Hit, a, iiii
  iBody, iPitch, iRing, iHard xin
  aClick noise 1, 0
  aClick butlp aClick, min(16000, 800 + iPitch*8*iHard)
  aClick *= expsega:a(1, .002 + .012*(1-iHard), .001, 1, .001)
  xout .4*(Modes(0, iBody, iPitch, iRing, iHard) + aClick*(.4 + .6*iHard))
endop

instr wood  ; dur=.8 pitch=420 ring=.18 hard=.5
  Out Hit(giWood, p8*p5, p9, p10), p4, p6, p7
endin
instr box   ; dur=.8 pitch=180 ring=.25 hard=.35
  Out Hit(giBox, p8*p5, p9, p10), p4, p6, p7
endin
instr stone ; dur=.6 pitch=520 ring=.09 hard=.6
  Out Hit(giStone, p8*p5, p9, p10), p4, p6, p7
endin
instr metal ; dur=2.5 pitch=900 ring=.9 hard=.7
  Out Hit(giMetal, p8*p5, p9, p10), p4, p6, p7
endin
instr glass ; dur=1.5 pitch=2100 ring=.5 hard=.7
  Out Hit(giGlass, p8*p5, p9, p10), p4, p6, p7
endin
instr bell  ; dur=2.5 pitch=1046 ring=1.6 hard=.4
  Out Hit(giBell, p8*p5, p9, p10), p4, p6, p7
endin
instr string ; dur=2 pitch=220 ring=1 hard=.5
  aSig pluck .7, p8*p5, p8*p5, 0, 1
  aSig butlp aSig, 1000 + 9000*p10
  Out aSig * expsega:a(1, p9, .01, 1, .01), p4, p6, p7
endin

; ---------------------------------------------------------------- air, cloth, paper, steam
; Noise whose band glides from pitch to to. rise: where in the note it is loudest; grain: how torn it is.
instr air ; dur=.5 pitch=2000 to=2000 width=.8 rise=.3 grain=0
  kBand expseg p8*p5, p3, p9*p5
  aSig noise 1, 0
  aSig butbp aSig, kBand, kBand*p10
  aSig butbp aSig, kBand, kBand*p10*1.5
  kTorn rspline 0, 1, 12 + 50*p12, 30 + 140*p12
  aTorn interp limit(1 - p12 + p12*2.2*kTorn^3, 0, 2)
  aEnv transeg 0, p3*p11 + .001, 1, 1, p3*(1-p11) + .001, -3, 0
  Out aSig * aTorn * aEnv * sqrt(4000/(p8*p10 + 200)), p4, p6, p7
endin

; Wind, and the air of a room: two wandering bands. gust: how much it swells; whistle: how narrow it is.
instr wind ; dur=10 pitch=500 gust=.6 whistle=.3
  aPink pinker
  kOne rspline p8*p5*.7, p8*p5*1.5, .1, .5
  kTwo rspline p8*p5*1.6, p8*p5*2.9, .15, .7
  kGust rspline 1-p9, 1, .12, .5
  aSig = butbp(aPink, kOne, kOne*(1.1-p10)) + .5*butbp(aPink, kTwo, kTwo*(.7-.6*p10))
  Out buthp(aSig, 70) * interp(limit(kGust, .05, 1.3)) * 2, p4, p6, p7
endin

; ---------------------------------------------------------------- things that rub: creak, saw, file, ratchet, wheel
; Small slips, rate to rateto a second, shake a body. stroke: strokes a second, 0 for one long move.
instr rub ; dur=1 pitch=700 ring=.05 rate=40 rateto=40 rough=.3 stroke=0
  kRate expseg p10, p3, p11
  kRate *= 1 + p12*jspline(1, 5, 25)
  aSlip mpulse 1, 1/max(kRate, 1)
  aHiss noise p12*.06, 0
  kMove = (p13 > 0 ? abs(sin($M_PI*p13*timeinsts()))^.7 : 1)
  aIn = (aSlip + aHiss) * interp(kMove) * (p9/6.9) * sr * .5
  iBand = 2.2/p9
  aSig = reson(aIn, p8*p5, iBand, 1) + .8*reson(aIn, p8*p5*1.72, iBand*1.3, 1) + .6*reson(aIn, p8*p5*2.83, iBand*1.6, 1) + .5*reson(aIn, min(15000, p8*p5*4.6), iBand*2, 1)
  aEnv linseg 0, p3*.08, 1, p3*.7, 1, p3*.22, 0
  Out tanh(aSig*.5) * aEnv, p4, p6, p7
endin

; Separate snaps: fire, ice, sparks, snow, gravel. rate a second, pitch to spread octaves above.
instr crackle ; dur=1 pitch=1500 spread=1.5 rate=30 ring=.01 fall=0
  kFall expseg 1, p3, max(.001, 1 - p12)
  aSnap dust2 1, p10*kFall
  kPitch randomh 0, p9, p10*2
  kPitch = min(15000, p8*p5*2^kPitch)
  aSig reson aSnap*(p11/6.9)*sr, kPitch, 2.2/p11, 1
  Out (tanh(aSig) + .3*butlp(aSnap, 6000)) * interp(sqrt(kFall)), p4, p6, p7
endin

; ---------------------------------------------------------------- water
instr drip ; dur=.2 pitch=900 ring=.09 rise=.5
  aPitch expseg p8*p5, p9, p8*p5*(1+p10), 1, p8*p5*(1+p10)
  Out poscil(.7, aPitch) * expsega:a(1, p9, .001, 1, .001), p4, p6, p7
endin
; Many drops: pouring, boiling, fizzing. rate a second, pitch to spread octaves above.
instr drops ; dur=2 pitch=500 spread=1.6 rate=40 ring=.05
  kNow = (rnd:k(1) < p10*ksmps/sr ? 1 : 0)
  kAge line 0, p3, 1
  kEnv = sin($M_PI*limit(kAge*1.02, 0, 1))^.3
  schedkwhen kNow, 0, 0, "drip", 0, p11*3, p4 - 8 + 8*rnd:k(1) + 20*log10(max(kEnv, .01)), p5, limit(p6 + .6*(rnd:k(1)-.5), -1, 1), 0, p8*2^(p9*rnd:k(1)), p11*(.5 + rnd:k(1)), .3 + .4*rnd:k(1)
endin

; ---------------------------------------------------------------- signals and machines
; shape: 0 sine, 1 triangle, 2 square, 3 saw. hold: 0 rings out, 1 stays. shake: vibrato a second.
instr tone ; dur=.3 pitch=880 to=0 shape=0 hold=0 shake=0 soft=.01
  iTo = (p9 > 0 ? p9 : p8)
  kPitch expseg p8*p5, p3, iTo*p5
  kPitch *= 1 + (p12 > 0 ? .04 : 0)*sin(2*$M_PI*p12*timeinsts())
  if p10 < .5 then
    aSig poscil 1, kPitch
  elseif p10 < 1.5 then
    aSig vco2 1, kPitch, 12
  elseif p10 < 2.5 then
    aSig vco2 .5, kPitch, 10
  else
    aSig vco2 .5, kPitch, 0
  endif
  aRing expseg 1, p3, .002
  aOn linseg 0, p13, 1, max(.001, p3 - p13*2), 1, p13, 0
  Out .6 * aSig * aOn * (p11 + (1-p11)*aRing), p4, p6, p7
endin

; Motors, fans, lamps: a buzzing tone that beats. bright: overtones; beat a second, depth by rough.
instr motor ; dur=2 pitch=55 to=0 bright=8 beat=0 rough=.3 air=.2
  iTo = (p9 > 0 ? p9 : p8)
  kPitch expseg p8*p5, p3, iTo*p5
  kPitch *= 1 + .02*jspline(1, 1, 4)
  aSig = vco2(.5, kPitch, 0) + .4*vco2(.5, kPitch*.5, 2, .3) + .3*vco2(.5, kPitch*1.007, 0)
  aSig butlp aSig, min(12000, kPitch*p10)
  aAir pinker
  aAir butbp aAir, min(9000, kPitch*p10*1.5), min(9000, kPitch*p10*1.5)
  aSig += aAir*p13*2
  kBeat = (p11 > 0 ? .5 + .5*cos(2*$M_PI*p11*timeinsts()) : .5 + .5*jspline(1, 6, 20))
  Out aSig * interp(1 - p12 + p12*kBeat^2) * .6, p4, p6, p7
endin

; ---------------------------------------------------------------- throats: breath, groan, cat, crow, elf, crowd
; vowel and vowelto: 0 u, 1 o, 2 a, 3 e, 4 i. size: of the body, 1 a man. breath: 0 voice, 1 whisper.
giVowels ftgen 0, 0, -15, -2, 320,800,2300,  450,830,2500,  750,1250,2600,  460,1900,2600,  290,2250,3000
opcode Formant, k, kii
  kVowel, iNumber, iSize xin
  kLow  table floor(kVowel)*3 + iNumber, giVowels
  kHigh table min(4, floor(kVowel)+1)*3 + iNumber, giVowels
  xout (kLow + (kHigh-kLow)*frac(kVowel)) / iSize
endop
instr voice ; dur=1 pitch=120 to=0 vowel=2 vowelto=2 size=1 breath=.2 rough=.1 bend=1
  iTo = (p9 > 0 ? p9 : p8)
  kPitch expseg p8*p5, p3*.4, sqrt(p8*iTo)*p15*p5, p3*.6, iTo*p5
  kPitch *= 1 + .015*jspline(1, 3, 8) + p14*.5*jspline(1, 20, 70)
  kVowel linseg p10, p3, p11
  aCord vco2 1, kPitch, 0
  aAir noise 1, 0
  aIn = aCord*(1-p13) + aAir*p13*.5
  aIn *= 1 - p14*.7*interp(abs(jspline(1, 25, 60)))
  iSize = p12
  aSig = reson(aIn, Formant(kVowel, 0, iSize), 90/iSize, 1) + .6*reson(aIn, Formant(kVowel, 1, iSize), 110/iSize, 1) + .35*reson(aIn, min(14000, Formant(kVowel, 2, iSize)), 170/iSize, 1) + .02*aIn
  aEnv transeg 0, p3*.2 + .01, 1, 1, p3*.35, 0, .8, p3*.45, -2, 0
  Out aSig * aEnv * 1.5, p4, p6, p7
endin
; Many throats at once: rate syllables a second.
instr crowd ; dur=10 pitch=130 rate=12 size=1 breath=.4 spread=1
  kNow metro p9
  schedkwhen kNow, 0, 0, "voice", rnd:k(.08), .12 + .25*rnd:k(1), p4 - 10*rnd:k(1), p5, limit(p6 + 1.6*(rnd:k(1)-.5), -1, 1), .01, p8*2^(p12*rnd:k(1)), p8*2^(p12*rnd:k(1)), 4*rnd:k(1), 4*rnd:k(1), p10*(.85 + .3*rnd:k(1)), p11, .05, 1
endin

; ---------------------------------------------------------------- recorded sounds of the effects bank
; speed also changes the pitch, below 0 it plays backwards; from: start in seconds; again=1 repeats it.
instr sample ; dur=3 of=- speed=1 from=0 again=0
  SFile strcat strget(p8), ".wav"
  aSig diskin2 SFile, p9*p5, p10, p11
  Out aSig, p4, p6, p7
endin

; A spoken line. low and high: the band of the telephone or the mask it comes through; dirt: how it distorts;
; whisper: how much of the voice is breath.
instr speech ; dur=4 of=- speed=1 low=90 high=9000 dirt=0 whisper=0
  SFile strcat strget(p8), ".wav"
  aSig diskin2 SFile, p9*p5, 0, 0
  if p13 > 0 then
    fVoice pvsanal aSig, 1024, 256, 1024, 1
    fBreath pvsanal noise:a(.3, 0), 1024, 256, 1024, 1
    fWhisper pvsvoc fVoice, fBreath, 1, 1
    aWhisper pvsynth fWhisper
    aSig = aSig*(1-p13) + balance(buthp(aWhisper, 500), aSig)*p13
  endif
  aSig buthp aSig, p10
  aSig butlp aSig, min(p11, 16000)
  if p12 > 0 then
    aSig = tanh(aSig * (1 + 20*p12)) * .5
  endif
  Out aSig, p4, p6, p7
endin
