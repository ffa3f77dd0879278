#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class Texture;
}

// What a spin is paid with: goods or tickets. Nothing for the other kinds, and for what has no design.
namespace RouletteUtils {

std::shared_ptr<engine::Texture> GetPayItemTexture(Kivra::Blueprint::CurrencyType payWay, std::int32_t itemId);
std::string GetPayItemName(Kivra::Blueprint::CurrencyType payWay, std::int32_t itemId);

}  // namespace RouletteUtils
