#pragma once

#include <string_view>

namespace ShaderNames {

// Shader of opaque props that are shaded in two steps.
inline constexpr std::string_view kToon = "Toon/Mobile/Double Shade";

}  // namespace ShaderNames
