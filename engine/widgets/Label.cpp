/*
 * Lays out a text and adds the corners of the rectangles that draw it. Layout() keeps its result
 * in laid_ and makes it anew when the look, the given size or the pixels of a point differ from
 * those it was made for. MakeLayout() works in pixels, while sizes and places are handed out in
 * points. LineStart(), StyleOf(), AddLetters() and AddLinesUnderWords() read laid_ directly, so
 * Layout() has to run before them. CaretAt() turns a point into a place in the text, and
 * CaretPlace() does the reverse.
 */
#include "engine/widgets/Label.h"

#include "engine/render/materials/Texture.h"
#include "engine/render/text/Font.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Panel.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr int kSmallest = 8;    // pixels; smaller text cannot be read
constexpr float kSlant = 0.2f;  // how far slanted letters lean to the right, as a part of their height
constexpr float kBold = 0.02f;  // how much thicker bold letters are, as a part of their size
// The picture of this letter has a solid middle, from which lines and blocks are drawn.
constexpr char32_t kSolid = U'.';
constexpr Font::Style kSolidStyle{48};

// Rounds to whole pixels, because an edge between two pixels is blurred.
float Snap(float points, float pixelsPerPoint) { return std::round(points * pixelsPerPoint) / pixelsPerPoint; }

}  // namespace

ENUM_NAMES(LabelLook::Overflow, Shrink, Clamp, Resize, ResizeHeight)
ENUM_NAMES(TextLayout::Alignment, Automatic, Left, Center, Right)

template <class Declaration>
void Label::Declare(Declaration& type) {
  type.Field("text", &LabelLook::text);
  type.Field("font", &LabelLook::font);
  type.Field("fontSize", &LabelLook::fontSize);
  type.Field("overflow", &LabelLook::overflow);
  type.Field("alignment", &LabelLook::alignment);
  type.Field("letterSpacing", &LabelLook::letterSpacing);
  type.Field("lineSpacing", &LabelLook::lineSpacing);
  type.Field("maxLines", &LabelLook::maxLines);
  type.Field("effect", &LabelLook::effect);
  type.Field("effectColor", &LabelLook::effectColor);
  type.Field("effectDistance", &LabelLook::effectDistance);
  type.Field("hasGradient", &LabelLook::hasGradient);
  type.Field("gradientTop", &LabelLook::gradientTop);
  type.Field("gradientBottom", &LabelLook::gradientBottom);
  type.Field("hasMarkup", &LabelLook::hasMarkup);
  type.Field("visibleCharacters", &Label::visibleCharacters);
}

static const Declares<Label, Widget> declaredLabel("Label", [](auto& type) { Label::Declare(type); });

const std::shared_ptr<engine::Font>& Label::UsedFont() const {
  static const auto& usual = *new auto(engine::Font::Default());
  return font ? font.Value() : usual;
}

const std::shared_ptr<engine::Texture>& Label::Picture() const { return UsedFont()->Atlas(); }

float Label::PixelsPerPoint() const {
  return GetPanel() ? GetPanel()->PixelsPerPoint() : InterfaceRoot::PixelsPerPoint(*object);
}

// Laying out.

const TextLayout& Label::Layout() const {
  float pixels = PixelsPerPoint();
  // Uses GivenSize() and not Size(), because Size() may itself ask for the layout, and the two
  // would call each other without end.
  if (!laid_.isMade || laid_.pixelsPerPoint != pixels || laid_.size != GivenSize() || laid_.look != *this) {
    laid_.pixelsPerPoint = pixels;
    laid_.size = GivenSize();
    laid_.look = *this;
    laid_.isMade = true;
    MakeLayout();
  }
  return laid_.layout;
}

