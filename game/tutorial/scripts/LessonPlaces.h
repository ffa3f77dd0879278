#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/grid/GridPos.h"

#include <functional>

// Where lessons are given. A map may have its pier or its boards anywhere: those places go by the thing itself.
namespace LessonPlaces {

using engine::Vector2;

// In the village, which lies around the middle of every map.
inline constexpr Vector2 kTeacher{-12.5f, 14}, kPupil{-14, 12};
inline constexpr Vector2 kTeacherAtFields{-15, 5.5f}, kPupilAtFields{-13, -3.5f};
inline constexpr Vector2 kCorner{-8, -13}, kFriendAtFields{-17.5f, 7};
inline constexpr Vector2 kGarden{-31.5f, 11};
inline constexpr Vector2 kTeacherWithPets{-17, -0.5f};
// Out of the valley: where the animals are, by the river, at the pond, and before the crossing.
inline constexpr Vector2 kGlade{4, 52}, kTeacherAtGlade{-5, 50};
inline constexpr Vector2 kTeacherAtRiver{-29, -14}, kPupilAtRiver{-32, -14};
inline constexpr Vector2 kWayToPond{-61, -48.3f}, kTeacherAtPond{-86, -45}, kPupilAtPond{-85, -43};
inline constexpr Vector2 kTeacherAtCrossing{-27.5f, -23}, kPupilAtCrossing{-27, -21}, kCape{-26, -32};
// From here on there is room to build. The ranch is next to the way between the fields and the workshops.
inline constexpr GridPos kNewField{-20, 11}, kNewRanch{1, 13}, kBakery{-9, 6}, kCart{-11, 19};
// Where the ferryman comes to.
inline constexpr Vector2 kRoadside{-26, -4};

enum class Fixture { Pier, House, OrderBoard, RoadShop, GuildBoard, PuzzleBoard, DeliveryPot };

// So far away from it. The middle of the village when the map has none.
Vector2 At(Fixture fixture, Vector2 away = {});

// There, or beside it where the player has built: nobody gives a lesson in the hens' yard. Whoever has to move over
// does not stand where it is taken.
Vector2 Clear(Vector2 place, const std::function<bool(Vector2)>& isTaken);

}  // namespace LessonPlaces
