#include "game/interaction/TargetActionBase.h"

#include "engine/platform/Log.h"
#include "engine/scene/ComponentType.h"
#include "game/world/helpers/Identity.h"

#include <algorithm>

IdentifierType InputTarget::idType() const { return identity ? identity->ID().idType : IdentifierType::Undefined; }

bool TargetActionBase::IsFor(IdentifierType kind) const { return std::ranges::find(kinds, kind) != kinds.end(); }

ActionState TargetActionBase::UpdateTarget(const InputTarget& target) {
  if (IsFor(target.idType())) engine::Pending(engine::ReadableName(typeid(*this)) + ".UpdateTarget");
  return state;
}
