#include "game/characters/displays/PetDisplay.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<PetDisplay> declaredPetDisplay("PetDisplay");

float PetDisplay::SetPetData(const Kivra::Blueprint::Pet&) {
  engine::Pending("PetDisplay.SetPetData");
  return 1;
}
void PetDisplay::DestoryPet() { engine::Pending("PetDisplay.DestoryPet"); }
