#pragma once

#include "engine/widgets/TextLayout.h"
#include "engine/widgets/Widget.h"

#include <cstddef>
#include <memory>
#include <string>

namespace engine {

// What a label writes, and how.
struct LabelLook : NoticedFields {
  using NoticedFields::NoticedFields;
  using Alignment = TextLayout::Alignment;
  enum class Overflow {
    Shrink,        // a text that is too long is written smaller, until it fits into the widget
    Clamp,         // what does not fit is left out
    Resize,        // the widget is as large as its text
    ResizeHeight,  // lines are as long as the widget, which is as high as they need
  };
  // Outline8 is the older name for an outline; both go all around.
  enum class Effect { Nothing, Shadow, Outline, Outline8 };

  Noticed<std::string> text{owner};
  // Nothing for the typeface of the interface.
  Noticed<std::shared_ptr<engine::Font>> font{owner};
  Noticed<int> fontSize{owner, 24};
  Noticed<Overflow> overflow{owner, Overflow::Shrink};
  // Automatic goes by the side on which the pivot is. So does the height at which the text stands in its widget.
  Noticed<Alignment> alignment{owner, Alignment::Automatic};
  Noticed<float> letterSpacing{owner}, lineSpacing{owner};
  Noticed<int> maxLines{owner};  // 0 for as many as there is room for
  Noticed<Effect> effect{owner, Effect::Nothing};
  Noticed<Color> effectColor{owner, Color::Black()};
  Noticed<Vector2> effectDistance{owner, {1, 1}};
  // From the top to the bottom of each line, multiplied with the colour.
  Noticed<bool> hasGradient{owner};
  Noticed<Color> gradientTop{owner}, gradientBottom{owner, {0.7f, 0.7f, 0.7f, 1}};
  // Whether "[FF9900]" opens a colour and "[-]" closes it (Markup.h).
  Noticed<bool> hasMarkup{owner, true};

  bool operator==(const LabelLook&) const = default;
};

// A text of the interface. It is drawn as sharp as the screen can, whatever its size.
class Label final : public Widget, public LabelLook {
 public:
  Label() : LabelLook(this) {}

  // So many characters are seen, from the first; -1 for all. The rest keeps its place.
  Noticed<int> visibleCharacters{this, -1};

  Vector2 Size() const override;
  // Of the letters themselves.
  Vector2 PrintedSize() const;
  int LineCount() const;
  // How large it is written, after shrinking.
  float PrintedFontSize() const;
  // Without what stands between brackets.
  std::size_t CharacterCount() const;
  char32_t CharacterAt(std::size_t place) const;
  void FitToContent() override;

  // The address under a point of the world (InterfaceInput tells where the last touch was). Empty when there is none.
  std::string LinkAt(const Vector3& world) const;
  // The place between characters that is nearest to a point of the world, and where such a place is: the lower end of a
  // caret, in the object's space.
  std::size_t CaretAt(const Vector3& world) const;
  Vector2 CaretPlace(std::size_t character) const;
  float LineHeight() const;
  // A filled rectangle in the texture that the letters come from, for carets and lines under words.
  static void AddBlock(Corners& corners, const Rect& area, const engine::Color& color, engine::Font& font);

  template <class Declaration>
  static void Declare(Declaration& type);

 protected:
  void Fill(Corners& corners) override;
  const std::shared_ptr<engine::Texture>& Picture() const override;
  bool IsSharp() const override { return true; }

 private:
  const std::shared_ptr<engine::Font>& UsedFont() const;
  float PixelsPerPoint() const;
  // Lays the text out when something has changed since the last time.
  const TextLayout& Layout() const;
  void MakeLayout() const;
  bool Fits(const TextLayout::Rules& rules, Vector2 room) const;
  // Of a line's start on its base line, in the object's space.
  Vector2 LineStart(const TextLayout::Line& line) const;
  const Markup::Style& StyleOf(const TextLayout::Letter& letter) const;
  // The letters once: in their own colours, or all in another one, with or without a ring around them.
  void AddLetters(Corners& corners, Vector2 shift, float outline, const engine::Color* allColor) const;
  void AddLinesUnderWords(Corners& corners) const;
  // Nothing when the point lies on no line.
  const TextLayout::Line* LineAt(Vector2 point) const;

  // As of the last time that the text was laid out, in pixels.
  struct Laid {
    LabelLook look;
    Vector2 size;
    float pixelsPerPoint = 0;
    Markup::Text text;
    TextLayout layout;
    int fontSize = 0;
    bool isMade = false;
  };
  mutable Laid laid_;
};

}  // namespace engine
