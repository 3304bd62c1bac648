/*
 * Opens typefaces with FreeType and draws their letters into one texture. Measures and glyphs both
 * begin at a table that settles once per character which face has it and under which index. A
 * glyph is then drawn, turned over and packed into the shared atlas, and its place is remembered
 * by letter, size and rim. When the atlas runs full it starts again under a new version, and a
 * font drops its remembered places once it sees that.
 */
#include "engine/draw/Font.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

namespace engine {
namespace {

const char* const standardFiles[] = {
    "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf",
    "/usr/share/fonts/dejavu-sans-fonts/DejaVuSans.ttf",
    "/usr/share/fonts/TTF/DejaVuSans.ttf",
    "/system/fonts/Roboto-Regular.ttf",
};
// Asked for letters that a font lacks, such as those of players' names.
const char* const otherFiles[] = {
    "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf",
    "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc",
    "/usr/share/fonts/truetype/droid/DroidSansFallbackFull.ttf",
    "/system/fonts/NotoSansCJK-Regular.ttc",
};

FT_Library library() {
  // Nothing here shuts it down, so faces in static fonts can still be closed as the program ends.
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made) != 0) logError("no text can be drawn: the font library does not start");
    return made;
  }();
  return library;
}

struct CloseFace {
  void operator()(FT_Face face) const { FT_Done_Face(face); }
};
using Face = std::unique_ptr<FT_FaceRec, CloseFace>;

// Nothing when it could not be opened or has no outlines.
template <class Open, class... Arg>
Face opened(Open* open, const Arg&... source) {
  FT_Face face = nullptr;
  if (!library() || open(library(), source..., 0, &face) != 0) return {};
  Face owned(face);
  return FT_IS_SCALABLE(face) ? std::move(owned) : Face();
}

Face openFace(const std::string& file) { return opened(FT_New_Face, file.c_str()); }
Face readFace(const std::string& bytes) {  // which must stay as long as the face
  const auto* begin = reinterpret_cast<const FT_Byte*>(bytes.data());
  return opened(FT_New_Memory_Face, begin, static_cast<FT_Long>(bytes.size()));
}

// The shared texture, filled in shelves: each takes letters of about its height, from left to right.
class Atlas {
 public:
  static constexpr int side = 2048, gap = 1;

  TexturePtr texture = [] {
    Image image;
    image.width = image.height = side;
    image.channels = 1;
    image.pixels.assign(side * side, 0);
    return Texture::make(std::move(image), "letters");
  }();
  uint32_t version = 1;

  // Returns the place as shares of the side, or an empty rectangle for a letter too large. With no
  // shelf left, all are dropped and the version goes up: places given out before no longer hold.
  Rect add(const Image& glyph) {
    // The 3 is the most by which a shelf's height is rounded up. What passes here fits an empty
    // atlas, so the second shelfFor cannot return null.
    if (glyph.width + 2 * gap > side || glyph.height + 2 * gap + 3 > side) return {};
    Shelf* shelf = shelfFor(glyph.width, glyph.height);
    if (!shelf) {
      shelves_.clear();
      ++version;
      shelf = shelfFor(glyph.width, glyph.height);
    }
    const Rect place(shelf->x, shelf->y, glyph.width, glyph.height);
    // Neighbours share a gap: a letter 10 wide at x = 1 fills columns 1 to 10, 11 stays empty, and
    // the next begins at 12.
    texture->change(framed(glyph), shelf->x - gap, shelf->y - gap);
    shelf->x += glyph.width + gap;
    return {place.x / side, place.y / side, place.width / side, place.height / side};
  }

 private:
  struct Shelf {
    int x, y, height;
  };

  // The texture may still hold other letters from before it was filled anew, so the gap is written too.
  static Image framed(const Image& glyph) {
    Image framed;
    framed.channels = 1;
    framed.width = glyph.width + 2 * gap;
    framed.height = glyph.height + 2 * gap;
    framed.pixels.assign(static_cast<size_t>(framed.width) * framed.height, 0);
    framed.copy(glyph, gap, gap);
    return framed;
  }

