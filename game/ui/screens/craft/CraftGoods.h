#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class Texture;
}

// What crafting makes and uses up: clothes, furniture or decorations, as the design's type says. A design's materials
// are of the same kind as its product.
namespace CraftGoods {

using Design = Kivra::Blueprint::CraftDesign;

std::shared_ptr<engine::Texture> Icon(const Design& design, std::int32_t itemRef);
// In the player's storage; clothes in the cabinet.
std::int32_t Owned(const Design& design, std::int32_t itemRef);
std::string ProductName(const Design& design);
bool IsClothes(const Design& design);
// Category 0 holds everything.
bool IsInCategory(const Design& design, int category);

// A recipe is a ticket with its design's number.
std::int32_t Recipes(const Design& design);
// The player has the recipe and its materials. Coins are not counted.
bool IsCraftable(const Design& design);

}  // namespace CraftGoods
