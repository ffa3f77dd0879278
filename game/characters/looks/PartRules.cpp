/*
 * Picks default parts from a built-in table, finds equipment in the design tables, and adjusts a
 * new model's colour, visibility and place in the hand. It keeps no state of its own. Models are
 * changed in place, so Fit() belongs after any reset of the holder's transform.
 */
#include "game/characters/looks/PartRules.h"

#include "engine/animation/Animation.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "game/characters/CharacterHelper.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Clothing.h"
#include "schema/design/Npc.h"

namespace PartRules {

// The slot must match exactly; a combined or unlisted one gives 0. For Hair, Female gives 100007
// and any other gender 100026, while Face gives 2 for all.
std::int32_t DefaultPartID(EquipmentSocket slot, Kivra::Blueprint::Gender gender) {
  constexpr struct {
    EquipmentSocket slot;
    std::int32_t female, other;
  } kParts[] = {{EquipmentSocket::UpperBody, 100002, 100000},
                {EquipmentSocket::LowerBody, 100003, 100001},
                {EquipmentSocket::Face, 2, 2},
                {EquipmentSocket::Hair, 100007, 100026}};
  for (auto& part : kParts) {
    if (part.slot == slot) return gender == Kivra::Blueprint::Gender::Female ? part.female : part.other;
  }
  return 0;
}

std::shared_ptr<Kivra::Blueprint::Equipment> FindEquipment(std::int32_t refID) {
  return Designs().Equipment->Item(refID);
}

// The two tests are independent. If a socket passes both, skin comes second and its tint replaces
// that of the hair.
void Tint(engine::SceneObject& model, EquipmentSocket socket, std::int32_t hairColorRefID,
          std::int32_t skinColorRefID) {
  if (EquipmentExtensionMethods::IsHairColor(socket)) CharacterHelper::SetHairColor(&model, hairColorRefID);
  if (EquipmentExtensionMethods::IsSkinColor(socket)) CharacterHelper::SetSkinColor(&model, skinColorRefID);
}

// A weapon stays in the scene with its renderers off, so it can be shown later without loading it
// again.
void Fit(engine::SceneObject& model, engine::SceneObject& holder, EquipmentSocket socket) {
  if (socket == EquipmentSocket::Weapon) {
    for (auto* renderer : model.GetComponentsInChildren<engine::Renderer>(true)) renderer->SetEnabled(false);
  }
  // The model of a tool with its own clips is already in the right place.
  bool isHeld = socket == EquipmentSocket::RightHand || socket == EquipmentSocket::LeftHand;
  if (!isHeld || model.GetComponent<engine::Animation>()) return;
  // These are absolute local values, so repeated calls do not add up. The left hand also needs a
  // half turn.
  holder.SetLocalPosition({-0.075f, 0, 0});
  if (socket == EquipmentSocket::LeftHand) holder.SetLocalAngles({0, 180, 0});
}

engine::SceneObject* SpawnSetEffect(engine::SceneObject* parent) {
  return ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, 0, "FX_BuffA01_S", parent);
}

}  // namespace PartRules
