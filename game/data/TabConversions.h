#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
class Texture;
}

// The tabs of the catalogues, counted from 1: which kind of item each shows, and its icon. What there is no tab for is
// 0 or empty, in either direction.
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

// The sprite for a pet's grade.
std::string_view ConvertPetIconType(std::int16_t num);

// The factory whose production a pet finishes: its name, and a picture. Below 0 it is all of them.
std::string ConvertFactoryNameByRefID(std::int32_t refID);
std::shared_ptr<engine::Texture> ConvertFactoryIconByRefID(std::int32_t refID);

}  // namespace DataHelper
