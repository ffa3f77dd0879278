#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string>
#include <vector>

// Makes the components that tell the game which cells a model takes, and where people can sit on it.
namespace standins {

// Returns the XML of "PropGrids" for an area around the model's origin. `covered` has its cells row by row.
std::string PropGridsOf(Cells area, const std::vector<bool>& covered);
// Returns the figure with "PropGrids" for those cells of its area that its parts' bulk reaches into. If there are none,
// returns the figure as it was.
Figure WithFootprint(Figure figure, Cells area);
// Returns the XML of "PropSubGrids" for an area around `middle`, all of which is covered.
std::string FurnitureFootprint(Cells area, const Vector3& middle);
// Returns the room with "IndoorGrids" and "IndoorEdges". It has floor on the bulk of its part "Ground" and on the
// doorstep, except where the bulk of another part stands.
Figure WithRoomCells(Figure room);

// Returns the XML of a component with an action point for each part whose name begins with "Place". Such a part has a
// child "Socket", and may have "Front", "Left" and "Right". Returns an empty string if there is no such part.
std::string PlacesToRest(const Figure& figure, std::string_view component, std::string_view attributes = {});

}  // namespace standins
