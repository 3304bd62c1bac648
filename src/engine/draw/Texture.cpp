/*
 * Keeps a picture in main memory and brings its OpenGL texture up to date when it is bound.
 * Changes make no OpenGL calls: `spoil` merges them into one rectangle, which `bind` has `send`
 * upload before it applies the settings and empties the rectangle. A picture with a file gives up
 * its pixels once they are sent and decodes them again when they are asked for.
 */
#include "engine/draw/Texture.h"

#include "engine/core/rehearsal.h"
#include "engine/draw/gpu.h"

#include <GLES3/gl3.h>

namespace engine {

struct Texture::OnCard {
  gpu::Handle handle{gpu::Handle::Kind::texture};
  int width = 0, height = 0;                     // of the storage
  // `right` and `top` lie just beyond the part; `left >= right` means that nothing waits to be
  // sent.
  int left = 0, bottom = 0, right = 0, top = 0;  // what has changed since it was sent
  bool settingsChanged = true;
};

TexturePtr Texture::make(Image image, std::string name) {
  TexturePtr texture(new Texture);
  texture->name = std::move(name);
  texture->onCard_ = std::make_unique<OnCard>();
  texture->replace(std::move(image));
  return texture;
}

TexturePtr Texture::decode(std::string file, std::string name) {
  if (isUnseen) return make(Image(1, 1), std::move(name));
  auto image = decodeImage(file);
  if (!image) return nullptr;
  TexturePtr texture = make(std::move(*image), std::move(name));
  // Set after `make`, because `replace` clears `file_`.
  texture->file_ = std::make_shared<const std::string>(std::move(file));
  return texture;
}

Texture::~Texture() {
  if (onCard_->handle.id()) gpu::drawAnew();  // the next texture may lie where this one lay
}

const Image& Texture::image() const {
  // After `bind` only the size may be left. The result is not checked, as `decode` took the same
  // bytes before.
  if (image_->empty() && file_) image_ = std::make_shared<Image>(*decodeImage(*file_));
  return *image_;
}

std::function<std::shared_ptr<const Image>()> Texture::imageElsewhere() const {
  // Holds the pixels or the file instead of the texture, which may change or go in the meantime.
  if (!image_->empty() || !file_) return [image = image_] { return image; };
  return [file = file_] { return std::make_shared<const Image>(*decodeImage(*file)); };
}

void Texture::replace(Image image) {
  file_ = nullptr;
  image_ = std::make_shared<Image>(std::move(image));
  onCard_->width = 0;  // its storage is made anew
  spoil(0, 0, width(), height());
}

void Texture::change(const Image& part, int x, int y) {
  // Brings the pixels back before `file_` goes, since a change cannot be laid over a picture of
  // which only the size is left.
  image();
  file_ = nullptr;
  if (image_.use_count() > 1) image_ = std::make_shared<Image>(*image_);  // somebody else reads it
  image_->copy(part, x, y);
  spoil(x, y, part.width, part.height);
}

// Widens the waiting part to one rectangle around both, within the picture: columns 2 to 5 and
// then 10 to 12 give 2 to 12, with those between sent as well.
void Texture::spoil(int x, int y, int width, int height) {
  OnCard& card = *onCard_;
  if (card.handle.id()) gpu::drawAnew();
  const bool clean = card.left >= card.right;
  card.left = std::max(0, clean ? x : std::min(card.left, x));
  card.bottom = std::max(0, clean ? y : std::min(card.bottom, y));
  card.right = std::min(image_->width, clean ? x + width : std::max(card.right, x + width));
  card.top = std::min(image_->height, clean ? y + height : std::max(card.top, y + height));
}

void Texture::setFilter(Filter filter) {
  if (std::exchange(filter_, filter) == filter) return;
  onCard_->settingsChanged = true;
  gpu::drawAnew();
}

void Texture::setWrap(Wrap wrap) {
  if (std::exchange(wrap_, wrap) == wrap) return;
  onCard_->settingsChanged = true;
  gpu::drawAnew();
}

namespace {

void applySettings(Texture::Filter filter, Texture::Wrap wrap, int channels) {
  const GLint near = filter == Texture::Filter::nearest ? GL_NEAREST : GL_LINEAR;
  // Only the filter for shrinking may name mipmaps; OpenGL knows none for enlarging.
  const GLint far = filter == Texture::Filter::mipmaps ? GL_LINEAR_MIPMAP_LINEAR : near;
  const GLint edge = wrap == Texture::Wrap::repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, near);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, far);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
  // A single channel is read as the alpha of white.
  constexpr GLint glyphs[] = {GL_ONE, GL_ONE, GL_ONE, GL_RED},
                  colors[] = {GL_RED, GL_GREEN, GL_BLUE, GL_ALPHA};
  for (int i = 0; i < 4; ++i)
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R + i, channels == 1 ? glyphs[i] : colors[i]);
}

}  // namespace

void Texture::bind() {
  OnCard& card = *onCard_;
  if (!gpu::isReady()) return;
  const bool isNew = card.handle.renew(), changed = card.left < card.right && card.bottom < card.top;
  glBindTexture(GL_TEXTURE_2D, card.handle.id());
  if (isNew || changed) send(isNew);
  // A new image holds the size, since `imageElsewhere` may have handed out the old one. This also
  // drops pixels that `image()` has decoded again since the last time.
  if (file_ && !image_->empty()) {
    auto size = std::make_shared<Image>();
    size->width = width();
    size->height = height();
    image_ = std::move(size);
  }
  if (!isNew && !changed && !card.settingsChanged) return;

  applySettings(filter_, wrap_, image_->channels);
  // The smaller levels are made from the whole picture, so even a small change needs them anew.
  if (filter_ == Filter::mipmaps) glGenerateMipmap(GL_TEXTURE_2D);
  card.left = card.right = card.bottom = card.top = 0;
  card.settingsChanged = false;
}

void Texture::send(bool isNew) {
  OnCard& card = *onCard_;
  image();
  const GLenum format = image_->channels == 1 ? GL_RED : GL_RGBA;
  // Rows of one-channel pictures need not be multiples of four bytes long, which OpenGL expects by
  // default.
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  if (isNew || card.width != image_->width || card.height != image_->height) {
    card.left = card.bottom = 0;
    card.right = card.width = image_->width;
    card.top = card.height = image_->height;
    glTexImage2D(GL_TEXTURE_2D, 0, image_->channels == 1 ? GL_R8 : GL_RGBA8, card.width, card.height, 0,
                 format, GL_UNSIGNED_BYTE, image_->pixels.data());
  } else {
    // The rows of the part lie a whole picture's width apart in memory. Set back to 0 below, or
    // later uploads would be read with this width.
    glPixelStorei(GL_UNPACK_ROW_LENGTH, image_->width);
    glTexSubImage2D(GL_TEXTURE_2D, 0, card.left, card.bottom, card.right - card.left, card.top - card.bottom,
                    format, GL_UNSIGNED_BYTE, image_->pixel(card.left, card.bottom));
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
  }
  // Without pixels there was only storage to make, so it does not count as an upload.
  if (image_->empty()) return;
  ++drawCount().uploads;
  drawCount().uploadedBytes +=
      static_cast<size_t>(card.right - card.left) * (card.top - card.bottom) * image_->channels;
}

}  // namespace engine
