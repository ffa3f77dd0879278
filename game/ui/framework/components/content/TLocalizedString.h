#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/PropertyReference.h"
#include "game/foundation/scene/GOAction.h"

#include <string>
#include <vector>

namespace engine {
class Label;
}

// Writes a text of the interface, by its key, into a label.
class TLocalizedString final : public engine::Component {
 public:
  engine::Ref<engine::Label> target;  // the label on the same object when none is given
  std::string stringID;
  bool appBlueprint = false;  // among the texts that ship inside the application
  // Up to three values for the text's places "{$0}" to "{$2}".
  std::vector<engine::PropertyReference> args;
  GOAction<>::Pointer onUpdateText;  // after each time that the text was written

  // To be called when the key has changed.
  void UpdateString();
  // Writes the key itself.
  void SetDefault();

  void Awake() override;
  void Start() override;

 private:
  std::string FindText() const;
};
