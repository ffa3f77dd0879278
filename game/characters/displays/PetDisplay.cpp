/*
 * Spawns the model of a pet under this object, lights it and plays an idle clip. SetPetData()
 * overwrites the reference to the model before it, so DestoryPet() has to be called first.
 */
#include "game/characters/displays/PetDisplay.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"
#include "game/characters/displays/PreviewStage.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/scene/Discard.h"
#include "game/world/helpers/GOHelper.h"
#include "schema/design/Pet.h"

static const engine::Declares<PetDisplay> declaredPetDisplay("PetDisplay");

float PetDisplay::SetPetData(const Kivra::Blueprint::Pet& pet) {
  petObject = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::Animal, pet.BundleNumber(), pet.Name(), object);
  if (!petObject) return 1;
  PreviewStage::LightAsOutdoors(*object);
  PreviewStage::Put(*petObject);
  // Moves this object and not the model, which Put() has centred on it. A preview height of 0.25
  // gives -0.5 - 0.25 = -0.75.
  object->SetLocalPosition({0, PreviewStage::kFloor - pet.PreviewHeight(), PreviewStage::kDepth});
  object->SetLocalAngles({0, -150, 0});
  PlayPreview();
  return 0.75f;
}

void PetDisplay::PlayPreview() {
  if (!petObject) return;
  if (auto* effects = GOHelper::FindChild(petObject.Get(), "FX_position")) effects->SetActive(false);
  if (auto* animation = petObject->GetComponentInChildren<engine::Animation>()) animation->Play("idle02");
}

void PetDisplay::DestoryPet() { Discard(petObject); }
