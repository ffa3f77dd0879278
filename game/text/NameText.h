#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Returns the name of an enum value, or its number if it has no name.
template <class Enum>
std::string NameText(Enum value) {
  std::string_view name = NameOf(value);
  return name.empty() ? std::to_string(static_cast<std::int32_t>(value)) : std::string(name);
}