void Label::MakeLayout() const {
  float pixels = laid_.pixelsPerPoint;
  laid_.text = hasMarkup ? Markup::Read(*text) : Markup::ReadPlain(*text);
  Vector2 room = laid_.size * pixels;
  TextLayout::Rules rules{.font = UsedFont(),
                          .size = std::max(static_cast<int>(std::lround(static_cast<float>(fontSize) * pixels)), 1),
                          .letterSpacing = letterSpacing * pixels,
                          .lineSpacing = std::round(lineSpacing * pixels),
                          .maxLines = std::max(*maxLines, 0)};
  // The layout gets a width only where lines may be broken to fit it. A single line, or a label
  // that resizes in both directions, runs on.
  if (overflow != Overflow::Resize && maxLines != 1) rules.width = room.x;
  auto make = [&](int size) {
    rules.size = size;
    laid_.layout.Make(laid_.text, rules);
  };
  make(rules.size);
  if (overflow == Overflow::Shrink && !Fits(rules, room)) {
    // Searches for the largest size at which the text fits.
    int low = std::min(kSmallest, rules.size), high = rules.size;
    // high is a size that does not fit; low is one that does, or the smallest allowed. If 40 is
    // wanted and 30 is the largest that fits, then 24 fits, 32 does not, 28 and 30 fit, 31 does
    // not, and low ends at 30.
    while (high - low > 1) {
      int middle = (low + high) / 2;
      make(middle);
      (Fits(rules, room) ? low : high) = middle;
    }
    // The last size tried may have been too large, so the chosen one is laid out again. The
    // smallest size is used even if the text does not fit.
    make(low);
  } else if (overflow == Overflow::Clamp && !Fits(rules, room)) {
    float step = laid_.layout.LineHeight() + rules.lineSpacing;
    // The first line needs only the font size, and each further one a whole step. With a size of
    // 20, a step of 24 and a room of 70, (70 + 24 - 20) / 24 gives 3 lines, which take 68 pixels.
    int lines = std::max(1, static_cast<int>((room.y + step - static_cast<float>(rules.size)) / std::max(step, 1.0f)));
    rules.maxLines = maxLines > 0 ? std::min(*maxLines, lines) : lines;
    make(rules.size);
  }
  laid_.fontSize = rules.size;
}

bool Label::Fits(const TextLayout::Rules& rules, Vector2 room) const {
  const TextLayout& layout = laid_.layout;
  // The height of the text may exceed the room by the empty space that the font has around its letters.
  float air = layout.LineHeight() - static_cast<float>(rules.size);
  // With a size of 20 and a line height of 24, the text may be 4 pixels higher than the room. The
  // further half pixel allows for rounding.
  if (layout.Height() - air > room.y + 0.5f || layout.Width() > room.x + 0.5f || !layout.HasWholeWords()) return false;
  // A text that has more lines of its own than maxLines counts as fitting, because smaller letters would not help.
  auto ownLines = std::ranges::count(laid_.text.characters, U'\n') + 1;
  // With maxLines 0, the second condition is always true, because a text has at least one line of
  // its own.
  return layout.IsWhole() || ownLines > rules.maxLines;
}

Vector2 Label::Size() const {
  if (overflow != Overflow::Resize && overflow != Overflow::ResizeHeight) return GivenSize();
  Vector2 printed = PrintedSize();
  return {overflow == Overflow::Resize ? std::ceil(printed.x) : GivenSize().x, std::ceil(printed.y)};
}

Vector2 Label::PrintedSize() const {
  const TextLayout& layout = Layout();  // first, because it sets pixelsPerPoint
  return Vector2{layout.Width(), layout.Height()} / laid_.pixelsPerPoint;
}
int Label::LineCount() const { return text->empty() ? 0 : static_cast<int>(Layout().Lines().size()); }
float Label::PrintedFontSize() const {
  Layout();
  return static_cast<float>(laid_.fontSize) / laid_.pixelsPerPoint;
}
std::size_t Label::CharacterCount() const {
  Layout();
  return laid_.text.characters.size();
}
char32_t Label::CharacterAt(std::size_t place) const {
  Layout();
  return laid_.text.characters.at(place);
}
float Label::LineHeight() const {
  float pixels = Layout().LineHeight();
  return pixels / laid_.pixelsPerPoint;
}

void Label::FitToContent() {
  Vector2 printed = PrintedSize();
  SetSize({std::ceil(printed.x), std::ceil(printed.y)});
}

// The places of the lines.

Vector2 Label::LineStart(const TextLayout::Line& line) const {
  float pixels = laid_.pixelsPerPoint;
  Rect area = Area();
  Vector2 side = PivotOffset(pivot);
  // Left, Center and Right become 0, 0.5 and 1, which relies on their order. Automatic follows the
  // pivot, and the pivot decides the height in either case.
  if (alignment != Alignment::Automatic) side.x = static_cast<float>(static_cast<int>(*alignment) - 1) / 2;
  float left = area.x + (area.width - line.width / pixels) * side.x;
  // An empty text still has one line, for the caret.
  float height = std::max(laid_.layout.Height(), laid_.layout.LineHeight()) / pixels;
  // y goes up: with side.y at 1 the text hangs from the top of the area, with 0 it stands on the
  // lower edge.
  float top = area.y + height + (area.height - height) * side.y;
  return {Snap(left, pixels), Snap(top, pixels) + line.baseLine / pixels};
}