  // An open shelf of height 20 takes letters from 15 to 20 high, so that low ones do not waste it.
  // A new one goes beyond the last, its height rounded up to a multiple of 4: 17 gives 20. The
  // pointer holds only until shelves_ changes.
  Shelf* shelfFor(int width, int height) {
    for (Shelf& shelf : shelves_)
      if (height <= shelf.height && height >= shelf.height * 3 / 4 && shelf.x + width + gap <= side)
        return &shelf;
    const int y = shelves_.empty() ? gap : shelves_.back().y + shelves_.back().height + gap;
    const int rounded = (height + 3) / 4 * 4;
    if (y + rounded + gap > side) return nullptr;
    shelves_.push_back({gap, y, rounded});
    return &shelves_.back();
  }

  std::vector<Shelf> shelves_;
};

Atlas& sharedAtlas() {
  static Atlas atlas;
  return atlas;
}

// FreeType's rows come from the top down, the picture's run from the bottom up. They are copied
// singly because `pitch` may exceed the width.
Image imageOf(const FT_Bitmap& bitmap) {
  Image image;
  image.channels = 1;
  image.width = static_cast<int>(bitmap.width);
  image.height = static_cast<int>(bitmap.rows);
  image.pixels.resize(static_cast<size_t>(image.width) * image.height);
  for (int y = 0; y < image.height; ++y)
    std::memcpy(image.pixel(0, image.height - 1 - y), bitmap.buffer + y * bitmap.pitch, image.width);
  return image;
}

struct DropGlyph {
  void operator()(FT_Glyph glyph) const { FT_Done_Glyph(glyph); }
};
using GlyphPtr = std::unique_ptr<FT_GlyphRec, DropGlyph>;

// Each conversion replaces `glyph` and frees the former one. If rendering fails, what comes back
// is still an outline, so the caller must check the format.
GlyphPtr drawn(FT_Face face, uint32_t index, int pixels, float outline) {
  FT_Glyph glyph = nullptr;
  FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(pixels));
  if (FT_Load_Glyph(face, index, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return {};
  if (FT_Get_Glyph(face->glyph, &glyph) != 0) return {};
  if (outline > 0) {
    static const FT_Stroker stroker = [] {
      FT_Stroker made = nullptr;
      FT_Stroker_New(library(), &made);
      return made;
    }();
    // FreeType counts in 64ths of a pixel: 1.5 becomes 96.
    FT_Stroker_Set(stroker, std::lround(outline * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND,
                   0);
    FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
  }
  FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true);
  return GlyphPtr(glyph);
}

}  // namespace

struct Font::Faces {
  struct Letter {
    FT_Face face = nullptr;
    uint32_t index = 0;
    float advance = 0.5f;
  };
  const Letter& letter(char32_t code);
  FT_Face faceWith(char32_t code);

  std::string bytes;  // of the first one, unless it comes from a file of the device
  std::vector<Face> own;
  bool othersOpen = false;
  std::unordered_map<char32_t, Letter> letters;
  std::unordered_map<uint64_t, Glyph> glyphs;
  uint32_t glyphsVersion = 0;
};

// Asks the open faces in order. The first character that none has opens the fallback files, once,
// and the search runs again; othersOpen ends the recursion. What is still not found goes to the
// first face, or to null without one.
FT_Face Font::Faces::faceWith(char32_t code) {
  for (const Face& face : own)
    if (FT_Get_Char_Index(face.get(), code)) return face.get();
  if (othersOpen || own.empty()) return own.empty() ? nullptr : own.front().get();
  othersOpen = true;
  for (const char* file : otherFiles)
    if (Face face = openFace(file)) own.push_back(std::move(face));
  return faceWith(code);
}

// Filled in once per character. Advances are read in the typeface's own units: 1229 of 2048 per em
// gives 0.6. Control characters take no room; where no face can measure, 0.5 stays.
const Font::Faces::Letter& Font::Faces::letter(char32_t code) {
  const auto [found, isNew] = letters.try_emplace(code);
  if (!isNew) return found->second;
  Letter& letter = found->second;
  if (code < ' ') letter.advance = 0;
  if (code < ' ' || !(letter.face = faceWith(code))) return letter;
  letter.index = FT_Get_Char_Index(letter.face, code);
  if (FT_Load_Glyph(letter.face, letter.index, FT_LOAD_NO_SCALE) == 0)
    letter.advance = static_cast<float>(letter.face->glyph->advance.x) / letter.face->units_per_EM;
  return letter;
}

namespace {

struct GameFonts {
  FontPtr regular = read("Regular.ttf"), bold = read("Bold.ttf");

  static FontPtr read(const std::string& name) {
    auto file = Engine::get().resources.bytes("fonts", name);
    return file ? Font::read(std::move(*file)) : nullptr;
  }
};

}  // namespace

