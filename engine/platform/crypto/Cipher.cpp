/*
 * Encrypts and decrypts through OpenSSL's EVP functions. Seal() and Open() use GCM and carry the
 * nonce and the tag in front of the secret, while Encrypt() and Decrypt() share RunInBlocks() and
 * leave the vector to the caller. Begin() starts the cipher for both pairs. A key or vector of the
 * wrong length throws, while bytes that fail to decrypt give an empty optional.
 */
#include "engine/platform/crypto/Cipher.h"

#include "engine/platform/crypto/Random.h"

#include <openssl/evp.h>

#include <climits>
#include <memory>
#include <stdexcept>

namespace engine::Cipher {
namespace {

// Sealed bytes begin with a number that is used only once (the nonce) and the authentication tag.
constexpr int kNonceLength = 12;
constexpr int kTagLength = 16;

struct Free {
  void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
};

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

int Length(std::string_view text) {
  // OpenSSL counts in int; half of its range leaves room for the padding.
  if (text.size() > INT_MAX / 2) throw std::invalid_argument("The text is too long to be encrypted.");
  return static_cast<int>(text.size());
}

std::unique_ptr<EVP_CIPHER_CTX, Free> Begin(const EVP_CIPHER* cipher, std::string_view key, std::string_view nonce,
                                            bool encrypt) {
  // OpenSSL gets bare pointers and reads as many bytes as the cipher needs, so the lengths are
  // checked first.
  if (key.size() != 32) throw std::invalid_argument("The key must have 32 bytes.");
  if (static_cast<int>(nonce.size()) != EVP_CIPHER_get_iv_length(cipher)) {
    throw std::invalid_argument("The nonce has another length.");
  }
  std::unique_ptr<EVP_CIPHER_CTX, Free> context(EVP_CIPHER_CTX_new());
  if (!context || EVP_CipherInit_ex(context.get(), cipher, nullptr, Bytes(key), Bytes(nonce), encrypt ? 1 : 0) != 1) {
    throw std::runtime_error("The cipher is not there.");
  }
  return context;
}

// Returns an empty optional if the padding is wrong.
std::optional<std::string> RunInBlocks(std::string_view key, std::string_view vector, std::string_view text,
                                       bool encrypt) {
  auto cipher = Begin(EVP_aes_256_cbc(), key, vector, encrypt);
  // Padding adds 1 to 16 bytes: a text of 16 bytes becomes 32. The resize below cuts off what was
  // not used.
  std::string result(text.size() + EVP_MAX_BLOCK_LENGTH, '\0');
  int count = 0, rest = 0;
  if (EVP_CipherUpdate(cipher.get(), Bytes(result), &count, Bytes(text), Length(text)) != 1 ||
      EVP_CipherFinal_ex(cipher.get(), Bytes(result) + count, &rest) != 1) {
    return std::nullopt;
  }
  result.resize(static_cast<std::size_t>(count + rest));
  return result;
}

}  // namespace

std::string Seal(std::string_view key, std::string_view plain, std::string_view context) {
  std::string nonce = SecureRandom(kNonceLength), tag(kTagLength, '\0'), secret(plain.size(), '\0');
  auto cipher = Begin(EVP_aes_256_gcm(), key, nonce, true);
  int count = 0;
  // A null output marks the context as data that is authenticated but not encrypted. It must go in
  // before the text.
  if (EVP_CipherUpdate(cipher.get(), nullptr, &count, Bytes(context), Length(context)) != 1 ||
      EVP_CipherUpdate(cipher.get(), Bytes(secret), &count, Bytes(plain), Length(plain)) != 1 ||
      EVP_CipherFinal_ex(cipher.get(), Bytes(tag), &count) != 1 ||
      EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, kTagLength, tag.data()) != 1) {
    throw std::runtime_error("The text could not be encrypted.");
  }
  // A text of 5 bytes gives 12 + 16 + 5 = 33 bytes. Open() cuts at the same places.
  return nonce + tag + secret;
}

std::optional<std::string> Open(std::string_view key, std::string_view sealed, std::string_view context) {
  // 28 bytes are enough: an empty text is sealed to just the nonce and the tag.
  if (sealed.size() < kNonceLength + kTagLength) return std::nullopt;
  std::string tag(sealed.substr(kNonceLength, kTagLength));
  std::string_view secret = sealed.substr(kNonceLength + kTagLength);
  auto cipher = Begin(EVP_aes_256_gcm(), key, sealed.substr(0, kNonceLength), false);
  std::string plain(secret.size(), '\0');
  unsigned char rest[kTagLength];
  int count = 0;
  // The tag must be set before the final call, which compares it. Until that succeeds the
  // decrypted bytes are unproven, so a failure drops them.
  if (EVP_CipherUpdate(cipher.get(), nullptr, &count, Bytes(context), Length(context)) != 1 ||
      EVP_CipherUpdate(cipher.get(), Bytes(plain), &count, Bytes(secret), Length(secret)) != 1 ||
      EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, kTagLength, tag.data()) != 1 ||
      EVP_CipherFinal_ex(cipher.get(), rest, &count) != 1) {
    return std::nullopt;
  }
  return plain;
}

std::string Encrypt(std::string_view key, std::string_view vector, std::string_view plain) {
  auto secret = RunInBlocks(key, vector, plain, true);
  // When encrypting there is no padding to be wrong, so a failure comes from the library and
  // throws.
  if (!secret) throw std::runtime_error("The text could not be encrypted.");
  return *secret;
}

std::optional<std::string> Decrypt(std::string_view key, std::string_view vector, std::string_view secret) {
  return RunInBlocks(key, vector, secret, false);
}

}  // namespace engine::Cipher
