/*
 * Runs a prop whose places are pairs of a start and an end point, where `points[i]` belongs to
 * slot `i` of `occupants`. A character is led to the start point of a free place, takes the place
 * by passing that same point to OccupySocket(), and later leaves by the end point of the place it
 * holds. The start point is also where the body goes, so no side or separate socket is involved.
 */
#include "game/world/play/TraitPropActionPointPlay.h"

#include "engine/scene/Declare.h"
#include "game/characters/CharacterBase.h"
#include "schema/wire/Peer.h"

static const engine::DeclaresRecord<TraitPropActionPointPlay::ActionPoint> declaredActionPoint(
    "ActionPoint", [](auto& type) {
      type.Field("start", &TraitPropActionPointPlay::ActionPoint::start);
      type.Field("end", &TraitPropActionPointPlay::ActionPoint::end);
    });
static const engine::Declares<TraitPropActionPointPlay, TraitPropActionPoint> declaredTraitPropActionPointPlay(
    "TraitPropActionPointPlay", [](auto& type) { type.Field("points", &TraitPropActionPointPlay::points); });

namespace {

// Either point may be null, in which case the other is returned, so a loop can begin with nullptr
// and pass over unset points.
engine::SceneObject* NearerPlayPoint(engine::SceneObject* best, engine::SceneObject* point,
                                     const engine::Vector3& position) {
  if (!best || !point) return best ? best : point;
  // Squares keep the order of the distances: 3 and 4 compare as 9 and 16. On a tie `best` stays,
  // so the earlier place wins.
  return (point->Position() - position).SquareLength() < (best->Position() - position).SquareLength() ? point : best;
}

}  // namespace

// Until this has run there are no slots, and Take() refuses all places.
void TraitPropActionPointPlay::Awake() { occupants.resize(points.size()); }

engine::SceneObject* TraitPropActionPointPlay::GetStartPoint(const engine::Vector3& position) const {
  Point* best = nullptr;
  for (int place = 0; place < std::ssize(points); ++place) {
    if (!GetOccupant(place)) best = NearerPlayPoint(best, points[place].start.Get(), position);
  }
  return best;
}

engine::SceneObject* TraitPropActionPointPlay::GetEndPoint(const CharacterBase* actor,
                                                           const engine::Vector3& position) const {
  // The holder of a place gets that place's own end point, even if another is nearer. The search
  // below serves an actor without a place, and includes places that others hold.
  if (int place = GetOccupantIndex(actor); place >= 0) return points[place].end.Get();
  Point* best = nullptr;
  for (auto& point : points) best = NearerPlayPoint(best, point.end.Get(), position);
  return best;
}

engine::SceneObject* TraitPropActionPointPlay::GetEndPoint(const CharacterBase* actor,
                                                           Kivra::PropActionPointDirection) const {
  return actor ? GetEndPoint(actor, actor->object->Position()) : nullptr;
}

Kivra::PropActionPointDirection TraitPropActionPointPlay::GetDirection(const Point*) const {
  return Kivra::PropActionPointDirection::Front;
}

engine::SceneObject* TraitPropActionPointPlay::GetSocketPoint(const Point*) const {
  for (int place = 0; place < std::ssize(points); ++place) {
    if (!GetOccupant(place)) return points[place].start.Get();
  }
  return nullptr;
}

std::optional<ActionSocket> TraitPropActionPointPlay::FindActionSocket(Point* socketPoint) const {
  return ActionSocket{socketPoint, socketPoint, nullptr, nullptr};
}

bool TraitPropActionPointPlay::OccupySocket(CharacterBase* actor, Point* actionPoint) {
  for (int place = 0; place < std::ssize(points); ++place) {
    // The check for null keeps a missing point from matching a place whose start is unset. The
    // first match decides, even if Take() then refuses it.
    if (actionPoint && points[place].start == actionPoint) return Take(place, actor);
  }
  return false;
}
