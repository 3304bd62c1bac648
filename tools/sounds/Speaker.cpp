/*
 * Babbles a line as a voice over a radio. A buzz mixed with breath runs through three narrow
 * filters placed at the resonances of a vowel, one vowel for each syllable, taken in turn from the
 * speaker's own. The result is bent and squeezed into a narrow band, and a short hiss ends it.
 */
#include "Speaker.h"

#include <algorithm>
#include <cmath>
#include <map>

Sound Speaker::say(const Line& line, size_t first) const {
  // Other letters among the vowels make at() throw.
  static const std::map<char, std::array<float, 3>> formants = {{'a', {730, 1090, 2440}},
                                                                {'e', {530, 1840, 2480}},
                                                                {'i', {270, 2290, 3010}},
                                                                {'o', {570, 840, 2410}},
                                                                {'u', {300, 870, 2240}}};
  constexpr std::array<float, 3> strength = {1, 0.6f, 0.35f};
  seedNoise();
  const float count = static_cast<float>(line.syllables);
  Sound out(static_cast<size_t>((count / tempo + 0.12f) * rate));
  std::array<Filter, 3> mouth;
  std::array<float, 3> now = formants.at(vowels[first % vowels.size()]);
  Filter low, high;
  float phase = 0;
  for (size_t i = 0; i < out.size(); ++i) {
    const float t = static_cast<float>(i) / rate, at = t * tempo;
    // Stays at the last syllable while the hiss runs out. A line needs at least one, or the
    // subtraction wraps.
    const size_t n = std::min(line.syllables - 1, static_cast<size_t>(at));
    const float within = at - static_cast<float>(n);
    const float bow = 1 + 0.05f * std::sin(3.1f * within) + 0.008f * std::sin(tau * 5.5f * t);
    // The rise is in semitones and complete at the end: 12 doubles the pitch.
    const float hz = pitch * std::exp2(line.rise * std::min(1.0f, at / count) / 12) * bow;
    const float breath = within < 0.12f ? 0.5f : 0.04f;  // a consonant, more or less
    const float source = saw(phase, hz / rate) * 0.6f + noise() * breath;
    float s = 0;
    for (size_t k = 0; k < 3; ++k) {
      // Glides towards the vowel, covering most of the way in about 19 ms, so syllables flow into
      // each other.
      now[k] += (formants.at(vowels[(first + n) % vowels.size()])[k] * throat - now[k]) * 0.0012f;
      s += mouth[k].step(source, now[k], 9).band * strength[k];
    }
    // A syllable swells over its first ninth and sinks to 15% at its end.
    if (at < count)
      s = s * std::min(1.0f, within * 9) * std::min(1.0f, (1 - within) * 5 + 0.15f) + noise() * 0.008f;
    else
      s = noise() * 0.12f * std::exp((count - at) * 9);  // the channel closes
    s = low.step(high.step(std::tanh(s * 1.5f), 320, 0.7f).high, 3600, 0.7f).low;
    out.add(i, s, s);
  }
  return out;
}
