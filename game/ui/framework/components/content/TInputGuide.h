#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace engine {
class InputField;
class Label;
}  // namespace engine

// Shows a hint in an empty input field, and how many characters are used, as in "12/20".
class TInputGuide final : public engine::Component {
 public:
  engine::Ref<engine::InputField> input;
  engine::Ref<engine::Label> guideLabel, lengthLabel;

  void OnInputChanged();

  void OnEnable() override;
  void Start() override;
  void Update() override;
};
