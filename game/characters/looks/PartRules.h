#pragma once

#include "game/design/EquipmentSocket.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

namespace engine {
class SceneObject;
}

// What holds for a part whoever wears it, a character or a figure in a preview.
namespace PartRules {

// Nobody goes without these.
inline constexpr EquipmentSocket kDefaultSlots[] = {EquipmentSocket::UpperBody, EquipmentSocket::LowerBody,
                                                    EquipmentSocket::Face, EquipmentSocket::Hair};
std::int32_t DefaultPartID(EquipmentSocket slot, Kivra::Blueprint::Gender gender);
// Nothing when the table has none.
std::shared_ptr<Kivra::Blueprint::Equipment> FindEquipment(std::int32_t refID);

// Gives the model the wearer's colour, if it is hair or shows skin.
void Tint(engine::SceneObject& model, EquipmentSocket socket, std::int32_t hairColorRefID, std::int32_t skinColorRefID);
// Moves the holder of a tool into the fist, and hides a weapon.
void Fit(engine::SceneObject& model, engine::SceneObject& holder, EquipmentSocket socket);

// Who fills just so many slots with pieces of this rarity sparkles.
inline constexpr int kSetRarity = 5, kSetSize = 8;
engine::SceneObject* SpawnSetEffect(engine::SceneObject* parent);

}  // namespace PartRules
