#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <string>

namespace engine {

class Widget;

// Shows that it is touched, and says when it was clicked. Wants a collider on its object. Switched off as a component
// it looks disabled and ignores clicks; a finger can still drag the list under it.
class Button : public Component {
 public:
  enum class State { Normal, Hover, Pressed, Disabled };

  Event onClick;  // raised with the button

  // What changes its looks: its own object's widget when none is given, or else the first below.
  Ref<Widget> target;
  // Sprites in the atlas of the target. An empty name is that of the normal state.
  std::string hoverSprite, pressedSprite, disabledSprite;
  // Colours that are multiplied with the target's own.
  engine::Color hoverColor{1, 1, 1, 1}, pressedColor{0.85f, 0.85f, 0.85f, 1}, disabledColor{1, 1, 1, 1};
  float duration = 0.1f;  // seconds until the new colour is there

  State GetState() const { return state_; }
  // The picture of the normal state, when code changes it.
  void SetNormalSprite(const std::string& name);

  void OnHover(bool isOver);
  void OnPress(bool isPressed);
  void OnDragOver();
  void OnDragOut();
  void OnClick();

  // Those who override these call them, too.
  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;

  template <class Declaration>
  static void Declare(Declaration& type);

 private:
  void SetState(State state, bool isInstant = false);
  void ShowColor(bool isInstant);

  State state_ = State::Normal;
  // Of the target, taken when the button comes to life. A copy has them from its original, which may be pressed just
  // then.
  std::string normalSprite_;
  engine::Color normalColor_;
  bool hasLooks_ = false;
  int fade_ = 0;  // the tween that changes the colour
};

}  // namespace engine
