#pragma once

#include <cstddef>
#include <string>

namespace engine {

// Returns bytes that nobody can guess, for keys and tokens.
std::string SecureRandom(std::size_t count);

}  // namespace engine
