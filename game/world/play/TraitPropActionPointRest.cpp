/*
 * Runs props whose places can be entered from several sides. A place has one or more sockets, and
 * a socket has a body point with up to three approach points. A character picks an approach point
 * with GetStartPoint() and passes it to OccupySocket(), which stores it in `occupantees` beside
 * the occupant. When the character gets off, the stored point leads back through FindWay() to the
 * socket it used, and the exit is chosen among that socket's sides.
 */
#include "game/world/play/TraitPropActionPointRest.h"

#include "engine/scene/Declare.h"
#include "schema/wire/Peer.h"

static const engine::DeclaresRecord<ActionSocketSet> declaredActionSocketSet("ActionSocketSet", [](auto& type) {
  type.Field("sockets", &ActionSocketSet::sockets);
});
static const engine::Declares<TraitPropActionPointRest, TraitPropActionPoint> declaredTraitPropActionPointRest(
    "TraitPropActionPointRest", [](auto& type) { type.Field("socketSets", &TraitPropActionPointRest::socketSets); });

namespace {

// Pairs a side with the member that holds its point, so that searches by side and by point share
// one table. Its order also settles ties: front comes before left, and left before right.
constexpr std::pair<Kivra::PropActionPointDirection, engine::Ref<engine::SceneObject> ActionSocket::*> kSocketSides[] =
    {{Kivra::PropActionPointDirection::Front, &ActionSocket::frontPoint},
     {Kivra::PropActionPointDirection::Left, &ActionSocket::leftPoint},
     {Kivra::PropActionPointDirection::Right, &ActionSocket::rightPoint}};

// Returns the point that is nearest to the position: `best`, or one of the socket's approach points on which a
// character can stand.
engine::SceneObject* NearerApproach(engine::SceneObject* best, const ActionSocket& socket,
                                    const engine::Vector3& position) {
  for (auto [side, member] : kSocketSides) {
    engine::SceneObject* point = (socket.*member).Get();
    // Unset points and points on which nobody can stand are passed over, so the result is nullptr
    // if `best` was null and no side is usable.
    if (!point || !TraitPropActionPoint::IsValidPoint(point->Position())) continue;
    if (!best || Distance(point->Position(), position) < Distance(best->Position(), position)) best = point;
  }
  return best;
}

}  // namespace

void TraitPropActionPointRest::Awake() {
  // Both vectors are indexed by place and must keep the same size as `socketSets`.
  occupants.resize(socketSets.size());
  occupantees.resize(socketSets.size());
}

// Searches the approach points, not the body points. If nothing matches, the place is -1 and the
// socket is null, which callers test. The socket points into `socketSets`, so it must not be kept
// across a change of that vector.
TraitPropActionPointRest::Way TraitPropActionPointRest::FindWay(const Point* actionPoint) const {
  if (!actionPoint) return {};
  for (int place = 0; place < std::ssize(socketSets); ++place) {
    for (auto& socket : socketSets[place].sockets) {
      for (auto [side, member] : kSocketSides) {
        if (socket.*member == actionPoint) return {place, &socket, side};
      }
    }
  }
  return {};
}

const ActionSocket* TraitPropActionPointRest::SocketHeldBy(const CharacterBase* actor) const {
  int place = GetOccupantIndex(actor);
  // A place can have several sockets, so the index alone is not enough; the stored approach point
  // tells which was used. That point stays behind when a place is freed, but is not read until an
  // actor holds the place again.
  return place < 0 ? nullptr : FindWay(occupantees[place].Get()).socket;
}

engine::SceneObject* TraitPropActionPointRest::GetStartPoint(const engine::Vector3& position) const {
  Point* best = nullptr;
  for (int place = 0; place < std::ssize(socketSets); ++place) {
    if (GetOccupant(place)) continue;
    for (auto& socket : socketSets[place].sockets) best = NearerApproach(best, socket, position);
  }
  return best;
}

engine::SceneObject* TraitPropActionPointRest::GetEndPoint(const CharacterBase* actor,
                                                           const engine::Vector3& position) const {
  const ActionSocket* socket = SocketHeldBy(actor);
  return socket ? NearerApproach(nullptr, *socket, position) : nullptr;
}

engine::SceneObject* TraitPropActionPointRest::GetEndPoint(const CharacterBase* actor,
                                                           Kivra::PropActionPointDirection direction) const {
  const ActionSocket* socket = SocketHeldBy(actor);
  for (auto [side, member] : kSocketSides) {
    // Unlike the choice by position, this returns the point of the side without testing whether a
    // character can stand there.
    if (socket && side == direction) return (socket->*member).Get();
  }
  return nullptr;
}

Kivra::PropActionPointDirection TraitPropActionPointRest::GetDirection(const Point* actionPoint) const {
  return FindWay(actionPoint).side;
}

engine::SceneObject* TraitPropActionPointRest::GetSocketPoint(const Point* actionPoint) const {
  if (actionPoint) {
    const ActionSocket* socket = FindWay(actionPoint).socket;
    return socket ? socket->SocketPoint.Get() : nullptr;
  }
  for (int place = 0; place < std::ssize(socketSets); ++place) {
    auto& sockets = socketSets[place].sockets;
    // A place without sockets is skipped, because front() must not be called on an empty vector.
    if (!GetOccupant(place) && !sockets.empty()) return sockets.front().SocketPoint.Get();
  }
  return nullptr;
}

std::optional<ActionSocket> TraitPropActionPointRest::FindActionSocket(Point* socketPoint) const {
  for (auto& set : socketSets) {
    for (auto& socket : set.sockets) {
      if (socketPoint && socket.SocketPoint == socketPoint) return socket;
    }
  }
  return {};
}

bool TraitPropActionPointRest::OccupySocket(CharacterBase* actor, Point* actionPoint) {
  int place = FindWay(actionPoint).place;
  // Take() also rejects the -1 of an unknown point, so the next line has a valid index. Storing
  // the point only after success keeps a refused actor from overwriting the point of the holder.
  if (!Take(place, actor)) return false;
  occupantees[place] = actionPoint;
  return true;
}
