#include "engine/draw/gpu.h"

#include "engine/core/log.h"

#include <GLES3/gl3.h>
#include <mutex>

namespace engine {

DrawCount& drawCount() {
  static DrawCount count;
  return count;
}

}  // namespace engine

namespace engine::gpu {
namespace {

uint32_t context = 0;  // what was made under another number is not there now

struct Dropped {
  Handle::Kind kind;
  uint32_t id, context;
};

struct Bin {
  std::mutex mutex;
  std::vector<Dropped> content;
};

Bin& bin() {
  static Bin* bin = new Bin;  // textures in static variables may be dropped after everything else
  return *bin;
}

uint32_t compile(GLenum kind, const std::string& source) {
  const std::string whole = "#version 300 es\nprecision highp float;\n" + source;
  const char* text = whole.c_str();
  const uint32_t shader = glCreateShader(kind);
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  return shader;
}

struct Frame {
  explicit Frame(Rect viewport)
      : x(pixel(viewport.x)),
        y(pixel(viewport.y)),
        width(std::max(0, pixel(viewport.right()) - x)),
        height(std::max(0, pixel(viewport.top()) - y)) {}
  static GLint pixel(float place) { return static_cast<GLint>(std::lround(place)); }

  GLint x, y, width, height;
};

}  // namespace

bool isReady() { return context != 0; }
void useContext(uint32_t number) { context = number; }

Handle::~Handle() {
  if (!id_) return;
  const std::lock_guard lock(bin().mutex);
  bin().content.push_back({kind_, id_, context_});
}

bool Handle::renew() {
  if (!isReady() || (id_ && context_ == context)) return false;
  context_ = context;
  if (kind_ == Kind::texture) glGenTextures(1, &id_);
  if (kind_ == Kind::buffer) glGenBuffers(1, &id_);
  if (kind_ == Kind::vertexArray) glGenVertexArrays(1, &id_);
  return true;
}

void sweep() {
  std::vector<Dropped> dropped;
  {
    const std::lock_guard lock(bin().mutex);
    dropped.swap(bin().content);
  }
  for (const Dropped& one : dropped) {
    if (one.context != context) continue;
    if (one.kind == Handle::Kind::texture) glDeleteTextures(1, &one.id);
    if (one.kind == Handle::Kind::buffer) glDeleteBuffers(1, &one.id);
    if (one.kind == Handle::Kind::vertexArray) glDeleteVertexArrays(1, &one.id);
  }
}

void Program::use() {
  if (id_ && context_ == context) return glUseProgram(id_);
  context_ = context;
  id_ = glCreateProgram();
  for (const uint32_t shader : {compile(GL_VERTEX_SHADER, vertex_), compile(GL_FRAGMENT_SHADER, fragment_)}) {
    glAttachShader(id_, shader);
    glDeleteShader(shader);  // goes with the program
  }
  glLinkProgram(id_);
  GLint linked = 0;
  glGetProgramiv(id_, GL_LINK_STATUS, &linked);
  if (!linked) {
    char why[1024] = "";
    glGetProgramInfoLog(id_, sizeof why, nullptr, why);
    logError(std::string("a shader program does not link: ") + why);
  }
  places_.clear();
  for (const char* name : names_) places_.push_back(glGetUniformLocation(id_, name));
  glUseProgram(id_);
}

void Program::set(int uniform, const Mat4& value) const {
  glUniformMatrix4fv(places_[uniform], 1, GL_FALSE, &value[0][0]);
}
void Program::set(int uniform, Vec4 value) const { glUniform4fv(places_[uniform], 1, &value[0]); }
void Program::set(int uniform, float value) const { glUniform1f(places_[uniform], value); }
void Program::set(int uniform, int value) const { glUniform1i(places_[uniform], value); }
void Program::set(int uniform, const std::vector<Vec4>& values) const {
  glUniform4fv(places_[uniform], static_cast<GLsizei>(values.size()), &values[0][0]);
}

void bind(Texture* texture) {
  static const TexturePtr white = Texture::make(Image(1, 1, {1, 1, 1, 1}), "white");
  (texture && !texture->image().empty() ? *texture : *white).bind();
}

void setBlend(Blend blend) {
  if (blend == Blend::none) return glDisable(GL_BLEND);
  glEnable(GL_BLEND);
  if (blend == Blend::alpha) glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  if (blend == Blend::add) glBlendFunc(GL_ONE, GL_ONE);
  if (blend == Blend::multiply) glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA);
}

void setViewport(const View& view) {
  const Frame frame(view.viewport);
  glViewport(frame.x, frame.y, frame.width, frame.height);
}

void clear(const View& view) {
  if (!view.clearsColor && !view.clearsDepth) return;
  const Frame frame(view.viewport);
  glEnable(GL_SCISSOR_TEST);
  glScissor(frame.x, frame.y, frame.width, frame.height);
  glDepthMask(GL_TRUE);
  glClearColor(view.background.r, view.background.g, view.background.b, view.background.a);
  glClear((view.clearsColor ? GL_COLOR_BUFFER_BIT : 0) | (view.clearsDepth ? GL_DEPTH_BUFFER_BIT : 0));
  glDisable(GL_SCISSOR_TEST);
}

}  // namespace engine::gpu
