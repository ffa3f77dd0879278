#pragma once

#include "engine/math/Bounds.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

struct FT_FaceRec_;
struct FT_GlyphRec_;

namespace engine {

// One file of letters, as FreeType reads it.
class FontFile {
 public:
  // Weight: by which part of its size a letter is made bolder, to go with a bolder typeface.
  // Throws std::runtime_error when the bytes are no font.
  explicit FontFile(std::string bytes, float weight = 0);
  ~FontFile();
  FontFile(const FontFile&) = delete;

  unsigned Find(char32_t character) const;  // 0 when it is not there
  float Ascent(int size) const;
  float LineHeight(int size) const;
  float Kerning(unsigned left, unsigned right, int size) const;

  struct Measures {
    float advance = 0;
    Rect box;  // whole pixels, from the pen on the base line
  };
  Measures Measure(unsigned glyph, int size, float outline) const;
  // A byte a pixel, as large as the box, from the top row down.
  std::vector<std::uint8_t> Draw(unsigned glyph, int size, float outline) const;

 private:
  struct GlyphDeleter {
    void operator()(FT_GlyphRec_* glyph) const;
  };
  std::unique_ptr<FT_GlyphRec_, GlyphDeleter> Load(unsigned glyph, int size, float outline) const;

  std::string bytes_;
  float weight_;
  FT_FaceRec_* face_ = nullptr;
};

}  // namespace engine
