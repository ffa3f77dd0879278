/*
 * Keeps an on or off value, shows it by a mark, and keeps the toggles of a group exclusive.
 * Enabled toggles are entered in a shared list, which Set() goes through to switch off the others
 * of the group and ActiveOf() searches for the one that is on. Clicks go through OnClick() to
 * Set(), which raises onChange if asked to.
 */
#include "engine/widgets/controls/Toggle.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Widget.h"

#include <algorithm>
#include <vector>

namespace engine {
namespace {

std::vector<Toggle*>& Active() {
  // The list is never deleted, so that toggles can still leave it while the program ends.
  static auto& toggles = *new std::vector<Toggle*>;
  return toggles;
}

}  // namespace

static const Declares<Toggle> declaredToggle("Toggle", [](auto& type) {
  type.Field("group", &Toggle::group);
  type.Field("startsActive", &Toggle::startsActive);
  type.Field("canBeNone", &Toggle::canBeNone);
  type.Field("activeSprite", &Toggle::activeSprite);
  type.Field("fadeDuration", &Toggle::fadeDuration);
  type.Field("onChange", &Toggle::onChange);
  type.Operation("OnClick", &Toggle::OnClick);
});

void Toggle::Awake() {
  value_ = startsActive;
  ShowMark(true);
}

// Raises onChange here and not in Awake(), because only now all listeners are there.
void Toggle::Start() {
  isStarted_ = true;
  if (value_) onChange.Raise(Ref<Component>(this));
}

void Toggle::OnEnable() {
  Active().push_back(this);
  // Also completes a fade that was cut short when the toggle was disabled.
  ShowMark(true);
}
void Toggle::OnDisable() { std::erase(Active(), this); }

Toggle* Toggle::ActiveOf(int group) {
  auto found = std::ranges::find_if(Active(), [&](Toggle* one) { return one->group == group && one->value_; });
  return found == Active().end() ? nullptr : *found;
}

void Toggle::OnClick() {
  // In a group, a click on the toggle that is on does nothing unless canBeNone is set.
  if (!IsActiveAndEnabled() || (value_ && group != 0 && !canBeNone)) return;
  Set(!value_);
}

void Toggle::Set(bool value, bool notify) {
  if (value == value_) return;
  value_ = value;
  ShowMark(!isStarted_ || !IsActiveAndEnabled());
  Ref<Toggle> self = this;
  if (value && group != 0) {
    // Listeners may enable, disable or destroy toggles during the loop, so it runs over a copy
    // with references.
    std::vector<Ref<Toggle>> others(Active().begin(), Active().end());
    for (const Ref<Toggle>& other : others) {
      // The others raise their events before this toggle does. Their Set(false) does not enter
      // this loop again.
      if (other && other != this && other->group == group) other->Set(false, notify);
    }
  }
  if (self && notify) onChange.Raise(Ref<Component>(this));
}

void Toggle::ShowMark(bool isInstant) {
  if (!activeSprite) return;
  float alpha = value_ ? 1 : 0;
  if (isInstant || fadeDuration <= 0) {
    activeSprite->SetAlpha(alpha);
  } else {
    // Fades even while the game's time stands still.
    Tweens::Alpha(activeSprite->object, alpha, fadeDuration).IgnoreTimeScale();
  }
}

}  // namespace engine
