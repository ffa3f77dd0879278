#pragma once

#include "engine/math/Bounds.h"
#include "engine/render/interface/ShelfPacker.h"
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

// Measures and draws text in every language of the game. Texts are given as decoded characters (see
// engine/platform/formats/Unicode.h). A letter that the typeface lacks comes from the next font that has it. The
// picture of a letter is only made when it is first drawn. Sizes and lengths are in screen pixels; y goes up.
class Font final : public Asset {
 public:
  struct Style {
    int size = 20;
    float outline = 0;  // pixels by which the letter is thickened all around, for outlines and bold text
    auto operator<=>(const Style&) const = default;
  };
  // Identifies a letter's picture in one of the font files; see Picture.
  enum class Glyph : std::uint32_t {};
  struct Letter {
    Glyph glyph{};
    std::size_t character = 0;  // index in the line; a mark has the index of its letter
    float x = 0;                // position of the pen before this letter
    float advance = 0;          // how far the pen moves on
    Vector2 origin;             // the letter's position, from the start of the base line
    Rect box;                   // the box of its picture, measured like `origin`; empty for a blank
  };

  // Returns the standard font of the interface.
  static std::shared_ptr<Font> Default();
  // Reads a font file. Throws std::runtime_error if the bytes are no font.
  static std::shared_ptr<Font> Read(std::string bytes);
  ~Font() override;

  float LineHeight(int size) const;
  float Ascent(int size) const;  // from the base line to the top of the line

  // Returns the place of each letter in a line. Letters stand closer together where their shapes allow it, and marks
  // stand above and below letters.
  std::vector<Letter> Line(std::u32string_view text, const Style& style) const;
  float Width(std::u32string_view text, int size) const;

  // Returns the glyph of a character that stands alone.
  Glyph Find(char32_t character) const;
  // Returns the box of the letter's picture, measured from the letter's origin.
  Rect Box(Glyph glyph, const Style& style) const;
  // Returns the letter's place in the atlas, in texture coordinates. When the atlas is full, it starts anew:
  // AtlasVersion changes, and every text must call Picture again.
  Rect Picture(Glyph glyph, const Style& style);
  const std::shared_ptr<Texture>& Atlas() const { return atlas_; }
  // Changes when the atlas of any font starts anew.
  static std::uint32_t AtlasVersion();

 private:
  // Lets maps find a text without copying it.
  struct TextHash {
    using is_transparent = void;
    std::size_t operator()(std::u32string_view text) const { return std::hash<std::u32string_view>()(text); }
  };
  // A letter and its place in a line, for size 1.
  struct SetLetter {
    Glyph glyph{};
    std::size_t character = 0;
    Vector2 offset;  // distance from the pen
    float advance = 0;
  };
  struct Drawn {
    Rect box;
    bool isInAtlas = false;
    Rect picture;
  };
  explicit Font(std::vector<std::shared_ptr<FontFile>> files);
  // Returns the letters of a text. The result is the same for all sizes and is kept for the next call.
  const std::vector<SetLetter>& Shape(std::u32string_view text) const;
  // Returns the index of the font file for a letter and its marks, which are the characters from `first` to `end`: the
  // first file that has them all, if there is one.
  std::size_t FileFor(std::u32string_view text, std::size_t first, std::size_t end) const;
  Drawn& DrawnAs(Glyph glyph, const Style& style) const;
  void StartAtlasAnew();

  std::vector<std::shared_ptr<FontFile>> files_;  // the typeface, then the fonts for letters that it lacks
  mutable std::unordered_map<std::u32string, std::vector<SetLetter>, TextHash, std::equal_to<>> shaped_;
  mutable std::map<std::pair<Style, Glyph>, Drawn> drawn_;
  std::shared_ptr<Texture> atlas_;
  std::vector<std::shared_ptr<Texture>> outgrown_;  // smaller atlases, from which the present frame may still draw
  ShelfPacker shelves_;
  std::int64_t fullInFrame_ = -1;  // the latest frame in which the atlas was full
};

// Returns for each character whether a line that is too long may be broken before it: after blanks and hyphens, beside
// Chinese and Japanese characters (but not before closing or after opening marks), and between the words of Thai, which
// has no blanks.
std::vector<bool> FindBreaks(std::u32string_view text);

}  // namespace engine
