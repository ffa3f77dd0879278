#pragma once

#include "game/world/finds/FindController.h"
#include "game/world/finds/ShellfishObject.h"

#include <memory>

class ShellfishData;

// Brings a shellfish to its slot on the beach.
class ShellfishController final : public FindController {
 public:
  explicit ShellfishController(std::shared_ptr<ShellfishData> data);

  void OnLevelUp();
  // The player's character has begun to dig for it.
  void OnPickUpBeach();

  void OnLoad() override;
  void OnUnplace() override;
  void OnFree() override;

  std::shared_ptr<ShellfishData> Data;
  engine::Ref<ShellfishObject> Object;  // while it is loaded

 protected:
  FieldObject* Visual() const override { return Object.Get(); }
  void ForgetVisual() override { Object = nullptr; }
};
