/*
 * Fills a string with random bytes from OpenSSL, and throws on failure instead of returning the
 * zeros it started with.
 */
#include "engine/platform/crypto/Random.h"

#include <openssl/rand.h>

#include <stdexcept>

namespace engine {

std::string SecureRandom(std::size_t count) {
  std::string bytes(count, '\0');
  if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(count)) != 1) {
    throw std::runtime_error("The device gives no random numbers.");
  }
  return bytes;
}

}  // namespace engine
