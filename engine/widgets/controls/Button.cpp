/*
 * Turns hovering, pressing and dragging into one of four states, and shows the state through the
 * sprite and the colour of a target widget. Awake() finds the target and records its normal looks,
 * from which those of the other states are derived; until then, SetState() just stores the state.
 * Changes that come from input can fade, while those from enabling and disabling are instant.
 * Clicks do not touch the state and are passed on to onClick.
 */
#include "engine/widgets/controls/Button.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "engine/widgets/touch/InterfaceInput.h"

#include <utility>

namespace engine {

template <class Declaration>
void Button::Declare(Declaration& type) {
  type.Field("onClick", &Button::onClick);
  type.Field("target", &Button::target);
  type.Field("hoverSprite", &Button::hoverSprite);
  type.Field("pressedSprite", &Button::pressedSprite);
  type.Field("disabledSprite", &Button::disabledSprite);
  type.Field("hoverColor", &Button::hoverColor);
  type.Field("pressedColor", &Button::pressedColor);
  type.Field("disabledColor", &Button::disabledColor);
  type.Field("duration", &Button::duration);
  type.Operation("OnHover", &Button::OnHover);
  type.Operation("OnPress", &Button::OnPress);
  type.Operation("OnDragOver", &Button::OnDragOver);
  type.Operation("OnDragOut", &Button::OnDragOut);
  type.Operation("OnClick", &Button::OnClick);
  // The recorded looks are declared together with hasLooks, because Awake() does not read them
  // from the target again once that is set.
  type.Field("normalSprite", &Button::normalSprite_);
  type.Field("normalColor", &Button::normalColor_);
  type.Field("hasLooks", &Button::hasLooks_);
}

static const Declares<Button> declaredButton("Button", [](auto& type) { Button::Declare(type); });

void Button::Awake() {
  // In a list, a drag that begins on the button has to scroll the list.
  if (GetComponentInParent<ScrollView>(true) && !GetComponent<DragScrollView>()) {
    object->AddComponent<DragScrollView>();
  }
  if (!target) target = GetComponentInChildren<Widget>(true);
  if (!target) return;
  // Taken only once: later the target may already show the looks of another state.
  if (!std::exchange(hasLooks_, true)) {
    normalColor_ = target->color;
    if (auto* sprite = dynamic_cast<Sprite*>(target.Get())) {
      normalSprite_ = sprite->spriteName;
      // For a sprite "play", this looks for "playPressed" in the atlas. A pressedSprite that is
      // already set is kept.
      std::string pressed = normalSprite_ + "Pressed";
      if (pressedSprite.empty() && sprite->atlas && sprite->atlas->Find(pressed)) pressedSprite = pressed;
    }
  }
  if (!IsEnabled()) SetState(State::Disabled, true);
}

void Button::OnEnable() { SetState(InterfaceInput::IsPressed(*object) ? State::Pressed : State::Normal, true); }

// If the component is still enabled, only its object was hidden: then the button is released, but does not look
// disabled.
void Button::OnDisable() { SetState(IsEnabled() ? State::Normal : State::Disabled, true); }

void Button::SetNormalSprite(const std::string& name) {
  normalSprite_ = name;
  // Sets the same state again, because a state without a sprite of its own shows the normal one.
  SetState(state_, true);
}

void Button::SetState(State state, bool isInstant) {
  state_ = state;
  if (!hasLooks_ || !target) return;
  const std::string& special = state == State::Hover      ? hoverSprite
                               : state == State::Pressed  ? pressedSprite
                               : state == State::Disabled ? disabledSprite
                                                          : normalSprite_;
  if (auto* sprite = dynamic_cast<Sprite*>(target.Get()))
    sprite->spriteName = special.empty() ? normalSprite_ : special;
  ShowColor(isInstant);
}

void Button::ShowColor(bool isInstant) {
  const engine::Color white;
  // Without colours for its states, the button leaves the target's colour alone, because other code may change it.
  if (hoverColor == white && pressedColor == white && disabledColor == white) return;
  engine::Color color = normalColor_;
  if (state_ == State::Hover) color = color * hoverColor;
  if (state_ == State::Pressed) color = color * pressedColor;
  if (state_ == State::Disabled) color = color * disabledColor;
  // A fade that is still running would overwrite the new colour, so it ends before the comparisons
  // below, even if they find nothing to change.
  Tweens::Cancel(std::exchange(fade_, 0));
  // Unless the state has an opacity of its own, keeps the target's present one, because the screen may be fading.
  if (color.a == normalColor_.a) color.a = target->color->a;
  if (color == target->color) return;
  if (isInstant || duration <= 0 || !target->IsActiveAndEnabled()) {
    target->color = color;
  } else {
    // The fade ignores the time scale, so it also runs while the game is paused. Its id is kept
    // for the next change to cancel it.
    fade_ = Tweens::Color(target->object, color, duration).IgnoreTimeScale().Id();
  }
}

void Button::OnHover(bool isOver) {
  // A pressed button ignores hovering, which would otherwise replace its pressed look before the
  // release.
  if (IsEnabled() && state_ != State::Pressed) SetState(isOver ? State::Hover : State::Normal);
}

void Button::OnPress(bool isPressed) {
  if (!IsEnabled()) return;
  bool isHovered = InterfaceInput::Hovered() == object;
  // After a release, the button returns to Hover if the pointer is still over it, otherwise to
  // Normal.
  SetState(isPressed ? State::Pressed : isHovered ? State::Hover : State::Normal);
}

void Button::OnDragOver() {
  // A touch that began on this button and comes back to it presses it again; one that began
  // elsewhere does not.
  if (IsEnabled() && InterfaceInput::IsPressed(*object)) SetState(State::Pressed);
}
void Button::OnDragOut() {
  if (IsEnabled() && state_ == State::Pressed) SetState(State::Normal);
}

void Button::OnClick() {
  if (IsActiveAndEnabled()) onClick.Raise(Ref<Component>(this));
}

}  // namespace engine
