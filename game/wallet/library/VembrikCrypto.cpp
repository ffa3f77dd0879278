/*
 * Encrypts and decrypts text under the SHA-256 hash of a passcode, which gives a key of fixed
 * length for any passcode. The vector travels in front of the encrypted text, so Decrypt() needs
 * nothing but the passcode.
 */
#include "game/wallet/library/VembrikCrypto.h"

#include "engine/platform/crypto/Cipher.h"
#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Random.h"
#include "game/wallet/library/Exceptions.h"

namespace VembrikSDK {

static constexpr std::size_t kVectorLength = 16;

std::string VembrikCrypto::Encrypt(std::string_view plain, std::string_view keyText, std::string vector) {
  if (vector.empty()) vector = engine::SecureRandom(kVectorLength);
  return vector + engine::Cipher::Encrypt(engine::Hash::Sha256(keyText), vector, plain);
}

std::string VembrikCrypto::Decrypt(std::string_view secret, std::string_view keyText) {
  // Text of 48 bytes is split into a vector of 16 and 32 encrypted bytes. With 16 bytes or fewer
  // nothing is left to decrypt, so it fails like a wrong passcode.
  if (secret.size() > kVectorLength) {
    auto plain = engine::Cipher::Decrypt(engine::Hash::Sha256(keyText), secret.substr(0, kVectorLength),
                                         secret.substr(kVectorLength));
    if (plain) return *plain;
  }
  throw WalletRecoverFailedException("decryption failed.");
}

}  // namespace VembrikSDK
