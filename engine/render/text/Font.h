#pragma once

#include "engine/math/Bounds.h"
#include "engine/render/interface/Shelves.h"
#include "engine/scene/Asset.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class FontFile;
class Texture;

// Letters in every language of the game, as characters (engine/platform/formats/Unicode.h decodes texts). A letter that the
// typeface lacks comes from the next one that has it. Measuring needs no picture; the picture of a letter is made when
// it is first drawn. Sizes are in pixels of the screen, lengths too; y goes up.
class Font final : public Asset {
 public:
  struct Style {
    int size = 20;
    float outline = 0;  // as a ring of so many pixels, to stand behind the letter in another colour
    auto operator<=>(const Style&) const = default;
  };
  // A letter of a line. The box is that of its picture, from the start of the line on the base line.
  struct Letter {
    char32_t glyph = 0;  // what to ask Picture for; marks of Thai have several forms
    float x = 0;         // where the pen stands before it
    float advance = 0;   // how far it goes on
    Rect box;            // empty for a blank
  };

  // The typeface of the interface.
  static std::shared_ptr<Font> Default();
  // From the bytes of a font file. Throws std::runtime_error when they are none.
  static std::shared_ptr<Font> Read(std::string bytes);
  ~Font() override;

  float LineHeight(int size) const;
  float Ascent(int size) const;  // from the base line to the top of the line

  float Advance(char32_t character, int size) const;
  // To be added between two letters of a line.
  float Kerning(char32_t left, char32_t right, int size) const;
  // Where each letter of a line stands, with the marks above and below letters that Thai has. One entry a character.
  std::vector<Letter> Line(std::u32string_view text, const Style& style) const;
  float Width(std::u32string_view text, int size) const;

  // The part of the atlas that shows the letter, in texture coordinates. When the atlas is full it starts anew: then
  // the version changes, and every text asks again.
  Rect Picture(char32_t character, const Style& style);
  const std::shared_ptr<Texture>& Atlas() const { return atlas_; }
  // The same for all fonts.
  static std::uint32_t AtlasVersion();

 private:
  struct Glyph {
    const FontFile* file = nullptr;
    unsigned number = 0;  // in the file
    float advance = 0;
    Rect box;
    bool isDrawn = false;
    Rect picture;
  };
  explicit Font(std::vector<std::shared_ptr<FontFile>> files);
  Glyph& GlyphOf(char32_t character, const Style& style) const;

  std::vector<std::shared_ptr<FontFile>> files_;  // the typeface, and those that stand in for it
  mutable std::map<std::pair<Style, char32_t>, Glyph> glyphs_;
  std::shared_ptr<Texture> atlas_;
  Shelves shelves_;
};

// Before which characters a line that is too long may end: after blanks, between signs of Chinese and Japanese save
// before closing marks and after opening ones, and between the words of Thai, which has no blanks.
std::vector<bool> FindBreaks(std::u32string_view text);

}  // namespace engine
