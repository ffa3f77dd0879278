#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string>
#include <vector>

// The components that tell the game which cells a model takes, and where one can sit on it.
namespace standins {

// "PropGrids" for an area around the model's origin, its cells row by row.
std::string PropGridsOf(Cells area, const std::vector<bool>& covered);
// The figure with "PropGrids" on the cells of its area that its parts' bulk reaches into; as it was when there are
// none.
Figure WithFootprint(Figure figure, Cells area);
// "PropSubGrids" over all of an area around that place.
std::string FurnitureFootprint(Cells area, const Vector3& middle);
// The room with "IndoorGrids" and "IndoorEdges": floor on the bulk of its "Ground" and on the doorstep, except where
// the bulk of anything else stands.
Figure WithRoomCells(Figure room);

// An action point of that kind for the parts whose names begin with "Place": each has a "Socket", and may have "Front",
// "Left" and "Right". Empty when there are none.
std::string PlacesToRest(const Figure& figure, std::string_view component, std::string_view attributes = {});

}  // namespace standins
