#include "game/data/pets/BrandPetData.h"

#include "game/data/pets/PetDesign.h"
#include "schema/design/Pet.h"

BrandPetData::BrandPetData(std::int32_t brandPetID)
    : InstanceID{IdentifierType::BrandPet, brandPetID}, PetRef(DataHelper::GetPetDesign(brandPetID)) {
  // The table has the pets that players can keep. All others are the one whose face is shown when they talk.
  if (PetRef->Name().empty()) PetRef->SetName("Pet_ZovovuA");
}
