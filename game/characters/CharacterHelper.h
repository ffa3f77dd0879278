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

// What the rest of the game does with characters. Where the character may be absent, nothing happens without it.
namespace CharacterHelper {

using engine::SceneObject;
using EquipmentRow = std::shared_ptr<const Kivra::Blueprint::Equipment>;

// -- Groups of states.
bool IsPropAttachedState(E_CHARACTER_STATE state);
// A character that sits or plays there can get up and go.
bool IsPropDetachableState(E_CHARACTER_STATE state);
bool IsWalkableState(E_CHARACTER_STATE state);

// -- Costumes.
bool IsChangeToSpecialActionState(CharacterBase& character, E_CHARACTER_SPECIAL_STATE state, float idleTime);
bool CheckMonsterFire(CharacterBase& character, float idleTime);
// The piece that is being put on completes the ninja's outfit.
bool CanNinjaRun(CharacterBase& character, const EquipmentResource& resource);
bool CanNinjaRunSocket(const EquipmentResource& resource);

// -- Dressing. The forms with an avatar change its data, too.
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
// Nothing when they hold another by now.
void PutAwayTool(CharacterBase* character, std::int32_t refID);
// False when the player holds another one.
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
// Is on the prop at once, without getting on; or stands before it when it is taken.
void SetPropAttached(CharacterBase& character, TraitPropActionPoint& prop, Core::Action<> idleHandler);
// Enters the state at that place, and walks there first if need be.
void ChangeStateSync(CharacterBase& character, std::shared_ptr<CharacterState> state, engine::Vector2 targetPos,
                     float targetAngle);
// Towards itself means towards the camera.
void PlayerActionTurnToward(CharacterBase& player, SceneObject& target);
void PlayerActionEnter(CharacterBase& character, SceneObject& entrance);

// -- Figures for previews.
CharacterAppearenceData GetMannequinAppearence(const std::vector<std::int32_t>& refIDs);
void LoadEquip(EquipParts* parts, const CharacterAppearenceData& appearance, bool useGradeFx);
void LoadEquipOnMannequin(EquipParts* parts, const std::vector<std::int32_t>& refIDs, bool useGradeFx);
void SetupAnimation(::SetupAnimation* animation, int bundleNumber, std::string_view setName,
                    Kivra::Blueprint::Gender gender);

// -- The colours and the cut of a part's model.
void SetHairColor(SceneObject* part, std::int32_t refID);
void SetSkinColor(SceneObject* part, std::int32_t refID);
// Other than 0 hides what would stick through a hat.
void SetLinkedHairType(SceneObject* part, std::int32_t linkedHairType);

// -- Bones that can be touched.
void AddBoxCollider(SceneObject& bone, const engine::Vector3& center, const engine::Vector3& size);
void AddSphereCollider(SceneObject& bone, const engine::Vector3& center, float radius);
void AddCapsuleCollider(SceneObject& bone, float radius, float height, int direction);
// Lets the character step aside for others.
void AddAvoidanceCollider(SceneObject& character);

}  // namespace CharacterHelper
