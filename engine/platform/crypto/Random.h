#pragma once

#include <cstddef>
#include <string>

namespace engine {

// Bytes that nobody can guess, for keys and tokens.
std::string SecureRandom(std::size_t count);

}  // namespace engine