const TextLayout::Line* Label::LineAt(Vector2 point) const {
  for (const TextLayout::Line& line : Layout().Lines()) {
    float ascent = std::round(UsedFont()->Ascent(laid_.fontSize)) / laid_.pixelsPerPoint;
    float top = LineStart(line).y + ascent;
    // The upper edge belongs to a line and the lower one does not, so a point where two lines
    // touch finds only the lower line.
    if (point.y <= top && point.y > top - LineHeight()) return &line;
  }
  return nullptr;
}

std::string Label::LinkAt(const Vector3& world) const {
  Vector2 point = object->PointToLocal(world).XY();
  const TextLayout::Line* line = LineAt(point);
  if (!line) return {};
  float x = (point.x - LineStart(*line).x) * laid_.pixelsPerPoint;
  for (std::size_t i = line->first; i < line->last; i++) {
    const TextLayout::Letter& letter = laid_.layout.Letters()[i];
    if (x >= letter.x && x < letter.x + letter.advance) return StyleOf(letter).link;
  }
  return {};
}

std::size_t Label::CaretAt(const Vector3& world) const {
  Vector2 point = object->PointToLocal(world).XY();
  auto& lines = Layout().Lines();
  const TextLayout::Line* line = LineAt(point);
  // A point above the text goes to the first line, and one below the text to the last.
  if (!line) line = lines.empty() || point.y > LineStart(lines.front()).y ? &lines.front() : &lines.back();
  float x = (point.x - LineStart(*line).x) * laid_.pixelsPerPoint;
  for (std::size_t i = line->first; i < line->last; i++) {
    const TextLayout::Letter& letter = laid_.layout.Letters()[i];
    // The left half of a letter puts the caret before it, the right half behind it. In a line of
    // two letters that are 10 pixels wide, x = 14 gives the place between them and x = 16 the end
    // of the line. Letters without an advance are passed over.
    if (letter.advance > 0 && x < letter.x + letter.advance / 2) return letter.character;
  }
  return line->end;
}

Vector2 Label::CaretPlace(std::size_t character) const {
  auto& lines = Layout().Lines();
  auto line = std::ranges::find_if(lines, [&](auto& one) { return character <= one.end; });
  if (line == lines.end()) line = lines.end() - 1;
  // This x, the right edge of the last letter or 0 in an empty line, stays if no letter of the
  // line stands at or after the place.
  float x = line->first < line->last
                ? laid_.layout.Letters()[line->last - 1].x + laid_.layout.Letters()[line->last - 1].advance
                : 0;
  for (std::size_t i = line->first; i < line->last; i++) {
    if (laid_.layout.Letters()[i].character < character) continue;
    x = laid_.layout.Letters()[i].x;
    break;
  }
  float ascent = std::round(UsedFont()->Ascent(laid_.fontSize));
  // The result is the lower end of the caret, so the part of the line height below the baseline is
  // taken off.
  float below = (laid_.layout.LineHeight() - ascent) / laid_.pixelsPerPoint;
  Vector2 start = LineStart(*line);
  return {start.x + x / laid_.pixelsPerPoint, start.y - below};
}

// Drawing.

const Markup::Style& Label::StyleOf(const TextLayout::Letter& letter) const {
  // The letter names its character, and the character has the number of a style, so that many
  // characters can share one.
  return laid_.text.allStyles[laid_.text.styles[letter.character]];
}

void Label::AddLetters(Corners& corners, Vector2 shift, float outline, const engine::Color* allColor) const {
  engine::Font& letters = *UsedFont();
  float points = 1 / laid_.pixelsPerPoint;
  // A negative number shows everything. Hidden letters are laid out too, so those already seen do
  // not move as the number grows.
  std::size_t seen = visibleCharacters < 0 ? laid_.text.characters.size() : static_cast<std::size_t>(visibleCharacters);
  for (const TextLayout::Line& line : laid_.layout.Lines()) {
    Vector2 start = LineStart(line) + shift;
    for (std::size_t i = line.first; i < line.last; i++) {
      const TextLayout::Letter& letter = laid_.layout.Letters()[i];
      if (letter.character >= seen || letter.box.width <= 0) continue;
      const Markup::Style& style = StyleOf(letter);
      float ring = outline;
      // At 50 pixels this adds 1 pixel; below 25 pixels, the minimum of half a pixel counts.
      if (style.isBold) ring += std::max(static_cast<float>(laid_.fontSize) * kBold, 0.5f);
      engine::Font::Style drawn{laid_.fontSize, ring};
      Rect box = letter.box;
      if (ring > 0) {
        // An outlined or bold letter has a larger picture.
        box = letters.Box(letter.glyph, drawn);
        box.x += letter.origin.x;
        box.y += letter.origin.y;
      }
      box.x = std::round(box.x);  // a letter between two pixels is blurred
      Rect picture = letters.Picture(letter.glyph, drawn);

      engine::Color top = color, bottom;
      if (allColor) {
        top = *allColor;
      } else if (style.hasColor) {
        // The label's own transparency counts for coloured letters too, so they fade together with
        // the others.
        top = style.color.WithAlpha(style.color.a * color->a);
      }
      bottom = top;
      // The gradient runs over the box of each letter, not over the whole label. An effect keeps
      // its single colour.
      if (hasGradient && !allColor) {
        top = top * gradientTop;
        bottom = bottom * gradientBottom;
      }
      Vector2 low = start + box.Min() * points, high = start + box.Max() * points;
      // The lean grows with the height above the baseline: an edge 10 pixels above it moves 2
      // pixels to the right, and one below it moves to the left.
      float leanLow = style.isSlanted ? box.y * points * kSlant : 0;
      float leanHigh = style.isSlanted ? (box.y + box.height) * points * kSlant : 0;
      std::uint32_t above = PackColor(top), below = PackColor(bottom);
      corners.insert(corners.end(), {{{low.x + leanLow, low.y}, picture.Min(), below, {}},
                                     {{low.x + leanHigh, high.y}, {picture.x, picture.y + picture.height}, above, {}},
                                     {{high.x + leanHigh, high.y}, picture.Max(), above, {}},
                                     {{high.x + leanLow, low.y}, {picture.x + picture.width, picture.y}, below, {}}});
    }
  }
}

