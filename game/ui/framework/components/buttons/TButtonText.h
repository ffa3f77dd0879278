#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/widgets/Label.h"

#include <cstdint>

// Writes the caption of a button differently while it is pressed or disabled.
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
  // The house style.
  static const TextEffect PresetNormal, PresetPressed, PresetDisabled;
  static constexpr int PresetFontSize = 22;

  engine::Ref<engine::Label> target;  // the label on the same object when none is given
  TextEffect normal = PresetNormal, pressed = PresetPressed, disabled = PresetDisabled;
  int fontSize = PresetFontSize;
  bool anchorToButton = false;  // the caption covers the whole button
  bool applyPreset = false;     // the house style takes the place of the three looks

  // Whether the button can be pressed: it goes by the collider on the same object.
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
