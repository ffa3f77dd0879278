#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Signatures on the curve secp256k1, as wallets make them.
namespace engine::Signature {

// Returns 32 bytes. This is the original Keccak hash, which differs from SHA-3.
std::string Keccak256(std::string_view bytes);

// Returns the address of the key's owner: "0x" and 40 digits, whose capitals are a checksum (EIP-55). Throws
// std::invalid_argument if the key is not valid.
std::string AddressOf(std::string_view key);

// Signs a text as a message of the key's owner (EIP-191, version 0x45). The key has 32 bytes, the signature 65: r, s,
// and a last byte, 27 or 28, with which the signer's address can be found. Throws std::invalid_argument if the key is
// not valid.
std::string SignPersonalMessage(std::string_view key, std::string_view text);
// Signs a hash of 32 bytes. The last byte of the signature is 0 or 1.
std::string SignHash(std::string_view key, std::string_view hash);

// A key from which other keys are derived (BIP-32). Anybody who has it can derive all of them.
struct ParentKey {
  std::string Key, Chain;  // 32 bytes each
};
// Added to an index, this gives a child key from which neither the parent nor the other children can be derived.
inline constexpr std::uint32_t kHardened = 1u << 31;
ParentKey FirstKeyOf(std::string_view seed);
ParentKey ChildOf(const ParentKey& parent, std::uint32_t index);

}  // namespace engine::Signature
