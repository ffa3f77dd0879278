#pragma once

#include <string>
#include <string_view>

// Encrypts fragments with the player's passcode. The format must never change, because stored fragments depend on it.
// Six digits are weak protection. The key is safe because nobody else can read the fragments, and because they are
// never stored together.
namespace VembrikSDK::VembrikCrypto {

// Returns the initialization vector followed by the encrypted text. If `vector` is empty, 16 random bytes are used.
std::string Encrypt(std::string_view plain, std::string_view keyText, std::string vector = {});
// Throws WalletRecoverFailedException "decryption failed.", nearly always because `keyText` is wrong.
std::string Decrypt(std::string_view secret, std::string_view keyText);

}  // namespace VembrikSDK::VembrikCrypto
