#pragma once

#include "game/world/finds/FindController.h"
#include "game/world/finds/LetterObject.h"

// The controller of the letter in the town that offers the player an advert.
class LetterAdvertController final : public FindController {
 public:
  explicit LetterAdvertController(GridPos cell);
  void OnLoad() override;

  engine::Ref<LetterAdvertObject> Object;  // nullptr while the letter is not loaded

 protected:
  FieldObject* Visual() const override { return Object.Get(); }
  void ForgetVisual() override { Object = nullptr; }
};
