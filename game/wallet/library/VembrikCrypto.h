#pragma once

#include <string>
#include <string_view>

// How a fragment is locked with the player's passcode. What is stored hangs on every byte of it. Six digits are no
// strong lock: what protects the key is that nobody else can read the fragments, and that they never lie together.
namespace VembrikSDK::VembrikCrypto {

// The initialization vector, 16 random bytes when none is given, and behind it the secret.
std::string Encrypt(std::string_view plain, std::string_view keyText, std::string vector = {});
// Throws WalletRecoverFailedException "decryption failed.", nearly always for another key text.
std::string Decrypt(std::string_view secret, std::string_view keyText);

}  // namespace VembrikSDK::VembrikCrypto
