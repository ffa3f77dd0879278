/*
 * Looks up the house design by the pet's group, while the instance number comes from the pet, and
 * stores the position it is given.
 */
#include "game/data/pets/PetHouseData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Pet.h"

PetHouseData::PetHouseData(std::int32_t petNo, std::int32_t petGroup)
    : InstanceID{IdentifierType::PetHouse, petNo}, PetHouseRef(Designs().PetHouse->Item(petGroup)) {}

void PetHouseData::SetPosData(std::shared_ptr<Kivra::GrPos> grPos, Kivra::Blueprint::Direction dir) {
  GrPos.swap(grPos);
  Dir = dir;
}
