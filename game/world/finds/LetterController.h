#pragma once

#include "game/world/finds/FindController.h"
#include "game/world/finds/LetterObject.h"

#include <memory>

class LetterData;

// Shows a letter in the town.
class LetterController final : public FindController {
 public:
  explicit LetterController(std::shared_ptr<LetterData> data);

  // Call this after the letter's data has changed.
  void UpdateLetterStatus();
  void OnLoad() override;

  std::shared_ptr<LetterData> Data;
  engine::Ref<LetterObject> Object;  // nullptr while the letter is not loaded

 protected:
  FieldObject* Visual() const override { return Object.Get(); }
  void ForgetVisual() override { Object = nullptr; }
};
