#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class Texture;
}

// Picture and name of the goods or tickets that pay for a turn. nullptr and an empty string for other kinds of money
// and for unknown items.
namespace RouletteUtils {

std::shared_ptr<engine::Texture> GetPayItemTexture(Kivra::Blueprint::CurrencyType payWay, std::int32_t itemId);
std::string GetPayItemName(Kivra::Blueprint::CurrencyType payWay, std::int32_t itemId);

}  // namespace RouletteUtils
