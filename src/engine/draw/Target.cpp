/*
 * Draws a picture into a texture that others can show. Target::show draws on a sheet on the card,
 * lets Changes find the places that differ, copies those to the texture and returns them. The
 * texture object stays the same when its size changes.
 */
#include "engine/draw/Target.h"

#include "engine/draw/Changes.h"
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
  Changes changes;
};

Target::Target() : texture_(Texture::make(withoutPixels(1, 1), "target")), onCard_(new OnCard) {
  // The surface shader writes colors already multiplied by alpha.
  texture_->isPremultiplied = true;
}
Target::~Target() = default;

std::vector<Rect> Target::show(int width, int height, const std::function<void()>& draw) {
  if (width != texture_->width() || height != texture_->height())
    texture_->replace(withoutPixels(width, height));
  // Put back at the end, so a target can be drawn in the midst of another picture.
  GLint before = 0;  // what was drawn on before
  if (gpu::isReady()) glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &before);
  onCard_->sheet.drawOn(width, height);
  View whole;
  whole.viewport = {0, 0, static_cast<float>(width), static_cast<float>(height)};
  whole.clearsColor = true;
  whole.background = {0, 0, 0, 0};
  const auto places = onCard_->changes.draw(width, height, [&] {
    gpu::clear(whole);
    draw();
  });
  if (!gpu::isReady()) return places;
  // Must precede the copies, which name no texture themselves.
  texture_->bind();
  for (const Rect& place : places) onCard_->sheet.copyToTexture(place);
  glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before));
  return places;
}

}  // namespace engine
