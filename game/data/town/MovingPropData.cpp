#include "game/data/town/MovingPropData.h"

#include "game/foundation/containers/DictionaryExtensions.h"

// A pet's house moves together with the pet, so both have the pet's number here.
static InstanceID MarkedID(InstanceID id) {
  if (id.Type() == IdentifierType::PetHouse) id.idType = IdentifierType::FieldPet;
  return id;
}

void MovingPropData::InsertMovingData(const InstanceID& id, std::int32_t townRef, std::int32_t refID) {
  InstanceID marked = MarkedID(id);
  if (!Infos.Contains(marked)) Infos.Add(marked, std::make_shared<MovingProp>(MovingProp{marked, townRef, refID}));
}

void MovingPropData::RemoveMovingData(const InstanceID& id) { Infos.Remove(MarkedID(id)); }

std::shared_ptr<MovingProp> MovingPropData::FindMovingPropInfo(const InstanceID& id) const {
  return GetOrNull(Infos, MarkedID(id));
}
