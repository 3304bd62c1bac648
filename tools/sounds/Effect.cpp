/*
 * Renders an effect by adding its layers, one after the other, onto a common stage. The noise is
 * seeded once before them, so the order of the layers decides which noise each one gets. A loop is
 * then closed upon itself and returned without echo, while any other effect with wetness gets its
 * echo mixed in and a short fade at its end.
 */
#include "Effect.h"

#include <algorithm>
#include <cmath>

namespace {

void play(Stage& stage, const Effect::Layer& layer, float wet, bool isLoop) {
  float phase = 0, second = 0;
  Filter f, g;
  for (size_t i = 0; i < static_cast<size_t>(layer.length * rate); ++i) {
    const float t = static_cast<float>(i) / rate, done = t / layer.length;
    // Slides by equal ratios, as the ear hears pitch: from 200 to 800 Hz it passes 400 halfway.
    // Both ends must be above zero.
    const float pitch = layer.from * std::pow(layer.to / layer.from, done);
    float s = 0;
    if (layer.wave == 'w') {
      s = f.step(saw(phase, pitch / rate), pitch * 4, 0.8f).low;
    } else if (layer.wave == 'n') {
      s = g.step(f.step(noise(), pitch, 0.9f).band, pitch * 2, 0.7f).low * 1.5f;
    } else {
      phase += pitch / rate, second += pitch * 3.5f / rate;
      // The bell's second wave bends the phase of the first, most strongly at the start, which
      // gives a bright stroke and a purer ending.
      s = std::sin(tau * phase +
                   (layer.wave == 'b' ? 1.2f * std::exp(-done * 8) * std::sin(tau * second) : 0));
    }
    // The attack takes at least 2 ms, which avoids a click and a division by zero. The last factor
    // brings the final twentieth down to silence.
    if (!isLoop)
      s *= std::min(1.0f, t / std::max(layer.attack, 0.002f)) * std::exp(-4.5f * done) *
           std::min(1.0f, (1 - done) * 20);
    stage.add(static_cast<size_t>(layer.start * rate) + i, s * layer.gain, s * layer.gain, wet);
  }
}

Sound closed(const Sound& s) {  // its last fifth of a second fades into the first
  // The sound must be longer than the overlap, or the unsigned length wraps around.
  const size_t overlap = static_cast<size_t>(0.2f * rate), length = s.size() - overlap;
  Sound out(length);
  for (size_t i = 0; i < length; ++i) {
    const float in = std::min(1.0f, static_cast<float>(i) / static_cast<float>(overlap));
    // The first sample out is s.l[length], the very one that follows the last sample out, so the
    // seam is smooth.
    const float over = i < overlap ? s.l[length + i] * (1 - in) : 0;
    out.add(i, s.l[i] * in + over, s.l[i] * in + over);
  }
  return out;
}

}  // namespace

Sound Effect::render() const {
  seedNoise();
  float end = 0;
  for (const Layer& layer : layers) end = std::max(end, layer.start + layer.length);
  // Leaves room for the echo: a wetness of 0.2 adds 0.4 seconds.
  Stage stage(static_cast<size_t>((end + wet * 2) * rate));
  for (const Layer& layer : layers) play(stage, layer, wet, isLoop);
  if (isLoop) return closed(stage.dry);
  if (wet == 0) return stage.dry;
  const Sound echoes = echo(stage.wet, 0.3f + wet * 3);
  const size_t n = stage.dry.size();
  for (size_t i = 0; i < n; ++i) {
    // The echo may still ring where the buffer ends, so the last 50 ms fade out.
    const float fade = std::min(1.0f, static_cast<float>(n - i) / (0.05f * rate));
    stage.dry.l[i] = (stage.dry.l[i] + echoes.l[i]) * fade,
    stage.dry.r[i] = (stage.dry.r[i] + echoes.r[i]) * fade;
  }
  return stage.dry;
}
