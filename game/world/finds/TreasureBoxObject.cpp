/*
 * Plays the opening clip of a treasure box, handles its glow and fades it out when it is picked
 * up. PickUpTreasure() notes the part to fade and starts the routine; when the box has
 * disappeared, it is removed through the manager.
 */
#include "game/world/finds/TreasureBoxObject.h"

#include "engine/animation/Animation.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/scene/Discard.h"
#include "game/world/finds/TreasureBoxManager.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"

void TreasureBoxObject::OpenTreasureBox() {
  engine::SceneObject* moving = object->Find("DRT/SKEL");
  auto* animation = moving ? moving->GetComponent<engine::Animation>() : nullptr;
  // A box that lacks the part, the animation or the clip simply stays as it is.
  if (animation && animation->State(openClip)) animation->Play(openClip);
}

void TreasureBoxObject::ShowEffect() {
  // The glow is spawned once and reused until DesEffect() discards it.
  if (boxEffect) return boxEffect->SetActive(true);
  if (engine::SceneObject* body = object->Find("DRT")) {
    boxEffect = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_DailyGiftBox", body);
  }
}

void TreasureBoxObject::DesEffect() { Discard(boxEffect); }

void TreasureBoxObject::PickUpTreasure(std::string resourceName) {
  // Only the first call gets through, so a second fade cannot run beside it. The flag stays set,
  // which lets OnEnable() resume the fade.
  if (std::exchange(isFading_, true)) return;
  fadingPart_ = std::move(resourceName);
  StartRoutine(Disappear());
}

void TreasureBoxObject::OnEnable() {
  if (isFading_) StartRoutine(Disappear());
}

engine::SceneObject* TreasureBoxObject::FadingPart() const {
  return GOHelper::FindChildEndsWith(object->Find("DRT"), fadingPart_);
}

void TreasureBoxObject::OnDisappeared() { TreasureBoxManager::Instance().Despawn(identity()->ID()); }
