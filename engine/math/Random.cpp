#include "engine/math/Random.h"

#include <random>

namespace engine {
namespace {

// The C++ standard fixes the numbers of this generator, but not those of the standard distributions. So the functions
// below do without distributions.
std::mt19937& Generator() {
  static std::mt19937 generator(std::random_device{}());
  return generator;
}

}  // namespace

void SeedRandom(std::uint32_t seed) { Generator().seed(seed); }

int RandomRange(int start, int end) {
  std::int64_t span = static_cast<std::int64_t>(end) - start;
  auto steps = static_cast<std::int64_t>(static_cast<std::uint64_t>(std::abs(span)) * Generator()() >> 32);
  return static_cast<int>(span < 0 ? start - steps : start + steps);
}

float RandomRange(float start, float end) { return start + (end - start) * RandomValue(); }

float RandomValue() { return static_cast<float>(Generator()() >> 8) / (1 << 24); }

}  // namespace engine
