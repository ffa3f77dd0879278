/*
 * Derives a brand pet's identifier and its design entry from one number.
 */
#include "game/data/social/BrandPetData.h"

#include "game/data/social/PetDesign.h"

BrandPetData::BrandPetData(std::int32_t brandPetID)
    : InstanceID{IdentifierType::BrandPet, brandPetID}, PetRef(DataHelper::GetPetDesign(brandPetID)) {}
