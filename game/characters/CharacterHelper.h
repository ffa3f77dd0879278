#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <string_view>

class CharacterAppearenceData;
class CharacterBase;
class EquipParts;
class EquipmentResource;
enum class E_CHARACTER_SPECIAL_STATE : std::int32_t;
class SetupAnimation;
enum class E_CHARACTER_STATE : std::int32_t;

// Small helpers around the characters. (The beginning of them.)
namespace CharacterHelper {

// A character that sits or plays there can get up and go.
bool IsPropDetachableState(E_CHARACTER_STATE state);
bool IsWalkableState(E_CHARACTER_STATE state);
bool IsPropAttachedState(E_CHARACTER_STATE state);

bool IsChangeToSpecialActionState(CharacterBase& character, E_CHARACTER_SPECIAL_STATE state, float idleTime);
bool CanNinjaRun(CharacterBase& character, const EquipmentResource& resource);
bool CanNinjaRunSocket(const EquipmentResource& resource);
void EquipTool(CharacterBase* character, const std::shared_ptr<const Kivra::Blueprint::Equipment>& tool, bool playAnim);
void UnequipTool(CharacterBase* character, bool playAnim);

// Dresses a model, and gives it the clips of a set.
void LoadEquip(EquipParts* parts, const CharacterAppearenceData& appearance, bool hasGradeEffects);
void SetupAnimation(::SetupAnimation* animation, int bundleNumber, std::string_view setName,
                    Kivra::Blueprint::Gender gender);

}  // namespace CharacterHelper
