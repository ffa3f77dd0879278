#include "game/data/pets/BrandPetData.h"

#include "game/data/pets/PetDesign.h"
#include "schema/design/Pet.h"

BrandPetData::BrandPetData(std::int32_t brandPetID)
    : InstanceID{IdentifierType::BrandPet, brandPetID}, PetRef(DataHelper::GetPetDesign(brandPetID)) {
  // The pet table only has the pets that players can keep. Other pets show this pet's face when they talk.
  if (PetRef->Name().empty()) PetRef->SetName("Pet_ZovovuA");
}
