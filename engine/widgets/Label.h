#pragma once

#include "engine/scene/EnumTable.h"
#include "engine/widgets/TextLayout.h"
#include "engine/widgets/Widget.h"

#include <cstddef>
#include <memory>
#include <string>

namespace engine {

// The text of a label, and how it is written.
struct LabelLook : PropertyGroup {
  using PropertyGroup::PropertyGroup;
  using Alignment = TextLayout::Alignment;
  enum class Overflow {
    Shrink,        // a text that is too long is written smaller, until it fits into the widget
    Clamp,         // text that does not fit is left out
    Resize,        // the widget is as large as its text
    ResizeHeight,  // lines are as long as the widget is wide, and the widget is as high as its lines
  };
  // Outline8 is the older name for Outline; both look the same.
  enum class Effect { Nothing, Shadow, Outline, Outline8 };

  Property<std::string> text{owner};
  // nullptr for the standard font of the interface.
  Property<std::shared_ptr<engine::Font>> font{owner};
  Property<int> fontSize{owner, 24};
  Property<Overflow> overflow{owner, Overflow::Shrink};
  // Automatic aligns the text to the side on which the pivot is. Whether the text is at the top, in the middle or at
  // the bottom of the widget always depends on the pivot.
  Property<Alignment> alignment{owner, Alignment::Automatic};
  Property<float> letterSpacing{owner}, lineSpacing{owner};
  Property<int> maxLines{owner};  // 0 for as many as fit
  Property<Effect> effect{owner, Effect::Nothing};
  Property<Color> effectColor{owner, Color::Black()};
  Property<Vector2> effectDistance{owner, {1, 1}};
  // Colours each letter from gradientTop at its top to gradientBottom at its bottom, multiplied with the label's
  // colour.
  Property<bool> hasGradient{owner};
  Property<Color> gradientTop{owner}, gradientBottom{owner, {0.7f, 0.7f, 0.7f, 1}};
  // Whether the text has markup, such as "[FF9900]" for the start of a colour and "[-]" for its end (see Markup.h).
  Property<bool> hasMarkup{owner, true};

  bool operator==(const LabelLook&) const = default;
};

ENUM_NAMES(LabelLook::Effect, Nothing, Shadow, Outline, Outline8)

// A text of the interface. It is drawn as sharp as the screen allows, whatever its size.
class Label final : public Widget, public LabelLook {
 public:
  Label() : LabelLook(this) {}

  // How many characters are shown, counted from the first; -1 for all. The hidden ones keep their places.
  Property<int> visibleCharacters{this, -1};

  Vector2 Size() const override;
  // Returns the size of the written text in points.
  Vector2 PrintedSize() const;
  int LineCount() const;
  // Returns the size of the font in points, after shrinking.
  float PrintedFontSize() const;
  // Returns the number of characters without the markup.
  std::size_t CharacterCount() const;
  char32_t CharacterAt(std::size_t place) const;
  void FitToContent() override;

  // Returns the address of the link at a point in the world, or an empty string. For the last touch, that point is
  // InterfaceInput::LastHitPoint().
  std::string LinkAt(const Vector3& world) const;
  // CaretAt() returns the position between characters that is nearest to a point in the world. CaretPlace() returns the
  // lower end of a caret at such a position, in the object's space.
  std::size_t CaretAt(const Vector3& world) const;
  Vector2 CaretPlace(std::size_t character) const;
  float LineHeight() const;
  // Adds a filled rectangle, for carets and lines under words. It is drawn from the same texture as the letters.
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
  // Returns the layout of the text, which is made anew if something has changed since the last call.
  const TextLayout& Layout() const;
  void MakeLayout() const;
  bool Fits(const TextLayout::Rules& rules, Vector2 room) const;
  // Returns the start of the line on its base line, in the object's space.
  Vector2 LineStart(const TextLayout::Line& line) const;
  const Markup::Style& StyleOf(const TextLayout::Letter& letter) const;
  // Adds all letters once, moved by `shift`. `outline` is the width of a ring around them. With `allColor`, all letters
  // get that colour instead of their own.
  void AddLetters(Corners& corners, Vector2 shift, float outline, const engine::Color* allColor) const;
  void AddLinesUnderWords(Corners& corners) const;
  // Returns nullptr if the point lies on no line.
  const TextLayout::Line* LineAt(Vector2 point) const;

  // The latest layout, and the values from which it was made.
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
