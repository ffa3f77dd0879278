#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string>
#include <string_view>

namespace standins::rooms {

inline constexpr float kRoomHeight = 3;

// The cells of a room. They lie around 0/0, which is the middle of a cell; of an even number one more lies below 0. The
// room is open towards z, where the camera is and the way out. Its walls are named as the camera sees them: the front
// wall is the far one, the left wall is at the greatest x.
struct Plan {
  int Width, Depth;

  // The middles of the outermost cells.
  float Right() const { return static_cast<float>(-(Width / 2)); }
  float Left() const { return Right() + static_cast<float>(Width - 1); }
  float Far() const { return static_cast<float>(-(Depth / 2)); }
  float Near() const { return Far() + static_cast<float>(Depth - 1); }
  Vector3 Middle() const { return {(Left() + Right()) / 2, 0, (Far() + Near()) / 2}; }
  // The foot of the front wall.
  Vector3 AtFrontWall(float x, float height = 0) const { return {x, height, Far() - 0.5f}; }
};

// The names of a wallpaper and a floor covering.
struct Decor {
  std::string Wall, Floor;
};
// Where the archive of the rooms has their materials.
std::string CoveringInRoom(std::string_view name);

// A room whose walls and floor are all of a piece: "Indoor" with "floor", "left_wall", "front_wall" and "right_wall",
// the "Ground" to walk on, and the "Warp" on the doorstep.
Figure MakeRoom(std::string name, Plan plan, const Decor& decor);
// The same with numbered places: a piece of wall and of floor for each cell, and below "Indoor/partition" one for each
// edge that can take a partition.
Figure MakeHome(std::string name, Plan plan, const Decor& decor);
// A home to try a covering in: no way out, and "CameraLookAtSocket" where it is looked at from.
Figure MakeShowHome(std::string name, Plan plan, const Decor& decor);
// A corner of a room around 0/0, for a small picture of a covering: "Room_wallpaper_front", "Room_wallpaper_right" and
// "Room_linoleum".
Figure MakeCorner(std::string name, Plan plan, const Decor& decor);

// What stands in a room for good, and is in the way on so many cells around its place.
Figure Fixture(std::string name, Clay shape, const Vector3& at, Cells cells, float yaw = 0);
// What only adorns it.
Figure Ornament(std::string name, Clay shape, const Vector3& at = {}, float yaw = 0);
// The same on a wall: as the wall throws no shadow, neither does what hangs on it.
Figure Hanging(std::string name, Clay shape, const Vector3& at, float yaw = 0);

// A covering on one cell, as the room has it. The wall stands behind 0 and faces along z.
Clay WallPiece();
Clay FloorPiece();

}  // namespace standins::rooms
