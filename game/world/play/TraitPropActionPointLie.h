#pragma once

#include "game/world/play/TraitPropActionPointRest.h"

// A bed or another prop to lie on.
class TraitPropActionPointLie final : public TraitPropActionPointRest {
 public:
  using TraitPropActionPointRest::GetEndPoint;
  Point* GetEndPoint(const CharacterBase* actor, const engine::Vector3& position) const override;
};
