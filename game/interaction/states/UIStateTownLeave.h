#pragma once

#include "game/interaction/UIStateBase.h"

#include <cstdint>
#include <memory>

struct WarpContext;

// The player leaves for another land or another town, and perhaps for a house there.
class UIStateTownLeave final : public UIStateBase {
 public:
  // If `activeTownRefID` is 0, the player visits the land on which the owner's house stands.
  UIStateTownLeave(std::int64_t visitTownID, std::int32_t activeTownRefID, bool tryVisitHouse, bool isAlliance,
                   std::shared_ptr<WarpContext> warpCtx = nullptr)
      : UIStateBase(UIState::TownLeave),
        visitTownID_(visitTownID),
        activeTownRefID_(activeTownRefID),
        tryVisitHouse_(tryVisitHouse),
        isAlliance_(isAlliance),
        warpCtx_(std::move(warpCtx)) {}

  void Enter() override;
  bool HasCameraStateControl() const override { return true; }
  std::uint32_t GetTouchLayerMask() const override;

 private:
  std::int64_t visitTownID_;
  std::int32_t activeTownRefID_;
  bool tryVisitHouse_, isAlliance_;
  std::shared_ptr<WarpContext> warpCtx_;  // only used for another town
};
