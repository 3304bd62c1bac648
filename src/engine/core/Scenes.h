// Scenes: files of objects that are loaded by name and go together.
//
// A single load replaces every object that was not told to survive; an added one comes beside what is there.
// The change happens at the start of the next frame. The old scene's teardown is over before a component of
// the new one is created. A scene without a file is an empty stage.
#pragma once

#include "engine/core/Ref.h"

#include <string>
#include <vector>

namespace engine {

class Object;

class Scenes {
 public:
  enum class Mode { single, added };

  // A load on its way; poll it over the frames.
  class Load {
   public:
    bool done() const { return !scenes_ || scenes_->finished_ >= number_; }
    float progress() const { return done() ? 1.0f : 0.0f; }

   private:
    friend class Scenes;
    const Scenes* scenes_ = nullptr;
    int number_ = 0;
  };

  Load load(std::string name, Mode mode = Mode::single);
  void unload(const std::string& name);  // at the end of the frame; the only scene stays
  const std::string& active() const;     // the name of the scene loaded last as the single one
  bool isLoaded(const std::string& name) const;

  void step();                              // called by the engine at the start of a frame
  int current() const { return current_; }  // the scene that new root objects belong to
  int opened() const { return lastId_; }    // so many so far, the added ones too

 private:
  struct Scene {
    int id;
    std::string name;
  };
  struct Request {
    std::string name;
    Mode mode;
    int number;
  };
  void open(const Request& request);

  std::vector<Scene> loaded_{{0, ""}};
  std::vector<Request> requests_;
  int current_ = 0, lastId_ = 0, lastRequest_ = 0, finished_ = 0;
};

}  // namespace engine
