#pragma once

#include <cstdint>
#include <string_view>

namespace Kivra::Blueprint {
enum class MatchOperation : std::int32_t;
enum class MatchTarget : std::int32_t;
}  // namespace Kivra::Blueprint

// A graphics capability that some devices report but do not have, and comparisons that recognise such devices.
namespace DeviceCapOptOut {

// Whether vertex shaders may read textures.
extern bool VertexTextureFetch;

// Logs whether the capability is on.
void Initialize();

// Compares a property of this device, such as its model, with `value`. Letter case is ignored.
bool IsMatched(Kivra::Blueprint::MatchTarget target, std::string_view value,
               Kivra::Blueprint::MatchOperation operation);
// Compares two numbers. Returns false if one of the texts is not a whole number.
bool IsMatchedNumber(std::string_view text, std::string_view value, Kivra::Blueprint::MatchOperation operation);

}  // namespace DeviceCapOptOut
