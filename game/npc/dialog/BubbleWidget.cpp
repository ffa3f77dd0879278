/*
 * Draws a speech bubble, keeps it over its speaker and turns its tail towards them. Show() finds
 * the sprites and the label, then lays out and places the bubble. After that, LateUpdate() checks
 * the time limit, repeats the layout if updateView is set, and moves the bubble. The layout
 * decides the size that positioning works with. Positioning in turn chooses the pivot, which
 * decides where the layout puts the tail, so a new pivot sets updateView and the tail follows at
 * the next LateUpdate().
 */
#include "game/npc/dialog/BubbleWidget.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/characters/CharacterBase.h"
#include "game/core/events/WorldEventManager.h"
#include "game/npc/dialog/DialogText.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/locators/ClearOfHud.h"

#include <algorithm>
#include <cmath>

static const engine::Declares<BubbleWidget, WidgetBase> declaredBubbleWidget("BubbleWidget", [](auto& type) {
  type.Field("minPadding", &BubbleWidget::minPadding);
  type.Field("minScale", &BubbleWidget::minScale);
  type.Field("hideTail", &BubbleWidget::hideTail);
  type.Field("labelOffset", &BubbleWidget::labelOffset);
  type.Field("usesLeftBorder", &BubbleWidget::usesLeftBorder);
  type.Field("usesRightBorder", &BubbleWidget::usesRightBorder);
  type.Field("usesBottomBorder", &BubbleWidget::usesBottomBorder);
  type.Field("usesTopBorder", &BubbleWidget::usesTopBorder);
  type.Field("enableHideFX", &BubbleWidget::enableHideFX);
});

namespace bubble {
namespace {

using engine::Pivot;
using engine::Vector2;
using engine::Vector3;

// The tail's position and rotation for each pivot. The position is `part` times the bubble's size, plus `shift`.
constexpr struct {
  // A bubble of 200 by 80 with the pivot BottomLeft has its tail at x = 200 * -0.2 + 0 = -40 and y
  // = 80 * -0.5 + 6 = -34, measured from the middle of the bubble.
  Pivot pivot;
  Vector2 part, shift;
  Vector3 angles;
} kTails[] = {
    {Pivot::TopLeft, {-0.2f, 0.5f}, {0, -6}, {180, 0, 0}},
    {Pivot::Top, {0, 0.5f}, {0, -6}, {180, 0, 0}},
    {Pivot::TopRight, {0.2f, 0.5f}, {0, -6}, {180, 0, 0}},
    {Pivot::Left, {-0.5f, 0}, {6, 0}, {0, 0, -90}},
    {Pivot::Right, {0.5f, 0}, {-6, 0}, {0, 0, 90}},
    {Pivot::BottomLeft, {-0.2f, -0.5f}, {0, 6}, {}},
    {Pivot::Bottom, {0, -0.5f}, {2, 6}, {}},
    {Pivot::BottomRight, {0.2f, -0.5f}, {0, 6}, {}},
    {Pivot::Center, {0, -0.5f}, {2, 6}, {}},
};

}  // namespace
}  // namespace bubble

void BubbleWidget::Show() {
  WidgetBase::Show();
  headSprite = object->Child(0)->At<engine::Sprite>("Head");
  tailSprite = object->Child(0)->At<engine::Sprite>("Tail");
  label = GetComponentInChildren<engine::Label>();
  startTime = engine::Clock::Time();
  // KeepOnScreen() overwrites `pivot` at the edges of the screen, and takes this value back once
  // the speaker is in view again.
  initialPivot = pivot;
  // Updates the layout at once. Otherwise the bubble would be seen empty in the middle of the screen for a frame.
  UpdateLayout();
  // Has to come after the layout, because it reads the height of the head sprite that was set
  // there.
  Reposition();
}

