#pragma once

#include <array>
#include <cstdint>
#include <string>

// A generator of pseudo-random numbers whose sequence depends on the seed alone, on every device and on the server:
// boards and orders are dealt from seeds that the server hands out. (Knuth's subtractive generator.)
class Random {
 public:
  // With a seed drawn from the game's source of chance.
  Random();
  explicit Random(std::int32_t seed);

  // From 0 up to 2147483646.
  std::int32_t Next();
  // From 0 up to, but without, the end; 0 when that is 0. Throws std::invalid_argument for a negative end.
  std::int32_t Next(std::int32_t end);
  // From the start up to, but without, the end; the start when they are equal.
  std::int32_t Next(std::int32_t start, std::int32_t end);
  std::string NextBytes(int count);

 private:
  std::array<std::int32_t, 56> table_{};  // place 0 is never used
  int i_ = 0, j_ = 21;
};
