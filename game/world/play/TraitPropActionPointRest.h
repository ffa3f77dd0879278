#pragma once

#include "game/world/play/TraitPropActionPoint.h"

// A place for one character, with the ways of taking it.
struct ActionSocketSet {
  std::vector<ActionSocket> sockets;
};

// Base of seats and beds. Characters get on from the front or from a side, and get off on any of these sides that is
// free.
class TraitPropActionPointRest : public TraitPropActionPoint {
 public:
  void Awake() override;

  Point* GetStartPoint(const engine::Vector3& position) const override;
  Point* GetEndPoint(const CharacterBase* actor, const engine::Vector3& position) const override;
  Point* GetEndPoint(const CharacterBase* actor, Kivra::PropActionPointDirection direction) const override;
  Kivra::PropActionPointDirection GetDirection(const Point* actionPoint) const override;
  Point* GetSocketPoint(const Point* actionPoint) const override;
  std::optional<ActionSocket> FindActionSocket(Point* socketPoint) const override;
  bool OccupySocket(CharacterBase* actor, Point* actionPoint) override;

  std::vector<ActionSocketSet> socketSets;

 private:
  // The place, the socket and the side to which an approach point leads.
  struct Way {
    int place = -1;
    const ActionSocket* socket = nullptr;
    Kivra::PropActionPointDirection side{};
  };
  Way FindWay(const Point* actionPoint) const;
  const ActionSocket* SocketHeldBy(const CharacterBase* actor) const;

  std::vector<engine::Ref<Point>> occupantees;  // the approach point that each occupant has used
};
