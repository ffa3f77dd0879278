#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Component.h"

#include <string>

namespace engine {
class Label;
}

// The title of a screen, with a shadow below its letters. It changes with its values.
class TWidgetTitle final : public engine::Component {
 public:
  engine::Ref<engine::Label> label;  // the first one below when none is given
  bool appBlueprint = false;         // the key is that of a text which ships inside the application
  engine::ReactiveValue<std::string> StringID, Text;

  void Start() override;

 private:
  void MakeShadow();

  engine::Ref<engine::Label> shadow;
};
