#include "game/data/pets/BrandPetData.h"

#include "game/data/pets/PetDesign.h"

BrandPetData::BrandPetData(std::int32_t brandPetID)
    : InstanceID{IdentifierType::BrandPet, brandPetID}, PetRef(DataHelper::GetPetDesign(brandPetID)) {}
