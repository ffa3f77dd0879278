#pragma once

#include "game/world/finds/FindController.h"
#include "game/world/finds/TreasureBoxObject.h"

#include <memory>

class TreasureBoxData;

// Shows a treasure box in the town.
class TreasureBoxController final : public FindController {
 public:
  explicit TreasureBoxController(std::shared_ptr<TreasureBoxData> data);

  // OnPickUpTreasure() fades out the box and removes it from the town.
  void OnPickUpTreasure();
  void OpenBox();
  // Show and remove the glow of a box that the player can open.
  void ShowEffect();
  void HidEffect();

  void OnLoad() override;
  void OnPlace() override;

  std::shared_ptr<TreasureBoxData> Data;
  engine::Ref<TreasureBoxObject> Object;  // nullptr while the box is not loaded

 protected:
  FieldObject* Visual() const override { return Object.Get(); }
  void ForgetVisual() override { Object = nullptr; }
};
