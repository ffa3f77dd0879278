#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string>
#include <string_view>

namespace standins::rooms {

inline constexpr float kRoomHeight = 3;

// The cells of a room. They lie around 0/0, which is the middle of a cell; if the width or depth is even, one more cell
// lies below 0. The room is open towards z, where the camera and the way out are. Its walls are named as the camera
// sees them: the front wall is the far one, the left wall is at the greatest x.
struct Plan {
  int Width, Depth;

  // The middles of the outermost cells.
  float Right() const { return static_cast<float>(-(Width / 2)); }
  float Left() const { return Right() + static_cast<float>(Width - 1); }
  float Far() const { return static_cast<float>(-(Depth / 2)); }
  float Near() const { return Far() + static_cast<float>(Depth - 1); }
  Vector3 Middle() const { return {(Left() + Right()) / 2, 0, (Far() + Near()) / 2}; }
  // Returns a point on the front wall, at its foot or higher.
  Vector3 AtFrontWall(float x, float height = 0) const { return {x, height, Far() - 0.5f}; }
};

// The names of a wallpaper and a floor covering.
struct Decor {
  std::string Wall, Floor;
};
// Returns the name of a covering's material in the archive of the rooms.
std::string CoveringInRoom(std::string_view name);

// Makes a room whose walls and floor are one piece each: "Indoor" with "floor", "left_wall", "front_wall" and
// "right_wall", the "Ground" to walk on, and the "Warp" on the doorstep.
Figure MakeRoom(std::string name, Plan plan, const Decor& decor);
// Makes a home, whose walls and floor have a numbered piece for each cell. Below "Indoor/partition" is a numbered place
// for each edge that can take a partition.
Figure MakeHome(std::string name, Plan plan, const Decor& decor);
// Makes a home in which a covering can be tried. It has no way out. Its "CameraLookAtSocket" is where the camera
// stands.
Figure MakeShowHome(std::string name, Plan plan, const Decor& decor);
// Makes the corner of a room in which a screen shows a covering. The corner's middle is at 0/0. Its parts are
// "Room_wallpaper_front", "Room_wallpaper_right" and "Room_linoleum".
Figure MakeCorner(std::string name, Plan plan, const Decor& decor);

// A thing that always stands in a room and blocks the way on `cells` around its place.
Figure Fixture(std::string name, Clay shape, const Vector3& at, Cells cells, float yaw = 0);
// A thing that only adorns a room, and blocks nothing.
Figure Ornament(std::string name, Clay shape, const Vector3& at = {}, float yaw = 0);
// An ornament on a wall. It casts no shadow, because the wall casts none either.
Figure Hanging(std::string name, Clay shape, const Vector3& at, float yaw = 0);

// A covering on one cell of a wall, and of a floor. The wall stands behind 0 and faces along z.
Clay WallPiece();
Clay FloorPiece();

}  // namespace standins::rooms
