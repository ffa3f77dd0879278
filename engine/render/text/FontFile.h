#pragma once

#include "engine/math/Bounds.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct FT_FaceRec_;
struct FT_GlyphRec_;
struct hb_font_t;

namespace engine {

// One file of letters: FreeType draws them, HarfBuzz sets them side by side.
class FontFile {
 public:
  // Weight: by which part of its size a letter is made bolder, to go with a bolder typeface.
  // Throws std::runtime_error when the bytes are no font.
  explicit FontFile(std::string bytes, float weight = 0);
  ~FontFile();
  FontFile(const FontFile&) = delete;

  bool Has(char32_t character) const;
  float Ascent(int size) const;
  float LineHeight(int size) const;

  // A letter's picture in its place, for size 1: the distance to the pen, and how far the pen goes on.
  struct Set {
    unsigned glyph = 0;
    std::size_t character = 0;  // the first of those that it shows
    Vector2 offset;
    float advance = 0;
  };
  // The characters from `first` to `end`, which the text around them may change. From left to right.
  void Shape(std::u32string_view text, std::size_t first, std::size_t end, std::vector<Set>& letters) const;

  // Whole pixels, from the pen on the base line.
  Rect Box(unsigned glyph, int size, float outline) const;
  // A byte a pixel, as large as the box, from the top row down.
  std::vector<std::uint8_t> Draw(unsigned glyph, int size, float outline) const;

 private:
  void ShapeScript(std::uint32_t script, std::u32string_view text, std::size_t first, std::size_t end,
                   std::vector<Set>& letters) const;

  struct GlyphDeleter {
    void operator()(FT_GlyphRec_* glyph) const;
  };
  std::unique_ptr<FT_GlyphRec_, GlyphDeleter> Load(unsigned glyph, int size, float outline) const;

  std::string bytes_;
  float weight_;
  FT_FaceRec_* face_ = nullptr;
  hb_font_t* setter_ = nullptr;
};

}  // namespace engine
