/*
 * Moves particles in onStep and turns them into one mesh in collect. A step ages and moves those
 * in flight, drops the ones past their life and only then lets out new ones, so a new one does not
 * move in the step of its birth. After the last round lettingOut_ is off, while playing_ stays on
 * until no particle is left.
 */
#include "engine/view/ParticleSystem.h"

#include "engine/core/Engine.h"
#include "engine/math/Random.h"

#include <cmath>

namespace engine {

COMPONENT(ParticleSystem, duration, loops, playsAtOnce, emits, rate, burst, limit, lifetime, speed, size,
          spread, radius, growth, gravity, startColor, endColor, worldSpace, play, stop, clear, restart)

namespace {

constexpr int most = 10'000;  // whatever a template says

float between(Vec2 range) { return Random::presentation().range(range.x, range.y); }

// A direction within an angle about +z, each as likely as any other.
Vec3 directionWithin(float degrees) {
  // Equal steps of height cut equal areas from a sphere, so z is drawn evenly between the cosine
  // and 1; an even angle would crowd the middle. For 180 degrees z runs from -1 to 1.
  const float z = between({std::cos(glm::radians(degrees)), 1}), turn = between({0, 6.2831853f});
  const float side = std::sqrt(std::max(0.0f, 1 - z * z));
  return {side * std::cos(turn), side * std::sin(turn), z};
}

}  // namespace

template <class F>
void ParticleSystem::each(F&& change) {
  for (const auto& system : object().componentsInChildren<ParticleSystem>(true)) change(*system);
}

void ParticleSystem::play() {
  each([](ParticleSystem& system) {
    // A round under way keeps its time; only a stopped system goes back to 0, which also brings
    // its burst again.
    if (!system.lettingOut_) system.time_ = system.due_ = 0;
    system.playing_ = system.lettingOut_ = true;
  });
}
void ParticleSystem::stop() {
  each([](ParticleSystem& system) { system.lettingOut_ = false; });
}
void ParticleSystem::clear() {
  each([](ParticleSystem& system) { system.particles_.clear(); });
}
void ParticleSystem::restart() {
  stop();
  clear();
  play();
}

void ParticleSystem::onEnabled() {
  SurfaceView::onEnabled();
  particles_.clear();
  playing_ = lettingOut_ = playsAtOnce;
  time_ = due_ = 0;
}

void ParticleSystem::onStep() {
  if (!playing_) return;
  const float seconds = Engine::get().clock.delta();
  for (Particle& particle : particles_) {
    particle.age += seconds;
    particle.velocity.y -= gravity * seconds;
    particle.at += particle.velocity * seconds;
  }
  std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });
  if (lettingOut_) emit(seconds);
  playing_ = lettingOut_ || !particles_.empty();
}

void ParticleSystem::emit(float seconds) {
  if (time_ == 0) due_ += static_cast<float>(burst);
  time_ += seconds;
  due_ += rate * seconds;
  // At a rate of 10 and a step of 0.25 seconds due_ reaches 2.5: two are let out and 0.5 waits for
  // the next step.
  const float due = std::floor(due_),
              room = static_cast<float>(std::min(limit, most)) - static_cast<float>(count());
  // The whole ones are taken off even when there is no room or emits is off, so no backlog bursts
  // out later.
  due_ -= due;
  for (float left = emits ? std::min(due, room) : 0; left > 0; --left) particles_.push_back(born());
  if (time_ < duration) return;
  time_ = 0;
  lettingOut_ = loops;
}

ParticleSystem::Particle ParticleSystem::born() const {
  const Vec3 way = directionWithin(spread);
  // The cube root fills the ball evenly: about half of the particles begin beyond 0.79 of the
  // radius.
  const Vec3 at = directionWithin(180) * (radius * std::cbrt(between({0, 1})));
  // A life above 0 keeps age / life finite in collect.
  Particle particle{at, way * between(speed), 0, std::max(0.01f, between(lifetime)), between(size)};
  if (!worldSpace) return particle;
  // Place and velocity are turned into world space once, at birth; collect then draws with the
  // identity matrix.
  particle.at = object().toWorld(at);
  particle.velocity = object().rotation() * particle.velocity;
  return particle;
}

void ParticleSystem::collect(std::vector<Surface>& out) {
  if (particles_.empty()) return;
  std::vector<Vec3> points, corners;
  std::vector<Vec2> uvs;
  std::vector<Color> colors;
  std::vector<uint32_t> triangles;
  for (const Particle& particle : particles_) {
    const float part = particle.age / particle.life, half = particle.size * glm::mix(1.0f, growth, part) / 2;
    const auto first = static_cast<uint32_t>(points.size());
    for (const Vec2& corner : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
      // All four corners share the particle's centre, and the normals carry their offsets: with a
      // half size of 0.1 these are -0.1 or 0.1 along x and y.
      points.push_back(particle.at);
      corners.push_back(Vec3(corner * 2.0f - 1.0f, 0) * half);
      uvs.push_back(corner);
      colors.push_back(mix(startColor, endColor, part));
    }
    for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(first + corner);
  }
  mesh_.facing = Mesh::Facing::specks;
  mesh_.setPoints(std::move(points));
  mesh_.setNormals(std::move(corners));
  mesh_.setUvs(std::move(uvs));
  mesh_.setColors(std::move(colors));
  mesh_.setTriangles(std::move(triangles));
  add(out, mesh_, worldSpace ? Mat4(1) : object().worldMatrix());
}

}  // namespace engine
