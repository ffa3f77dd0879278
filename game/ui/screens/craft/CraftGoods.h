#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class Texture;
}

// The products and materials of crafting: clothes, furniture or decorations, as the design's type says. Materials are
// of the same kind as the product.
namespace CraftGoods {

using Design = Kivra::Blueprint::CraftDesign;

std::shared_ptr<engine::Texture> Icon(const Design& design, std::int32_t itemRef);
// Returns how many of the item the player has in storage. For clothes only the cabinet counts.
std::int32_t Owned(const Design& design, std::int32_t itemRef);
std::string ProductName(const Design& design);
bool IsClothes(const Design& design);
// Category 0 stands for all designs.
bool IsInCategory(const Design& design, int category);

// Returns how many recipes for the design the player has. A recipe is a ticket with the design's number.
std::int32_t Recipes(const Design& design);
// Whether the player has the recipe and the materials. Does not check the coins.
bool IsCraftable(const Design& design);

}  // namespace CraftGoods
