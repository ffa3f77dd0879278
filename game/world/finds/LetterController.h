#pragma once

#include "game/world/finds/FindController.h"
#include "game/world/finds/LetterObject.h"

#include <memory>

class LetterData;

// Brings a letter into the town.
class LetterController final : public FindController {
 public:
  explicit LetterController(std::shared_ptr<LetterData> data);

  // Its data has changed.
  void UpdateLetterStatus();
  void OnLoad() override;

  std::shared_ptr<LetterData> Data;
  engine::Ref<LetterObject> Object;  // while it is loaded

 protected:
  FieldObject* Visual() const override { return Object.Get(); }
  void ForgetVisual() override { Object = nullptr; }
};
