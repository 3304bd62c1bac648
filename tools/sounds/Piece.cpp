/*
 * Plays a piece from its written bars into a loop of samples. render goes through the chords bar
 * by bar and hands each part that does not rest to playBar, which turns signs into notes or drum
 * strokes. Those are added to a shared stage by playSaws, playBell or playDrum, sample by sample.
 * The echo is made once from all that was sent to it, and mixed in at the end.
 */
#include "Piece.h"

#include <cmath>
#include <map>

namespace {

struct Instrument {
  enum { saws, bell } kind;
  int voices;             // slightly out of tune with each other
  float detune, width;    // cents; 0 to 1 across the stereo field
  float cutoff, opening;  // of the low-pass, and how far the envelope opens it
  float attack, decay, sustain, release;
  float gain, wet;

  // Rises in a straight line, then sinks towards the sustain level. After the release begins it
  // falls from the level reached by then, so a tone let go during its attack does not jump. One
  // release time later about 5% is left.
  float envelope(float t, float held) const {
    const float on = std::min(t, held);
    const float level = on < attack ? on / attack : sustain + (1 - sustain) * std::exp((attack - on) / decay);
    return t < held ? level : level * std::exp((held - t) * 3 / release);
  }
};

// Values follow the order of the fields above, so a new field in the middle shifts all behind it.
const std::map<std::string, Instrument> instruments = {
    {"pad", {Instrument::saws, 4, 9, 0.9f, 700, 700, 0.9f, 3, 0.8f, 1.8f, 0.085f, 0.5f}},
    {"bass", {Instrument::saws, 2, 5, 0, 200, 450, 0.006f, 0.35f, 0.5f, 0.12f, 0.30f, 0.03f}},
    {"pluck", {Instrument::bell, 2, 0, 0.4f, 0, 0, 0.002f, 0.35f, 0, 0.3f, 0.15f, 0.35f}},
    {"bell", {Instrument::bell, 3, 0, 0.5f, 0, 0, 0.002f, 0.9f, 0, 0.9f, 0.09f, 0.6f}},
    {"brass", {Instrument::saws, 3, 6, 0.5f, 450, 1900, 0.06f, 0.5f, 0.6f, 0.25f, 0.12f, 0.4f}},
};

// The start is in samples, held in seconds and the pitch in hertz.
struct Note {
  size_t start;
  float held, pitch, loud, pan;
};

void playSaws(Stage& stage, const Instrument& in, const Note& note) {
  std::vector<float> phase(static_cast<size_t>(in.voices)), step(phase.size()), side(phase.size());
  for (size_t v = 0; v < phase.size(); ++v) {
    // Voices begin at different points of their wave, or they would all jump together at the
    // start.
    phase[v] = 0.5f + 0.5f * noise();
    // Spreads the voices evenly from -1 to 1: four stand at -1, -1/3, 1/3 and 1. At least two are
    // needed, for one would divide by zero.
    side[v] = 2 * static_cast<float>(v) / static_cast<float>(in.voices - 1) - 1;
    // The outermost voices are off by the full detune, one below and one above.
    step[v] = note.pitch * std::exp2(side[v] * in.detune / 1200) / rate;
  }
  Filter left, right;
  // After 1.6 release times less than 1% of the tone is left, so it can stop without a click.
  for (size_t i = 0; i < static_cast<size_t>((note.held + in.release * 1.6f) * rate); ++i) {
    // The tone gets duller as it fades, and half the pitch is added so that high notes are not
    // muffled.
    const float e = in.envelope(static_cast<float>(i) / rate, note.held),
                cutoff = in.cutoff + in.opening * e + note.pitch / 2;
    float l = 0, r = 0;
    for (size_t v = 0; v < phase.size(); ++v) {
      const float s = saw(phase[v], step[v]);
      l += s * (1 - in.width * side[v] / 2), r += s * (1 + in.width * side[v] / 2);
    }
    const float gain = e * note.loud * in.gain;
    stage.add(note.start + i, left.step(l, cutoff, 0.8f).low * gain * (1 - note.pan),
              right.step(r, cutoff, 0.8f).low * gain * (1 + note.pan), in.wet);
  }
}

void playBell(Stage& stage, const Instrument& in, const Note& note) {
  // An overtone at 3.5 times the pitch fits no harmonic and sounds like metal; at twice the pitch
  // it sounds like a string.
  const float overtone = in.voices == 3 ? 3.5f : 2;
  float modulator = 0, carrier = 0;
  for (size_t i = 0; i < static_cast<size_t>((note.held + in.release * 1.6f) * rate); ++i) {
    const float t = static_cast<float>(i) / rate;
    modulator += note.pitch * overtone / rate, carrier += note.pitch / rate;
    // Only the fraction of a turn counts. Keeping the phases small keeps them precise in a float.
    modulator -= std::floor(modulator), carrier -= std::floor(carrier);
    const float s = std::sin(tau * carrier + 1.3f * std::exp(-t * 5) * std::sin(tau * modulator)) *
                    in.envelope(t, note.held) * note.loud * in.gain;
    stage.add(note.start + i, s * (1 - note.pan), s * (1 + note.pan), in.wet);
  }
}

void playDrum(Stage& stage, char kind, size_t start) {
  Filter f, g;
  float phase = 0;
  for (size_t i = 0; i < static_cast<size_t>(0.5f * rate); ++i) {
    const float t = static_cast<float>(i) / rate;
    float s = 0;
    // Each call moves the phase on, so it may be called once a sample. The pitch drops as the
    // stroke fades: the kick starts at 158 Hz and settles towards 48.
    auto skin = [&](float hz, float fall, float speed, float decay) {
      phase += (hz + fall * std::exp(-t * speed)) / rate;
      return std::sin(tau * phase) * std::exp(-t * decay);
    };
    if (kind == 'k') s = skin(48, 110, 38, 11) * 0.7f;
    if (kind == 't') s = skin(80, 70, 14, 7) * 0.45f;
    if (kind == 's')
      s = skin(190, 0, 0, 28) * 0.3f +
          f.step(g.step(noise(), 1400, 0.7f).high, 7000, 0.7f).low * std::exp(-t * 16) * 0.3f;
    if (kind == 'h') s = f.step(noise(), 8000, 0.7f).high * std::exp(-t * 60) * 0.12f;
    stage.add(start + i, s, s, kind == 'k' ? 0.02f : 0.2f);
  }
}

// Seven steps make an octave: step 9 is one octave and 3 semitones, about 174.6 Hz. A negative
// step would index before the scale.
float pitchOf(int step) {  // of D minor, from its second octave
  constexpr int scale[7] = {0, 2, 3, 5, 7, 8, 10};
  return 73.416f * std::exp2(static_cast<float>(12 * (step / 7) + scale[step % 7]) / 12);
}

void playBar(Stage& stage, const Piece::Line& line, const std::string& bar, int chord, double start,
             double length) {
  // The signs share the bar equally, however many there are, so parts of one piece can be written
  // in different grids.
  const double step = length / static_cast<double>(bar.size());
  for (size_t i = 0; i < bar.size(); ++i) {
    const size_t at = static_cast<size_t>(start + static_cast<double>(i) * step);
    if (line.instrument == "drums") {
      if (bar[i] != '.') playDrum(stage, bar[i], at);
      continue;
    }
    // Holds are counted from the tone they follow, so a "-" that opens a bar is silent: no tone is
    // held across a bar line.
    if (bar[i] < '1' || bar[i] > '9') continue;
    size_t end = i + 1;
    while (end < bar.size() && bar[end] == '-') ++end;
    const Instrument& instrument = instruments.at(line.instrument);
    // A pad turns each sign into a triad, by adding the tones two and four steps higher.
    for (int third = 0; third < (line.instrument == "pad" ? 3 : 1); ++third) {
      // In a 2-second bar of 8 signs "1--" is held for 0.7125 seconds, the missing 5% parting it
      // from the next tone. Chord 6, sign 3 and octave 1 make step 14, two octaves above the
      // lowest D. Every fourth sign is accented.
      const Note note{at, static_cast<float>(static_cast<double>(end - i) * step / rate) * 0.95f,
                      pitchOf(chord - 1 + bar[i] - '1' + 2 * third + 7 * line.octave), i % 4 ? 0.82f : 1,
                      line.pan};
      (instrument.kind == Instrument::saws ? playSaws : playBell)(stage, instrument, note);
    }
  }
}

}  // namespace

