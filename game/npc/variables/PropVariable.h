#pragma once

#include "engine/scene/Ref.h"
#include "game/npc/variables/BlackboardVariableBase.h"

class TraitPropActionPoint;

// The prop whose clip is playing. Its method "IsEmpty" returns whether the place with the given number is free.
class PropVariable final : public BlackboardVariableBase {
 public:
  explicit PropVariable(engine::Ref<TraitPropActionPoint> traitActionPoint)
      : BlackboardVariableBase(BComplexType::Prop), traitActionPoint(traitActionPoint) {}

 private:
  ValuePtr Call(std::string_view method, Parameters parameters) override;

  engine::Ref<TraitPropActionPoint> traitActionPoint;
};
