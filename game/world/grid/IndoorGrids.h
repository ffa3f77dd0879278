#pragma once

#include "game/world/grid/IndoorLayer.h"

// Where a room has floor: on each cell whose byte is not 0.
class IndoorGrids final : public IndoorLayer {
 private:
  void WarnOfMismatch() const override;
};
