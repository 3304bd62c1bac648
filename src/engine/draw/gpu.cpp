/*
 * Holds the OpenGL state that the drawing classes share and copes with a change of context.
 * Handles and programs remember the number of the context they were made under and are made again
 * when `useContext` has set another. Dropped handles wait in a bin behind a mutex until `sweep`
 * deletes them. A sheet is drawn on with several samples and flattened before it is read. The era
 * is a counter that tells whether earlier pictures still count.
 */
#include "engine/draw/gpu.h"

#include "engine/core/log.h"
#include "engine/draw/Changes.h"

#include <GLES3/gl3.h>
#include <atomic>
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
int samples = 4;
std::atomic<uint64_t> currentEra = 1;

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

// The version has to be the first line, so the sources come without it. The result of compiling is
// not asked for here; a failure shows when `use` links the program.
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

struct Kind {
  void (*make)(GLsizei, GLuint*);
  void (*drop)(GLsizei, const GLuint*);
};

// The rows follow the order of `Handle::Kind`, which is the index.
const Kind& kindOf(Handle::Kind kind) {
  static const Kind kinds[] = {{glGenTextures, glDeleteTextures},
                               {glGenBuffers, glDeleteBuffers},
                               {glGenVertexArrays, glDeleteVertexArrays},
                               {glGenFramebuffers, glDeleteFramebuffers},
                               {glGenRenderbuffers, glDeleteRenderbuffers}};
  return kinds[static_cast<int>(kind)];
}

// Works on the framebuffer that is bound, so the caller binds it first. With 0 samples the storage
// is a plain one.
void attach(const Handle& pixels, GLenum format, GLenum point, int samples, int width, int height) {
  glBindRenderbuffer(GL_RENDERBUFFER, pixels.id());
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, point, GL_RENDERBUFFER, pixels.id());
}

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
  // An id from an earlier context is simply overwritten, as it means nothing in this one.
  kindOf(kind_).make(1, &id_);
  return true;
}

void smoothEdges(bool smooth) { samples = smooth ? 4 : 0; }
bool hasSmoothEdges() { return samples > 0; }

std::optional<Rect>& limit() {
  static std::optional<Rect> limit;
  return limit;
}

void drawAnew() { ++currentEra; }
uint64_t era() { return currentEra; }

void sweep() {
  // Taken out under the lock but deleted after it, so that threads dropping handles do not wait
  // for the driver.
  std::vector<Dropped> dropped;
  {
    const std::lock_guard lock(bin().mutex);
    dropped.swap(bin().content);
  }
  // Things of another context are only forgotten: the same number may belong to something else in
  // this one.
  for (const Dropped& one : dropped)
    if (one.context == context) kindOf(one.kind).drop(1, &one.id);
}

void Sheet::drawOn(int width, int height) {
  if (!isReady()) return;
  // With `|` instead of `||` all five are renewed; `||` would stop at the first new one.
  const bool isNew =
      smooth_.renew() | colors_.renew() | depths_.renew() | flat_.renew() | flatColors_.renew();
  if (isNew || width != width_ || height != height_ || samples != samples_) {
    // New storage has lost what was drawn on it, so earlier pictures must not count.
    drawAnew();
    width_ = width;
    height_ = height;
    samples_ = samples;
    glBindFramebuffer(GL_FRAMEBUFFER, flat_.id());
    attach(flatColors_, GL_RGBA8, GL_COLOR_ATTACHMENT0, 0, width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, smooth_.id());
    attach(colors_, GL_RGBA8, GL_COLOR_ATTACHMENT0, samples, width, height);
    attach(depths_, GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT, samples, width, height);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, smooth_.id());
}

// What is read next comes from here, with one sample for each pixel.
void Sheet::flatten() {
  // The scissor test would cut the blit, too.
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, smooth_.id());
  // Without smoothing, `smooth_` has one sample for each pixel already and can be read itself.
  if (samples_ == 0) return;
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, flat_.id());
  glBlitFramebuffer(0, 0, width_, height_, 0, 0, width_, height_, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, flat_.id());
  // Drawing can then go on where it was.
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, smooth_.id());
}

// The image needs room for `width_` times `height_` pixels of four bytes.
void Sheet::copyTo(Image& image) {
  flatten();
  glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
}

