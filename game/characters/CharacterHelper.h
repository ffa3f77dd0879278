#pragma once

#include "engine/math/Vector.h"
#include "game/design/EquipmentSocket.h"
#include "game/foundation/Action.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class SceneObject;
}
class AvatarData;
class CharacterAppearenceData;
class CharacterBase;
class CharacterState;
class EquipParts;
class EquipmentResource;
class SetupAnimation;
class TraitPropActionPoint;
enum class E_CHARACTER_SPECIAL_STATE : std::int32_t;
enum class E_CHARACTER_STATE : std::int32_t;
enum class E_EMOTION_STATE : std::int32_t;

// Functions with which the rest of the game controls characters. Those that take a pointer to a character do nothing if
// it is nullptr.
namespace CharacterHelper {

using engine::SceneObject;
using EquipmentRow = std::shared_ptr<const Kivra::Blueprint::Equipment>;

// -- Groups of states.
bool IsPropAttachedState(E_CHARACTER_STATE state);
// Whether a character in this state is on a prop and can get up from it. Such a state also counts as walkable.
bool IsPropDetachableState(E_CHARACTER_STATE state);
bool IsWalkableState(E_CHARACTER_STATE state);

// -- Costumes.
bool IsChangeToSpecialActionState(CharacterBase& character, E_CHARACTER_SPECIAL_STATE state, float idleTime);
bool CheckMonsterFire(CharacterBase& character, float idleTime);
// CanNinjaRun() returns whether the piece that is being put on completes the ninja's outfit.
bool CanNinjaRun(CharacterBase& character, const EquipmentResource& resource);
bool CanNinjaRunSocket(const EquipmentResource& resource);

// -- Dressing. The functions that take an avatar also change its data.
void ApplyOutfit(const CharacterAppearenceData& appearance, CharacterBase* character,
                 EquipmentSocket playAnimSocket = EquipmentSocket::Undefined);
void EquipEquipment(CharacterBase* character, std::int32_t refID, bool playAnim);
void UnequipEquipment(CharacterBase* character, std::int32_t refID, bool playAnim);
void EquipEquipment(AvatarData& avatar, const EquipmentRow& equipment, bool playAnim);
void EquipEquipment(AvatarData& avatar, std::int32_t refID, bool playAnim);
void UnequipEquipment(AvatarData& avatar, std::int32_t refID, bool playAnim);

// -- Tools.
void EquipTool(CharacterBase* character, const EquipmentRow& tool, bool playAnim);
void UnequipTool(CharacterBase* character, bool playAnim);
// Does nothing if the character holds another tool by now.
void PutAwayTool(CharacterBase* character, std::int32_t refID);
// Returns false if the player holds another tool.
bool PlayActionTryEquipTool(std::int32_t refID);
bool PlayerActionTryUnequipTool();

// -- Emotions: gesture, face and sound.
void ExpressEmotion(CharacterBase* character, std::string_view emotionName, bool lookAtCamera);
void ExpressEmotion(CharacterBase* character, const Kivra::Blueprint::Emotion& emotion, bool lookAtCamera);
void ExpressEmotion(CharacterBase* character, E_EMOTION_STATE state, Kivra::Blueprint::FacialExpressions facialExpr,
                    bool lookAtCamera);
void ExpressPlayerEmotion(std::string_view emotionName, SceneObject* emotionTarget, bool lookAtCamera);
void ExpressPlayerEmotion(const Kivra::Blueprint::Emotion& emotion, SceneObject* emotionTarget, bool lookAtCamera);
E_EMOTION_STATE GetEmotionState(Kivra::Blueprint::EmotionState state);

// -- Posture and place.
// Puts the character on the prop at once, without the clip of getting on. If the prop is taken, the character stands in
// front of it or beside it.
void SetPropAttached(CharacterBase& character, TraitPropActionPoint& prop, Core::Action<> idleHandler);
// If the character is not near `targetPos` or faces another way, it walks there before it changes its state.
void ChangeStateSync(CharacterBase& character, std::shared_ptr<CharacterState> state, engine::Vector2 targetPos,
                     float targetAngle);
// Turns the player to the target, or to the camera if the target is the player's own character.
void PlayerActionTurnToward(CharacterBase& player, SceneObject& target);
void PlayerActionEnter(CharacterBase& character, SceneObject& entrance);

// -- Figures for previews.
CharacterAppearenceData GetMannequinAppearence(const std::vector<std::int32_t>& refIDs);
void LoadEquip(EquipParts* parts, const CharacterAppearenceData& appearance, bool useGradeFx);
void LoadEquipOnMannequin(EquipParts* parts, const std::vector<std::int32_t>& refIDs, bool useGradeFx);
void SetupAnimation(::SetupAnimation* animation, int bundleNumber, std::string_view setName,
                    Kivra::Blueprint::Gender gender);

// -- The colours and the hair type of a part's model.
void SetHairColor(SceneObject* part, std::int32_t refID);
void SetSkinColor(SceneObject* part, std::int32_t refID);
// A type other than 0 hides the hair that would stick through a hat.
void SetLinkedHairType(SceneObject* part, std::int32_t linkedHairType);

// -- Bones that can be touched.
void AddBoxCollider(SceneObject& bone, const engine::Vector3& center, const engine::Vector3& size);
void AddSphereCollider(SceneObject& bone, const engine::Vector3& center, float radius);
void AddCapsuleCollider(SceneObject& bone, float radius, float height, int direction);
// Lets the character step aside for others.
void AddAvoidanceCollider(SceneObject& character);

}  // namespace CharacterHelper
