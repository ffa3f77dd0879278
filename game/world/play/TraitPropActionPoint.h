#pragma once

#include "engine/scene/SceneObject.h"
#include "schema/wire/Forward.h"

#include <optional>
#include <vector>

class CharacterBase;

// One way of taking a place on a prop: where the body goes, and the points from which one gets there.
struct ActionSocket {
  engine::Ref<engine::SceneObject> SocketPoint, frontPoint, leftPoint, rightPoint;
};

// A piece of furniture or a prop that characters can sit, lie or play on. It knows the ways to its places and who holds
// each; a place whose holder is gone is free.
class TraitPropActionPoint : public engine::Component {
 public:
  using Point = engine::SceneObject;

  // Where to go for the nearest free place.
  virtual Point* GetStartPoint(const engine::Vector3& /*position*/) const { return nullptr; }
  // Where the actor gets off: towards a position, or at the side that a peer has chosen.
  virtual Point* GetEndPoint(const CharacterBase* /*actor*/, const engine::Vector3& /*position*/) const {
    return nullptr;
  }
  virtual Point* GetEndPoint(const CharacterBase* /*actor*/, Kivra::PropActionPointDirection) const { return nullptr; }
  virtual Kivra::PropActionPointDirection GetDirection(const Point* /*actionPoint*/) const { return {}; }
  // Where the body goes from there; without a point, on the first free place.
  virtual Point* GetSocketPoint(const Point* /*actionPoint*/) const { return nullptr; }
  virtual std::optional<ActionSocket> FindActionSocket(Point* /*socketPoint*/) const { return {}; }

  // False when somebody holds the place, or the point leads to none.
  virtual bool OccupySocket(CharacterBase* /*actor*/, Point* /*actionPoint*/) { return false; }
  virtual void UnoccupySocket(const CharacterBase* actor);
  virtual void Reset();
  virtual CharacterBase* GetOccupant(int index) const;
  // -1 when the actor holds no place.
  virtual int GetOccupantIndex(const CharacterBase* actor) const;
  virtual int GetOccupantCount() const;
  const std::vector<engine::Ref<CharacterBase>>& GetOccupantSlots() const { return occupants; }

  // Whether one can stand there, in the world that is shown.
  static bool IsValidPoint(const engine::Vector3& position);

 protected:
  // False when it is held.
  bool Take(int index, CharacterBase* actor);

  std::vector<engine::Ref<CharacterBase>> occupants;  // by place
};
