#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/grid/GridPos.h"

#include <functional>

// The places at which lessons are given. Things like the pier or the boards are elsewhere on each map, so places beside
// them are relative to the thing.
namespace LessonPlaces {

using engine::Vector2;

// Places in the village, which is in the middle of every map.
inline constexpr Vector2 kTeacher{-12.5f, 14}, kPupil{-14, 12};
inline constexpr Vector2 kTeacherAtFields{-15, 5.5f}, kPupilAtFields{-13, -3.5f};
inline constexpr Vector2 kCorner{-8, -13}, kFriendAtFields{-17.5f, 7};
inline constexpr Vector2 kGarden{-31.5f, 11};
inline constexpr Vector2 kTeacherWithPets{-17, -0.5f};
// Places outside the village: at the animals' glade, by the river, at the pond and in front of the crossing.
inline constexpr Vector2 kGlade{4, 52}, kTeacherAtGlade{-5, 50};
inline constexpr Vector2 kTeacherAtRiver{-29, -14}, kPupilAtRiver{-32, -14};
inline constexpr Vector2 kWayToPond{-61, -48.3f}, kTeacherAtPond{-86, -45}, kPupilAtPond{-85, -43};
inline constexpr Vector2 kTeacherAtCrossing{-27.5f, -23}, kPupilAtCrossing{-27, -21}, kCape{-26, -32};
// The search for free ground to build on begins at these cells. The ranch is next to the way between the fields and the
// workshops.
inline constexpr GridPos kNewField{-20, 11}, kNewRanch{1, 13}, kBakery{-9, 6}, kCart{-11, 19};
// The place to which the ferryman comes.
inline constexpr Vector2 kRoadside{-26, -4};

enum class Fixture { Pier, House, OrderBoard, RoadShop, GuildBoard, PuzzleBoard, DeliveryPot };

// Returns the place at the distance `away` from the fixture, or the middle of the village if the map does not have it.
Vector2 At(Fixture fixture, Vector2 away = {});

// Returns `place`, or the nearest free cell if the player has built there, so that no lesson is given in the hens'
// yard. Cells for which `isTaken` returns true are skipped.
Vector2 Clear(Vector2 place, const std::function<bool(Vector2)>& isTaken);

}  // namespace LessonPlaces
