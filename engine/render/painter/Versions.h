#pragma once

#include <bit>
#include <cstdint>

// Version numbers, by which the renderer notices changes.
namespace engine {

// Returns a number that was never used before, so that a new thing is not mistaken for an old one at the same address.
inline std::uint64_t NewVersion() {
  static std::uint64_t latest = 0;
  return ++latest;
}

// Combines two versions into one. Unlike a sum, the result also changes when one goes up and the other goes down.
constexpr std::uint64_t MixVersions(std::uint64_t version, std::uint64_t other) {
  version = (std::rotl(version, 23) ^ other) * 0x9E3779B97F4A7C15u + 1;
  return version ^ version >> 32;
}

}  // namespace engine
