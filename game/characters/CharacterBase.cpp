/*
 * Looks up the hips and the neck by name below the character's object and keeps what it finds, so
 * later calls skip the search. Without the bone, both use the object itself.
 */
#include "game/characters/CharacterBase.h"

#include "engine/platform/Log.h"
#include "game/foundation/states/StateBase.h"
#include "game/world/helpers/GOHelper.h"

engine::Vector3 CharacterBase::GetModelPosition() {
  if (!hips_) hips_ = GOHelper::FindChild(object, "Hips");
  // Hips at height 1.2 give 0.71, while the fallback position is not lowered.
  return hips_ ? hips_->Position() - engine::Vector3::Up() * 0.49f : object->Position();
}

E_CHARACTER_STATE CharacterBase::GetCurrentCharacterState() const {
  auto state = stateManager.GetCurrentState();
  return state ? static_cast<E_CHARACTER_STATE>(state->ID) : E_CHARACTER_STATE::INVALID;
}

E_EMOTION_STATE CharacterBase::GetEmotionState() const {
  engine::Pending("CharacterBase.GetEmotionState");
  return E_EMOTION_STATE::DEFAULT;
}

void CharacterBase::ChangeState(std::shared_ptr<CharacterStateBase> /*state*/, bool /*reset*/) {
  engine::Pending("CharacterBase.ChangeState");
}

bool CharacterBase::IsOccupyingProp() const {
  engine::Pending("CharacterBase.IsOccupyingProp");
  return false;
}

bool CharacterBase::IsVisible() const {
  engine::Pending("CharacterBase.IsVisible");
  return true;
}

engine::SceneObject* CharacterBase::GetNeckTransform() {
  for (auto* name : {"Bip001 Neck", "Neck"}) {
    if (!neck_) neck_ = GOHelper::FindChild(object, name);
  }
  // Storing the fallback also ends the search: a neck added later is not found while this
  // reference holds.
  if (!neck_) neck_ = object;
  return neck_.Get();
}

void CharacterBase::StopPathMove(bool /*lookAtCamera*/) { engine::Pending("CharacterBase.StopPathMove"); }
