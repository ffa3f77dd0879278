#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
class Texture;
}

// The tabs of the catalogues, counted from 1: the kind of item that each tab shows, and its icon. The functions return
// 0 or an empty name if there is no such tab.
namespace DataHelper {

Kivra::Blueprint::Socket ConvertNumToClothSocket(std::int32_t num);
std::int32_t ConvertClothSocketToNum(Kivra::Blueprint::Socket type);
std::string_view ConvertNumToClothIconName(std::int32_t num);

Kivra::Blueprint::FurnitureFillterType ConvertNumToFurnitureType(std::int32_t num);
std::int32_t ConvertFurnitureTypeToNum(Kivra::Blueprint::FurnitureFillterType type);
std::string_view ConvertNumToFurnitureIconName(std::int32_t num);

Kivra::Blueprint::ArtifactType ConvertNumToArtifactType(std::int32_t num);
std::int32_t ConvertArtifactTypeToNum(Kivra::Blueprint::ArtifactType type);
std::string_view ConvertNumToArtifactIconName(std::int32_t num);

// Returns the name of the sprite for a pet's grade.
std::string_view ConvertPetIconType(std::int16_t num);

// Return the name and the picture of the factory whose production a pet can finish. With a negative number, the name
// stands for all factories and the picture is nullptr.
std::string ConvertFactoryNameByRefID(std::int32_t refID);
std::shared_ptr<engine::Texture> ConvertFactoryIconByRefID(std::int32_t refID);

}  // namespace DataHelper
