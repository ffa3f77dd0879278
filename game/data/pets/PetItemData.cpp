/*
 * Copies a bag pet's number and experience and looks up its design.
 */
#include "game/data/pets/PetItemData.h"

#include "game/data/pets/PetDesign.h"
#include "schema/wire/Pet.h"

PetItemData::PetItemData(const std::shared_ptr<Kivra::PetItem>& petItem)
    : PetNo(petItem->PetItemNo()), PetRef(DataHelper::GetPetDesign(petItem->PetRef())), Exp(petItem->Exp()) {}