const FontPtr& Font::standard(Weight weight) {
  static const FontPtr ofDevice = [] {
    for (const char* file : standardFiles)
      if (FontPtr found = open(file)) return found;
    logError("texts stay empty: this device has none of the fonts that the client knows");
    return FontPtr(new Font(std::make_unique<Faces>()));
  }();
  if (!Engine::exists()) return ofDevice;
  const auto& game = module<GameFonts>();
  const FontPtr& font = weight == Weight::bold ? game.bold : game.regular;
  return font ? font : ofDevice;
}

FontPtr Font::open(const std::string& file) {
  auto faces = std::make_unique<Faces>();
  if (Face face = openFace(file)) faces->own.push_back(std::move(face));
  return faces->own.empty() ? nullptr : FontPtr(new Font(std::move(faces)));
}

FontPtr Font::read(std::string file) {
  auto faces = std::make_unique<Faces>();
  // Put in its final place before the face is opened, since FreeType reads from this memory
  // without copying it.
  faces->bytes = std::move(file);
  if (Face face = readFace(faces->bytes)) faces->own.push_back(std::move(face));
  return faces->own.empty() ? nullptr : FontPtr(new Font(std::move(faces)));
}

// The first face alone sets the line, so borrowed letters do not move it. `descender` is below 0:
// 1900 and -500 of 2048 give an ascent of 0.93 and a line height of 1.17.
Font::Font(std::unique_ptr<Faces> faces) : faces_(std::move(faces)) {
  if (faces_->own.empty()) return;
  const FT_Face face = faces_->own.front().get();
  ascent_ = static_cast<float>(face->ascender) / face->units_per_EM;
  lineHeight_ = static_cast<float>(face->ascender - face->descender) / face->units_per_EM;
}

Font::~Font() = default;

float Font::advance(char32_t letter) { return faces_->letter(letter).advance; }

float Font::kerning(char32_t left, char32_t right) {
  // Both references hold, as an unordered_map does not move its entries when it grows.
  const Faces::Letter &one = faces_->letter(left), &other = faces_->letter(right);
  FT_Vector shift{0, 0};
  if (one.face && one.face == other.face && FT_HAS_KERNING(one.face))
    FT_Get_Kerning(one.face, one.index, other.index, FT_KERNING_UNSCALED, &shift);
  return shift.x ? static_cast<float>(shift.x) / one.face->units_per_EM : 0;
}

Font::Glyph Font::glyph(char32_t letter, int pixels, float outline) {
  Atlas& atlas = sharedAtlas();
  if (std::exchange(faces_->glyphsVersion, atlas.version) != atlas.version) faces_->glyphs.clear();
  pixels = std::clamp(pixels, 1, 512);
  // Rims count in quarters of a pixel, so 1.3 is drawn and remembered as 1.25.
  const auto rim = static_cast<uint64_t>(std::lround(std::clamp(outline, 0.0f, 64.0f) * 4));
  // Letter in the low 32 bits, size from bit 32, rim from bit 48; the clamps keep them apart.
  const uint64_t key = letter | static_cast<uint64_t>(pixels) << 32 | rim << 48;
  if (const auto found = faces_->glyphs.find(key); found != faces_->glyphs.end()) return found->second;

  Glyph glyph;
  const Faces::Letter& known = faces_->letter(letter);
  if (const GlyphPtr made = known.face ? drawn(known.face, known.index, pixels, rim / 4.0f) : nullptr;
      made && made->format == FT_GLYPH_FORMAT_BITMAP) {
    const auto* bitmap = reinterpret_cast<const FT_BitmapGlyphRec*>(made.get());
    const Image image = imageOf(bitmap->bitmap);
    if (!image.empty()) {
      glyph.uv = atlas.add(image);
      // `top` is measured from the base line up to the upper edge: 7 with a height of 10 puts the
      // box's lower edge at -3.
      glyph.box = Rect(bitmap->left, bitmap->top - image.height, image.width, image.height);
    }
  }
  // Adding this letter may have restarted the atlas, so the earlier places go before the new one
  // is stored.
  if (faces_->glyphsVersion != atlas.version) faces_->glyphs.clear();  // it has just run full
  faces_->glyphsVersion = atlas.version;
  return faces_->glyphs[key] = glyph;
}

const TexturePtr& Font::atlas() { return sharedAtlas().texture; }
uint32_t Font::atlasVersion() { return sharedAtlas().version; }

}  // namespace engine
