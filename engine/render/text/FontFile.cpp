/*
 * Opens one font from memory with FreeType and HarfBuzz, and turns text into glyph numbers, places
 * and pictures. Shape cuts the text into runs of one script, and ShapeScript appends each run's
 * glyphs with places for size 1. Box and Draw take such a glyph number and both get their outline
 * from Load, so that picture and box agree. Load changes the size and the glyph slot of the face
 * although it is const, so calls on one font must not overlap.
 */
#include "engine/render/text/FontFile.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <hb-ot.h>
#include <hb.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {
namespace {

constexpr int kLargest = 512;

FT_Library Library() {
  static FT_Library library = [] {
    FT_Library made;
    if (FT_Init_FreeType(&made)) throw std::runtime_error("FreeType does not start");
    return made;
  }();
  return library;
}

void SetSize(FT_Face face, int size) {
  size = std::clamp(size, 1, kLargest);
  if (!face->size || face->size->metrics.y_ppem != size) FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(size));
}

// Scales font units to pixels without using the face's current size: 1900 units at 2048 per em and
// size 64 give 59.375.
float Part(FT_Short units, FT_Face face, int size) {
  return static_cast<float>(units) * static_cast<float>(size) / static_cast<float>(face->units_per_EM);
}

}  // namespace

FontFile::FontFile(std::string bytes, float weight) : bytes_(std::move(bytes)), weight_(weight) {
  // Neither library copies the bytes, so bytes_ must stay unchanged for as long as face_ and
  // setter_ live.
  auto* start = reinterpret_cast<const FT_Byte*>(bytes_.data());
  if (FT_New_Memory_Face(Library(), start, static_cast<FT_Long>(bytes_.size()), 0, &face_)) {
    throw std::runtime_error("This is no font file");
  }
  if (!FT_IS_SCALABLE(face_)) {
    // The destructor does not run when a constructor throws, so the face is closed here.
    FT_Done_Face(face_);
    throw std::runtime_error("A font whose letters have a fixed size is of no use");
  }
  hb_blob_t* blob =
      hb_blob_create(bytes_.data(), static_cast<unsigned>(bytes_.size()), HB_MEMORY_MODE_READONLY, nullptr, nullptr);
  hb_face_t* face = hb_face_create(blob, 0);
  setter_ = hb_font_create(face);
  hb_ot_font_set_funcs(setter_);
  // The font keeps the face and the face keeps the blob, so only the local references end here.
  hb_face_destroy(face);
  hb_blob_destroy(blob);
}

FontFile::~FontFile() {
  hb_font_destroy(setter_);
  FT_Done_Face(face_);
}

bool FontFile::Has(char32_t character) const { return FT_Get_Char_Index(face_, character) != 0; }
float FontFile::Ascent(int size) const { return Part(face_->ascender, face_, size); }
float FontFile::LineHeight(int size) const { return Part(face_->height, face_, size); }

void FontFile::Shape(std::u32string_view text, std::size_t first, std::size_t end, std::vector<Set>& letters) const {
  while (first < end) {
    // Splits the text by script, because each script has its own rules. Blanks and punctuation belong to every script.
    hb_script_t script = HB_SCRIPT_COMMON;
    // The first character with a script of its own decides the run, and neutral ones around it
    // join: "Hi, мир" gives 0 to 4 as Latin and 4 to 7 as Cyrillic. No run is empty, because
    // nothing can break it before a script is set, so the outer loop ends.
    std::size_t next = first;
    for (; next < end; next++) {
      hb_script_t own = hb_unicode_script(hb_unicode_funcs_get_default(), text[next]);
      if (own == HB_SCRIPT_COMMON || own == HB_SCRIPT_INHERITED || own == HB_SCRIPT_UNKNOWN) continue;
      if (script == HB_SCRIPT_COMMON) script = own;
      if (own != script) break;
    }
    ShapeScript(script, text, first, next, letters);
    first = next;
  }
}

