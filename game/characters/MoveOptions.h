#pragma once

#include <cstdint>

// How a character leaves what it sits, lies or plays on.
enum class ReleasePropOptions : std::int32_t {
  None = 0,
  SendSync = 1,          // tells the other players
  MandatoryRelease = 2,  // also while the character is still sitting down
  FallOnGround = 4,      // puts the character on the ground, not on top of the prop
  FastMove = 8,          // has no effect; MoveToOptions::FastMove makes a move fast
};

enum class MoveToOptions : std::int32_t {
  None = 0,
  ShowTarget = 1,  // shows a mark on the ground where the move ends
  FastMove = 2,
};

constexpr ReleasePropOptions operator|(ReleasePropOptions a, ReleasePropOptions b) {
  return static_cast<ReleasePropOptions>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}
constexpr MoveToOptions operator|(MoveToOptions a, MoveToOptions b) {
  return static_cast<MoveToOptions>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}
constexpr bool HasOption(ReleasePropOptions options, ReleasePropOptions option) {
  return (options | option) == options;
}
constexpr bool HasOption(MoveToOptions options, MoveToOptions option) { return (options | option) == options; }