void Label::AddBlock(Corners& corners, const Rect& area, const engine::Color& color, engine::Font& font) {
  // All four corners take the same point of the atlas, so the block has one plain colour. `font`
  // must be the font whose atlas the other corners use.
  Vector2 middle = font.Picture(font.Find(kSolid), kSolidStyle).Center();
  std::uint32_t packed = PackColor(color);
  auto [left, low] = area.Min();
  auto [right, high] = area.Max();
  corners.insert(corners.end(), {{{left, low}, middle, packed, {}},
                                 {{left, high}, middle, packed, {}},
                                 {{right, high}, middle, packed, {}},
                                 {{right, low}, middle, packed, {}}});
}

void Label::AddLinesUnderWords(Corners& corners) const {
  float points = 1 / laid_.pixelsPerPoint, size = static_cast<float>(laid_.fontSize);
  float thickness = std::max(std::round(size / 14), 1.0f) * points;
  for (const TextLayout::Line& line : laid_.layout.Lines()) {
    // Each letter gets its own block, as wide as its advance, so that the blocks of neighbours
    // join into one line.
    for (std::size_t i = line.first; i < line.last; i++) {
      const TextLayout::Letter& letter = laid_.layout.Letters()[i];
      const Markup::Style& style = StyleOf(letter);
      if (!style.isUnderlined && !style.isStruck) continue;
      if (visibleCharacters >= 0 && letter.character >= static_cast<std::size_t>(visibleCharacters)) continue;
      engine::Color own = style.hasColor ? style.color.WithAlpha(style.color.a * color->a) : color;
      Vector2 start = LineStart(line);
      float x = start.x + letter.x * points, width = letter.advance * points;
      // With a size of 28, the lines are 2 pixels thick. The upper edge of the one under the word
      // lies 3 pixels below the baseline, and the one through it starts 7 pixels above.
      float under = start.y - std::round(size / 9) * points - thickness,
            through = start.y + std::round(size / 4) * points;
      if (style.isUnderlined) AddBlock(corners, {x, under, width, thickness}, own, *UsedFont());
      if (style.isStruck) AddBlock(corners, {x, through, width, thickness}, own, *UsedFont());
    }
  }
}

void Label::Fill(Corners& corners) {
  if (Layout().Letters().empty()) return;
  float pixels = laid_.pixelsPerPoint;
  engine::Color behind = effectColor->WithAlpha(effectColor->a * color->a);
  if (effect == Effect::Shadow) {
    // y goes up, so a positive distance moves the shadow down.
    AddLetters(corners, {Snap(effectDistance->x, pixels), -Snap(effectDistance->y, pixels)}, 0, &behind);
  } else if (effect != Effect::Nothing) {
    // Rounded to half pixels, so that few pictures of each letter are needed.
    float ring = std::round(std::max(effectDistance->x, effectDistance->y) * pixels * 2) / 2;
    // Added before the letters, so that the ring lies behind them. A distance of 1.2 at 1.5 pixels
    // for a point gives a ring of 2 pixels.
    AddLetters(corners, {}, std::max(ring, 0.5f), &behind);
  }
  AddLetters(corners, {}, 0, nullptr);
  // Comes last, so that a line through a word lies over its letters.
  AddLinesUnderWords(corners);
}

}  // namespace engine
