#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <string>

namespace engine {

// A line that the player can type into. (The beginning of it: typing comes with the toolkit.)
class InputField final : public Component {
 public:
  void Submit() { onSubmit.Raise(); }

  std::string text;
  bool isSelected = false;
  Event onSubmit;
};

}  // namespace engine
