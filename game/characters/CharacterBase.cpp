#include "game/characters/CharacterBase.h"

#include "game/foundation/GOHelper.h"

engine::Vector3 CharacterBase::GetModelPosition() {
  if (!hips_) hips_ = GOHelper::FindChild(object, "Hips");
  return hips_ ? hips_->Position() - engine::Vector3::Up() * 0.49f : object->Position();
}
