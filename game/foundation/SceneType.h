#pragma once

#include <cstdint>

// The scenes, as bits, so that a manager can be registered for several.
enum class SceneType : std::int32_t {
  None = 0,
  FrontendMenu = 1,
  Download = 4,
  Avatar = 8,
  Prologue = 16,
  TownIdle = 32,  // the player is on the way, neither outdoors nor in a room
  Indoor = 64,
  Outdoor = 128,
  MapTool = 1024,
  Town = TownIdle | Indoor | Outdoor,
  All = FrontendMenu | Download | Avatar | Prologue | Town | MapTool,
};

constexpr SceneType operator&(SceneType a, SceneType b) {
  return static_cast<SceneType>(static_cast<std::int32_t>(a) & static_cast<std::int32_t>(b));
}
constexpr SceneType operator|(SceneType a, SceneType b) {
  return static_cast<SceneType>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}

enum class TownScenePhase : std::int32_t { None, Unactivated, Prepare, Loaded, Unactivating };
