#include "game/world/play/Occupants.h"

#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/states/BasicStates.h"
#include "game/world/play/TraitPropActionPoint.h"

namespace Occupants {

static void PutOff(const TraitPropActionPoint* places, bool onlyRiders) {
  if (!places) return;
  for (auto& occupant : std::vector(places->GetOccupantSlots())) {
    // Skips characters who are still on the way to the prop. They notice on arrival that it is gone.
    if (!occupant || !CharacterHelper::IsPropAttachedState(occupant->GetCurrentCharacterState())) continue;
    if (onlyRiders && !occupant->object->IsChildOf(places->object)) continue;
    occupant->ChangeState(std::make_shared<CharacterStateIdle>(), true);
  }
}

void PutAllOff(const TraitPropActionPoint* places) { PutOff(places, false); }
void PutRidersOff(const TraitPropActionPoint* places) { PutOff(places, true); }

}  // namespace Occupants
