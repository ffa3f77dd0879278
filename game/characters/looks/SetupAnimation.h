#pragma once

#include "engine/scene/Component.h"

#include <string_view>

// Gets the clips of a character's animation as they are wanted. (The beginning of it.)
class SetupAnimation final : public engine::Component {
 public:
  void PlayOnce(std::string_view clip);
};
