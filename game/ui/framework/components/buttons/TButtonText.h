#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/widgets/Label.h"

#include <cstdint>

// Changes the look of a button's caption while the button is pressed or disabled.
class TButtonText final : public engine::Component {
 public:
  enum class State : std::int32_t { Undefined = 0, Normal = 1, Hover = 2, Pressed = 3, Disabled = 4 };

  struct TextEffect {
    engine::Color color;
    engine::Label::Effect effectStyle = engine::Label::Effect::Nothing;
    engine::Color effectColor;
    engine::Vector2 effectDistance{1.5f, 1.5f};
    bool applyGradient = false;
    engine::Color gradientTop, gradientBottom;
  };
  // The usual looks of a caption in this game.
  static const TextEffect PresetNormal, PresetPressed, PresetDisabled;
  static constexpr int PresetFontSize = 22;

  engine::Ref<engine::Label> target;  // nullptr: the label on the same object
  TextEffect normal = PresetNormal, pressed = PresetPressed, disabled = PresetDisabled;
  int fontSize = PresetFontSize;
  bool anchorToButton = false;  // makes the caption as large as the button
  bool applyPreset = false;     // uses the presets instead of the three looks above

  // Whether the button can be pressed: this component and the collider on the same object are enabled.
  bool isEnabled() const;
  void SetIsEnabled(bool enabled);
  void SetState(State state, bool instant = false);

  void OnHover(bool isOver);
  void OnPress(bool isPressed);

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Start() override;

 private:
  void OnInit();
  void UsePreset();
  void UpdateAnchor();
  void SetTextEffect(const TextEffect& look);

  bool initDone = false;
  State currentState = State::Undefined;
};
