/*
 * Shows a value as a partly drawn foreground and a thumb at its end. SetValue() clamps and stores
 * the value, and if the visible value changed, it redraws through ForceUpdate() and raises
 * onChange. ForceUpdate() is virtual, so a derived bar can pass another part of the length to
 * ShowPart(), which does the drawing.
 */
#include "engine/widgets/controls/ProgressBar.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/BasicSprite.h"

#include <cmath>

namespace engine {

ENUM_NAMES(ProgressBar::FillDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

template <class Declaration>
void ProgressBar::Declare(Declaration& type) {
  type.Field("value", &ProgressBar::value_);
  type.Field("foreground", &ProgressBar::foreground);
  type.Field("background", &ProgressBar::background);
  type.Field("thumb", &ProgressBar::thumb);
  type.Field("fillDirection", &ProgressBar::fillDirection);
  type.Field("steps", &ProgressBar::steps);
  type.Field("onChange", &ProgressBar::onChange);
}

static const Declares<ProgressBar> declaredProgressBar("ProgressBar", [](auto& type) { ProgressBar::Declare(type); });

void ProgressBar::OnEnable() { ForceUpdate(); }

float ProgressBar::Value() const {
  // With 5 steps, a stored 0.6 becomes round(2.4) / 4 = 0.5. Fewer than two steps leave the value
  // as it is, which also avoids a division by zero.
  return steps > 1 ? std::round(value_ * static_cast<float>(steps - 1)) / static_cast<float>(steps - 1) : value_;
}

void ProgressBar::SetValue(float value) {
  float before = Value();
  value_ = Clamp01(value);
  // The rounded values are compared, so a small move within one step is stored but raises no
  // event.
  if (Value() == before) return;
  ForceUpdate();
  onChange.Raise(Ref<Component>(this));
}

float ProgressBar::Alpha() const { return foreground ? foreground->Alpha() : background ? background->Alpha() : 1; }

void ProgressBar::SetAlpha(float alpha) {
  if (foreground) foreground->SetAlpha(alpha);
  if (background) background->SetAlpha(alpha);
  auto* grip = thumb ? thumb->GetComponent<Widget>() : nullptr;
  if (grip) grip->SetAlpha(alpha);
}

void ProgressBar::ForceUpdate() { ShowPart(0, Value(), Value()); }

void ProgressBar::ShowPart(float from, float to, float thumbAt) {
  if (IsInverted()) {
    // Mirrors the part and swaps its ends, so that `from` stays the smaller one: 0 to 0.3 becomes
    // 0.7 to 1.
    from = 1 - std::exchange(to, 1 - from);
    thumbAt = 1 - thumbAt;
  }
  auto* shown = dynamic_cast<BasicSprite*>(foreground.Get());
  if (shown && shown->style == BasicSprite::Style::Filled) {
    shown->fillDirection =
        IsHorizontal() ? BasicSprite::FillDirection::Horizontal : BasicSprite::FillDirection::Vertical;
    shown->isFillInverted = IsInverted();
    shown->fillAmount = to - from;
  } else if (shown) {
    // The part is given in fractions of the sprite: 0.7 to 1 of a horizontal bar is {0.7, 0, 0.3,
    // 1}.
    shown->drawnPart = IsHorizontal() ? Rect{from, 0, to - from, 1} : Rect{0, from, 1, to - from};
  }
  const Widget* way = foreground ? foreground.Get() : background.Get();
  if (!thumb || !way) return;
  Rect area = way->Area();
  Vector2 place = area.Center();
  (IsHorizontal() ? place.x : place.y) =
      IsHorizontal() ? area.x + area.width * thumbAt : area.y + area.height * thumbAt;
  // The thumb may have another parent than the bar's widget, so the point goes through world
  // coordinates. The thumb keeps its own z.
  Vector3 world = way->object->PointToWorld(Vector3(place));
  Vector3 local = thumb->Parent() ? thumb->Parent()->PointToLocal(world) : world;
  thumb->SetLocalPosition({local.x, local.y, thumb->LocalPosition().z});
}

}  // namespace engine
