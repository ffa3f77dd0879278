#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace engine {
class InputField;
class Label;
}  // namespace engine

// Tells what belongs into an empty input field, and how much of it is filled: "12/20".
class TInputGuide final : public engine::Component {
 public:
  engine::Ref<engine::InputField> input;
  engine::Ref<engine::Label> guideLabel, lengthLabel;

  void OnInputChanged();

  void OnEnable() override;
  void Start() override;
  void Update() override;
};
