#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <string>

namespace engine {

class Widget;

// Changes its looks while it is touched, and raises onClick when it is clicked. Its object needs a collider. A disabled
// button looks disabled and ignores clicks, but a finger can still drag the list that it lies in.
class Button : public Component {
 public:
  enum class State { Normal, Hover, Pressed, Disabled };

  Event onClick;  // raised with the button as argument

  // The widget whose looks change. If it is not set, the first widget on the button's object or below is used.
  Ref<Widget> target;
  // Sprites in the target's atlas. An empty name means the sprite of the normal state. If pressedSprite is empty when
  // the button awakes, it becomes the normal sprite's name with "Pressed" at its end, if there is such a sprite.
  std::string hoverSprite, pressedSprite, disabledSprite;
  // Factors for the target's own colour in these states.
  engine::Color hoverColor{1, 1, 1, 1}, pressedColor{0.85f, 0.85f, 0.85f, 1}, disabledColor{1, 1, 1, 1};
  float duration = 0.1f;  // seconds that a change of colour takes

  State GetState() const { return state_; }
  // Changes the sprite of the normal state.
  void SetNormalSprite(const std::string& name);

  void OnHover(bool isOver);
  void OnPress(bool isPressed);
  void OnDragOver();
  void OnDragOut();
  void OnClick();

  // An override has to call the function of this class.
  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;

  template <class Declaration>
  static void Declare(Declaration& type);

 private:
  void SetState(State state, bool isInstant = false);
  void ShowColor(bool isInstant);

  State state_ = State::Normal;
  // The target's looks in the normal state, read when the button awakes. A copy of the button takes them over, because
  // its target may look pressed when it is copied.
  std::string normalSprite_;
  engine::Color normalColor_;
  bool hasLooks_ = false;
  int fade_ = 0;  // the tween that changes the colour
};

}  // namespace engine