// Twice in a row, with the same noise, and the second half is kept: so the last tones and their echoes run
// over into the beginning.
Sound Piece::render() const {
  // A bar has four beats: at tempo 120 it lasts 2 seconds.
  const double bar = 240 / static_cast<double>(tempo) * rate;
  const size_t length = static_cast<size_t>(std::lround(bar * static_cast<double>(chords.size())));
  Stage stage(2 * length);
  for (size_t pass = 0; pass < 2; ++pass) {
    seedNoise();
    // With the form "x." a part plays bars 0 to 3, rests in 4 to 7 and starts over. Neither form
    // nor bars may be empty, as their sizes divide.
    for (size_t b = 0; b < chords.size(); ++b)
      for (const Line& line : lines)
        if (line.form[b / 4 % line.form.size()] != '.')
          playBar(stage, line, line.bars[b % line.bars.size()], chords[b] - '0',
                  static_cast<double>(pass * length) + static_cast<double>(b) * bar, bar);
  }
  // The colons are needed because the member echo, a number of seconds, hides the function.
  const Sound echoes = ::echo(stage.wet, echo);
  Sound out(length);
  for (size_t i = 0; i < length; ++i)
    out.add(i, stage.dry.l[length + i] + echoes.l[length + i],
            stage.dry.r[length + i] + echoes.r[length + i]);
  return out;
}
