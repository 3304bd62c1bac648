#include "engine/draw/Target.h"

#include "engine/draw/gpu.h"

#include <GLES3/gl3.h>

namespace engine {
namespace {

Image withoutPixels(int width, int height) {
  Image image;
  image.width = width;
  image.height = height;
  return image;
}

}  // namespace

struct Target::OnCard {
  gpu::Sheet sheet;
  GLint before = 0;  // what was drawn on before
};

Target::Target() : texture_(Texture::make(withoutPixels(1, 1), "target")), onCard_(new OnCard) {
  texture_->isPremultiplied = true;
}
Target::~Target() = default;

void Target::begin(int width, int height) {
  if (width != texture_->width() || height != texture_->height())
    texture_->replace(withoutPixels(width, height));
  if (!gpu::isReady()) return;
  glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &onCard_->before);
  if (onCard_->sheet.drawOn(width, height)) return;
  changes.forget();
  View whole;
  whole.viewport = {0, 0, static_cast<float>(width), static_cast<float>(height)};
  whole.clearsColor = true;
  whole.background = {0, 0, 0, 0};
  gpu::clear(whole);
}

void Target::end(const std::vector<Rect>& places) {
  if (!gpu::isReady()) return;
  texture_->bind();
  for (const Rect& place : places) onCard_->sheet.copyToTexture(place);
  glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(onCard_->before));
}

}  // namespace engine
