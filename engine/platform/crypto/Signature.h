#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Signatures on the curve secp256k1, as wallets make them.
namespace engine::Signature {

// 32 bytes. This is the hash from before it became SHA-3, which differs.
std::string Keccak256(std::string_view bytes);

// The address of the key's owner: "0x" and 40 digits, whose capitals are a checksum (EIP-55). Throws
// std::invalid_argument for what is no key.
std::string AddressOf(std::string_view key);

// Signs a text as a message of the key's owner (EIP-191, version 0x45). The key is 32 bytes, the signature 65: r, s,
// and a last one, 27 or 28, with which the signer's address can be found. Throws std::invalid_argument for what is no
// key.
std::string SignPersonalMessage(std::string_view key, std::string_view text);
// Signs a hash of 32 bytes. The last byte of the signature is 0 or 1.
std::string SignHash(std::string_view key, std::string_view hash);

// A key from which others descend (BIP-32). Whoever has it has them all.
struct ParentKey {
  std::string Key, Chain;  // 32 bytes each
};
// Added to an index, it makes a child from which nobody can find its parent or its sisters.
inline constexpr std::uint32_t kHardened = 1u << 31;
ParentKey FirstKeyOf(std::string_view seed);
ParentKey ChildOf(const ParentKey& parent, std::uint32_t index);

}  // namespace engine::Signature
