#pragma once

#include "game/interaction/UIStateBase.h"
#include "game/world/rooms/ShopDisplay.h"

// The player looks at a piece of furniture that a shop has for sale. (The beginning of it.)
class UIStateDisplayFurniture final : public UIStateBase {
 public:
  explicit UIStateDisplayFurniture(ShopDisplay* display)
      : UIStateBase(UIState::DisplayFurnitre), furnitureDP(display) {}
  void Update() override { LeaveUnbuilt("UIStateDisplayFurniture"); }

  engine::Ref<ShopDisplay> furnitureDP;
};

// The player tries on what a shop has for sale. (The beginning of it.)
class UIStateTryOn final : public UIStateBase {
 public:
  explicit UIStateTryOn(ShopDisplay*) : UIStateBase(UIState::TryOn) {}
  void Update() override { LeaveUnbuilt("UIStateTryOn"); }
};
