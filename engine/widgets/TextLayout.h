#pragma once

#include "engine/render/text/Font.h"
#include "engine/widgets/Markup.h"

#include <cstddef>
#include <memory>
#include <vector>

namespace engine {

// A text in lines. Everything is in pixels; y is 0 at the top of the first line and goes up, so the text lies below it.
class TextLayout {
 public:
  enum class Alignment { Automatic, Left, Center, Right };
  struct Rules {
    std::shared_ptr<Font> font;
    int size = 20;
    float letterSpacing = 0, lineSpacing = 0;
    float width = 0;   // longer lines go on in the next one; 0 for no limit
    int maxLines = 0;  // what comes after them is left out; 0 for no limit
  };
  struct Letter {
    Font::Glyph glyph{};
    std::size_t character = 0;  // its place in the text
    float x = 0;                // from the start of its line
    float advance = 0;
    // Of its picture, from the start of the line on the base line.
    Vector2 origin;
    Rect box;
  };
  struct Line {
    std::size_t first = 0, last = 0;  // its letters, without the last
    std::size_t end = 0;              // the character after it
    float width = 0;
    float baseLine = 0;
  };

  void Make(const Markup::Text& text, const Rules& rules);

  const std::vector<Letter>& Letters() const { return letters_; }
  const std::vector<Line>& Lines() const { return lines_; }
  float Width() const { return width_; }
  float Height() const { return height_; }
  float LineHeight() const { return lineHeight_; }
  // The whole text is there: no line was left out.
  bool IsWhole() const { return isWhole_; }
  // No single word was too long for its line.
  bool HasWholeWords() const { return hasWholeWords_; }

 private:
  void AddParagraph(const Markup::Text& text, std::size_t first, std::size_t end, const Rules& rules);
  // The letters from `first` to `last` of the paragraph that begins at that place in the text, up to the character
  // `end`.
  void AddLine(const std::vector<Font::Letter>& letters, std::size_t first, std::size_t last, std::size_t paragraph,
               std::size_t end, const Rules& rules);

  std::vector<Letter> letters_;
  std::vector<Line> lines_;
  float width_ = 0, height_ = 0, lineHeight_ = 0;
  bool isWhole_ = true, hasWholeWords_ = true;
};

}  // namespace engine