void Sheet::copyToTexture(const Rect& place) {
  flatten();
  const Frame part(place);
  glCopyTexSubImage2D(GL_TEXTURE_2D, 0, part.x, part.y, part.x, part.y, part.width, part.height);
}

// Leaves the window bound for drawing, so `drawOn` has to come before the sheet is drawn on again.
void Sheet::copyToWindow(const Rect& place) {
  flatten();
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  const Frame part(place);
  const GLint right = part.x + part.width, top = part.y + part.height;
  glBlitFramebuffer(part.x, part.y, right, top, part.x, part.y, right, top, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

bool Program::use() {
  if (id_ && context_ == context) {
    glUseProgram(id_);
    return false;
  }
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
  // Places belong to one linked program, so they are asked for again after each link. A name the
  // program does not use gives -1, which OpenGL ignores when it is set.
  places_.clear();
  for (const char* name : names_) places_.push_back(glGetUniformLocation(id_, name));
  glUseProgram(id_);
  return true;
}

// The setters act on the program in use, so `use` comes first; it also fills `places_`.
void Program::set(int uniform, const Mat4& value) const {
  glUniformMatrix4fv(places_[uniform], 1, GL_FALSE, &value[0][0]);
}
void Program::set(int uniform, Vec4 value) const { glUniform4fv(places_[uniform], 1, &value[0]); }
void Program::set(int uniform, float value) const { glUniform1f(places_[uniform], value); }
void Program::set(int uniform, int value) const { glUniform1i(places_[uniform], value); }
// The list must not be empty, since its first element is addressed.
void Program::set(int uniform, const std::vector<Vec4>& values) const {
  glUniform4fv(places_[uniform], static_cast<GLsizei>(values.size()), &values[0][0]);
}

void bind(Texture* texture) {
  // A texture without width is replaced by the white one, too.
  static const TexturePtr white = Texture::make(Image(1, 1, {1, 1, 1, 1}), "white");
  (texture && texture->width() > 0 ? *texture : *white).bind();
}

void setBlend(Blend blend) {
  if (blend == Blend::none) return glDisable(GL_BLEND);
  glEnable(GL_BLEND);
  // The source already holds its alpha, so only what lies below is weakened.
  if (blend == Blend::alpha) glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  if (blend == Blend::add) glBlendFunc(GL_ONE, GL_ONE);
  // A colour of 0.8 with alpha 0.5 arrives as 0.4 and leaves 0.4 + 0.5 = 0.9 of what is there;
  // alpha 0 changes nothing.
  if (blend == Blend::multiply) glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA);
}

void setViewport(const View& view) {
  const Frame frame(view.viewport);
  glViewport(frame.x, frame.y, frame.width, frame.height);
  if (!limit()) return glDisable(GL_SCISSOR_TEST);
  // Only the scissor follows the limit; narrowing the viewport would move and squeeze the picture.
  const Frame shown(*limit());
  glEnable(GL_SCISSOR_TEST);
  glScissor(shown.x, shown.y, shown.width, shown.height);
}

void clear(const View& view) {
  if (!view.clearsColor && !view.clearsDepth) return;
  // While changes are noted nothing is cleared; a coloured background is noted with its place
  // instead.
  if (Changes* changes = Changes::noting()) {
    if (view.clearsColor) changes->add(lookOf(view.background), view.viewport);
    return;
  }
  if (!isReady()) return;
  const Frame frame(common(view.viewport, limit().value_or(view.viewport)));
  // `glClear` ignores the viewport but heeds the scissor, which therefore marks out the part.
  glEnable(GL_SCISSOR_TEST);
  glScissor(frame.x, frame.y, frame.width, frame.height);
  // With the depth mask off, depth would not be cleared.
  glDepthMask(GL_TRUE);
  const auto& [r, g, b, a] = view.background;
  glClearColor(r * a, g * a, b * a, a);
  glClear((view.clearsColor ? GL_COLOR_BUFFER_BIT : 0) | (view.clearsDepth ? GL_DEPTH_BUFFER_BIT : 0));
  // Off even when there is a limit; `setViewport` turns it on again.
  glDisable(GL_SCISSOR_TEST);
}

}  // namespace engine::gpu
