/*
 * Spawns the shadow effect of a character, shows or hides it, and scales a shadow with the height
 * of the hands. InitShadow() follows the quality setting and can be called again after a change,
 * as it keeps an effect that exists. The other methods of CharacterShadow leave the effect alone
 * as long as there is none. CharacterShadowScaler works separately, each frame, on the object in
 * its shadow field.
 */
#include "game/characters/looks/CharacterShadow.h"

#include "engine/scene/Declare.h"
#include "game/characters/looks/CharacterEffects.h"
#include "game/core/QualityController.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/scene/Discard.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/objects/PhysicalObject.h"

#include <algorithm>

using engine::SceneObject;

static const engine::Declares<CharacterShadow> declaredCharacterShadow("CharacterShadow");
static const engine::Declares<CharacterShadowScaler> declaredCharacterShadowScaler(
    "CharacterShadowScaler", [](auto& d) { d.Field("shadow", &CharacterShadowScaler::shadow); });

void CharacterShadow::InitShadow() {
  if (!CharacterEffects::Quality().enableCharacterShadow) {
    Discard(fxShadow);
  } else if (!fxShadow) {
    fxShadow = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_CharacterShadow", CharacterEffects::GroupOf(*object));
  }
  ShowShadow();
}

void CharacterShadow::ShowShadow() {
  if (!fxShadow) return;
  fxShadow->SetActive(true);
  ResetShadow();
  shadowOn = true;
}

void CharacterShadow::HideShadow() {
  if (fxShadow) fxShadow->SetActive(false);
  shadowOn = false;
}

void CharacterShadow::ResetShadow() {
  constexpr float kAboveTheGround = 0.02f;
  SceneObject* drt = fxShadow ? fxShadow->Find("DRT") : nullptr;
  if (!drt) return;
  auto* body = GetComponent<PhysicalObject>();
  // A character without a PhysicalObject counts as outdoors.
  bool isOutdoor = !body || body->isOutdoor;
  if (SceneObject* indoor = drt->Find("Indoor")) indoor->SetActive(!isOutdoor);
  if (SceneObject* outdoor = drt->Find("Outdoor")) outdoor->SetActive(isOutdoor);
  drt->SetLocalPosition({drt->LocalPosition().x, kAboveTheGround, drt->LocalPosition().z});
}

void CharacterShadow::AttachToSpine() {
  attachToSpine = true;
  spineTransform = GOHelper::FindChildEndsWith(object, "Spine");
}

void CharacterShadow::ReleaseFromSpine() {
  attachToSpine = false;
  // Puts the effect back at the origin of its parent.
  if (fxShadow) fxShadow->SetLocalPosition({});
}

void CharacterShadowScaler::Update() {
  if (!shadow) return;
  // Searches again each frame until both are found. They hold the roots of the hands.
  if (!toeL || !toeR) FindToes();
  if (!toeL || !toeR) return;
  // The higher hand decides. At a height of 0.25 the scale is 1.15, and at 0.5 it is 1.3.
  float scale = engine::Lerp(1, 1.3f, 2 * std::max(toeL->Position().y, toeR->Position().y));
  shadow->SetLocalScale({scale, scale, 1.2f * scale});
}

void CharacterShadowScaler::FindToes() {
  SceneObject* skeleton = object->Find("human");
  if (!skeleton) return;
  toeL = GOHelper::FindChildEndsWith(skeleton, "LeftHand_root");
  toeR = GOHelper::FindChildEndsWith(skeleton, "RightHand_root");
}
