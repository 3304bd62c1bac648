// What the drawing classes share of OpenGL. For this folder's sources only.
//
// Everything here may be called without a graphics card and then does nothing.
#pragma once

#include "engine/draw/Texture.h"
#include "engine/draw/View.h"

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

namespace engine::gpu {

bool isReady();
void useContext(uint32_t number);  // the one that is current from now on; 0: none

// A thing that the driver keeps for us. It may be dropped on any thread and after its context.
class Handle {
 public:
  enum class Kind { texture, buffer, vertexArray, frame, pixels };
  explicit Handle(Kind kind) : kind_(kind) {}
  ~Handle();
  Handle(const Handle&) = delete;
  Handle& operator=(const Handle&) = delete;

  bool renew();  // makes it unless this context has it already; true when it is new and empty
  uint32_t id() const { return id_; }

 private:
  Kind kind_;
  uint32_t id_ = 0, context_ = 0;
};
void sweep();  // deletes what has been dropped

// Whether the edges of what is drawn from the next frame on are smooth: several samples for each pixel.
void smoothEdges(bool smooth);
bool hasSmoothEdges();

// What is drawn reaches only these pixels; without any, it goes wherever it lies.
std::optional<Rect>& limit();

// For what nobody can tell by what is drawn next, such as another picture on a texture: no picture of the
// time before counts any longer. On any thread.
void drawAnew();
uint64_t era();  // another one after each such call

// Something to draw on that is no window.
class Sheet {
 public:
  void drawOn(int width, int height);     // what is drawn next goes here; unless resized it keeps what it has
  void copyTo(Image& image);              // of its size
  void copyToTexture(const Rect& place);  // to the same place of the one that is bound
  void copyToWindow(const Rect& place);   // likewise

 private:
  void flatten();

  Handle smooth_{Handle::Kind::frame}, colors_{Handle::Kind::pixels}, depths_{Handle::Kind::pixels};
  Handle flat_{Handle::Kind::frame}, flatColors_{Handle::Kind::pixels};
  int width_ = 0, height_ = 0, samples_ = 0;
};

// A shader program, compiled when first used. Uniforms are named by their place in the list.
class Program {
 public:
  Program(std::string vertex, std::string fragment, std::initializer_list<const char*> uniforms)
      : vertex_(std::move(vertex)), fragment_(std::move(fragment)), names_(uniforms) {}
  bool use();  // true when it had to be compiled
  void set(int uniform, const Mat4& value) const;
  void set(int uniform, Vec4 value) const;
  void set(int uniform, float value) const;
  void set(int uniform, int value) const;
  void set(int uniform, const std::vector<Vec4>& values) const;

 private:
  std::string vertex_, fragment_;
  std::vector<const char*> names_;
  std::vector<int> places_;
  uint32_t id_ = 0, context_ = 0;
};

void bind(Texture* texture);         // null: plain white
void setBlend(Blend blend);          // expects colours that are multiplied with their alpha
void setViewport(const View& view);  // and the limit
void clear(const View& view);        // what it asks for

}  // namespace engine::gpu
