#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace engine {

// Names a field of a component whose value is to be shown. In a template: <arg target="Slot" name="count"/>.
struct PropertyReference {
  Ref<Component> target;
  std::string name;

  // Returns whether the component exists and has such a field, which must be a text, a number or a bool.
  bool IsValid() const;
  // Returns the value as text, or an empty string if the reference is not valid.
  std::string Value() const;
};

}  // namespace engine
