/*
 * Finds out which Ethereum address made a signature, by recovering the public key from the
 * signature and the hash. SignerOf decodes the digits, wraps the text as wallets do before they
 * sign, and hands the hash to SignerOfHash. Invalid input gives an empty string in both.
 */
#include "sandbox/WalletSignature.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Signature.h"

#include <secp256k1_recovery.h>

#include <memory>

namespace sandbox {
namespace {

struct ContextDeleter {
  void operator()(secp256k1_context* context) const { secp256k1_context_destroy(context); }
};

}  // namespace

std::string SignerOf(std::string_view text, std::string_view signature) {
  if (signature.starts_with("0x")) signature.remove_prefix(2);
  auto bytes = engine::Hash::FromHex(signature);
  if (!bytes || bytes->size() != 65) return "";
  // Wallets add 27 to the recovery number, so 27 becomes 0 and 28 becomes 1.
  bytes->back() = static_cast<char>(bytes->back() - 27);
  // The literal is split after \x19 because the E that follows is a hexadecimal digit and would
  // join the escape. The size is counted in bytes, so "abc" puts a 3 before the text.
  std::string message =
      "\x19"
      "Ethereum Signed Message:\n" +
      std::to_string(text.size()) + std::string(text);
  return SignerOfHash(engine::Signature::Keccak256(message), *bytes);
}

std::string SignerOfHash(std::string_view hash, std::string_view signature) {
  if (hash.size() != 32 || signature.size() != 65) return "";
  int recovery = static_cast<unsigned char>(signature.back());
  // The library would also take 2 and 3, which are refused here.
  if (recovery != 0 && recovery != 1) return "";
  auto data = [](std::string_view from) { return reinterpret_cast<const unsigned char*>(from.data()); };

  std::unique_ptr<secp256k1_context, ContextDeleter> context(secp256k1_context_create(SECP256K1_CONTEXT_VERIFY));
  secp256k1_ecdsa_recoverable_signature parsed;
  secp256k1_pubkey key;
  if (!secp256k1_ecdsa_recoverable_signature_parse_compact(context.get(), &parsed, data(signature), recovery) ||
      !secp256k1_ecdsa_recover(context.get(), &key, &parsed, data(hash))) {
    return "";
  }
  std::string point(65, '\0');
  std::size_t length = point.size();
  secp256k1_ec_pubkey_serialize(context.get(), reinterpret_cast<unsigned char*>(point.data()), &length, &key,
                                SECP256K1_EC_UNCOMPRESSED);
  // The first of the 65 bytes marks the format and is not hashed. Of the 32 bytes of the hash, the
  // last 20 make the 40 digits.
  return "0x" + engine::Hash::ToHex(engine::Signature::Keccak256(std::string_view(point).substr(1)).substr(12));
}

}  // namespace sandbox
