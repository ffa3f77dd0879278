/*
 * Fills a table of 55 numbers from the seed, then makes each new number from the difference of two
 * entries and writes it back. Every overload draws through Next(), so all calls advance the same
 * state and their order decides the results.
 */
#include "game/foundation/Random.h"

#include "engine/math/Random.h"

#include <limits>
#include <stdexcept>

namespace {
constexpr std::int32_t kBig = std::numeric_limits<std::int32_t>::max();
constexpr std::int32_t kSeed = 161803398;

// Subtracts with wrap-around. With large seeds the differences exceed 32 bits, and the servers wrap them in the same
// way.
std::int32_t Subtract(std::int32_t a, std::int32_t b) {
  return static_cast<std::int32_t>(static_cast<std::uint32_t>(a) - static_cast<std::uint32_t>(b));
}

// Brings a negative difference back into range: -5 becomes 2147483642.
std::int32_t Lift(std::int32_t value) { return value < 0 ? value + kBig : value; }
}  // namespace

Random::Random() : Random(engine::RandomRange(0, kBig)) {}

Random::Random(std::int32_t seed) {
  // The smallest integer has no positive counterpart, so kBig stands in for it. Seeds 5 and -5
  // give the same sequence.
  std::int32_t last = kSeed - (seed == std::numeric_limits<std::int32_t>::min() ? kBig : std::abs(seed));
  std::int32_t next = 1;
  table_[55] = last;
  for (int i = 1; i < 55; ++i) {
    // 21 and 55 have no common factor, so this visits each place from 1 to 54 once: 21, 42, 8 and
    // so on.
    int place = 21 * i % 55;
    table_[place] = next;
    next = Lift(Subtract(last, next));
    last = table_[place];
  }
  for (int round = 0; round < 4; ++round) {
    for (int i = 1; i < 56; ++i) table_[i] = Lift(Subtract(table_[i], table_[1 + (i + 30) % 55]));
  }
}

std::int32_t Random::Next() {
  if (++i_ == 56) i_ = 1;
  if (++j_ == 56) j_ = 1;
  std::int32_t result = Subtract(table_[i_], table_[j_]);
  // Keeps the fraction that the overloads compute below 1.
  if (result == kBig) --result;
  return table_[i_] = Lift(result);
}

std::int32_t Random::Next(std::int32_t end) {
  if (end < 0) throw std::invalid_argument("A random number can't lie below 0");
  return static_cast<std::int32_t>(Next() * (1.0 / kBig) * end);
}

std::int32_t Random::Next(std::int32_t start, std::int32_t end) {
  if (end < start) throw std::invalid_argument("A random number can't lie between an end and its start");
  // The range may need more than 32 bits, up to 4294967295.
  std::int64_t range = static_cast<std::int64_t>(end) - start;
  return static_cast<std::int32_t>(start + static_cast<std::int64_t>(Next() * (1.0 / kBig) * range));
}

std::string Random::NextBytes(int count) {
  std::string bytes(count, '\0');
  for (char& byte : bytes) byte = static_cast<char>(Next());
  return bytes;
}
