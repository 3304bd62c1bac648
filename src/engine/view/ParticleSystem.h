// Sparks, smoke, flames: many small pictures that fly from an object and fade.
//
// It flies in game time. Stopped, or with `emits` off, it lets out no more, and those on their way live on.
#pragma once

#include "engine/view/SurfaceView.h"

namespace engine {

class ParticleSystem : public SurfaceView {
 public:
  float duration = 1;  // of one round
  bool loops = true;
  bool playsAtOnce = true;  // whenever it is switched on
  bool emits = true;
  float rate = 10;  // a second
  int burst = 0;    // more at the beginning of each round
  int limit = 500;  // at a time

  // Each particle takes a value between the two.
  Vec2 lifetime{1, 1}, speed{1, 1}, size{0.2f, 0.2f};
  float spread = 25;  // degrees about the object's forward direction; 180 is every way
  float radius = 0;   // of the ball in which they begin
  float growth = 1;   // the last size, in parts of the first
  float gravity = 0;
  Color startColor, endColor{1, 1, 1, 0};
  bool worldSpace = true;  // else those on their way move with the object

  // With those of the objects below it.
  void play();
  void stop();
  void clear();
  void restart();  // from the beginning, without those on their way

  bool isPlaying() const { return playing_; }  // a round is under way, or a particle
  size_t count() const { return particles_.size(); }

  void collect(std::vector<Surface>& out) override;
  void onEnabled() override;
  void onStep() override;

 private:
  struct Particle {
    Vec3 at, velocity;
    float age, life, size;
  };
  template <class F>
  void each(F&& change);
  void emit(float seconds);
  Particle born() const;

  bool playing_ = false, lettingOut_ = false;
  float time_ = 0, due_ = 0;  // in this round; particles that have not been let out yet
  std::vector<Particle> particles_;
  Mesh mesh_;
};

}  // namespace engine
