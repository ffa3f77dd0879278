#pragma once

#include "engine/math/Bounds.h"
#include "engine/render/interface/Shelves.h"
#include "engine/scene/Asset.h"

#include <cstddef>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

namespace engine {

class FontFile;
class Texture;

// Letters in every language of the game, as characters (engine/platform/formats/Unicode.h decodes texts). A letter that
// the typeface lacks comes from the next one that has it. Measuring needs no picture; the picture of a letter is made
// when it is first drawn. Sizes are in pixels of the screen, lengths too; y goes up.
class Font final : public Asset {
 public:
  struct Style {
    int size = 20;
    float outline = 0;  // as a ring of so many pixels, to stand behind the letter in another colour
    auto operator<=>(const Style&) const = default;
  };
  // What to ask Picture for: a letter's picture in one of the files.
  enum class Glyph : std::uint32_t {};
  struct Letter {
    Glyph glyph{};
    std::size_t character = 0;  // in the line. Marks go with the letter on which they stand
    float x = 0;                // where the pen stands before it
    float advance = 0;          // how far it goes on
    Vector2 origin;             // from the start of the line on the base line, as the box
    Rect box;                   // of its picture; empty for a blank
  };

  // The typeface of the interface.
  static std::shared_ptr<Font> Default();
  // From the bytes of a font file. Throws std::runtime_error when they are none.
  static std::shared_ptr<Font> Read(std::string bytes);
  ~Font() override;

  float LineHeight(int size) const;
  float Ascent(int size) const;  // from the base line to the top of the line

  // Where each letter of a line stands: closer together where their shapes allow it, and marks above and below others.
  std::vector<Letter> Line(std::u32string_view text, const Style& style) const;
  float Width(std::u32string_view text, int size) const;

  // Of a character that stands alone.
  Glyph Find(char32_t character) const;
  // Of its picture, from its origin.
  Rect Box(Glyph glyph, const Style& style) const;
  // The part of the atlas that shows the letter, in texture coordinates. When the atlas is full it starts anew: then
  // the version changes, and every text asks again.
  Rect Picture(Glyph glyph, const Style& style);
  const std::shared_ptr<Texture>& Atlas() const { return atlas_; }
  // The same for all fonts.
  static std::uint32_t AtlasVersion();

 private:
  // Finds a text without copying it.
  struct TextHash {
    using is_transparent = void;
    std::size_t operator()(std::u32string_view text) const { return std::hash<std::u32string_view>()(text); }
  };
  // A letter in its place, for size 1.
  struct SetLetter {
    Glyph glyph{};
    std::size_t character = 0;
    Vector2 offset;  // from the pen
    float advance = 0;
  };
  struct Drawn {
    Rect box;
    bool isInAtlas = false;
    Rect picture;
  };
  explicit Font(std::vector<std::shared_ptr<FontFile>> files);
  // The same for all sizes, and kept.
  const std::vector<SetLetter>& Shape(std::u32string_view text) const;
  // The first file that has the letter and its marks, which end there.
  std::size_t FileFor(std::u32string_view text, std::size_t first, std::size_t end) const;
  Drawn& DrawnAs(Glyph glyph, const Style& style) const;

  std::vector<std::shared_ptr<FontFile>> files_;  // the typeface, and those that stand in for it
  mutable std::unordered_map<std::u32string, std::vector<SetLetter>, TextHash, std::equal_to<>> shaped_;
  mutable std::map<std::pair<Style, Glyph>, Drawn> drawn_;
  std::shared_ptr<Texture> atlas_;
  Shelves shelves_;
};

// Before which characters a line that is too long may end: after blanks, between signs of Chinese and Japanese save
// before closing marks and after opening ones, and between the words of Thai, which has no blanks.
std::vector<bool> FindBreaks(std::u32string_view text);

}  // namespace engine
