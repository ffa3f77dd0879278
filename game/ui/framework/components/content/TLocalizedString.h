#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/PropertyReference.h"
#include "game/foundation/scene/GOAction.h"

#include <string>
#include <vector>

namespace engine {
class Label;
}

// Shows the interface text with a given key in a label.
class TLocalizedString final : public engine::Component {
 public:
  engine::Ref<engine::Label> target;  // nullptr: the label on the same object
  std::string stringID;
  bool appBlueprint = false;  // looks the key up in the texts that ship inside the application
  // Up to three values that replace "{$0}" to "{$2}" in the text.
  std::vector<engine::PropertyReference> args;
  GOAction<>::Pointer onUpdateText;  // called after each update of the text

  // Call this after changing the key.
  void UpdateString();
  // Shows the key itself.
  void SetDefault();

  void Awake() override;
  void Start() override;

 private:
  std::string FindText() const;
};
