#pragma once

#include "game/world/finds/FindController.h"
#include "game/world/finds/ShellfishObject.h"

#include <memory>

class ShellfishData;

// Shows a shellfish in its slot on the beach.
class ShellfishController final : public FindController {
 public:
  explicit ShellfishController(std::shared_ptr<ShellfishData> data);

  void OnLevelUp();
  // Called when the player's character begins to dig for the shellfish.
  void OnPickUpBeach();

  void OnLoad() override;
  void OnUnplace() override;
  void OnFree() override;

  std::shared_ptr<ShellfishData> Data;
  engine::Ref<ShellfishObject> Object;  // nullptr while the shellfish is not loaded

 protected:
  FieldObject* Visual() const override { return Object.Get(); }
  void ForgetVisual() override { Object = nullptr; }
};
