#pragma once

#include <cstdint>

// What a character is doing. (The beginning of it.)
enum class E_CHARACTER_STATE : std::int32_t {
  IDLE = 1,
  IDLE_LOOK_AT = 4,
  WALK = 5,
  RUN = 6,
  TALKING = 30,
  TRAIN_RUN = 42,
  TRAIN_GET_OFF = 43,
};

// What its face says. (The beginning of it.)
enum class E_EMOTION_STATE : std::int32_t { DEFAULT = 0 };