void BubbleWidget::LateUpdate() {
  // With a timeOut of 3, a bubble shown at time 10 hides in the first frame at 13 or later.
  // Returns so that a bubble that is hiding is not moved as well.
  if (timeOut > 0 && engine::Clock::Time() >= startTime + timeOut) return Hide();
  if (updateView) UpdateLayout();
  Reposition();
}

// Without the effect, reports the end at once and returns true. With it, returns false and leaves
// the rest to the tween, which calls Deactive() when the bubble has shrunk.
bool BubbleWidget::OnHide() {
  if (!enableHideFX) {
    WorldEventManager::Instance().SendEvent(E_WIDGET_EVENT::NPC_SPEAK_CLOSE);
    return true;
  }
  engine::Tweens::Scale(object, engine::Vector3::One() * 0.01f, 0.25f)
      .Ease(engine::EaseType::easeInExpo)
      .IgnoreTimeScale()
      .OnComplete([this] { Deactive(); });
  return false;
}

void BubbleWidget::UpdateLayout() {
  // Comes first, because PrintedSize() below measures the text that is set here.
  label->text = DialogText::Unescape(text);
  headSprite->spriteName = "BtBg_003Namebg";
  engine::Vector2 least = minScale;
  // The bubble must not get smaller than its sprite's borders together. Without an entry for the
  // sprite, only minScale sets the limit.
  if (const auto* frame = headSprite->Entry()) {
    least.x = std::max(least.x, frame->left + frame->right + frame->leftSpace + frame->rightSpace);
    least.y = std::max(least.y, frame->bottom + frame->top + frame->bottomSpace + frame->topSpace);
  }
  // Padding counts on both sides: a text of 100 by 20 with a padding of 14 by 12 needs 128 by 44.
  engine::Vector2 padded = label->PrintedSize() + minPadding * 2;
  engine::Vector2 size{std::max(padded.x, least.x), std::max(padded.y, least.y)};
  headSprite->SetSize({std::trunc(size.x), std::trunc(size.y)});
  headSprite->object->SetLocalPosition({});
  headSprite->color = tailSprite->color = tintColor;
  PlaceTail(size);
  AlignLabel();
  updateView = false;
}

void BubbleWidget::PlaceTail(engine::Vector2 size) {
  engine::SceneObject* tail = tailSprite->object;
  for (auto& place : bubble::kTails) {
    if (place.pivot != pivot) continue;
    tail->SetLocalPosition({size.x * place.part.x + place.shift.x, size.y * place.part.y + place.shift.y, 0});
    tail->SetLocalAngles(place.angles);
  }
  // The table has a row for Center, but with that pivot the tail is hidden whatever hideTail says.
  tail->SetActive(pivot != engine::Pivot::Center && !hideTail);
}

void BubbleWidget::AlignLabel() {
  using enum engine::Pivot;
  const auto* frame = headSprite->Entry();
  if (!frame) return;
  // Returns the label's position along one axis: the middle of the space that the borders leave, moved by the last
  // border that is used if `isShifted` is true.
  auto along = [](float size, std::initializer_list<std::pair<bool, float>> borders, bool isShifted) {
    // For a size of 100 and a first border of 20 that is used and shifted, 80 is left, and the
    // result is 40 + 20 - 50 = 10: the text moves away from that border.
    float left = size, shift = 0;
    for (auto [isUsed, border] : borders) {
      if (!isUsed) continue;
      left -= border;
      shift = isShifted ? border : 0;
    }
    return left / 2 + shift - std::trunc(size / 2);
  };
  float x =
      along(frame->size.x,
            {{usesLeftBorder, frame->left + frame->leftSpace}, {usesRightBorder, frame->right + frame->rightSpace}},
            pivot != TopRight && pivot != Right && pivot != BottomRight);
  float y =
      along(frame->size.y,
            {{usesBottomBorder, frame->bottom + frame->bottomSpace}, {usesTopBorder, frame->top + frame->topSpace}},
            pivot != TopLeft && pivot != TopRight);
  label->object->SetLocalPosition({labelOffset.x + x, labelOffset.y + y, label->object->LocalPosition().z});
}

