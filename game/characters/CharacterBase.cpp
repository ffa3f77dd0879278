#include "game/characters/CharacterBase.h"

#include "engine/platform/Log.h"
#include "game/foundation/GOHelper.h"

engine::Vector3 CharacterBase::GetModelPosition() {
  if (!hips_) hips_ = GOHelper::FindChild(object, "Hips");
  return hips_ ? hips_->Position() - engine::Vector3::Up() * 0.49f : object->Position();
}

E_CHARACTER_STATE CharacterBase::GetCurrentCharacterState() const {
  engine::Pending("CharacterBase.GetCurrentCharacterState");
  return E_CHARACTER_STATE::IDLE;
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
