#pragma once

#include "engine/scene/SceneObject.h"
#include "schema/wire/Forward.h"

#include <optional>
#include <vector>

class CharacterBase;

// One way of taking a place on a prop: the point where the body goes, and the points from which a character gets there.
struct ActionSocket {
  engine::Ref<engine::SceneObject> SocketPoint, frontPoint, leftPoint, rightPoint;
};

// A piece of furniture or a prop on which characters can sit, lie or play. It knows the points around its places, and
// which character holds each place. A place is free again when its character is destroyed.
class TraitPropActionPoint : public engine::Component {
 public:
  using Point = engine::SceneObject;

  // Returns the point from which the nearest free place is taken, or nullptr if all are taken.
  virtual Point* GetStartPoint(const engine::Vector3& /*position*/) const { return nullptr; }
  // Returns the point to which the actor gets off. If the prop has several, that is the one nearest to `position`, or
  // the one on the given side.
  virtual Point* GetEndPoint(const CharacterBase* /*actor*/, const engine::Vector3& /*position*/) const {
    return nullptr;
  }
  virtual Point* GetEndPoint(const CharacterBase* /*actor*/, Kivra::PropActionPointDirection) const { return nullptr; }
  virtual Kivra::PropActionPointDirection GetDirection(const Point* /*actionPoint*/) const { return {}; }
  // Returns the point where the body goes from `actionPoint`. With nullptr, and always on a prop to play with, returns
  // that of the first free place.
  virtual Point* GetSocketPoint(const Point* /*actionPoint*/) const { return nullptr; }
  virtual std::optional<ActionSocket> FindActionSocket(Point* /*socketPoint*/) const { return {}; }

  // Returns false if another character holds the place, or if the point leads to no place.
  virtual bool OccupySocket(CharacterBase* /*actor*/, Point* /*actionPoint*/) { return false; }
  virtual void UnoccupySocket(const CharacterBase* actor);
  virtual void Reset();
  virtual CharacterBase* GetOccupant(int index) const;
  // Returns -1 if the actor holds no place.
  virtual int GetOccupantIndex(const CharacterBase* actor) const;
  virtual int GetOccupantCount() const;
  const std::vector<engine::Ref<CharacterBase>>& GetOccupantSlots() const { return occupants; }

  // Returns whether a character can stand at the position, in the town or the room that is shown.
  static bool IsValidPoint(const engine::Vector3& position);

 protected:
  // Returns false if there is no such place or another character holds it.
  bool Take(int index, CharacterBase* actor);

  std::vector<engine::Ref<CharacterBase>> occupants;  // the character in each place
};