void BubbleWidget::Reposition() {
  // The speaker can vanish or be switched off while the bubble is shown. The code below needs an
  // object to follow.
  if (!attachTo || !attachTo->IsActive()) return Hide();
  auto* character = attachTo->GetComponent<CharacterBase>();
  engine::SceneObject* neck = character ? character->GetNeckTransform() : nullptr;
  engine::Vector3 above = (neck ? neck : attachTo.Get())->Position() + engine::Vector3::Up() + offset;
  engine::Vector2 point = GUIUtil::TownWorldToUIScreenPoint(above);
  // The position is that of the bubble's middle. Half the height is added so that its lower edge,
  // not its middle, is at the point above the speaker.
  point.y += std::trunc(headSprite->Height() / 2);

  engine::Pivot before = pivot;
  object->SetLocalPosition(engine::Vector3(KeepOnScreen(point)));
  if (pivot != before) updateView = true;
}

// Returns the nearest place for the bubble that is clear of the HUD and other signs. If there is none close by, returns
// one that is only clear of the HUD.
engine::Vector2 BubbleWidget::KeepClear(engine::Vector2 point) {
  // The search reaches further the more the HUD has pushed the bubble away. A bubble of 100 by 40
  // that was moved 30 sideways gets a reach of 130 by 120.
  engine::Vector2 size = headSprite->Size(), clear = ClearOfHud(point, size), way = clear - point;
  return room_.Find(point, size, {std::abs(way.x) + size.x, std::abs(way.y) + size.y * 3}).value_or(clear);
}

engine::Vector2 BubbleWidget::KeepOnScreen(engine::Vector2 point) {
  using enum engine::Pivot;
  engine::Vector2 head = headSprite->Size();
  float tail = tailSprite->Height();
  engine::Rect safe =
      WidgetManager::Instance().GetSafeRect({point.x - head.x / 2, point.y - head.y / 2, head.x, head.y});
  // These are limits for the bubble's middle. The lower one is raised by the height of the tail,
  // which hangs below the bubble there.
  float left = safe.x, right = left + safe.width, bottom = safe.y + tail, top = safe.y + safe.height;
  if (point.x >= left && point.x < right && point.y >= bottom && point.y < top) {
    pivot = initialPivot;
    return KeepClear(point);
  }

  // If the tail leaves no room, so that `bottom` is above `top`, the result is `top`. std::clamp
  // would be undefined in that case.
  engine::Vector2 kept{std::min(std::max(point.x, left), right), std::min(std::max(point.y, bottom), top)};
  // -1 if the speaker is far to the left of the screen, 1 if far to the right, otherwise 0.
  int side = (point.x > right + head.x / 2) - (point.x < left - head.x / 2);
  // With a bubble 100 wide and `right` at 900, a speaker at 920 still counts as between, and one
  // at 960 as far to the right, because the limit is 950.
  auto pick = [](int which, engine::Pivot toLeft, engine::Pivot between, engine::Pivot toRight) {
    return which < 0 ? toLeft : which > 0 ? toRight : between;
  };
  if (point.y < bottom) {
    pivot = pick(side, BottomLeft, Bottom, BottomRight);
  } else if (point.y > top) {
    pivot = pick(side, TopLeft, Top, TopRight);
    // The tail is on top here, so the bubble moves down to make room for it.
    kept.y -= tail;
  } else {
    // The speaker is at a fitting height. If they are only just outside, the tail stays below the
    // bubble and leans to their side. Only further out does it move to the side edge.
    pivot = pick(side, Left, pick((point.x > right) - (point.x < left), BottomLeft, Bottom, BottomRight), Right);
    // A tail at the side is turned by 90 degrees, so its height is now its width. The bubble moves
    // inwards by that much, or not at all if `side` is 0.
    kept.x -= static_cast<float>(side) * tail;
  }
  return KeepClear(kept);
}
