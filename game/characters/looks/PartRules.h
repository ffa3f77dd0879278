#pragma once

#include "game/design/EquipmentSocket.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

namespace engine {
class SceneObject;
}

// Rules for parts that apply both to characters and to the figures in previews.
namespace PartRules {

// Slots that always have a part. DefaultPartID() returns the one for an empty slot.
inline constexpr EquipmentSocket kDefaultSlots[] = {EquipmentSocket::UpperBody, EquipmentSocket::LowerBody,
                                                    EquipmentSocket::Face, EquipmentSocket::Hair};
std::int32_t DefaultPartID(EquipmentSocket slot, Kivra::Blueprint::Gender gender);
// Returns nullptr if the table has no such equipment.
std::shared_ptr<Kivra::Blueprint::Equipment> FindEquipment(std::int32_t refID);

// Gives the model the hair or skin colour of its wearer, if it is hair or shows skin.
void Tint(engine::SceneObject& model, EquipmentSocket socket, std::int32_t hairColorRefID, std::int32_t skinColorRefID);
// Moves the holder of a tool into the fist, and hides a weapon.
void Fit(engine::SceneObject& model, engine::SceneObject& holder, EquipmentSocket socket);

// A character gets a sparkling effect if pieces of this rarity fill exactly this number of slots.
inline constexpr int kSetRarity = 5, kSetSize = 8;
engine::SceneObject* SpawnSetEffect(engine::SceneObject* parent);

}  // namespace PartRules
