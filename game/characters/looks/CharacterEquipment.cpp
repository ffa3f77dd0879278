#include "engine/platform/Log.h"
#include "game/characters/CharacterBase.h"

std::shared_ptr<EquipmentResource> CharacterBase::TryGetEquippedResourceBySocket(EquipmentSocket) const {
  engine::Pending("CharacterBase.TryGetEquippedResourceBySocket");
  return nullptr;
}
std::shared_ptr<EquipmentResource> CharacterBase::GetEquippedTool() {
  engine::Pending("CharacterBase.GetEquippedTool");
  return nullptr;
}
void CharacterBase::OnLoadScheduledResource(const std::any&) {
  engine::Pending("CharacterBase.OnLoadScheduledResource");
}
void CharacterBase::StopFacialExpression() { engine::Pending("CharacterBase.StopFacialExpression"); }
