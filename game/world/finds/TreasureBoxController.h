#pragma once

#include "game/world/finds/FindController.h"
#include "game/world/finds/TreasureBoxObject.h"

#include <memory>

class TreasureBoxData;

// Brings a treasure box into the town.
class TreasureBoxController final : public FindController {
 public:
  explicit TreasureBoxController(std::shared_ptr<TreasureBoxData> data);

  // The box is empty or its time is over: it goes.
  void OnPickUpTreasure();
  void OpenBox();
  // The glow of a box that waits to be opened.
  void ShowEffect();
  void HidEffect();

  void OnLoad() override;
  void OnPlace() override;

  std::shared_ptr<TreasureBoxData> Data;
  engine::Ref<TreasureBoxObject> Object;  // while it is loaded

 protected:
  FieldObject* Visual() const override { return Object.Get(); }
  void ForgetVisual() override { Object = nullptr; }
};
