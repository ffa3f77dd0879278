#pragma once

#include "game/world/play/TraitPropActionPoint.h"

// A prop to play with. Each of its places has a point where the character plays, and one to which it goes afterwards.
class TraitPropActionPointPlay final : public TraitPropActionPoint {
 public:
  struct ActionPoint {
    engine::Ref<Point> start, end;
  };

  void Awake() override;

  Point* GetStartPoint(const engine::Vector3& position) const override;
  Point* GetEndPoint(const CharacterBase* actor, const engine::Vector3& position) const override;
  Point* GetEndPoint(const CharacterBase* actor, Kivra::PropActionPointDirection) const override;
  Kivra::PropActionPointDirection GetDirection(const Point*) const override;
  Point* GetSocketPoint(const Point*) const override;
  std::optional<ActionSocket> FindActionSocket(Point* socketPoint) const override;
  bool OccupySocket(CharacterBase* actor, Point* actionPoint) override;

  std::vector<ActionPoint> points;
};
