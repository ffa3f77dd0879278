#pragma once

#include "game/data/events/MyGacha.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {
class SceneObject;
}

// The player's card bags, from which prizes are drawn. (The beginning of it.)
namespace GachaController {

// The common prizes before the rare ones, and of each the newest first.
std::vector<std::shared_ptr<Kivra::Blueprint::CardBagContent>> GetCardBagContents(std::int32_t id);
// What a prize is or is a fragment of. Nothing for what is not worn.
std::shared_ptr<Kivra::Blueprint::Equipment> EquipmentOf(const Kivra::Blueprint::CardBagContent& prize);
// Fills in a UI/Slots/Prize. In a preview, a prize that multiplies a stake says so instead of its amount.
void SetAwardItem(engine::SceneObject* item, const Kivra::Blueprint::CardBagContent& data, bool isPerview);

}  // namespace GachaController
