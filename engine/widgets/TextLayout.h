#pragma once

#include "engine/render/text/Font.h"
#include "engine/widgets/Markup.h"

#include <cstddef>
#include <memory>
#include <vector>

namespace engine {

// Divides a text into lines. All measures are in pixels. y is 0 at the top of the first line and goes up, so the text
// has negative y.
class TextLayout {
 public:
  enum class Alignment { Automatic, Left, Center, Right };
  struct Rules {
    std::shared_ptr<Font> font;
    int size = 20;
    float letterSpacing = 0, lineSpacing = 0;
    float width = 0;   // the longest a line can be; 0 for no limit
    int maxLines = 0;  // further lines are left out; 0 for no limit
  };
  struct Letter {
    Font::Glyph glyph{};
    std::size_t character = 0;  // its position in the text
    float x = 0;                // distance from the start of the line
    float advance = 0;
    // The origin and the box of the letter's picture, measured from the start of the line on its base line.
    Vector2 origin;
    Rect box;
  };
  struct Line {
    std::size_t first = 0, last = 0;  // its letters, from `first` up to but without `last`
    std::size_t end = 0;              // position in the text of the first character after the line
    float width = 0;
    float baseLine = 0;
  };

  void Make(const Markup::Text& text, const Rules& rules);

  const std::vector<Letter>& Letters() const { return letters_; }
  const std::vector<Line>& Lines() const { return lines_; }
  float Width() const { return width_; }
  float Height() const { return height_; }
  float LineHeight() const { return lineHeight_; }
  // Returns false if lines were left out.
  bool IsWhole() const { return isWhole_; }
  // Returns false if a single word was too long for its line.
  bool HasWholeWords() const { return hasWholeWords_; }

 private:
  void AddParagraph(const Markup::Text& text, std::size_t first, std::size_t end, const Rules& rules);
  // Adds a line with the letters from `first` up to but without `last`. `paragraph` is the position in the text at
  // which their paragraph begins, and `end` the one at which the line ends.
  void AddLine(const std::vector<Font::Letter>& letters, std::size_t first, std::size_t last, std::size_t paragraph,
               std::size_t end, const Rules& rules);

  std::vector<Letter> letters_;
  std::vector<Line> lines_;
  float width_ = 0, height_ = 0, lineHeight_ = 0;
  bool isWhole_ = true, hasWholeWords_ = true;
};

}  // namespace engine
