#pragma once

#include "game/world/finds/FindController.h"
#include "game/world/finds/LetterObject.h"

// Brings the letter that an advert pays for into the town.
class LetterAdvertController final : public FindController {
 public:
  explicit LetterAdvertController(GridPos cell);
  void OnLoad() override;

  engine::Ref<LetterAdvertObject> Object;  // while it is loaded

 protected:
  FieldObject* Visual() const override { return Object.Get(); }
  void ForgetVisual() override { Object = nullptr; }
};
