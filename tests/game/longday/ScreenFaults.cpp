/*
 * Goes through the labels, buttons and colliders of an open screen and returns a sentence for each
 * fault that a player could notice. Areas are measured in the coordinates of the InterfaceRoot,
 * with the origin in the middle of the screen, so that widgets of different scales can be
 * compared. Labels come first, each checked against those before it, then buttons, then what a
 * finger can touch in lists.
 */
#include "tests/game/longday/ScreenFaults.h"

#include "engine/physics/Collider2D.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace {

using engine::Label;
using engine::Rect;
using engine::Vector2;

constexpr float kSmallestText = 11, kSlack = 4;  // points

// Nearly transparent widgets, with an alpha up to 0.05, count as hidden.
bool IsSeen(const engine::Widget& widget) {
  return widget.IsEnabled() && widget.GetPanel() && widget.FinalAlpha() > 0.05f;
}

// Looks at all panels above, not just the nearest. What a clipping panel hides can be scrolled
// into view, so lying off the screen is no fault there.
bool IsInList(const engine::Widget& widget) {
  for (const engine::Panel* panel = widget.GetPanel(); panel; panel = panel->PanelAbove()) {
    if (panel->clips) return true;
  }
  return false;
}

Rect AreaOnScreen(const engine::Widget& widget) {
  engine::Bounds bounds = widget.BoundsIn(*engine::InterfaceRoot::Of(*widget.object)->object);
  return {bounds.Min().x, bounds.Min().y, bounds.Size().x, bounds.Size().y};
}

// Returns the area that the letters cover.
Rect PrintedArea(const Label& label) {
  Rect area = AreaOnScreen(label);
  // Brings the printed size to the scale of the root: if a label 200 wide covers 100 there,
  // letters 80 wide cover 40. The lower limit of 1 avoids a division by zero.
  Vector2 size = label.PrintedSize() * (area.width / std::max(label.Width(), 1.0f));
  Vector2 side = PivotOffset(label.pivot);
  // side is the share of the free space that lies before the text. An explicit alignment replaces
  // the pivot's share across: 1 gives 0, 2 gives 0.5 and 3 gives 1. With 60 free and 0.5, the text
  // begins 30 from the edge.
  if (label.alignment != Label::Alignment::Automatic)
    side.x = static_cast<float>(static_cast<int>(*label.alignment) - 1) / 2;
  return {area.x + (area.width - size.x) * side.x, area.y + (area.height - size.y) * side.y, size.x, size.y};
}

bool IsOnScreen(const engine::Widget& widget, const Rect& area) {
  Vector2 half = engine::InterfaceRoot::Of(*widget.object)->ScreenSize() / 2 + Vector2(kSlack, kSlack);
  return area.x >= -half.x && area.y >= -half.y && area.Max().x <= half.x && area.Max().y <= half.y;
}

// Lines have some space above and below the letters, which may overlap with the next line.
bool AreWrittenOver(const Rect& one, const Rect& other) {
  // Areas that do not meet give a negative width or height and so do not count. With heights of 20
  // and 30, more than 10 must be shared.
  Vector2 low{std::max(one.x, other.x), std::max(one.y, other.y)};
  Vector2 high{std::min(one.Max().x, other.Max().x), std::min(one.Max().y, other.Max().y)};
  return high.x - low.x > kSlack && high.y - low.y > std::min(one.height, other.height) / 2;
}

bool IsCutOff(Label& label) {
  Vector2 printed = label.PrintedSize(), room = label.Size();
  // Half a font size of height is forgiven: 50 printed at size 20 still fit a room of 40.
  if (printed.x > room.x + kSlack || printed.y - label.PrintedFontSize() / 2 > room.y) return true;
  if (label.overflow != Label::Overflow::Clamp) return false;
  // Counts the lines again without a limit, to see whether there are more.
  int lines = label.LineCount(), most = label.maxLines;
  // The label belongs to the open screen, so both fields must be set back before the method
  // returns.
  label.maxLines = 0;
  label.overflow = Label::Overflow::ResizeHeight;
  bool isWhole = label.LineCount() <= lines;
  label.overflow = Label::Overflow::Clamp;
  label.maxLines = most;
  return !isWhole;
}

// Returns whether the button shows the picture of crystals, as a price does.
bool ShowsCrystals(const engine::SceneObject& button) {
  auto isSeen = [](const engine::Widget* widget) { return IsSeen(*widget); };
  auto isSprite = [](const engine::Sprite* sprite) { return *sprite->spriteName == "Crystal"; };
  auto isTexture = [](const engine::TextureWidget* picture) {
    // Holds the texture while its name is read. A picture without a texture shows no crystals.
    auto texture = std::shared_ptr<engine::Texture>(picture->texture);
    return texture && texture->Name().ends_with("Crystal");
  };
  auto sprites = button.GetComponentsInChildren<engine::Sprite>();
  auto pictures = button.GetComponentsInChildren<engine::TextureWidget>();
  return std::ranges::any_of(sprites, [&](auto* each) { return isSprite(each) && isSeen(each); }) ||
         std::ranges::any_of(pictures, [&](auto* each) { return isTexture(each) && isSeen(each); });
}

}  // namespace

std::vector<std::string> FaultsOf(const engine::SceneObject& screen) {
  std::vector<std::string> faults;
  std::vector<std::pair<const Label*, Rect>> texts;
  for (Label* label : screen.GetComponentsInChildren<Label>()) {
    if (!IsSeen(*label) || label->CharacterCount() == 0) continue;
    auto complain = [&](const std::string& what) { faults.push_back(fmt::format("\"{}\" {}", *label->text, what)); };
    Rect area = PrintedArea(*label);
    if (IsCutOff(*label)) complain("is cut off");
    if (label->PrintedFontSize() < kSmallestText) complain("is too small");
    if (!IsInList(*label) && !IsOnScreen(*label, area)) complain("is not on the screen");
    for (auto& [other, otherArea] : texts) {
      // A label with the same text is taken for the shadow of the other.
      bool isShadow = other->text == label->text;
      if (!isShadow && other->GetPanel() == label->GetPanel() && AreWrittenOver(area, otherArea))
        complain(fmt::format("lies over \"{}\"", *other->text));
    }
    // Added after the comparison, so that a label does not meet itself and each pair is checked
    // once.
    texts.emplace_back(label, area);
  }
  for (auto* button : screen.GetComponentsInChildren<engine::Button>()) {
    // A button without a widget has no area to check, but the crystals on it still count below.
    auto* face = button->GetComponent<engine::Widget>();
    if (face && IsSeen(*face) && !IsInList(*face) && !IsOnScreen(*face, AreaOnScreen(*face)))
      faults.push_back(fmt::format("The button \"{}\" is not on the screen", button->object->Name()));
    auto* guard = button->GetComponent<TDoubleClickButton>();
    if (ShowsCrystals(*button->object) && !(guard && guard->IsEnabled()))
      faults.push_back(fmt::format("The button \"{}\" spends crystals and does not ask first", button->object->Name()));
  }
  for (auto* touched : screen.GetComponentsInChildren<engine::Collider2D>()) {
    // Inside a scroll view, each collider needs a DragScrollView on its own object, since one on a
    // parent does not count here.
    if (touched->GetComponentInParent<engine::ScrollView>(true) && !touched->GetComponent<engine::DragScrollView>())
      faults.push_back(fmt::format("A finger on \"{}\" does not move the list", touched->object->Name()));
  }
  return faults;
}
