#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Component.h"

#include <string>

namespace engine {
class Label;
}

// The title of a screen, with a shadow below its letters. Follows changes of StringID and Text.
class TWidgetTitle final : public engine::Component {
 public:
  engine::Ref<engine::Label> label;  // the first label in this object if not set
  bool appBlueprint = false;         // whether the text is one of those that ship inside the application
  engine::ReactiveValue<std::string> StringID, Text;

  void Start() override;

 private:
  void MakeShadow();

  engine::Ref<engine::Label> shadow;
};
