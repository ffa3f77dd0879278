#pragma once

#include <cstdint>
#include <string_view>

namespace Kivra::Blueprint {
enum class MatchOperation : std::int32_t;
enum class MatchTarget : std::int32_t;
}  // namespace Kivra::Blueprint

// Graphics capabilities that some devices claim and do not have, and the test that tells such a device.
namespace DeviceCapOptOut {

// Whether vertex shaders may read textures.
extern bool VertexTextureFetch;

// Logs the capabilities.
void Initialize();

// Whether what the device says of itself compares like this with the value, letter case ignored.
bool IsMatched(Kivra::Blueprint::MatchTarget target, std::string_view value,
               Kivra::Blueprint::MatchOperation operation);
// The same for two texts that must both be whole numbers.
bool IsMatchedNumber(std::string_view text, std::string_view value, Kivra::Blueprint::MatchOperation operation);

}  // namespace DeviceCapOptOut
