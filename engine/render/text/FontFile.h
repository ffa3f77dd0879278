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

// One font file. FreeType draws its letters, HarfBuzz places them side by side.
class FontFile {
 public:
  // `weight` makes the letters bolder by this part of their size, to match a bolder typeface. Throws std::runtime_error
  // if the bytes are no font.
  explicit FontFile(std::string bytes, float weight = 0);
  ~FontFile();
  FontFile(const FontFile&) = delete;

  bool Has(char32_t character) const;
  float Ascent(int size) const;
  float LineHeight(int size) const;

  // A letter and its place, for size 1: `offset` from the pen, and `advance`, by which the pen moves on.
  struct Set {
    unsigned glyph = 0;
    std::size_t character = 0;  // the first character that the glyph shows
    Vector2 offset;
    float advance = 0;
  };
  // Appends the letters for the characters from `first` to `end`, from left to right. The text around these characters
  // can change their shapes.
  void Shape(std::u32string_view text, std::size_t first, std::size_t end, std::vector<Set>& letters) const;

  // Returns the box of a letter's picture in whole pixels, measured from the pen on the base line.
  Rect Box(unsigned glyph, int size, float outline) const;
  // Returns the letter's picture, which is as large as its box: one byte for each pixel, from the top row down.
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