void FontFile::ShapeScript(std::uint32_t script, std::u32string_view text, std::size_t first, std::size_t end,
                           std::vector<Set>& letters) const {
  // Without ligatures each character keeps its own picture, because texts are coloured, typed out and edited by
  // character.
  static const hb_feature_t kNoLigatures[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END},
                                              {HB_TAG('c', 'l', 'i', 'g'), 0, 0, HB_FEATURE_GLOBAL_END}};
  static hb_buffer_t* buffer = hb_buffer_create();
  hb_buffer_reset(buffer);
  // HarfBuzz sees the whole text but shapes only the run. It numbers clusters by their index in
  // the whole text, so they need no shift.
  hb_buffer_add_codepoints(buffer, reinterpret_cast<const hb_codepoint_t*>(text.data()), static_cast<int>(text.size()),
                           static_cast<unsigned>(first), static_cast<int>(end - first));
  hb_buffer_set_script(buffer, static_cast<hb_script_t>(script));
  hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
  hb_shape(setter_, buffer, kNoLigatures, std::size(kNoLigatures));

  unsigned count = 0;
  const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
  // A new HarfBuzz font measures in font units, so this division gives places for size 1.
  auto part = [this](hb_position_t units) {
    return static_cast<float>(units) / static_cast<float>(face_->units_per_EM);
  };
  for (unsigned i = 0; i < count; i++) {
    letters.push_back({glyphs[i].codepoint,
                       glyphs[i].cluster,
                       {part(places[i].x_offset), part(places[i].y_offset)},
                       part(places[i].x_advance)});
  }
}

void FontFile::GlyphDeleter::operator()(FT_GlyphRec_* glyph) const { FT_Done_Glyph(glyph); }

std::unique_ptr<FT_GlyphRec_, FontFile::GlyphDeleter> FontFile::Load(unsigned number, int size, float outline) const {
  SetSize(face_, size);
  FT_Glyph glyph = nullptr;
  if (FT_Load_Glyph(face_, number, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) ||
      face_->glyph->format != FT_GLYPH_FORMAT_OUTLINE) {
    return nullptr;
  }
  // FreeType counts in 1/64 pixel: weight 0.05 at size 40 is 2 pixels, or 128. This must come
  // before FT_Get_Glyph, which copies the outline out of the slot.
  if (weight_ > 0) FT_Outline_Embolden(&face_->glyph->outline, std::lround(weight_ * static_cast<float>(size) * 64));
  if (FT_Get_Glyph(face_->glyph, &glyph)) return nullptr;
  if (outline > 0) {
    FT_Stroker stroker;
    FT_Stroker_New(Library(), &stroker);
    FT_Stroker_Set(stroker, std::lround(outline * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    // Keeps only the outer border, which is the letter grown by `outline` on each side, and frees
    // the glyph that it replaces.
    FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    FT_Stroker_Done(stroker);
  }
  return std::unique_ptr<FT_GlyphRec_, GlyphDeleter>(glyph);
}

Rect FontFile::Box(unsigned number, int size, float outline) const {
  auto glyph = Load(number, size, outline);
  if (!glyph) return {};
  FT_BBox box;
  // Rounds outwards to whole pixels: an outline from -0.3 to 10.2 gives -1 to 11, so 12 pixels.
  FT_Glyph_Get_CBox(glyph.get(), FT_GLYPH_BBOX_PIXELS, &box);
  if (box.xMax <= box.xMin || box.yMax <= box.yMin) return {};
  return {static_cast<float>(box.xMin), static_cast<float>(box.yMin), static_cast<float>(box.xMax - box.xMin),
          static_cast<float>(box.yMax - box.yMin)};
}

std::vector<std::uint8_t> FontFile::Draw(unsigned number, int size, float outline) const {
  Rect box = Box(number, size, outline);
  int width = static_cast<int>(box.width), height = static_cast<int>(box.height);
  std::vector<std::uint8_t> pixels(static_cast<std::size_t>(width) * height);
  // Released from its owner, because FT_Glyph_To_Bitmap replaces the glyph and frees the old one.
  // If it fails, the old glyph stays, so FT_Done_Glyph below is right in both cases.
  FT_Glyph glyph = Load(number, size, outline).release();
  if (!glyph) return pixels;
  if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true)) {
    auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
    // FreeType's y axis points up, but rows count down from the top edge: with box.y -3, height 12
    // and drawn->top 8, the bitmap starts in row 1.
    int left = drawn->left - static_cast<int>(box.x), top = static_cast<int>(box.y) + height - drawn->top;
    const FT_Bitmap& bitmap = drawn->bitmap;
    for (int y = 0; y < static_cast<int>(bitmap.rows); y++) {
      for (int x = 0; x < static_cast<int>(bitmap.width); x++) {
        if (x + left < 0 || x + left >= width || y + top < 0 || y + top >= height) continue;
        pixels[static_cast<std::size_t>(y + top) * width + x + left] = bitmap.buffer[y * bitmap.pitch + x];
      }
    }
  }
  FT_Done_Glyph(glyph);
  return pixels;
}

}  // namespace engine
