#include "game/characters/displays/ElfPetDisplay.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<ElfPetDisplay> declaredElfPetDisplay("ElfPetDisplay");

void ElfPetDisplay::SetData(const ElfPetData&, float) { engine::Pending("ElfPetDisplay.SetData"); }
void ElfPetDisplay::DestoryPet() { engine::Pending("ElfPetDisplay.DestoryPet"); }
