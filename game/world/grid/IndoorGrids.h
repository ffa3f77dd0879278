#pragma once

#include "game/world/grid/IndoorLayer.h"

// The floor of a room: the cells whose byte is not 0.
class IndoorGrids final : public IndoorLayer {
 private:
  void WarnOfMismatch() const override;
};
