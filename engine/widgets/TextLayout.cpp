/*
 * Breaks a text into lines that fit a width and places the letters of each line. Make() splits the
 * text at line feeds, AddParagraph() looks for the places to break, and AddLine() stores the
 * result. They share letters_ and lines_, and a line refers to its letters by index. Once
 * AddLine() refuses a line, isWhole_ ends the loops of both callers.
 */
#include "engine/widgets/TextLayout.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

bool IsBlank(char32_t character) { return character == ' ' || character == U'\u3000' || character == '\t'; }

}  // namespace

void TextLayout::Make(const Markup::Text& text, const Rules& rules) {
  letters_.clear();
  lines_.clear();
  width_ = height_ = 0;
  isWhole_ = hasWholeWords_ = true;
  lineHeight_ = std::ceil(rules.font->LineHeight(rules.size));
  const std::u32string& characters = text.characters;
  // `<=` gives a text that ends with a line feed an empty last line. An empty text also gets one
  // line, but its height stays 0.
  for (std::size_t first = 0; first <= characters.size() && isWhole_;) {
    std::size_t end = std::min(characters.find(U'\n', first), characters.size());
    AddParagraph(text, first, end, rules);
    first = end + 1;
  }
  if (characters.empty()) return;
  float step = lineHeight_ + rules.lineSpacing;
  // Three lines of height 20 with a spacing of 4 are 20 + 24 * 2 = 68 high.
  height_ = lineHeight_ + step * static_cast<float>(lines_.size() - 1);
}

void TextLayout::AddParagraph(const Markup::Text& text, std::size_t first, std::size_t end, const Rules& rules) {
  auto paragraph = std::u32string_view(text.characters).substr(first, end - first);
  std::vector<Font::Letter> letters = rules.font->Line(paragraph, {rules.size});
  float spacing = 0;
  for (std::size_t i = 0; i < letters.size(); i++) {
    // Letters that belong to the same character, such as a mark on its base, are not moved apart.
    // With a spacing of 2 the third character moves by 4.
    if (i > 0 && letters[i].character != letters[i - 1].character) spacing += rules.letterSpacing;
    for (float* x : {&letters[i].x, &letters[i].origin.x, &letters[i].box.x}) *x += spacing;
  }
  auto width = [&](std::size_t from, std::size_t to) { return letters[to].x + letters[to].advance - letters[from].x; };
  bool isOneLine = letters.empty() || rules.width <= 0 || width(0, letters.size() - 1) <= rules.width;
  if (isOneLine) return AddLine(letters, 0, letters.size(), first, end, rules);

  std::vector<bool> breaks = FindBreaks(paragraph);
  auto isWithMark = [&](std::size_t i) { return letters[i].character == letters[i - 1].character; };
  for (std::size_t start = 0; start < letters.size() && isWhole_;) {
    // Finds the first letter that does not fit. Blanks at the end of a line need no room.
    std::size_t next = start;
    while (next < letters.size() && (IsBlank(paragraph[letters[next].character]) || width(start, next) <= rules.width))
      next++;
    std::size_t lineEnd = next;
    // Goes back to the last letter before which a break is allowed, without parting a mark from
    // its character.
    if (next < letters.size()) {
      while (lineEnd > start && (!breaks[letters[lineEnd].character] || isWithMark(lineEnd))) lineEnd--;
      // No break was found, so the word itself is cut. At least one letter is taken even if it is
      // too wide, or the loop would never end.
      if (lineEnd == start) {
        hasWholeWords_ = false;
        lineEnd = std::max(next, start + 1);
        while (lineEnd < letters.size() && isWithMark(lineEnd)) lineEnd++;
      }
    }
    AddLine(letters, start, lineEnd, first, lineEnd < letters.size() ? first + letters[lineEnd].character : end, rules);
    start = lineEnd;
  }
}

void TextLayout::AddLine(const std::vector<Font::Letter>& letters, std::size_t first, std::size_t last,
                         std::size_t paragraph, std::size_t end, const Rules& rules) {
  if (rules.maxLines > 0 && static_cast<int>(lines_.size()) == rules.maxLines) {
    isWhole_ = false;
    return;
  }
  Line line;
  line.first = letters_.size();
  line.end = end;
  // Letters are measured from the start of the paragraph, so each line takes off the place of its
  // first letter. An empty paragraph has no such letter.
  float from = first < letters.size() ? letters[first].x : 0;
  for (std::size_t i = first; i < last; i++) {
    const Font::Letter& letter = letters[i];
    Vector2 origin{letter.origin.x - from, letter.origin.y};
    Rect box{letter.box.x - from, letter.box.y, letter.box.width, letter.box.height};
    letters_.push_back({letter.glyph, paragraph + letter.character, letter.x - from, letter.advance, origin, box});
    // Blanks at the end do not count, because they would shift a centred line to the left.
    if (box.width > 0) line.width = letter.x - from + letter.advance;
  }
  line.last = letters_.size();
  float step = lineHeight_ + rules.lineSpacing;
  // With an ascent of 16 and a step of 24, the third line has its base line at -16 - 48 = -64.
  line.baseLine = -std::round(rules.font->Ascent(rules.size)) - step * static_cast<float>(lines_.size());
  width_ = std::max(width_, line.width);
  lines_.push_back(line);
}

}  // namespace engine
