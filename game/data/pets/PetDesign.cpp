#include "game/data/pets/PetDesign.h"

#include "schema/design/Pet.h"

std::shared_ptr<Kivra::Blueprint::Pet> DataHelper::GetPetDesign(std::int32_t petRefID) {
  auto design = std::make_shared<Kivra::Blueprint::Pet>();
  design->SetID(petRefID);
  return design;
}
