#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace engine {

class Widget;

// A check box, or one of several choices: of those in a group one is on, and touching another switches it off.
class Toggle final : public Component {
 public:
  int group = 0;  // 0 for none
  bool startsActive = false;
  // In a group: touching the one that is on leaves none.
  bool canBeNone = false;
  // The mark, seen while it is on.
  Ref<Widget> activeSprite;
  float fadeDuration = 0.15f;

  Event onChange;  // raised with the toggle

  bool Value() const { return value_; }
  // With notify, onChange is raised when the value changes.
  void Set(bool value, bool notify = true);
  // The one of a group that is on; nothing when there is none.
  static Toggle* ActiveOf(int group);

  void OnClick();

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Start() override;

 private:
  void ShowMark(bool isInstant);

  bool value_ = false;
  bool isStarted_ = false;
};

}  // namespace engine
