/*
 * Lays a flat shadow under a pet: InitShadow creates or removes it and finds two bones, and while
 * attachToSpine is set Update keeps it between them.
 */
#include "game/characters/pets/PetShadow.h"

#include "engine/scene/Declare.h"
#include "game/characters/looks/CharacterEffects.h"
#include "game/core/QualityController.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/scene/Discard.h"
#include "game/world/helpers/GOHelper.h"

static const engine::Declares<PetShadow> declaredPetShadow("PetShadow");

void PetShadow::InitShadow(float width, float height) {
  if (!CharacterEffects::Quality().enableCharacterShadow || width == 0 || height == 0) return Discard(fxShadow);
  // An existing shadow keeps its first size, even if other sizes are passed now.
  if (fxShadow) return;
  fxShadow = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_Shadow", object);
  if (!fxShadow) return;
  fxShadow->SetLocalScale({width, height, 1});
  // Tips the upright sprite over to lie flat.
  fxShadow->SetLocalAngles({90, 0, 0});
  fxShadow->SetLocalPosition({0, 0.01f, 0});
  headTransform = GOHelper::FindChild(object, "Bip001 Head");
  spineTransform = GOHelper::FindChild(object, "Bip001 Spine");
}

void PetShadow::ReleaseFromSpine() {
  attachToSpine = false;
  // Back to the pet's origin, at unchanged height.
  if (fxShadow) fxShadow->SetLocalPosition({0, fxShadow->LocalPosition().y, 0});
}

void PetShadow::Update() {
  if (!attachToSpine || !fxShadow || !headTransform || !spineTransform) return;
  // With the head at x 2 and the spine at x 1, the shadow goes to 1.5.
  engine::Vector3 middle = (headTransform->Position() + spineTransform->Position()) * 0.5f;
  fxShadow->SetPosition({middle.x, fxShadow->Position().y, middle.z});
}
