#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace engine {

class Widget;

// A check box, or one of several choices: at most one toggle of a group is on, and switching on another one switches it
// off.
class Toggle final : public Component {
 public:
  int group = 0;  // 0 for no group
  bool startsActive = false;
  // Whether the player can switch off the toggle that is on, so that none of its group is on.
  bool canBeNone = false;
  // The mark that is visible while the toggle is on.
  Ref<Widget> activeSprite;
  float fadeDuration = 0.15f;

  Event onChange;  // raised with the toggle as argument

  bool Value() const { return value_; }
  // With notify, onChange is raised when the value changes.
  void Set(bool value, bool notify = true);
  // Returns the toggle of this group that is on, or nullptr if none is.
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
