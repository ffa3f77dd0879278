#pragma once

#include <array>
#include <cstdint>
#include <string>

// A generator of pseudo-random numbers. The same seed gives the same numbers on every device and on the servers.
// (Knuth's subtractive generator.)
class Random {
 public:
  // Uses a random seed.
  Random();
  explicit Random(std::int32_t seed);

  // Returns a number from 0 to 2147483646.
  std::int32_t Next();
  // Returns a number from 0 up to, but excluding, `end`; 0 if `end` is 0. Throws std::invalid_argument if `end` is
  // negative.
  std::int32_t Next(std::int32_t end);
  // Returns a number from `start` up to, but excluding, `end`; `start` if they are equal.
  std::int32_t Next(std::int32_t start, std::int32_t end);
  std::string NextBytes(int count);

 private:
  std::array<std::int32_t, 56> table_{};  // element 0 is never used
  int i_ = 0, j_ = 21;
};
