#pragma once

#include <cstdint>

enum class E_CHARACTER_STATE : std::int32_t;

// Small helpers around the characters. (The beginning of them.)
namespace CharacterHelper {

// A character that sits or plays there can get up and go.
bool IsPropDetachableState(E_CHARACTER_STATE state);
bool IsWalkableState(E_CHARACTER_STATE state);

}  // namespace CharacterHelper
