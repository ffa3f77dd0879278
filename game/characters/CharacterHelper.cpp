#include "game/characters/CharacterHelper.h"

#include "engine/platform/Log.h"
#include "game/characters/CharacterState.h"

#include <algorithm>

using enum E_CHARACTER_STATE;

static constexpr E_CHARACTER_STATE kDetachable[] = {SIT_IDLE,    LIE_IDLE,    PLAY_IDLE,    NPLAY_IDLE,
                                                    COPLAY_HOLD, COPLAY_IDLE, COPLAY_START, BEAUTY_WAIT};
static constexpr E_CHARACTER_STATE kOnItsFeet[] = {IDLE, IDLE_FOR_EMOTION,    WALK,     RUN,
                                                   TURN, IDLE_SPECIAL_ACTION, PLAY_ANIM};

bool CharacterHelper::IsPropDetachableState(E_CHARACTER_STATE state) {
  return std::ranges::find(kDetachable, state) != std::end(kDetachable);
}

bool CharacterHelper::IsWalkableState(E_CHARACTER_STATE state) {
  return IsPropDetachableState(state) || std::ranges::find(kOnItsFeet, state) != std::end(kOnItsFeet);
}

void CharacterHelper::LoadEquip(EquipParts*, const CharacterAppearenceData&, bool) {
  engine::Pending("CharacterHelper.LoadEquip");
}
void CharacterHelper::SetupAnimation(::SetupAnimation*, int, std::string_view, Kivra::Blueprint::Gender) {
  engine::Pending("CharacterHelper.SetupAnimation");
}

bool CharacterHelper::IsPropAttachedState(E_CHARACTER_STATE state) {
  return (state >= SIT_IDLE && state <= COPLAY_END) || state == BEAUTY_WAIT;
}
bool CharacterHelper::IsChangeToSpecialActionState(CharacterBase&, E_CHARACTER_SPECIAL_STATE, float) {
  engine::Pending("CharacterHelper.IsChangeToSpecialActionState");
  return false;
}
bool CharacterHelper::CanNinjaRun(CharacterBase&, const EquipmentResource&) {
  engine::Pending("CharacterHelper.CanNinjaRun");
  return false;
}
bool CharacterHelper::CanNinjaRunSocket(const EquipmentResource&) {
  engine::Pending("CharacterHelper.CanNinjaRunSocket");
  return false;
}
void CharacterHelper::EquipTool(CharacterBase*, const std::shared_ptr<const Kivra::Blueprint::Equipment>&, bool) {
  engine::Pending("CharacterHelper.EquipTool");
}
void CharacterHelper::UnequipTool(CharacterBase*, bool) { engine::Pending("CharacterHelper.UnequipTool"); }
