/*
 * Builds the model of an elf under this object, scales it and starts its idle clip. SetData()
 * first discards the model before it, so no more than one is held here.
 */
#include "game/characters/displays/ElfPetDisplay.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"
#include "game/characters/displays/PreviewStage.h"
#include "game/characters/pets/PetModels.h"
#include "game/data/pets/ElfPetData.h"
#include "game/foundation/scene/Discard.h"
#include "game/world/traits/marks/PetTraits.h"

static const engine::Declares<ElfPetDisplay> declaredElfPetDisplay("ElfPetDisplay");

void ElfPetDisplay::SetData(const ElfPetData& elf, float size) {
  DestoryPet();
  petObject = PetModels::Create(elf);
  if (!petObject) return;
  petObject->SetParent(object, false);
  PreviewStage::Put(*petObject);
  // Comes after Put(), which resets the position and rotation but leaves the scale alone.
  petObject->SetLocalScale(engine::Vector3::One() * size);
  auto* clips = petObject->GetComponentInChildren<TraitPetAnim>();
  auto* animation = petObject->GetComponentInChildren<engine::Animation>();
  // A model without the trait, the animation or the clip is shown all the same.
  if (clips && animation && animation->State(clips->idleClip)) animation->Play(clips->idleClip);
}

void ElfPetDisplay::DestoryPet() { Discard(petObject); }
