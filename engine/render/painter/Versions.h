#pragma once

#include <bit>
#include <cstdint>

// Numbers by which the renderer tells that something is not what it was.
namespace engine {

// One that nothing has had before, so that a new thing is never taken for an old one in whose place it lies.
inline std::uint64_t NewVersion() {
  static std::uint64_t latest = 0;
  return ++latest;
}

// One number for two. Unlike a sum it does not stay the same when one goes up and the other down.
constexpr std::uint64_t MixVersions(std::uint64_t version, std::uint64_t other) {
  version = (std::rotl(version, 23) ^ other) * 0x9E3779B97F4A7C15u + 1;
  return version ^ version >> 32;
}

}  // namespace engine
