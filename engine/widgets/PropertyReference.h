#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace engine {

// A field of a component whose value is to be shown, as a template names it: <arg target="Slot" name="count"/>.
struct PropertyReference {
  Ref<Component> target;
  std::string name;

  // The component is there and has such a field, which is a text or a number.
  bool IsValid() const;
  // As text; empty when it is not valid.
  std::string Value() const;
};

}  // namespace engine
